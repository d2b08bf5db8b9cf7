/*
 * Keeps a window beside a station, with a pointer towards it and the station lifted above the
 * rest. Open binds a station and pauses its icon, Tick then follows the station's place on the
 * canvas, and OnHide undoes both the lift and the pause. Cancel is the way out for taps outside
 * and is refused during the popup's own lesson, while Hide closes without that check.
 */
#include "progress/stations/station_popup.h"

#include "app/hud/ui_main_game.h"
#include "app/screens/main_game_scene.h"
#include "app/services/ads_manager.h"
#include "core/constant.h"
#include "core/math_extension.h"
#include "core/observer.h"
#include "core/tutorials.h"
#include "platform/world/templates.h"
#include "platform/world/tween.h"
#include "progress/paying.h"
#include "progress/stations/active.h"
#include "restaurant/stations/machines.h"
#include "save/datasave_manager.h"
#include "save/machines_save.h"
#include "save/purse/currency_utils.h"

namespace {
constexpr float Margin = 48, Gap = 48;
constexpr Vec2 StationSize{216, 184};
constexpr float StationMiddle = 95;  // above its feet

Rect AreaOf(const Machines& station) {
    // The host's place is at the feet, and the sizes follow the camera: at a zoom of 0.5 the
    // middle is 47.5 higher and the area 108 by 92.
    float zoom = Camera::Zoom();
    return Rect::Around(CanvasPlace(station.Host()) - Vec2{0, StationMiddle * zoom}, StationSize * zoom);
}

// Keeps the window below the currencies, and above the lower edge.
float Clamped(float centre, float half) {
    constexpr float top = 122;
    // A half height of 200 gives a highest centre of 122 + 24 + 200 = 346. The max below keeps the
    // upper limit from falling under it, which std::clamp doesn't allow; a window that is too tall
    // then runs over the lower margin.
    float highest = top + Gap / 2 + half;
    return std::clamp(centre, highest, std::max(highest, CanvasSize.y - Margin - half));
}

// All around the window: a tap there closes it.
class Outside : public Touchable {
  public:
    explicit Outside(StationPopup* popup) : popup(popup) {}
    void OnTap() override {
        const Vec2 at = Touch::Where();
        if (popup->Area().Contains(at)) return;
        popup->Cancel();
        // Cancel refuses during the lesson; then the tap goes no further.
        if (popup->IsShow()) return;
        // Another station, a task: one tap is enough. The buttons that only appear now were not meant.
        const Touchable* below = Touch::At(at);
        for (const ::Object* part = below ? &below->Host() : nullptr; part; part = part->Parent())
            if (part == UIMainGame::S()->objSides) return;
        Touch::Press(at);
        Touch::Release(at);
    }

  private:
    StationPopup* popup;
};

// A bright plate behind the station.
class Backdrop : public Visual {
  public:
    void Draw(Painter& painter) override {
        painter.Fill({}, Shape::Box(StationSize * Camera::Zoom(), 30, Theme::White));
    }
};

// Grows out of the window's edge, to the left unless it is turned.
class Pointer : public Visual {
  public:
    void Draw(Painter& painter) override {
        for (float edge : {2 * Theme::ThickBorder, 0.f}) {
            Color color = edge > 0 ? Theme::Line : Theme::Panel;
            painter.Fill({-36, 0}, Shape::Ellipse(Vec2{30 + edge, 30 + edge}, color));
            painter.Fill({-8, 0}, Shape::Ellipse(Vec2{58 + edge, 58 + edge}, color));
        }
        painter.Fill({24, 0}, Shape::Box({36, 80}, 0, Theme::Panel));
    }
};
}  // namespace

void StationPopup::OnCreate() {
    coin = Utils::SetCurrency();
    ::Object* outside = ::Object::New("outside", content);
    outside->Size = CanvasSize;
    outside->Add<Outside>(this);
    outside->SetFirst();
    spot = ::Object::New("spot", outside);
    spot->Add<Backdrop>();
    pointer = ::Object::New("bottom", &Frame());
    pointer->Add<Pointer>();
    RegisterListener<EventID::StartTutorial>({this, &StationPopup::OnStartTutorial});
    RegisterListener<EventID::HideLeanUI>({this, &StationPopup::Cancel});
    LookAgain({EventID::ChangeCurrency}, {this, &StationPopup::OnChangeCurrency});
    Tutorials::S().RegisterNext(lesson, step, {this, &StationPopup::Teach});
}

void StationPopup::Teach() {
    Tutorials::S().UI().ShowHand({.Parent = &Buy().Host(), .Offset = {50, 0}, .Lift = {&Frame()}});
}

void StationPopup::Open(Machines& newStation) {
    // OnHide unpauses the icon of the station in the field, so this has to come before the field
    // changes, or the former icon would stay paused.
    Hide();
    station = &newStation;
    int order = 0;
    // Takes the nearest order that isn't 0 on the way up; the station is lifted one above it, to
    // 51 over a 50.
    for (const ::Object* at = &Host(); at && !order; at = at->Parent()) order = at->Order.value_or(0);
    bright = std::make_unique<Lift>(&station->Host(), order + 1);
    if (auto* icon = station->Host().GetBelow<Active>()) icon->Pause(true);
    Show();
    tick.RegisterTick();
}

void StationPopup::OnHide() {
    tick.RemoveTick();
    bright.reset();
    if (!station) return;
    if (auto* icon = station->Host().GetBelow<Active>()) icon->Pause(false);
}

bool StationPopup::Learning() const {
    return Tutorials::S().Current() == lesson;
}

void StationPopup::Cancel() {
    if (!IsShow() || Learning()) return;
    if (station && station->Save()->IsOpen) PostEvent<EventID::AniMachine>(station->Data.Dish.Id);
    Hide();
}

void StationPopup::OnChangeCurrency() {
    if (station) UpdateFace();
}

// Lessons that are done as soon as they begin close nothing.
void StationPopup::OnStartTutorial(int tut) {
    if (!Constant::TutorialNotHidePopup.Has(tut) && !Tutorials::S().IsComplete(tut)) Hide();
}

// The window stands beside its station where it fits, else above or below, where there is more room.
void StationPopup::Tick() {
    if (!station) return Hide();
    if (::Object* cross = Frame().Child("btnClose")) cross->SetActive(!Learning());
    Rect around = AreaOf(*station);
    Vec2 at = around.Centre(), size = Area().Size(), half = size / 2, centre, edge;
    // On a canvas 1080 wide, a station from 100 to 316 puts the window's left edge at 364; a
    // window 500 wide ends at 864, and with the margin 912 still fits. The right side wins when
    // both fit.
    float right = around.x + around.w + Gap, left = around.x - Gap, turn = 0;
    bool toRight = right + size.x + Margin <= CanvasSize.x, toLeft = left - size.x >= Margin;
    if (toRight || toLeft) {
        centre = {toRight ? right + half.x : left - half.x, Clamped(at.y - 186 + half.y, half.y)};
        // The pointer aims at the station but stays 100 away from the corners; std::clamp needs a
        // window at least 200 high for that.
        edge = {toRight ? -half.x : half.x, std::clamp(at.y - centre.y, 100 - half.y, half.y - 100)};
        turn = toRight ? 0 : 180;
    } else {
        bool below = at.y < CanvasSize.y / 2;
        centre = {std::clamp(at.x, Margin + half.x, CanvasSize.x - Margin - half.x),
                  Clamped(below ? around.y + around.h + Gap + half.y : around.y - Gap - half.y, half.y)};
        edge = {std::clamp(at.x - centre.x, 100 - half.x, half.x - 100), below ? -half.y : half.y};
        turn = below ? 90 : 270;
    }
    // Places are counted from the middle of the canvas, the station's from its corner.
    spot->Place = at - CanvasSize / 2;
    pointer->Place = edge;
    pointer->Turn = turn;
    // Spot and pointer have been moved by now; a new layout is made only when the centre has
    // changed.
    if (centre == Centre) return;
    Centre = centre;
    Rearrange();
}

void StationPopup::WatchAd(const std::string& placement) {
    // The station is captured, so the reward goes to the one the ad was started for, even if the
    // popup has moved on to another meanwhile.
    auto earned = [this, watched = station] {
        if (!watched) return;
        Earned(*watched);
        UpdateIcon(*watched);
    };
    AdsManager::S().ShowRewardedAd({this, earned}, placement);
}

void StationPopup::UpdateIcon(Machines& station) {
    // Changes nothing while the popup keeps the icon paused.
    if (auto* icon = station.Host().GetBelow<Active>()) icon->UpdateUI();
}

void StationPopup::FloatUp(const std::string& text) {
    TextStyle style = Theme::OnPaint(Theme::Green, Theme::LeadText, 6);
    float half = Painter::Measure(text, style).x / 2 + 30, edge = CanvasSize.x / 2;
    float y = spot->Place.y - StationSize.y / 2;
    // With an earlier label at 90, a new one starts at 38 or above.
    for (const ::Object* earlier : content->Children())  // several bonuses may come at once
        if (earlier->Name == "bonus") y = std::min(y, earlier->Place.y - 52);
    ::Object* label = ::Object::New("bonus", content);
    label->Place = {std::clamp(spot->Place.x, half - edge, edge - half), y};
    label->Size = {2 * half, 60};
    auto* words = label->Add<Text>();
    words->Style = style;
    words->Set(text);
    Tweens::Move(label, label->Place - Vec2{0, 130}, 1.1f).Ease(Ease::OutQuad);
    // The fade ends at 0.7 + 0.4 = 1.1 seconds, just as the move ends and the label is despawned.
    Tweens::Fade(label, 0, 0.4f).Delay(0.7f);
    PoolManager::Despawn(label, 1.1f);
}

::Object& StationPopup::Frame() const {
    return *content->Child("window");
}

std::string StationPopup::DishName() const {
    return std::string(EnumName(static_cast<DishType>(station->Data.Dish.Id)));
}

void StationPopup::SetPrice(double price) {
    // A price of 0 or less means that nothing is for sale: no number, and grey even with plenty of
    // coins.
    bool sold = price > 0;
    Buy().SetPrice("Currency", Utils::GetCurrency(coin), sold ? MathExtension::Show(price) : "");
    Buy().SetPaint(sold && Paying::Has(coin) >= price ? Theme::Green : Theme::Grey);
}
