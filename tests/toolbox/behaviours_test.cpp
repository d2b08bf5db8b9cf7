/*
 * Checks small components on objects in a simulated world, where Driver::Pass moves time on and
 * the effect is then read from the object or the camera. The fixture resets the engine before and
 * after each test, as the world is shared. Carry makes an object that is switched off, so a test
 * can set its component up first and start it with SetActive(true).
 */
#include "toolbox/behaviours.h"

#include <gtest/gtest.h>

#include "platform/devices/driver.h"
#include "platform/world/engine.h"
#include "toolbox/pro_camera_manager.h"

namespace {
struct Behaviours : testing::Test {
    Behaviours() { Engine::Reset(); }
    ~Behaviours() override { Engine::Reset(); }
    template <class T>
    T& Carry(bool enable = true) {
        object = Object::New("object", nullptr, false);
        T* added = object->Add<T>();
        added->enable = enable;
        return *added;
    }
    // Turns false once the object is destroyed, which is how a test sees that it is gone.
    Ref<Object> object;
};
}  // namespace

TEST_F(Behaviours, LeaveInTimeAndAfreshWheneverTheyComeBack) {
    auto& leaving = Carry<AutoDestroyObject>();
    leaving.Set(2);
    object->SetActive(true);
    Driver::Pass(1.5);
    object->SetActive(false);
    Driver::Pass(1);
    ASSERT_TRUE(object);
    leaving.ForceDestroy();  // it is not about to go
    // The timer starts again from 0: the object has by now been on for 1.5 seconds, and 1.5 more
    // would pass the limit of 2 if they were added up. Another 0.7 makes 2.2 since the return, and
    // it goes.
    object->SetActive(true);
    Driver::Pass(1.5);
    ASSERT_TRUE(object);
    Driver::Pass(0.7);
    EXPECT_FALSE(object);
}

TEST_F(Behaviours, MoveAndTurn) {
    Carry<AutoRotateObject>().Set(1);
    object->SetActive(true);
    Driver::Pass(0.5);
    EXPECT_NEAR(object->Turn, 100, 8);
    object->SetActive(false);
    EXPECT_EQ(object->Turn, 0);

    Object* runner = Object::New("runner");
    // The way is 5 long, and at a speed of 5 it takes one second, so 1.1 is enough. The turn is
    // the angle of (3, 4), 53.13 degrees, with its sign reversed.
    runner->Add<DOMoveObject>()->Set({0, 0}, {3, 4}, 5, true);
    EXPECT_NEAR(runner->Turn, -53.13f, 0.01f);
    Driver::Pass(1.1);
    EXPECT_EQ(runner->Place, (Vec2{3, 4}));

    auto* trembling = Object::New("trembling")->Add<VibrateObject>();
    // The calls follow each other by 0.02 seconds. If each took the current tilt for the resting
    // one, the tilts would add up and the turn would not come back to 0.
    for (int again = 0; again < 5; again++) {
        trembling->Vibrate();
        Driver::Pass(0.02, 0.01);
    }
    Driver::Pass(0.1);
    EXPECT_NEAR(trembling->Host().Turn, 0, 0.001);

    auto& follower = Carry<AutoFollowTarget>();
    object->SetActive(true);
    follower.Follow(runner);
    // A target that is switched off is followed once more and then let go: (1, 1) is still taken,
    // (9, 9) is not.
    runner->SetActive(false);
    runner->Place = {1, 1};
    Driver::Pass(0.1);
    runner->Place = {9, 9};
    Driver::Pass(0.1);
    EXPECT_EQ(object->Place, (Vec2{1, 1}));
}

TEST_F(Behaviours, PopUpAndRest) {
    auto& motion = Carry<ScaleMotion>();
    // Three swings, up, down and up again, so an odd count ends at full size.
    motion.count = 3;
    object->SetActive(true);
    Driver::Pass(0.24);
    EXPECT_GT(object->Scale.x, 0.9);
    Driver::Pass(0.24);
    EXPECT_LT(object->Scale.x, 0.2);  // and back
    Driver::Pass(2);
    EXPECT_EQ(object->Scale, (Vec2{1, 1}));

    int opened = 0;
    motion.count = 1;
    // An Open during the closing is ignored along with its callback, so opened counts just the
    // later call.
    motion.Close();
    motion.Open({object.Get(), [&] { opened++; }});  // it is closing
    Driver::Pass(1);
    EXPECT_EQ(object->Scale, (Vec2{0, 0}));
    motion.Open({object.Get(), [&] { opened++; }});
    Driver::Pass(1);
    EXPECT_EQ(object->Scale, (Vec2{1, 1}));
    EXPECT_EQ(opened, 1);
}

TEST_F(Behaviours, APictureFlashesAndComesBack) {
    struct Picture : Visual {
        void Draw(Painter&) override {}
    };
    object = Object::New("object");
    auto *own = object->Add<Picture>(), *bright = object->Add<Picture>();
    auto* flash = object->Add<FlashSprite>(own, bright);
    auto lit = [&] { return std::pair(own->Working(), bright->Working()); };
    EXPECT_EQ(lit(), std::pair(true, false));
    flash->Flash(0.5f);
    EXPECT_EQ(lit(), std::pair(false, true));
    // No time passes here, so it is the switching off, and not the end of the 0.5 seconds, that
    // stops the flash.
    object->SetActive(false);
    object->SetActive(true);
    EXPECT_EQ(lit(), std::pair(true, false)) << "switched off meanwhile";
    flash->Flash(0.2f);
    Driver::Pass(0.3);
    EXPECT_EQ(lit(), std::pair(true, false));
}

TEST_F(Behaviours, AHeldButtonDoesAnotherThingNowAndThen) {
    object = Object::New("button");
    auto* button = object->Add<Button>();
    auto* held = object->Add<ButtonLongPressStepListener>();
    int acts = 0, steps = 0;
    auto always = [] { return true; };
    held->Set({held, [&] { acts++; }}, always);
    // The step comes after one second of holding, so 1.5 seconds give exactly one, while the first
    // act comes with the press itself.
    held->SetTimePress(1);
    held->Step({held, [&] { steps++; }}, always);
    button->OnPress();
    EXPECT_EQ(acts, 1);
    Driver::Pass(1.5);
    EXPECT_EQ(steps, 1);
    button->OnRelease();
    const int before = acts;
    Driver::Pass(1);
    EXPECT_EQ(acts, before);
}

TEST_F(Behaviours, TheCameraFollowsAndComesBack) {
    auto thing = [](Vec2 at) {
        Object* made = Object::New("thing");
        made->Place = at;
        return made;
    };
    object = Object::New("camera");
    auto* camera = object->Add<ProCameraManager>();
    Camera::Position = {0, 0};
    camera->AddFollowTarget(thing({0, 4}));
    // The 0 and 1 leave this target out of x and count it in y: x stays 0, and y is (4 + 8) / 2 =
    // 6.
    camera->AddFollowTarget(thing({2, 8}), 0, 1);
    Driver::Pass(0.1);
    EXPECT_EQ(Camera::Position, (Vec2{0, 6}));
    // The three times make 1.4 seconds in all: after 0.6 the camera is at the new target, and
    // after 2.1 it is back between the old ones.
    camera->FollowTime(thing({-3, 1}), 0.2f, 0.2f, 1);
    Driver::Pass(0.6);
    EXPECT_EQ(Camera::Position, (Vec2{-3, 1}));
    Driver::Pass(1.5);
    EXPECT_EQ(Camera::Position, (Vec2{0, 6}));
    camera->Shake("unknown");
    Driver::Pass(0.1);
    EXPECT_EQ(Camera::Position, (Vec2{0, 6}));
    Camera::Reset();
}
