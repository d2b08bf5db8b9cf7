#include "app/hud/ui_button.h"

#include "app/fixture.h"
#include "app/hud/ui_main_game.h"
#include "core/channels.h"
#include "core/observer.h"

namespace {
struct {
    bool On, Opened;
    TimeSpan Left;
} offer;

class Timed : public UIButton {
  public:
    Timed()
        : UIButton({.Icon = "🎁",
                    .Rank = 9,
                    .Condition = [] { return offer.On; },
                    .Left = [] { return offer.Left; },
                    .Looks = {evtOpenDish},
                    .Open = [] { offer.Opened = true; }}) {}
};
class InUniverses : public UIButton {
  public:
    InUniverses() : UIButton({.Icon = "🌙", .Modes = {GameMode::Universe}}) {}
};
class AfterLesson : public UIButton {
  public:
    AfterLesson() : UIButton({.Icon = "🔒", .Lesson = Lesson::Chest}) {}
};
template <int place>
class Always : public UIButton {
  public:
    Always() : UIButton({.Icon = "🧩", .Rank = place}) {}
};

class MainScreenButtons : public ScreensTest {
  protected:
    void SetUp() override {
        ScreensTest::SetUp();
        [[maybe_unused]] static bool offered = [] {
            UIMainGame::Offer<Timed>("btnTimed");
            UIMainGame::Offer<InUniverses>("btnUniverses");
            UIMainGame::Offer<AfterLesson>("btnAfterLesson");
            UIMainGame::Offer<Always<2>>("btnSecond");
            UIMainGame::Offer<Always<1>>("btnFirst");
            for (const char* name : {"btn3", "btn4", "btn5", "btn6"}) UIMainGame::Offer<Always<3>>(name);
            return true;
        }();
        offer = {.On = true, .Opened = false, .Left = TimeSpan::FromSeconds(90)};
        scene->NewLayer("hud", Layer::Around)->Add<UIMainGame>();
        Driver::Pass(0.1);
    }
};
}  // namespace

TEST_F(MainScreenButtons, ComeAndGoByWhatTheirLinesSay) {
    EXPECT_FALSE(Driver::Sees("btnUniverses"));
    EXPECT_FALSE(Driver::Sees("btnAfterLesson"));
    ASSERT_TRUE(Driver::Sees("btnTimed"));
    EXPECT_EQ(Driver::Read("btnTimed"), "1M 30S");
    Driver::Tap("btnTimed");
    EXPECT_TRUE(offer.Opened);
    offer.On = false;
    evtOpenDish.Raise(0);
    Driver::Pass(0.05);
    EXPECT_FALSE(Driver::Sees("btnTimed"));
    offer.On = true;
    Driver::Pass(1.1);  // they look by themselves
    EXPECT_TRUE(Driver::Sees("btnTimed"));
    offer.Left = {};
    Driver::Pass(1.1);
    EXPECT_FALSE(Driver::Sees("btnTimed"));
}

TEST_F(MainScreenButtons, ShareTheirColumnAndCloseItsGaps) {
    auto at = [](const char* name) { return CanvasPlace(Driver::Find(name)); };
    const float last = at("btnTimed").y;
    for (auto [upper, lower] :
         {std::pair{"btnFirst", "btnSecond"}, {"btnSecond", "btn3"}, {"btn6", "btnTimed"}}) {
        EXPECT_EQ(at(upper).x, at(lower).x);
        EXPECT_GE(at(lower).y - at(upper).y, 100) << upper;
    }
    EXPECT_LT(last, 960);  // the tables stay free
    UIMainGame::S()->Find("btnTimed")->SetActive(false);
    offer.On = false;
    Driver::Pass(1);
    EXPECT_NEAR(at("btn6").y, last, 1);
}
