/*
 * Builds all parts of a lesson's overlay once in OnCreate and afterwards only switches them on and
 * off. ShowHand clears what an earlier hand left, sets the lock, raises what may be touched above
 * it, and places the hand. Each frame then follows the target and puts the text beside it, in that
 * order. Raised orders are kept in lifts, and the objects opened to touch also in lifted, until
 * HideHand drops both and unlocks. A target that stays away too long ends the hand and the text,
 * and OnLost is told.
 */
#include "tutorial/ui_tutorial.h"

#include "app/hud/ui_fix_main.h"
#include "app/screens/main_game_scene.h"
#include "art/hand.h"
#include "platform/screen/placing.h"
#include "platform/screen/widgets.h"
#include "platform/world/time.h"
#include "platform/world/tween.h"

namespace {
// The lock lies above all screens; what the player may touch lies between the lock and the hand.
constexpr int LockOrder = Layer::Lock, WorldOrder = LockOrder + 2, ScreenOrder = LockOrder + 3,
              HandOrder = LockOrder + 10;
constexpr float PurseHeight = 122;
constexpr float HandSpeed = 240;  // pixels a second
constexpr float Patience = 2;     // seconds until a hand leaves that points at nothing

// What stands in the world is drawn upwards from its place.
Vec2 Middle(const Object& object) {
    // Only a world object without a height is aimed at 80 units above its place; one that has a
    // size, or lies on the screen, is aimed at exactly where it is.
    bool stands = !OnScreen(object) && object.Size.y == 0;
    return CanvasPlace(object) - Vec2{0, stands ? 80.f : 0.f};
}
Rect AreaOf(const Object& object) {
    if (OnScreen(object)) return CanvasArea(object);
    Vec2 feet = CanvasPlace(object);
    // Canvas y grows downwards, so this box reaches from 180 above the feet to 20 below them, and
    // 70 to either side.
    return CanvasArea(object).With({feet.x - 70, feet.y - 180, 140, 200});
}

class Wall : public Touchable {};

// Pulses around the room of its object.
class Ring : public Visual {
  public:
    void Draw(Painter& painter) override {
        // Runs from 0 to 1 every 1.1 seconds of real time, so the ring goes on pulsing while the
        // game is paused. Two outlines are drawn half a round apart: at 0.7 the second is at 0.2.
        auto part = static_cast<float>(std::fmod(Time::Real(), 1.1) / 1.1);
        Vec2 size = Host().Size;
        float radius = std::min({size.x / 2, size.y / 2, 60.f});
        for (float later : {0.f, 0.5f}) {
            float t = std::fmod(part + later, 1.f);
            // Each outline grows by up to 40 units whatever its size, and fades on the way: at t =
            // 0.5 one 200 wide is scaled by 220 / 200 = 1.1, at an alpha of 0.45. Follow makes the
            // ring at least 16 units each way, so the division never meets a zero.
            Painter::Scope scope(painter, {}, (size + Vec2{40, 40} * t) / size, 0, 0.9f * (1 - t));
            painter.Fill({}, Shape::Box(size, radius, Color{0, 0, 0, 0}).WithBorder(7, Theme::Yellow.Top));
        }
    }
};
}  // namespace

// Lies over a window that a lesson shows: most of it is there to be seen, and only these parts take taps.
class Pane : public Touchable {
  public:
    std::vector<Ref<Object>> Gaps;
    // The point is measured from the middle of the canvas and the areas from its corner, hence the
    // added half. A gap whose object has gone lets nothing through.
    bool Contains(Vec2 at) const override {
        return std::ranges::none_of(Gaps, [&](const Ref<Object>& gap) {
            return gap && CanvasArea(*gap).Contains(at + CanvasSize / 2);
        });
    }
};

// A short text in a pill.
class UISuggest : public Visual {
  public:
    void Set(std::string newMessage) {
        message = std::move(newMessage);
        // The width must be set before measuring, and stays in the style so that Draw breaks the
        // lines as they were measured.
        style.Width = Widest;
        Host().Size = Painter::Measure(message, style) + Vec2{88, 52};
    }
    void Draw(Painter& painter) override {
        auto pill = Shape::Box(Host().Size, std::min(Host().Size.y / 2, 56.f), Theme::Panel);
        painter.Fill({}, Theme::MediumShadow(pill.WithBorder(Theme::Border, Theme::Line)));
        painter.Write(message, {}, style);
    }
    std::string Says() const override { return message; }

  private:
    static constexpr float Widest = 760;
    std::string message;
    TextStyle style{.Size = 44};
};
// The same, over somebody who says it.
class UIBoxChat : public UISuggest {};

UITutorial* UITutorial::New() {
    Object* object = Object::New("UITutorial");
    object->Canvas = true;
    object->Order = LockOrder;
    return object->Add<UITutorial>();
}

void UITutorial::OnCreate() {
    auto part = [this](const char* name) { return Object::New(name, &Host(), false); };
    // Both locks are made alike through pointers to the members; only the black one gets a veil
    // afterwards.
    for (auto [lock, name] : {std::pair{&lockBlack, "lockBlack"}, {&lockTransparent, "lockTransparent"}}) {
        *lock = part(name);
        (*lock)->Size = CanvasSize;
        (*lock)->Add<Wall>();
    }
    lockBlack->Add<Veil>();
    glass = part("glass");
    glass->Order = LockOrder + 1;
    // Places count from the middle of the canvas, so this is a strip along the top edge: on a
    // canvas 1000 high its centre is at -439, and it reaches from -500 to -378.
    glass->Place = {0, (PurseHeight - CanvasSize.y) / 2};
    glass->Size = {CanvasSize.x, PurseHeight};
    glass->Add<Wall>();
    pane = part("pane")->Add<Pane>();
    // Raised children are held below HandOrder, so the pane lies above whatever RayCast lifts and
    // gets the taps first.
    pane->Host().Order = HandOrder;
    ring = part("ring");
    ring->Order = HandOrder;
    ring->Add<Ring>();
    suggest = part("suggest")->Add<UISuggest>();
    boxChat = part("boxChat")->Add<UIBoxChat>();
    for (Object* text : {&suggest->Host(), &boxChat->Host()}) text->Order = HandOrder;
    objSkip = Exit("objSkip", "Skip", 230);
    objTap2Continue = Exit("objTap2Continue", "Tap to go on", 1500);
    hand = part("hand")->Add<UIHand>();
    hand->Host().Order = HandOrder + 1;
}

Ref<Object> UITutorial::Exit(const char* name, const char* term, float height) {
    Object* exit = Object::New(name, &Host(), false);
    exit->Order = HandOrder;
    // The height is given from the top edge and turned into a distance from the middle.
    exit->Place = Vec2{540, height} - CanvasSize / 2;
    auto* button = exit->Add<Button>();
    button->SetLabel(Words::Term(term));
    button->Resize({460, 120});
    button->OnTap = {this, &UITutorial::Skip};
    return exit;
}

// HideHand also releases the lock and the lifted objects. OnLost is not told, since the player
// chose to leave.
void UITutorial::Skip() {
    HideHand();
    HideBoxChat();
}

void UITutorial::ShowHand(const Hand& newHand) {
    HideHand();
    // What lies in the restaurant is not to be shown under an open window.
    if (auto* scene = MainGameScene::S(); scene && newHand.Parent && !OnScreen(*newHand.Parent))
        scene->HideView();
    offset = newHand.Offset;
    parent = newHand.Parent;
    start = newHand.Start;
    end = newHand.End;
    // A Move without an end is shown as a hand resting on its parent.
    travels = newHand.Type == HandType::Move && end;
    since = Time::Real();
    missing = 0;
    hand->Set(newHand.Type);
    hand->Host().SetActive(true);
    ShowLock(newHand.Lock);
    objSkip->SetActive(newHand.Skip);
    for (Object* object : newHand.Lift) RayCast(object);
    // Without a list the target itself is opened to touch. A hand with an end lifts only what is
    // listed.
    if (newHand.Lift.empty() && !end) RayCast(newHand.Parent);
    if (!newHand.Lift.empty() && !end && OnScreen(*newHand.Parent)) Cover();
    // Places the hand at once, so that it does not spend a frame where the last one was.
    Follow();
}

void UITutorial::HideHand() {
    hand->Host().SetActive(false);
    for (Object* gone : {ring.Get(), objSkip.Get(), objTap2Continue.Get()}) gone->SetActive(false);
    // Nothing else here takes back the raised orders, so these entries must go whenever the hand
    // does.
    lifts.clear();
    lifted.clear();
    pane->Host().SetActive(false);
    ShowLock(LockType::None);
}

void UITutorial::ShowLock(LockType type) {
    if (!lockBlack) return;  // whoever unlocks in a farewell finds its scene closing
    // Stamped while the black lock is still on, just before it is changed, so the value tells when
    // the darkness ended and not when it began.
    if (lockBlack->ActiveSelf()) dark = Time::Real();
    // A change from black to black does not fade again. ShowHand passes through None first,
    // though, so each new black lock it sets fades in.
    if (type == LockType::Black && !lockBlack->ActiveSelf())
        Tweens::Fade(lockBlack, 1, 0.2f).From(0).RealTime();
    lockBlack->SetActive(type == LockType::Black);
    lockTransparent->SetActive(type == LockType::Transparent);
    auto* scene = MainGameScene::S();
    if (scene) scene->LockTutorial = type != LockType::None;
    // What is earned meanwhile is seen, but nothing there can be tapped.
    purse.reset();
    // Only the black lock would darken the purse, so only then is it lifted out and covered with
    // the glass, which keeps taps off it.
    glass->SetActive(type == LockType::Black);
    if (scene && scene->Fix && type == LockType::Black)
        purse = std::make_unique<Lift>(&scene->Fix->Host(), LockOrder + 1);
}

LockType UITutorial::Lock() const {
    // Read from the objects themselves, so there is no second record to keep in step with
    // ShowLock.
    return lockBlack->ActiveSelf()         ? LockType::Black
           : lockTransparent->ActiveSelf() ? LockType::Transparent
                                           : LockType::None;
}

void UITutorial::RayCast(Object* object) {
    if (!object) return Log::Info("[Tutorial]: Raycast null");
    object->SetActive(true);
    // The order in force so far is the object's own or that of its nearest ancestor that has one,
    // else 0. Children are shifted by the difference: if a window at 20 goes to ScreenOrder, its
    // child at 22 goes to ScreenOrder + 2.
    int order = OnScreen(*object) ? ScreenOrder : WorldOrder, before = 0;
    for (Object* above = object; above; above = above->Parent())
        if (above->Order) {
            before = *above->Order;
            break;
        }
    RaiseBelow(*object, order - before);
    lifts.emplace_back(object, order);
    lifted.push_back(object);
}

// All but the hand's target and the way out.
void UITutorial::Cover() {
    pane->Gaps = {parent};
    // Every close button within the lifted objects stays open, or the pane would shut the player
    // in the window.
    for (const Ref<Object>& object : lifted)
        for (Button* button : object->AllBelow<Button>())
            if (button->Rank() == ButtonRank::Close) pane->Gaps.push_back(&button->Host());
    pane->Host().SetActive(true);
}

// What has an order of its own stays above or below its neighbours, within what lies between lock and hand.
void UITutorial::RaiseBelow(Object& object, int by) {
    // Goes down through children without an order too, as deeper ones may have one. A child that
    // would land at LockOrder + 12 is held at LockOrder + 9, below the hand.
    for (Object* child : object.Children()) {
        RaiseBelow(*child, by);
        if (child->Order)
            lifts.emplace_back(child, std::clamp(*child->Order + by, LockOrder + 1, HandOrder - 1));
    }
}

void UITutorial::AddLayer(Object* raised) {
    // Not added to lifted, so the text does not keep clear of it. Must follow ShowHand, which
    // empties lifts first.
    if (raised) lifts.emplace_back(raised, raised->Order ? *raised->Order + 1 : ScreenOrder);
}

// The text is set before it is placed, because PlaceText needs its measured size. Without a spot
// it stands by the hand, or in the middle when there is none.
void UITutorial::ShowText(const std::string& content, Object* newSpot) {
    suggest->Set(content);
    suggest->Host().SetActive(true);
    spot = newSpot;
    Tweens::Scale(&suggest->Host(), {1, 1}, 0.22f).From({0.8f, 0.8f}).Ease(Ease::OutBack).RealTime();
    PlaceText();
}

void UITutorial::HideText() {
    suggest->Host().SetActive(false);
}

void UITutorial::ShowBoxChat(const std::string& message, Object* speaker) {
    constexpr float above = 150;  // the speaker's feet
    boxChat->Set(message);
    // How far the centre of the box may stray from the middle: on a canvas 1000 wide a box of 400
    // gets 300 either way, so a speaker at 950 moves it to 300 and not 450. It is placed once and
    // does not follow the speaker.
    const Vec2 room = (CanvasSize - boxChat->Host().Size) / 2;
    const Vec2 at = CanvasPlace(*speaker) - CanvasSize / 2 - Vec2{0, above + boxChat->Host().Size.y / 2};
    boxChat->Host().Place = {std::clamp(at.x, -room.x, room.x), std::clamp(at.y, -room.y, room.y)};
    boxChat->Host().SetActive(true);
}

void UITutorial::HideBoxChat() {
    boxChat->Host().SetActive(false);
}

void UITutorial::ShowTap2Continue() {
    // Must come after ShowHand, which hides this button again.
    objTap2Continue->SetActive(true);
}

void UITutorial::OnFrame() {
    // The hand goes first, since the text is placed by where it is and how it is turned. If Follow
    // gives up, the text is already hidden for the next line.
    if (hand->Host().ActiveSelf()) Follow();
    if (suggest->Host().ActiveSelf()) PlaceText();
}

// Whatever the hand points at may move, or be gone before the player could touch it.
void UITutorial::Follow() {
    auto there = [](const Ref<Object>& object) {
        return object && object->ActiveInScene() &&
               Rect{0, 0, CanvasSize.x, CanvasSize.y}.Contains(CanvasPlace(*object));
    };
    if (!there(parent) || (travels && !(there(start) && there(end)))) {
        // Counted in real time and set back as soon as the target returns, so two absences of 1.5
        // seconds do not add up. Meanwhile the hand stays where it was.
        missing += Time::RealDelta();
        if (missing > Patience) {
            HideHand();
            HideText();
            // Told last, so that a listener may show another hand without having it cleared here.
            OnLost();
        }
        return;
    }
    missing = 0;
    Vec2 aside = offset;
    if (Vec2 room = parent->Size * 0.3f; room.x > 0)  // still on it
        aside = {std::clamp(aside.x, -room.x, room.x), std::clamp(aside.y, -room.y, room.y)};
    Vec2 tip = Middle(*parent) + aside;
    if (travels) {
        Vec2 from = Middle(*start), way = Middle(*end) - from;
        // The lower bound keeps the division below from a zero when start and end coincide. A way
        // of 480 takes 2 seconds, then the hand waits 0.4 at the end before it sets out again.
        float seconds = std::max(way.Length() / HandSpeed, 0.1f);
        float t = std::fmod(static_cast<float>(Time::Real() - since), seconds + 0.4f);
        tip = from + way * std::min(t / seconds, 1.f) + aside;
    }
    hand->Host().Place = tip - CanvasSize / 2;
    // On a window that is still opening it waits until its target rests.
    if ((tip - before).LengthSquared() > 1) moved = Time::Real();
    before = tip;
    // Any move of more than one unit starts the 0.1 seconds anew. Until then only the alpha is 0:
    // the hand stays active, so it keeps being followed.
    bool rests = travels || !OnScreen(*parent) || Time::Real() - moved > 0.1;
    hand->Host().Alpha = ring->Alpha = rests ? 1 : 0;
    // It comes from below and the right, unless there is no room.
    bool above = tip.y > CanvasSize.y - 180;
    // A turned hand reaches to the left of its tip instead of the right, so the other edge is the
    // one to check.
    bool mirrored = above ? tip.x < 130 : tip.x > CanvasSize.x - 130;
    hand->Host().Turn = above ? 180 : 0;
    hand->Host().Scale.x = mirrored ? -1 : 1;
    Rect target = travels ? Rect{} : CanvasArea(*parent);
    // A travelling hand has an empty target here and so no ring; neither has anything as large as
    // a window.
    bool small = target.w > 0 && target.w < 900 && target.h < 700;
    ring->SetActive(small);
    if (small) {
        ring->Place = target.Centre() - CanvasSize / 2;
        ring->Size = target.Size() + Vec2{16, 16};
    }
}

// The text stands near what it is about, never over it: above, else below.
void UITutorial::PlaceText() {
    constexpr float top = 200, bottom = 1900;
    Vec2 size = suggest->Host().Size + Vec2{48, 48};
    // True if the text has room on at least one side; the 48 added to its size leave 24 around it.
    auto fits = [&](Rect kept) { return kept.y - size.y > top || kept.y + kept.h + size.y < bottom; };
    Vec2 at = spot ? CanvasPlace(*spot) : CanvasSize / 2;
    Rect kept = Rect::Around(at, {1, 1});
    if (hand->Host().ActiveSelf()) {
        Vec2 tip = hand->Host().Place + CanvasSize / 2;
        if (!spot) at = tip;
        const Vec2 corner = hand->Host().Turn != 0 ? Vec2{-140, -170} : Vec2{-40, -60};
        kept = Rect{tip.x + corner.x, tip.y + corner.y, 180, 230}.With(CanvasArea(*ring));
        // A lifted object is kept clear only while the text still fits beside it, so a window that
        // fills the screen is passed over.
        for (const auto& object : lifted)
            if (Rect more = object ? kept.With(AreaOf(*object)) : kept; fits(more)) kept = more;
    }
    at.x = std::clamp(at.x, size.x / 2, CanvasSize.x - size.x / 2);
    // With a text 150 high, something that begins at 400 leaves 250, more than 200, so the text is
    // centred above at 325. From 300 only 150 is left, and it goes below, even if there is little
    // room there.
    at.y = kept.y - size.y > top ? kept.y - size.y / 2 : kept.y + kept.h + size.y / 2;
    suggest->Host().Place = at - CanvasSize / 2;
}
