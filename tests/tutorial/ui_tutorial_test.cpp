/*
 * Checks what the tutorial screen lets the player touch while a hand, a text or a chat box is
 * shown. A small world of floor, station and icon lies under a canvas with a button and its badge,
 * each with a known drawing order. The tests show something, ask which thing is on top at a place,
 * and then check that hiding, skipping or losing the target sets the player free again.
 */
#include "tutorial/ui_tutorial.h"

#include <gtest/gtest.h>

#include "platform/devices/driver.h"
#include "platform/screen/widgets.h"
#include "platform/world/engine.h"

namespace {
class Thing : public Touchable {
  public:
    int Taps = 0;
    void OnTap() override { Taps++; }
};
// Takes all drags that begin in the world.
class Floor : public Thing {
  public:
    float Dragged = 0;
    void OnDrag(Vec2 by) override { Dragged += by.y; }
    bool PassesDrag() const override { return false; }
};

class TutorialScreen : public testing::Test {
  protected:
    TutorialScreen() {
        floor = Make<Floor>("floor", nullptr, {1080, 1920});
        station = Make<Thing>("station", nullptr, {200, 200});
        // The orders differ on purpose: station 0, its icon 20, the canvas 50 and the badge 51,
        // while the button has none of its own. Lifting has to keep children above their parents
        // and later give back exactly these values.
        station->Host().Order = 0;
        icon = Make<Thing>("icon", &station->Host(), {80, 80}, {0, 2});
        icon->Host().Order = 20;
        hud = Object::New("hud");
        hud->Canvas = true;
        hud->Order = 50;
        button = Make<Thing>("button", hud, {120, 120}, {440, -500});
        badge = Make<Thing>("badge", &button->Host(), {40, 40}, {0, -60});
        badge->Host().Order = 51;
        Engine::Step();
        screen = UITutorial::New();
    }
    ~TutorialScreen() override { Engine::Reset(); }

    template <class T>
    static T* Make(const char* name, Object* parent, Vec2 size, Vec2 place = {}) {
        Object* object = Object::New(name, parent);
        object->Size = size;
        object->Place = place;
        return object->Add<T>();
    }
    // Finds what a finger would hit at the middle of the thing. Getting the thing itself back
    // means that it can be touched; anything else lies over it.
    static Touchable* Under(const Thing* thing) { return Touch::At(CanvasPlace(thing->Host())); }

    Floor* floor;
    Thing *station, *icon, *button, *badge;
    Object* hud;
    UITutorial* screen;
};
}  // namespace

TEST_F(TutorialScreen, OnlyWhatIsLiftedCanBeTouchedUntilTheHandGoes) {
    screen->ShowHand({.Parent = &station->Host()});
    EXPECT_EQ(Under(station), station);
    EXPECT_EQ(Under(icon), icon);
    EXPECT_NE(Under(button), button);
    // The lifted station can be tapped, but a drag that starts on it must not move the floor
    // beneath.
    Driver::Drag("station", {0, 300});
    EXPECT_EQ(floor->Dragged, 0);

    // No HideHand in between: pointing at the button has to put the station back under the cover
    // by itself.
    screen->ShowHand({.Parent = &button->Host()});
    EXPECT_EQ(Under(button), button);
    EXPECT_EQ(Under(badge), badge);
    EXPECT_NE(Under(station), station);

    screen->HideHand();
    for (auto* thing : {station, icon, button, badge}) EXPECT_EQ(Under(thing), thing);
    EXPECT_EQ(station->Host().Order, 0);
    EXPECT_EQ(icon->Host().Order, 20);
    // The button had no order before, so it must end with none and not with a number that merely
    // looks the same.
    EXPECT_EQ(button->Host().Order, std::nullopt);
    EXPECT_EQ(badge->Host().Order, 51);
    // The same drag as before now reaches the floor, so it was the hand that held it back.
    Driver::Drag("station", {0, 300});
    EXPECT_GT(floor->Dragged, 0);
}

TEST_F(TutorialScreen, OfABrightWindowOnlyTheTargetAndTheWayOutCanBeTouched) {
    Object& window = Make<Thing>("window", hud, {900, 900})->Host();
    const auto* price = Make<Thing>("price", &window, {300, 100}, {0, 300});
    const auto* chest = Make<Thing>("chest", &window, {100, 100}, {0, 150});
    const Object& close = Make<Button>("btnClose", &window, {90, 90}, {400, -400})->Host();
    // The second round shows that hiding restored the window well enough for it to be lifted
    // again.
    for (int again = 0; again < 2; again++) {
        // The whole window is lifted so that it can be seen, yet within it only the price and the
        // close button answer. The chest is bright but covered.
        screen->ShowHand({.Parent = &price->Host(), .Lift = {&window}});
        EXPECT_EQ(Under(price), price);
        EXPECT_NE(Under(chest), chest);
        EXPECT_EQ(&Touch::At(CanvasPlace(close))->Host(), &close);
        screen->HideHand();
        EXPECT_EQ(Under(chest), chest);
    }
}

TEST_F(TutorialScreen, NobodyIsLockedInWhenTheTargetGoes) {
    auto locked = [&] { return screen->Lock() != LockType::None; };
    screen->ShowHand({.Parent = &button->Host()});
    button->Host().SetActive(false);  // for a moment, as screens do
    Driver::Pass(0.5);
    button->Host().SetActive(true);
    // Much longer than the wait allowed below, so a lock that was going to drop because of the
    // short absence would have dropped by now.
    Driver::Pass(5);
    EXPECT_TRUE(locked());
    // The button itself stays active here; it is gone only because its parent is.
    hud->SetActive(false);
    EXPECT_TRUE(Driver::PassUntil([&] { return !locked(); }, 3));

    screen->ShowHand({.Parent = &station->Host()});
    screen->ShowText("Tap!", nullptr);
    // A destroyed target must take the text with it as well as the lock.
    station->Host().Destroy();
    EXPECT_TRUE(Driver::PassUntil([&] { return !locked(); }, 3));
    EXPECT_FALSE(Driver::Sees("suggest"));
}

TEST_F(TutorialScreen, TextsNeverCoverTheirSpot) {
    // Spots near the edges and in the middle, with a long text, leave little room on one side or
    // the other.
    for (Vec2 place : {Vec2{440, -900}, {-500, -600}, {0, 0}, {500, 300}, {-440, 900}}) {
        button->Host().Place = place;
        screen->ShowHand({.Parent = &button->Host()});
        screen->ShowText("Somebody is in that box. Tap it and see who comes out to help you!", nullptr);
        Driver::Pass(0.5);
        Rect text = CanvasArea(Driver::Find("suggest")), target = CanvasArea(button->Host());
        // Only clear space above or below counts: a text beside its target at the same height
        // would fail.
        EXPECT_TRUE(text.y + text.h < target.y || text.y > target.y + target.h) << place.x << " " << place.y;
        EXPECT_TRUE(text.x >= 0 && text.x + text.w <= CanvasSize.x && text.y >= 0 &&
                    text.y + text.h <= CanvasSize.y)
            << place.x << " " << place.y;
    }
}

TEST_F(TutorialScreen, WhoMaySkipIsFreeAtOnce) {
    // Each way out is tried with everything on show, so using one must also remove the other and
    // the chat box.
    for (const char* way : {"objSkip", "objTap2Continue"}) {
        screen->ShowHand({.Parent = &station->Host(), .Skip = true});
        screen->ShowTap2Continue();
        screen->ShowBoxChat("Hello!", &button->Host());
        Driver::Pass(0.1);
        EXPECT_EQ(Driver::Read("boxChat"), "Hello!");
        Driver::Tap(way);
        EXPECT_EQ(screen->Lock(), LockType::None) << way;
        for (const char* gone : {"objSkip", "objTap2Continue", "boxChat"}) EXPECT_FALSE(Driver::Sees(gone));
    }
    // The Skip of the hands before must not carry over to one that does not ask for it.
    screen->ShowHand({.Parent = &station->Host()});
    EXPECT_FALSE(Driver::Sees("objSkip"));
}
