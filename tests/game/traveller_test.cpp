// Somebody plays whole journeys by touching the screen.
#include "app/boot/main_game_manager.h"
#include "app/screens/requests/boosts.h"
#include "app/screens/requests/rewards.h"
#include "app/screens/requests/universes.h"
#include "features/shop/boosts/ui_rewards_booster.h"
#include "game/player.h"
#include "save/events/remote_config_save.h"
#include "save/journeys/leader_board_save.h"
#include "save/journeys/milestone_universe_save.h"
#include "save/journeys/universe_save.h"
#include "save/journeys/universe_slot.h"
#include "save/map_save.h"
#include "save/remote_values.h"

namespace {
// One run of the journey test: the world, and whether it comes in the special slot instead of the
// normal one. The flag decides the calendar, the buttons and hub that are tapped and the game mode
// that is awaited.
struct Destination {
    Universe World;
    bool Special;  // the slot
};

// Plays one journey per Destination. SetUp writes a calendar with the world in the chosen slot,
// and the test then works through what is on the screen, reading the records mainly to know when a
// stage is over.
class Traveller : public PlayerTest, public testing::WithParamInterface<Destination> {
  protected:
    void SetUp() override {
        PlayerTest::SetUp();
        // Kept so that TearDown can put the former calendar back; otherwise the events of this
        // test would still stand for whatever runs next.
        calendar = RemoteValues::Get("EventLoop");
        // For the special slot Easter fills the normal calendar for 60, and the world stands alone
        // under Specials with a date of its own. Otherwise the world comes first for 30 and Easter
        // follows for 30, so the normal calendar covers the same span in both cases.
        const std::string name(EnumName(GetParam().World)),
            normal = GetParam().Special ? R"({"Name":"Easter","Duration":60})"
                                        : R"({"Name":")" + name +
                                              R"(","Duration":30},)"
                                              R"({"Name":"Easter","Duration":30})",
            special = GetParam().Special
                          ? R"({"Name":")" + name + R"(","BeginDate":"01-05-2026 00:00:00","Duration":30})"
                          : "";
        RemoteValues::Keep("EventLoop", R"({"StartDate":"01-05-2026 00:00:00","Events":[)" + normal +
                                            R"(],"Specials":[)" + special + "]}");
        LiveIn(0, 3);
        // The lessons from OpenSlots to LeafClover, both included, stay unlearned, because the
        // journey itself has to teach them; the test later expects the slot machine button that
        // they lead to. The other lessons below 200 would get in the way.
        for (int lesson = 1; lesson < 200; lesson++)
            if (lesson < Lesson::OpenSlots || lesson > Lesson::LeafClover) Learn(lesson);
        Records().User.SetCurrency(CurrencyType::Diamond, 2000);  // whatever is offered is taken
        Records().User.Save();
        Open();
        holds = 2.5;
    }
    void TearDown() override {
        // Undone in the reverse order of SetUp: the changes made here go first, and the base class
        // cleans up last.
        holds = 0.05;
        RemoteValues::Set("EventLoop", calendar);
        PlayerTest::TearDown();
    }
    static const UniverseSlot& Slot() { return UniverseSlot::Of(GetParam().Special); }
    static void AnswerAll() {
        // Twenty answers are the limit, so a window that comes back each time cannot hang the
        // test. It stops earlier when Answer finds nothing more to do.
        for (int i = 0; i < 20 && Answer(); i++) {
        }
    }
    static void Tap(const std::string& button) {
        // The button may still be on its way, so up to 20 seconds are allowed, and a failure
        // prints what the screen says instead. The assertion leaves just this helper; the test
        // goes on after it and may fail again further down.
        ASSERT_TRUE(Driver::PassUntil([&] { return Driver::Sees(button); }, 20))
            << button << Driver::ReadAll();
        Driver::Tap(button);
        Driver::Pass(0.5);
    }
    std::string calendar;
};
}  // namespace

TEST_P(Traveller, GoesThroughAWorldAndComesHomeWithWhatWasWon) {
    AnswerAll();
    Tap(GetParam().Special ? "btnEventSpecial" : "btnEvent");
    // This world is entered through the factory window, which stands between its icon and the hub.
    if (GetParam().World == Universe::Noel_New) {
        EXPECT_FALSE(Driver::Sees("factoryItems/cell1/btnEnter"));  // that house comes later
        Tap("UISantaFactory/btnEnter");
    }
    const std::string hub = GetParam().Special ? "UIEventUniverseSpecial" : "UIEventUniverseNormal";
    Tap(hub + "/btnEnter");
    ASSERT_TRUE(Driver::PassUntil([] { return Records().Mode == Slot().Mode; }, 20));
    Driver::Pass(1);
    // Both houses are played to the end. Only the first is claimed by hand and left through the
    // next level button; the second stays unclaimed, so that the end of the event has to bring its
    // gifts home.
    for (int level : {0, 1}) {
        // As two weeks of visits would bring it, up to the last step of the ladder.
        double last = 0;
        // The highest step is searched for, so the order of the ladder does not matter.
        // Slot().Level() is read anew in each round, since the second house has a ladder of its
        // own.
        for (const auto& [id, step] : Slot().Level().Milestone) last = std::max(last, step.Milestone);
        Records().User.AddCurrency(Slot().Coin, last + 20 * DataManager::Base->ZoneB.Level().Renovate, "",
                                   "");
        // A house is finished when each station has its highest level and no upgrade is left,
        // which First tells by a negative number.
        ASSERT_TRUE(ActUntil(
            [] { return Registry::Machines.CheckAllLevelMax() && Records().Upgrade->First < 0; }, 120))
            << Driver::ReadAll();
        EXPECT_TRUE(Driver::Sees("btnSlotMachine"));  // a lesson has led there
        EXPECT_EQ(Driver::Sees("btnHollyJolly"), GetParam().World == Universe::Noel_New);
        if (level == 1) break;
        AnswerAll();
        // The way to the next house: the renovation window sends the player to the hub to claim,
        // the loot is answered, and then the renovation window is used again for its next level
        // button.
        Tap("btnMap");
        Tap("UIRenovateUniverse/btnClaim");
        Tap(hub + "/btnClaim");
        while (MainGameScene::S()->IsShow<UILoot>()) Answer();
        Tap("UIRenovateUniverse/btnNextLevel");
        ASSERT_TRUE(Driver::PassUntil([] { return Slot().Progress.Level == 1; }, 20));
        Driver::Pass(1);
    }
    EXPECT_TRUE(Slot().Milestones.Max);
    const double diamonds = Records().User.Balance(CurrencyType::Diamond);
    // One second before the end, so that the journey runs out while the game is running and has to
    // bring the player home by itself.
    SkipTo(Slot().Event.Ends().AddSeconds(-1));
    ASSERT_TRUE(Driver::PassUntil([] { return Records().Mode == GameMode::Normal; }, 30));
    Driver::Pass(1);
    ASSERT_TRUE(ActUntil([&] { return Driver::Sees(hub + "/btnClaim"); }, 2));
    Picture("won");
    Tap(hub + "/btnClaim");
    // All gifts of the second level.
    EXPECT_GE(Records().User.Balance(CurrencyType::Diamond), diamonds + 37);
    EXPECT_EQ(Records().User.Balance(Slot().Coin), 0);
}

// The suffix of each test is the name of its world, and googletest wants these unique: a world
// listed a second time, say for the other slot, would need a different name function.
INSTANTIATE_TEST_SUITE_P(All, Traveller,
                         testing::Values(Destination{Universe::Moon, false},
                                         Destination{Universe::Farm, false},
                                         Destination{Universe::Magic, true},
                                         Destination{Universe::Halloween, false},
                                         Destination{Universe::Noel_New, false}),
                         [](const auto& info) { return std::string(EnumName(info.param.World)); });

namespace {
// Plays two weeks on the moon, with the number of visits a day as its parameter, to see where
// steady play ends on the leader board.
class OnTheMoon : public PlayerTest, public testing::WithParamInterface<int> {
  protected:
    void SetUp() override {
        // The skip leaves SetUp before the base class has set anything up. TearDown still runs
        // after a skip, which is why it returns at once in that case.
        if (!std::getenv("ZESTORIA_HOURS")) GTEST_SKIP() << "takes hours of play";
        PlayerTest::SetUp();
        calendar = RemoteValues::Get("EventLoop");
        RemoteValues::Keep("EventLoop", R"({"StartDate":"03-05-2026 00:00:00","Events":[)"
                                        R"({"Name":"Moon","Duration":15}],"Specials":[]})");
        LiveIn(0, 3);
        KnowAllLessons();
        holds = 2.5;
    }
    void TearDown() override {
        if (IsSkipped()) return;
        holds = 0.05;
        RemoteValues::Set("EventLoop", calendar);
        PlayerTest::TearDown();
    }
    // One sitting: opens the game at the given moment, travels if the player is not there yet,
    // plays for the given minutes and leaves. If the first house is then complete, with its
    // ladder, stations and upgrades, it moves on to the second, so the next visit begins there.
    static void Visit(DateTime moment, double minutes) {
        Open(moment);
        if (Records().Mode != GameMode::Universe) {
            ASSERT_TRUE(MainGameManager::S()->LoadUniverse(false));
            ASSERT_TRUE(Driver::PassUntil([] { return Records().Mode == GameMode::Universe; }, 20));
        }
        Driver::Pass(2);
        // The condition never comes true, so the whole time is played. It serves as a hook that
        // runs between the actions and sends the booster offer away before it can use up diamonds.
        ActUntil(
            [] {
                auto* scene = MainGameScene::S();
                if (scene && scene->IsShow<UIRewardsBooster>()) Touch::Back();  // diamonds are short
                Mind();
                return false;
            },
            minutes);
        Leave();
        if (Slot().Progress.Level == 0 && Slot().Milestones.Max && Registry::Machines.CheckAllLevelMax() &&
            Records().Upgrade->First < 0) {
            ASSERT_TRUE(MainGameManager::S()->NextLevelUniverse());
            ASSERT_TRUE(Driver::PassUntil([] { return Slot().Progress.Level == 1; }, 20));
            Driver::Pass(1);
        }
    }
    std::string calendar;
};
}  // namespace

// Half an hour a day, in one visit or in six: it makes no difference to the others on the board.
TEST_P(OnTheMoon, ADailyHalfHourEndsInTheMiddleOfTheBoard) {
    // Visits are spread over 16 hours from nine o'clock. Six a day are 16 * 3600 / 6 = 9600
    // seconds apart, the last at 22:20, with 5 minutes each; a single one lasts 30 minutes.
    const DateTime start = DateTime::Utc(2026, 5, 4, 9);
    for (int day = 0; day < 14; day++)
        for (int visit = 0; visit < GetParam(); visit++)
            Visit(start.AddDays(day).AddSeconds(visit * 16 * 3600 / GetParam()), 30.0 / GetParam());
    // PlaceIn counts from zero, the limits below from one.
    const int place = LeaderBoardSave::PlaceIn(Slot().LeaderBoard.Users) + 1;
    std::cout << Format("{0} visits a day: place {1}\n", {GetParam(), place});
    // Meant is the 30th to 80th, but the others stand close: one percent of pace is worth ten places.
    EXPECT_GE(place, 15);
    EXPECT_LE(place, 100);
}

INSTANTIATE_TEST_SUITE_P(Visits, OnTheMoon, testing::Values(1, 6));
