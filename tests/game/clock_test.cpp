// The computer's clock is wrong for one start, or the player flies into another time zone.
#include <cstdlib>
#include <ctime>

#include "core/date_time.h"
#include "features/events/event_loop.h"
#include "game/event_test.h"
#include "platform/world/time.h"
#include "save/events/remote_config_save.h"
#include "save/events/rookie_save.h"
#include "save/journeys/universe_save.h"
#include "save/journeys/universe_slot.h"
#include "save/purse/boost_save.h"
#include "save/shop/chests_save.h"

namespace {
using enum CurrencyType;

// Has writes all that a wrong date could spoil as lines of text, so one comparison covers
// everything and a failure shows which line changed. TakePart gives each of these a value that a
// restart or an expiry would alter.
class WrongClock : public EventTest {
  protected:
    // Of an event, of a journey, and what runs out.
    static std::string Has() {
        DatasaveManager& records = Records();
        const UniverseSlot& journey = UniverseSlot::Of(true);
        std::string text;
        for (CurrencyType type : {Ticket, journey.Coin, journey.Ticket})
            text += std::string(EnumName(type)) + " " + std::to_string(records.User.Currency[type]) + "\n";
        text += "house " + std::to_string(journey.Progress.Level) + "\n";
        const auto add = [&](const char* name, DateTime end) {
            text += std::string(name) + " " + std::to_string(DateTimeExtensions::ToUnixTime(end)) + "\n";
        };
        add("event", records.EventLoop.Ends());
        add("journey", records.EventLoopSpecial.Ends());
        add("boost", records.Shop.Boosts[1].LastTime);
        add("profit", records.Multiplier->LastTimeBoost);
        add("chest", records.Chest.LastOpenTime);
        add("seven days", records.Rookie.LastTime);
        add("their begin", records.Rookie.OpenTime);
        return text;
    }
    static void TakePart() {
        const UniverseSlot& journey = UniverseSlot::Of(true);
        journey.Progress.IsInit = true;
        journey.Progress.Zone = 100 * static_cast<int>(Universe::Moon);
        journey.Progress.Level = 1;
        for (CurrencyType type : {Ticket, journey.Coin, journey.Ticket}) Records().User.Currency[type] = 500;
        Records().Shop.Boosts[1].Buy(600);
        Records().Multiplier->AddBoostTime(1200);
        Records().Chest.SetLastOpenTime(600);
        Records().Rookie.Open();
        // Run before saving, so what is compared later has already been through one check of the
        // deadlines.
        Records().TimeOut();
        Records().Save();
    }
};
}  // namespace

TEST_F(WrongClock, OfOneStartCostsNothing) {
    constexpr double hour = 1 / 24.;
    // The fair's first hour, which is that of a journey, too; then the middle of both.
    for (DateTime right : {DateTime::Utc(2027, 1, 4, 0, 50), DateTime::Utc(2027, 1, 10)}) {
        Open(right);
        ASSERT_TRUE(Records().RemoteConfig.CheckEnableEvent(EventType::Lotto));
        ASSERT_TRUE(Records().RemoteConfig.CheckEnableEvent(EventType::Moon));
        TakePart();
        const std::string before = Has();
        // Days by which the clock is off. The last one takes 10 January 2027 to 1 January 1970,
        // and the earlier date even before it. The save is kept between rounds, so damage from one
        // would show in those after it too.
        for (double days : {-2 * hour, 2 * hour, 10 * hour, -1., -30., -365., 1., 30., 365., -20828.}) {
            GameTest::Open(right.AddDays(days));
            if (days > 1)
                GameTest::Open(right.AddDays(days).AddSeconds(30));  // whoever sees odd things starts again
            // The deadlines are checked while the date is still wrong, which is when something
            // could be ended too early.
            Records().TimeOut();
            GameTest::Open(right.AddSeconds(60));
            EXPECT_EQ(Has(), before) << right.Split().Day << ", for " << days << " days";
        }
    }
}

// It began in 1970, and the player sets the date; the month is wrong at first.
TEST_F(WrongClock, ThatIsPutRightInTwoStepsCostsNothing) {
    const DateTime right = DateTime::Utc(2027, 1, 10);
    Open(right);
    TakePart();
    const std::string before = Has();
    GameTest::Open(DateTime::Utc(1970, 1, 1));
    // The game keeps running through both steps: 25 s with a month too much, then the right date.
    for (double days : {30., 0.}) {
        Driver::SetClock(right.AddDays(days).AddSeconds(60));
        Driver::Pass(25);
    }
    EXPECT_EQ(Has(), before);
    EXPECT_LT(DateTimeStatic::UtcNow(), right.AddSeconds(120));
}

TEST_F(WrongClock, ShortVisitsDaysApartFindTheEventsOfToday) {
    const DateTime first = DateTime::Utc(2027, 1, 10);
    Open(first);
    TakePart();
    for (int days = 4; days <= 40; days += 4) {
        GameTest::Open(first.AddDays(days));
        Driver::Pass(2);
        // The event joined on the first day must not linger; each visit, though only 2 s long, has
        // to find one that is still running.
        EXPECT_GT(Records().EventLoop.Ends(), DateTimeStatic::UtcNow()) << days << " days later";
    }
}

// It was put right while the game ran.
TEST_F(WrongClock, LeavesNoBoostForAYear) {
    const DateTime right = DateTime::Utc(2027, 1, 10);
    Open(right);
    Driver::SetClock(right.AddDays(365));
    Driver::Pass(2);
    // Bought while the clock is a year ahead, so an end kept as a plain date would lie a year away
    // once the clock is right. After 70 s, 1730 of 1800 and 1130 of 1200 must remain.
    Records().Shop.Boosts[1].Buy(1800);
    Records().Multiplier->AddBoostTime(1200);
    Driver::SetClock(right);
    Driver::Pass(70);
    Open(right.AddSeconds(70));
    EXPECT_NEAR(Records().Shop.Boosts[1].TimeBoost().TotalSeconds(), 1730, 5);
    EXPECT_NEAR(Records().Multiplier->TimeBoost().TotalSeconds(), 1130, 5);
}

// Dates of the calendar are local ones.
TEST_F(WrongClock, AnEventRunsToItsEndInAnyTimeZone) {
    const auto fly = [](const char* zone) {
        // POSIX counts zones westward: "JST-9" is nine hours ahead of UTC, "PST8" eight behind.
        // The C library takes up the change with tzset.
        setenv("TZ", zone, 1);
        tzset();
    };
    fly("JST-9");
    Open(DateTime::Utc(2027, 1, 3, 16));  // the fair began an hour ago
    const std::string before = (TakePart(), Has());
    fly("PST8");
    // In the new zone it is 17:00 on 3 January, before the fair's local beginning, yet the one
    // already joined must go on unchanged.
    Open(DateTime::Utc(2027, 1, 4, 1));
    EXPECT_EQ(Has(), before);
    // Its last day comes twice, the fair does not.
    const DateTime end = Records().EventLoop.Ends();
    for (double hours : {-1., 1., 10.}) {
        Open(end.AddSeconds(hours * 3600));
        EXPECT_EQ(Records().EventLoop.Ends(), end) << hours;
    }
    Open(end.AddDays(1));
    EXPECT_EQ(Records().RemoteConfig.CurrentEvent(), EventType::Jerwelry);
    // The zone belongs to the whole process and would reach the tests that follow.
    unsetenv("TZ");
    tzset();
}
