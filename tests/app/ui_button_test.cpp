/*
 * Checks when the buttons of the main screen come and go, and how they share the two columns at
 * its sides. The button classes here differ mainly in the options given to UIButton; they are
 * offered to UIMainGame by name, and the tests find them by these names. What the timed button
 * shows depends on one shared record, which the tests change between passes.
 */
#include "app/hud/ui_button.h"

#include "app/fixture.h"
#include "app/hud/ui_main_game.h"
#include "core/channels.h"
#include "core/observer.h"
#include "core/tutorials.h"

namespace {
// Shared by the lambdas of Timed, which capture nothing. SetUp fills it before the screen is made,
// so no test sees what an earlier one left in it.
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
    void Look() override {
        UIButton::Look();
        // Place 1 gets no label, place 2 a short one and place 3 a long one, so the columns have
        // to cope with unequal buttons.
        SetLabel(place == 1 ? "" : place == 2 ? "5M 3S" : "Noch kein Rang");
    }
};

class MainScreenButtons : public ScreensTest {
  protected:
    void SetUp() override {
        ScreensTest::SetUp();
        // SetUp runs before each test, but the initializer of a static runs once per process, so
        // the buttons are offered a single time.
        [[maybe_unused]] static bool offered = [] {
            UIMainGame::Offer<Timed>("btnTimed");
            UIMainGame::Offer<InUniverses>("btnUniverses");
            UIMainGame::Offer<AfterLesson>("btnAfterLesson");
            // Offered before the button of rank 1, so the order of these calls differs from that
            // of the ranks.
            UIMainGame::Offer<Always<2>>("btnSecond");
            UIMainGame::Offer<Always<1>>("btnFirst");
            // Ten buttons, btn3 to btn12, share one class and therefore rank 3.
            for (int i = 3; i <= 12; i++) UIMainGame::Offer<Always<3>>("btn" + std::to_string(i));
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
    EXPECT_EQ(Driver::Read("btnTimed"), "1 min 30 s");
    Driver::Tap("btnTimed");
    EXPECT_TRUE(offer.Opened);
    offer.On = false;
    // Timed names this event in its Looks, so the button is expected to be gone after 0.05
    // seconds, well before the second or so that it gets further down to look without an event.
    evtOpenDish.Raise(0);
    Driver::Pass(0.05);
    EXPECT_FALSE(Driver::Sees("btnTimed"));
    offer.On = true;
    Driver::Pass(1.1);  // they look by themselves
    EXPECT_TRUE(Driver::Sees("btnTimed"));
    // On is still true here; that no time is left is enough to take the button away.
    offer.Left = {};
    Driver::Pass(1.1);
    EXPECT_FALSE(Driver::Sees("btnTimed"));
}

TEST_F(MainScreenButtons, FillBothColumnsWithoutCoveringOneAnother) {
    Driver::Pass(1);
    Picture("columns");
    // The key is the exact x, so buttons of one column must share the very same value. A slight
    // shift would make a third entry and fail the count.
    std::map<float, std::vector<UIButton*>> columns;  // each by height
    for (UIButton* button : UIMainGame::S()->objSides->AllBelow<UIButton>(false))
        columns[CanvasPlace(button->Host()).x].push_back(button);
    ASSERT_EQ(columns.size(), 2);
    for (auto& [x, column] : columns) {
        EXPECT_GE(column.size(), 6);
        std::ranges::sort(column, {}, [](UIButton* button) { return CanvasPlace(button->Host()).y; });
        for (size_t i = 1; i < column.size(); i++) {
            const Object &upper = column[i - 1]->Host(), &lower = column[i]->Host();
            // Y grows downwards. The scaled foot of the upper button may touch but not pass the
            // top edge of the lower one, which is its centre less half its scaled height: centre
            // 300 and height 100 give 250.
            EXPECT_LE(CanvasPlace(upper).y + column[i - 1]->Foot() * upper.Scale.y,
                      CanvasPlace(lower).y - lower.Size.y / 2 * lower.Scale.y)
                << upper.Name;
        }
        EXPECT_LT(CanvasPlace(column.back()->Host()).y, 960);  // the tables stay free
    }
    const Object& second = Driver::Find("btnSecond");
    const float before = CanvasPlace(second).y;
    // With the first button gone, the second has to move up, which means a smaller y.
    UIMainGame::S()->Find("btnFirst")->Withdraw();
    Driver::Pass(1);
    EXPECT_LT(CanvasPlace(second).y, before);
}
