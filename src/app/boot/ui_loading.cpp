/*
 * Shows the title picture with a loading bar that runs on real time. Loading and Travel both start
 * FillBar, which keeps the share of the way done in a field and calls back at the end.
 * TitlePicture reads that field and the journey whenever it draws, so the picture of a way moves
 * along with the bar. Tap2Continue swaps the bar for a button, and Reset swaps it back.
 */
#include "app/boot/ui_loading.h"

#include "app/screens/main_game_scene.h"
#include "art/figures.h"
#include "art/surfaces.h"
#include "art/things.h"
#include "art/views.h"
#include "core/build_info.h"
#include "platform/drawing/particles.h"
#include "platform/world/time.h"

namespace {
// One drawer for all loading screens, set through OfferWay. While it is empty, a journey shows the
// normal title picture.
UILoading::WayPicture way;

void DrawShelf(Painter& painter, Vec2 centre, std::initializer_list<std::string_view> jars) {
    // The first jar stands 100 left of the centre and the next ones 100 apart: around 330 they are
    // at 230, 330 and 430.
    float x = centre.x - 100;
    for (std::string_view jar : jars) {
        painter.Glyph(jar, {x, centre.y - 45}, 84);
        x += 100;
    }
    painter.Fill(centre,
                 Theme::SmallShadow(Shape::Box({330, 26}, 10, Color::Hex(0xE5A463), Color::Hex(0xB8703F))));
}
}  // namespace

// The restaurant before it opens: the crew waits behind the counter.
class TitlePicture : public Visual {
  public:
    explicit TitlePicture(const UILoading& view) : view(view) {}
    void Draw(Painter& painter) override {
        float time = static_cast<float>(Time::Real());
        // Moves the origin by half a canvas to the upper left corner, so everything below counts
        // from 0 to CanvasSize.
        Painter::Scope corner(painter, CanvasSize * -0.5f);
        if (view.journey && way) return way(painter, *view.journey, view.part);
        // What never moves is drawn into a cache. Anything that depends on time has to stay
        // outside, or it would freeze.
        painter.Cached("title", 0, {0, 0, CanvasSize.x, CanvasSize.y}, [&] {
            DrawWall(painter, {0, 0, CanvasSize.x, 1130}, Sketch("Bricks 86D0BE 5FB5A2"));
            DrawFloor(painter, {0, 1130, CanvasSize.x, 790}, Sketch("Chequer FBE3B6 F5D49C"));
            DrawShelf(painter, {330, 700}, {"🫙", "🌶️", "🍯"});
            DrawShelf(painter, {750, 700}, {"🧄", "🍋", "🫒"});
            for (float x : {105.f, 975.f}) painter.Glyph("🪴", {x, 1090}, 170);
        });
        static const Sketch lights("Bulbs 30 80"), brand("- B5683A E5A463");
        DrawLife(painter, lights, time);
        {
            Painter::Scope board(painter, {540, 330}, {1, 1}, 1.2f * std::sin(time * 1.3f));
            Painter::Zoom large(painter, 2.5f);
            painter.Cached("brand", 0, {-240, -70, 480, 160},
                           [&] { DrawNameBoard(painter, "Zest🍊ria", brand); });
        }
        auto person = [&](Vec2 feet, float size, const PersonLook& look, Pose::Kind how,
                          std::string dish = {}) {
            // The place is added to the time as well, so the people don't move in step. The side
            // flag is true right of the middle: for 790, but not for 540.
            Painter::Scope scope(painter, feet);
            Painter::Zoom zoom(painter, size);
            DrawPerson(painter, look, {how, time + feet.x, feet.x > 540, std::move(dish)});
        };
        person({290, 1150}, 1.9f, PersonLook::Chef(1), Pose::Kind::Stand);
        person({540, 1140}, 1.9f, PersonLook::Chef(3), Pose::Kind::Stand);
        person({790, 1150}, 1.9f, PersonLook::Waiter(2), Pose::Kind::Stand);
        // Drawn after the crew, whose feet are at about 1150, so the counter from 1030 to 1260
        // hides their legs.
        DrawCounter(painter, {90, 1030, 900, 230});
        constexpr std::string_view dishes[] = {"🍕", "🍝", "🥤", "🍣", "🍨"};
        float x = 200;
        for (std::string_view dish : dishes) {
            // The negative half of the sine is cut off, so a dish rests half of the time and
            // otherwise rises by up to 14. Its x shifts the phase, so neighbours hop one after the
            // other.
            float hop = std::max(0.f, std::sin(time * 2 + x / 110)) * 14;
            painter.Glyph(dish, {x, 1010 - hop}, 112);
            if (dish == "🍝" || dish == "🍕") {
                Painter::Scope steam(painter, {x, 950});
                DrawParticles(painter, ParticleRule::Steam(), time + x);
            }
            x += 170;
        }
        // Four guests stand at x 190, 423, 656 and 889, in turn at y 1500 and 1540, with the looks
        // 1, 6, 11 and 16.
        for (int i = 0; i < 4; i++)
            person({190 + 233.f * static_cast<float>(i), 1500 + (i % 2) * 40.f}, 1.5f,
                   PersonLook::Guest(1 + 5 * i), Pose::Kind::Stand);
    }

  private:
    const UILoading& view;
};

void UILoading::OnCreate() {
    Host().Order = Layer::Loading;
    ::Object* picture = ::Object::New("picture", content);
    picture->Add<TitlePicture>(*this);
    // The picture is added after the other widgets, so it has to be moved to the front of the
    // order to lie behind them.
    picture->SetFirst();
    txtVersion->Set("Version: " + std::string(BuildInfo::Version));
}

// For whoever looks into a problem on a player's machine.
void UILoading::OnClickVersionCode() {
    Log::EnableInfo(true);
    Log::Info("Logging is on.");
}

void UILoading::OnShow() {
    content->SetActive(true);
}

void UILoading::Reset() {
    loadingBar->Set(0);
    loadingBar->SetActive(true);
    txtLoading->SetActive(true);
    btnTap2Play->SetActive(false);
}

void UILoading::Loading(float time, Callback<> callback) {
    Reset();
    // An earlier filling must end first, or two routines would move the same bar and the old
    // callback would still come.
    handle.Kill();
    handle = Routines::StartFor(this, FillBar(time, std::move(callback)), Segment::Real);
}

void UILoading::OfferWay(WayPicture draw) {
    way = std::move(draw);
}

void UILoading::Travel(float time, const JourneyRequest& newJourney) {
    // Kept before the bar starts, since both the picture and FillBar test it to tell a journey
    // from a plain load.
    journey = newJourney;
    // It lies over the night, or over the roofs of another world.
    txtLoading->SetTerm("On our way ...");
    txtLoading->SetColor(Theme::White);
    txtLoading->Style.Outline = 6;
    txtLoading->Style.OutlineColor = Theme::Ink;
    txtVersion->SetActive(false);
    Loading(time, newJourney.Arrived);
}

// On the way to another restaurant the game stands still.
Routine UILoading::FillBar(float time, Callback<> callback) {
    // Real time is summed, so the bar runs on while the game is paused. With a time of 3, half of
    // the bar is full after 1.5 seconds. With a time of 0 the loop is skipped, so nothing is
    // divided by zero and the callback comes at once.
    for (float t = 0; t < time; t += Time::RealDelta()) {
        part = t / time;
        loadingBar->Set(part);
        // With a time of 3 this begins after about 2.8 seconds. Both widgets stay hidden until
        // Reset.
        if (journey && part > 0.93f)  // clouds have come over it
            for (Widget* covered : std::initializer_list<Widget*>{loadingBar, txtLoading})
                covered->SetActive(false);
        co_yield NextFrame();
    }
    // The loop ends without showing a full bar, so the end is set here, before the callback may
    // change the scene.
    loadingBar->Set(part = 1);
    callback();
}

void UILoading::Tap2Continue(Callback<> callback) {
    loadingBar->SetActive(false);
    txtLoading->SetActive(false);
    btnTap2Play->OnTap = std::move(callback);
    btnTap2Play->SetActive(true);
}
