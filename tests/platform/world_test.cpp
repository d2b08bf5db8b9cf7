/*
 * Builds small worlds by hand, lets time pass in them and checks how walkers, areas, clips,
 * touches and the scripted driver answer. Components and listeners write short words into one
 * shared log, which Heard() hands over and empties, so an expectation sees what has happened since
 * the last reading, in order. The fixture resets the engine before and after each test and clears
 * the log, since both are shared by the whole process. Touch tests work in canvas points counted
 * from Middle, where y grows downwards, while y in the world grows upwards.
 */
#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <sstream>

#include "platform/devices/driver.h"
#include "platform/drawing/visual.h"
#include "platform/log.h"
#include "platform/random.h"
#include "platform/world/clips.h"
#include "platform/world/engine.h"
#include "platform/world/scenes.h"
#include "platform/world/time.h"
#include "platform/world/walk.h"

namespace {
// Each word written here ends in a blank, so the expected texts end in one too.
std::string heard;
std::string Heard() {
    return std::exchange(heard, {});
}

struct World : testing::Test {
    World() {
        Engine::Reset();
        heard.clear();
    }
    ~World() override { Engine::Reset(); }
};

// Writes down its touches.
struct Plate : Touchable {
    explicit Plate(bool takesDrag = false) : TakesDrag(takesDrag) {}
    bool TakesDrag;
    void Hear(const std::string& what) { heard += Host().Name + what + " "; }
    void OnPress(Vec2) override { Hear("+"); }
    // Logs only the x part of the step, cut to a whole number; a purely vertical drag would read
    // as 0.
    void OnDrag(Vec2 by) override { Hear(std::to_string(static_cast<int>(by.x))); }
    void OnRelease(Vec2) override { Hear("-"); }
    void OnTap() override { Hear("!"); }
    // A plate passes drags on unless it was made to take them, so by default a drag ends its press
    // and looks for another taker.
    bool PassesDrag() const override { return !TakesDrag; }
};
Object* AddPlate(const std::string& name, Object* parent, Vec2 place, Vec2 size, bool takesDrag = false) {
    Object* object = Object::New(name, parent);
    object->Place = place;
    object->Size = size;
    object->Add<Plate>(takesDrag);
    return object;
}

// Draws nothing; it exists so that the driver has a text to read.
struct Sign : Visual {
    explicit Sign(std::string text) : Text(std::move(text)) {}
    std::string Text;
    void Draw(Painter&) override {}
    std::string Says() const override { return Text; }
};

std::string Under(Vec2 canvas) {
    Touchable* touched = Touch::At(canvas);
    return touched ? touched->Host().Name : "";
}
constexpr Vec2 Middle = CanvasSize / 2;
}  // namespace

TEST_F(World, WalkersGoAroundThingsAndArriveExactly) {
    // Two rooms with a wall between them, open at its upper end.
    const Rect wall{4.8f, 0, 0.4f, 8};
    Floor::Build({{0, 0, 10, 10}}, {wall});
    // The targets are: behind the wall, inside the wall, just off the floor, a hair's breadth
    // away, and the very spot where the walker stands. Each must be reached exactly, with short
    // frames and long ones.
    for (Vec2 target : {Vec2{9, 1}, Vec2{5, 0.5f}, Vec2{-0.3f, 5}, Vec2{2, 2.003f}, Vec2{2, 2}})
        for (double frame : {1.0 / 60, 0.25}) {
            Object* object = Object::New("walker");
            object->Place = {2, 2};
            auto* walker = object->Add<Walker>();
            walker->Speed = 3;
            bool arrived = false;
            walker->GoTo(target, {walker, [&] { arrived = true; }});
            // Even a walker that is already there may not answer from within GoTo: the caller has
            // not finished its own line yet.
            EXPECT_FALSE(arrived);
            Vec2 before = object->Place;
            // The time limit keeps a walker that never arrives from hanging the test.
            while (!arrived && Time::Now() < 100) {
                Engine::Step(frame);
                EXPECT_LE((object->Place - before).Length(), 3 * frame + 1e-4);
                before = object->Place;
                // Checked for the first target only: {5, 0.5} lies in the wall itself, so that
                // walker has to enter it.
                if (target.x == 9) EXPECT_FALSE(wall.Contains(object->Place));
            }
            EXPECT_TRUE(arrived);
            EXPECT_EQ(object->Place, target);
            EXPECT_FALSE(walker->Walking());
            object->Destroy();
        }
    // The wall spans x 4.8 to 5.2, so from its middle the floor is 0.2 away, beyond a reach of
    // 0.1. Without a given reach, 0.2 off the edge still finds floor, but 2 does not.
    EXPECT_FALSE(Floor::Nearest({5, 4}, 0.1f));
    EXPECT_LT(Floor::Nearest({-0.2f, 5})->x, 0.3f);
    EXPECT_FALSE(Floor::Nearest({-2, 5}));
}

TEST_F(World, WalkersWaitStopAndTurnBack) {
    Object* object = Object::New("walker");
    auto* walker = object->Add<Walker>();
    int arrivals = 0;
    walker->GoTo({1, 0}, {walker, [&] { arrivals++; }});
    // Neither stopped time nor a speed of 0 may end the walk or lose it; it goes on once both are
    // back.
    Time::SetScale(0);
    Driver::Pass(2);
    Time::SetScale(1);
    walker->Speed = 0;
    Driver::Pass(2);
    EXPECT_EQ(object->Place, Vec2());
    walker->Speed = 1;
    Driver::Pass(0.5);
    EXPECT_EQ(walker->Heading(), Vec2(1, 0));
    // A new GoTo replaces the old one, whose arrival is never told. The way back takes 0.5 s and
    // the walk begun inside the callback 1 s, so both end within 2 s: 10 + 100 = 110.
    walker->GoTo({0, 0}, {walker, [&] {
                              arrivals += 10;
                              walker->GoTo({0, 1}, {walker, [&] { arrivals += 100; }});
                          }});
    Driver::Pass(2);
    EXPECT_EQ(arrivals, 110);
    walker->GoTo({1, 1}, {walker, [&] { arrivals++; }});
    // Switching the object off drops its walk, and switching it on again does not bring it back.
    object->SetActive(false);
    object->SetActive(true);
    Driver::Pass(2);
    EXPECT_EQ(arrivals, 110);
}

TEST_F(World, AreasNoticeWhoComesAndGoes) {
    struct Doorman : Owner {
        void Enter(Object& who) { heard += who.Name + " in "; }
        void Leave(Object& who) { heard += who.Name + " out "; }
    } doorman;
    Object* door = Object::New("door");
    door->Place = {2, 0};
    auto* area = door->Add<Area>(Vec2{1, 1});
    area->OnEnter.push_back({&doorman, &Doorman::Enter});
    area->OnLeave.push_back({&doorman, &Doorman::Leave});
    Object* guest = Object::New("guest");
    // Area and body each tell the other's object, so one meeting gives two words, the area's
    // first. The body has no listener for leaving, hence the single "guest out".
    guest->Add<Body>()->OnEnter.push_back({&doorman, &Doorman::Enter});
    guest->Add<Walker>()->GoTo({4, 0});
    // The area reaches from x 1.5 to 2.5. At one unit a second the guest is at 1.4, 2 and 3 when
    // the log is read: before, inside and past it.
    Driver::Pass(1.4);
    EXPECT_EQ(Heard(), "");
    Driver::Pass(0.6);
    EXPECT_EQ(Heard(), "guest in door in ");
    Driver::Pass(1);
    EXPECT_EQ(Heard(), "guest out ");
    for (int i = 0; i < 20; i++) EXPECT_TRUE(area->Contains(area->RandomPoint()));
}

TEST_F(World, ClipsTellTheirEventsAndEndsInOrder) {
    auto folder = std::filesystem::temp_directory_path() / ("clips" + std::to_string(getpid()));
    std::filesystem::create_directories(folder);
    // The events stand in the wrong order on purpose of the check: lid at 0.5 must still come
    // before light at 0.6. The unnamed stream closes at the end of the statement, so the file is
    // complete before it is loaded.
    std::ofstream(folder / "Chest.yaml") << "Open: {seconds: 1, squash: 10, events: {light: 0.6, lid: 0.5}}\n"
                                            "Idle*: {seconds: 0.4, breathe: 3}\n"
                                            "skins: [Red]\n";
    ClipPlayer::Load("content/clips");
    ClipPlayer::Load(folder);
    struct Listener : Owner {
        void End(const std::string& name) { heard += name + ". "; }
        void Event(const std::string& name) { heard += name + " "; }
    } listener;
    auto* player = Object::New("chest")->Add<ClipPlayer>("Chest/3");
    player->OnEnd.push_back({&listener, &Listener::End});
    player->OnEvent.push_back({&listener, &Listener::Event});
    EXPECT_TRUE(player->HasSkin("Red") && !player->HasSkin("Blue"));

    for (double frame : {1.0 / 60, 0.5, 3.0}) {  // a long frame misses nothing
        player->Play("Open");
        // The name finds its clip through the pattern "Idle*". Open ends at 1 s and this one at
        // 1.4 s, so 1.5 s hold exactly one end of each.
        player->Queue("Idle_Front", true);
        Driver::Pass(1.5, frame);
        EXPECT_EQ(Heard(), "lid light Open. Idle_Front. ") << frame;
    }
    player->Play("Open");
    // Open is left at 0.55 s: lid at 0.5 has been told, but light at 0.6 and the end of Open are
    // not.
    player->Queue("Idle", false, 0.55f);  // cuts it off
    Driver::Pass(2);
    EXPECT_EQ(Heard(), "lid Idle. ");

    Log::ClearErrors();
    // An unknown clip is reported once however often it is played, and still ends, so whoever
    // waits for its end is not left waiting.
    player->Play("Dance");
    player->Play("Dance");
    player->SetSpeed(2);
    Driver::Pass(0.55);
    EXPECT_EQ(Heard(), "Dance. ");
    EXPECT_EQ(Log::Errors(), "No clip Chest/Dance\n");

    // What begins in answer to an end plays from its beginning.
    player->SetSpeed(1);
    // Added after the listener above, so "Open." is logged before Idle begins. Idle then runs from
    // 1 s to 1.4 s, just inside the 1.45 s that pass.
    player->OnEnd.push_back({&listener, [player](const std::string& name) {
                                 if (name == "Open") player->Play("Idle");
                             }});
    player->Play("Open");
    Driver::Pass(1.45);
    EXPECT_EQ(Heard(), "lid light Open. Idle. ");
    std::filesystem::remove_all(folder);
}

TEST_F(World, TouchesReachWhatIsSeenOnTop) {
    AddPlate("floor", nullptr, {}, {1080, 1920}, true)->Order = -1;
    Object* far = AddPlate("far", nullptr, {0, 0.5f}, {100, 100});
    Object* near = AddPlate("near", nullptr, {0, 0}, {100, 100});
    far->Order = near->Order = 1;
    Object* screen = Object::New("screen");
    screen->Canvas = true;
    screen->Order = 100;
    Object* button = AddPlate("button", screen, {300, 200}, {80, 80});
    EXPECT_EQ(Under(Middle), "near");
    EXPECT_EQ(Under(Middle + Vec2{0, -60}), "far");
    EXPECT_EQ(Under(Middle + Vec2{300, 200}), "button");
    EXPECT_EQ(Under(Middle + Vec2{300, 300}), "floor");
    {
        // Two lifts on one object end in a different order than they began: far must stay up as
        // long as either of them lives. Lifted by 300 it even covers the screen, whose Order is
        // 100.
        auto first = std::make_unique<Lift>(far, 400);
        Lift lift(far, 300);
        first.reset();
        EXPECT_EQ(Under(Middle + Vec2{0, -20}), "far");
        far->Place = {3, -2};
        EXPECT_EQ(Under(Middle + Vec2{300, 200}), "far");
    }
    EXPECT_EQ(Under(Middle + Vec2{300, 200}), "button");

    // The camera moves the world, not the screen.
    Camera::Position = {0, 1};
    Camera::HalfHeight = 4.8f;
    EXPECT_EQ(Under(Middle + Vec2{0, 200}), "near");
    // One world unit now takes 200 canvas points, so near is centred 200 below the middle. This
    // point is 90 from its centre, more than half its size of 100: the plate has grown with the
    // zoom.
    EXPECT_EQ(Under(Middle + Vec2{0, 110}), "near");
    EXPECT_EQ(CanvasPlace(*button), Middle + Vec2(300, 200));
    button->SetPosition(near->Position());
    EXPECT_EQ(Under(Middle + Vec2{0, 200}), "button");

    // A list shows only what lies in its frame, at the place where it is drawn.
    Object* list = Object::New("list", screen);
    list->Clips = true;
    list->Size = {200, 200};
    list->Place = {-300, -300};
    // The cell at {50, 0} is stretched to {100, 0} and turned to {0, 100}, which is {-300, -200}
    // from the middle. The hidden one lands 300 from the list's centre, while the stretched frame
    // ends at 200.
    list->Turn = 90;
    list->Scale = {2, 1};
    AddPlate("cell", list, {50, 0}, {20, 20});
    AddPlate("hidden", list, {150, 0}, {20, 20});
    EXPECT_EQ(Under(Middle + Vec2{-300, -200}), "cell");
    EXPECT_EQ(Under(Middle + Vec2{-300, 0}), "floor");
}

TEST_F(World, TheSecondTapOfADoubleOneReachesNothingBelow) {
    Object* screen = Object::New("screen");
    screen->Canvas = true;
    AddPlate("shop", screen, {}, {100, 100});
    Object* window = AddPlate("window", screen, {}, {100, 100});
    for (auto [later, heard] : {std::pair{0.1, ""}, {0.5, "shop+ shop- shop! "}}) {
        window->SetActive(true);
        Driver::Tap("window");
        window->SetActive(false);
        Driver::Pass(later);
        // Throws away what the window's own tap has logged. The loop's variable heard hides the
        // log of that name, but this function still empties the log.
        Heard();
        Touch::Press(Middle);
        Touch::Release(Middle);
        EXPECT_EQ(Heard(), heard);
    }
    // Nor what the first one has opened. Only more taps on the same thing count.
    Driver::Tap("shop");
    Touch::Press(Middle);
    Touch::Release(Middle);
    EXPECT_EQ(Heard(), "shop+ shop- shop! shop+ shop- shop! ");
    window->SetActive(true);
    Touch::Press(Middle);
    Touch::Release(Middle);
    EXPECT_EQ(Heard(), "");
    // Nor does a tap reach what was covered while the finger was down.
    window->SetActive(false);
    // Waits until the next press no longer counts as the second tap of a double one.
    Driver::Pass(1);
    Touch::Press(Middle);
    window->SetActive(true);
    Touch::Release(Middle);
    EXPECT_EQ(Heard(), "shop+ shop- ");
}

TEST_F(World, DragsGoToWhatWantsThem) {
    AddPlate("floor", nullptr, {}, {1080, 1920}, true)->Order = -1;
    Object* guest = AddPlate("guest", nullptr, {}, {100, 100});
    Object* screen = Object::New("screen");
    screen->Canvas = true;
    Object* list = AddPlate("list", screen, {0, 500}, {600, 200}, true);
    Object* button = AddPlate("button", list, {}, {80, 80});
    AddPlate("lone", screen, {0, -500}, {80, 80});

    Driver::Tap("guest");
    EXPECT_EQ(Heard(), "guest+ guest- guest! ");
    Touch::Press(Middle);
    // The floor is now under the finger, yet the tap counts: moving away is not the same as being
    // covered.
    guest->Place = {3, 0};  // he is in a hurry
    Touch::Release(Middle);
    EXPECT_EQ(Heard(), "guest+ guest- guest! ");
    guest->Place = {};
    Touch::Press(Middle);
    Touch::Move(Middle + Vec2{10, 0});
    // A move of 10 is still a tap, one of 30 a drag. The guest is released without a tap, and the
    // floor gets the whole way since the press, 30 and not 20.
    Touch::Move(Middle + Vec2{30, 0});
    Touch::Move(Middle + Vec2{35, 0});
    Touch::Release(Middle + Vec2{35, 0});
    EXPECT_EQ(Heard(), "guest+ guest- floor+ floor30 floor5 floor- ");
    Driver::Drag("button", {100, 0});
    // Compares only the beginning, since the rest depends on the steps in which the driver moves
    // the finger.
    EXPECT_EQ(Heard().substr(0, 33), "button+ button- list+ list30 list");
    Driver::Drag("lone", {30, 0});  // nothing on a screen moves the world
    EXPECT_EQ(Heard(), "lone+ lone- lone! ");

    Driver::Press("button");
    // A pressed thing that disappears is released at once and without a tap, so lifting the finger
    // later tells nothing more.
    button->SetActive(false);
    EXPECT_EQ(Heard(), "button+ button- ");
    Driver::Release();
    EXPECT_EQ(Heard(), "");
}

TEST_F(World, TheDriverReadsAndSaysWhatIsInTheWay) {
    Object* screen = Object::New("UIShop");
    screen->Canvas = true;
    AddPlate("btnBuy", screen, {}, {100, 100})->Add<Sign>("Buy");
    Object::New("txtOff", screen, false)->Add<Sign>("Sold out");
    Object::New("txtPrice", screen)->Add<Sign>("3");
    // Only "read" writes to the report; the other steps are silent when they succeed. The sold out
    // sign is inactive and therefore not read.
    std::istringstream script("# a shop\ntap UIShop/btnBuy\nread UIShop\nexpect txtPrice 3\npass 1\n");
    std::ostringstream report;
    Driver::Follow(script, report);
    EXPECT_EQ(report.str(), "Buy\n3\n");
    EXPECT_GE(Time::Now(), 1);
    Driver::SetClock(DateTime::Utc(2030, 1, 1));
    // The clock that was set runs on with the time of the world.
    Driver::Pass(60);
    EXPECT_NEAR((Time::DeviceUtc() - DateTime::Utc(2030, 1, 1)).TotalSeconds(), 60, 1e-3);
    Object* lock = AddPlate("lock", screen, {}, {1080, 1920});
    Object* list = Object::New("list", lock);
    list->Clips = true;
    list->Size = {200, 200};
    AddPlate("btnScrolledAway", list, {0, 300}, {100, 100});
    EXPECT_THROW(
        {
            try {
                Driver::Tap("btnBuy");
            } catch (const std::runtime_error& error) {
                // The text is checked here, and the error thrown on so that EXPECT_THROW can check
                // its type.
                EXPECT_STREQ(error.what(), "btnBuy lies below lock");
                throw;
            }
        },
        std::runtime_error);
    EXPECT_THROW(Driver::Read("txtOff"), std::runtime_error);
    for (auto [lines, why] :
         {std::pair{"# wait\npass a while", "Line 2: \"a while\" is no number of seconds"},
          {"tap btnSell", "Line 1: btnSell is not there"},
          {"tap btnScrolledAway", "Line 1: btnScrolledAway is out of sight"},
          {"buy", "Line 1: buy is no step of a script"}}) {
        std::istringstream wrong(lines);
        try {
            Driver::Follow(wrong, report);
            ADD_FAILURE() << lines;
        } catch (const std::runtime_error& error) {
            EXPECT_STREQ(error.what(), why);
        }
    }
}
