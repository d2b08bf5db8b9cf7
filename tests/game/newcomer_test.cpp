// Somebody who has never seen the game.
#include "app/blocks/gift_pass.h"
#include "app/screens/requests/rewards.h"
#include "app/screens/requests/shop.h"
#include "core/date_time.h"
#include "core/math_extension.h"
#include "features/rookie/ui_rookie.h"
#include "game/player.h"
#include "save/events/rookie_save.h"
#include "save/machines_save.h"
#include "save/map_save.h"
#include "save/remote_values.h"
#include "save/staff/collection_save.h"
#include "save/staff/helper_save.h"
#include "save/staff/special_save.h"

namespace {
// Plays the game on its own for minutes or for days and checks how fast it moves along. ActUntil
// does the playing during a visit; EndVisit then collects gifts, shops and raises equipment, and
// each of these clears its windows with CloseAll before the next begins. A step that cannot get
// any further throws with a picture of the screen instead of repeating forever. The long tests run
// only when ZESTORIA_HOURS is set, and they leave several hours between visits.
class FirstHour : public PlayerTest {
  protected:
    // Answers false instead of failing when there is nothing to press, so callers can use it as
    // the condition of a loop. Buttons without a label, or whose label starts with the film sign,
    // are left alone; the latter would lead to an ad.
    static bool Tap(const std::string& name) {
        if (!Driver::Sees(name)) return false;
        Object& object = Driver::Find(name);
        auto* button = object.Get<Button>();
        if (button && (button->Says().empty() || button->Says().starts_with("🎬"))) return false;
        Touch(object);
        Driver::Pass(0.5, Frame);
        return true;
    }
    // Chests are opened first.
    static void CloseAll() {
        // The scene is asked for anew each time, since it may be gone after a touch. Sixty rounds
        // are the limit.
        for (int i = 0; i < 60 && MainGameScene::S() && !MainGameScene::S()->Open().empty(); i++) {
            if (Driver::Sees("btnOpenChest") && !Driver::Sees("btnCollect")) {
                Driver::Pass(1, Frame);
                if (Driver::Sees("btnSkip")) Touch(Driver::Find("btnSkip"));
                Driver::Pass(3, Frame);
            } else {
                // Going back is tried first. If a collect button is then in sight, it is pressed
                // as well, since a window with a reward may not close otherwise.
                Touch::Back();
                Driver::Pass(0.3, Frame);
                if (Driver::Sees("btnCollect")) Touch(Driver::Find("btnCollect"));
            }
        }
        if (MainGameScene::S() && !MainGameScene::S()->Open().empty())
            throw std::runtime_error(
                (Picture("stuck"), "No way out of " + MainGameScene::S()->Open().back()->Host().Name));
    }

    // What is free or has its key, then what diamonds are for. Some of them are kept.
    static void GoShopping() {
        if (!Driver::Sees("btnShop") || !Tutorials::S().IsComplete(Lesson::Shop)) return;
        // True means that the button could be pressed, not that something was bought. That is why
        // the loops below stop after three presses.
        const auto buy = [](ShopStatus page, const char* button) {
            MainGameScene::S()->Show<UIShop>({page});
            Driver::Pass(0.5, Frame);
            const bool bought = Tap(std::string("UIShop/") + button);
            CloseAll();
            return bought;
        };
        for (int key = 0; key < 3 && buy(ShopStatus::RecruitmentSeason, "season/buttonKey");) key++;
        for (const char* chest : {"chests/btnFree", "chests/cell1/buttonKey", "chests/cell2/buttonKey"})
            for (int key = 0; key < 3 && buy(ShopStatus::Chest, chest);) key++;
        // Below 100 diamonds nothing more is bought, which keeps the rest for other uses.
        while (Records().User.Currency[CurrencyType::Diamond] >= 100 &&
               buy(ShopStatus::Chest, "chests/cell1/btnBuy")) {
        }
    }

    static void RaiseEquipment() {
        if (!Tutorials::S().IsComplete(Lesson::Collection)) return;
        // A round is repeated only if the last one raised the level. From 2 to 3 the test is 2 < 3
        // and it goes on; if the level stays at 3, 3 < 3 ends it, even though CanLevelUp may still
        // agree. A piece at level -1 is not owned and is passed over at once.
        for (auto& [id, piece] : Records().Collection->Equipment)
            for (int before = -1; before < piece.Level && Records().Collection->CanLevelUp(id);) {
                before = piece.Level;
                MainGameScene::S()->Show<UIInforEquipment>({id});
                Driver::Pass(0.5, Frame);
                Tap("UIInforEquipment/btnLevelUp");  // without diamonds it stays as it is
                CloseAll();
            }
    }

    static void TakeGifts() {
        if (!Driver::Sees("btnRookie") || !Records().Rookie.Enable()) return;
        MainGameScene::S()->Show<UIRookie>();
        // Days count from 0 and there are seven tabs, so a later day is held at 6.
        for (int day = 0; day <= std::min(Records().Rookie.Day, 6); day++) {
            const Object& days = Driver::Find("UIRookie/tabs");
            // The tabs are one object, so the place is worked out from its width, measured from
            // the centre. Day 0 gives 0.5 / 7 - 0.5, about -0.43 of the width, day 3 gives 0, and
            // day 6 about +0.43.
            Touch(CanvasPlace(days) + Vec2{days.Size.x * ((static_cast<float>(day) + 0.5f) / 7 - 0.5f), 0});
            for (int claim = 0; Tap("UIRookie/dsv/cell0/btnClaim"); claim++)
                if (claim > 20) throw std::runtime_error((Picture("stuck"), "A claim without end"));
        }
        for (int gift = 0; gift < 8; gift++) {
            // Clearing away what a gift has brought closes this window too, so it may have to be
            // shown again for the next gift.
            if (!MainGameScene::S()->IsShow<UIRookie>()) MainGameScene::S()->Show<UIRookie>();
            Driver::Pass(0.3, Frame);
            Object& pass = Driver::Find("UIRookie/rewards");
            Touch(CanvasPlace(pass) + pass.Get<UIGiftPass>()->PlaceOf(gift));
            Driver::Pass(0.3, Frame);
            if (MainGameScene::S()->Open().size() > 1) CloseAll();
        }
        CloseAll();
    }

    static void EndVisit() {
        do Driver::Pass(4, Frame);  // a skill that was played may ask something
        while (Answer());
        // While a lesson points at something, the visit ends here, and the windows below are not
        // opened over it.
        if (Driver::Sees("UITutorial/hand")) return;
        TakeGifts();
        GoShopping();
        RaiseEquipment();
    }
};
}  // namespace

TEST_F(FirstHour, LeadsFromAnEmptyStoreIntoTheSecondRestaurant) {
    double begin = 0;
    std::string road;
    // The clock starts when the first goal is reached, so the first line of the road says zero and
    // later ones count from there. The road is printed with each failure and shows how far the
    // player came.
    auto reach = [&](const std::string& what, double minutes, const std::function<bool()>& happened) {
        bool reached = ActUntil(happened, minutes);
        if (begin == 0) begin = Time::Real();
        road += what + " " + MathExtension::Show(TimeSpan::FromSeconds(Time::Real() - begin)) + "\n";
        return reached;
    };
    // The dish is captured by value, because the returned condition is used after this call has
    // ended.
    auto open = [](int dish) { return [dish] { return Records().Machine->Get(dish).IsOpen; }; };
    EXPECT_TRUE(reach("Pizza", 1, open(0)));
    EXPECT_TRUE(reach("Soda", 3, open(1))) << road;
    EXPECT_TRUE(reach("Lasagne", 6, open(2))) << road;
    EXPECT_TRUE(reach("Coffee", 10, open(4))) << road;
    // Nothing is left to open then, but something new still comes every few minutes.
    auto bought = [](size_t upgrade) { return [upgrade] { return Records().Upgrade->Bought.at(upgrade); }; };
    EXPECT_TRUE(reach("boost", 4, [] { return Tutorials::S().IsComplete(Lesson::Boost); })) << road;
    EXPECT_TRUE(reach("trained staff", 4, bought(12))) << road;
    EXPECT_TRUE(reach("a stop for cars", 6, bought(15))) << road;
    EXPECT_TRUE(reach("renovated", 8, [] { return Records().Map.Level == 1; })) << road;
    EXPECT_TRUE(reach("Spaghetti", 3, open(3))) << road;
    double before = Coins();
    EXPECT_TRUE(Driver::PassUntil([&] { return Coins() > before; }, 60)) << "nobody pays";

    // And on through two countries, where there is time for it. Without equipment the next one takes days.
    for (int map = 2; map < 15 && std::getenv("ZESTORIA_HOURS"); map++) {
        // The running number is split into zone and level: 9 becomes 1.2. Each step has at most
        // 600 minutes.
        ASSERT_TRUE(reach(std::to_string(map / 7) + "." + std::to_string(map % 7), 600,
                          [map] { return Records().Map.Zone == map / 7 && Records().Map.Level == map % 7; }))
            << (Picture("stuck"), road) << Driver::ReadAll();
        if (map == 7) {  // the second country
            EXPECT_GT(Time::Real() - begin, 5.5 * 3600);
            EXPECT_LT(Time::Real() - begin, 7.5 * 3600);
        }
        // The first special joined on 0.3, the first helper on 0.4.
        if (map == 4) EXPECT_NE(Records().Special->Rend[0], -1);
        if (map == 5) EXPECT_TRUE(Records().Helper.Helper);
    }
    std::cout << road;
    Picture("newcomer");
}

// Four visits of ten minutes a day, without an ad and without money.
TEST_F(FirstHour, OfTenDaysBringsSomethingNewEveryDay) {
    if (!std::getenv("ZESTORIA_HOURS")) GTEST_SKIP() << "takes hours of play";
    const auto owned = [](const auto& cards) {
        int count = 0;
        // Cards that are not owned are in the list too, with a level below 0.
        for (const auto& [id, card] : cards) count += card.Level >= 0;
        return count;
    };
    struct Evening {
        int Day, Map, Specials, Pieces;
    };
    // The events are fixed for this test, so the jewels counted below do not depend on another
    // schedule. The value is forgotten again at the end.
    RemoteValues::Keep("EventLoop", R"({"StartDate":"01-05-2026 00:00:00","Events":[)"
                                    R"({"Name":"Jerwelry","Duration":60}],"Specials":[]})");
    std::map<int, double> jewels;  // by day
    // The day is kept across the table's rows. After the row for day 3, the row for day 5 plays
    // two more days before it is compared.
    for (int today = 0;
         const Evening& evening : std::initializer_list<Evening>{
             {1, 1, 0, 0}, {2, 3, 2, 12}, {3, 3, 4, 15}, {5, 6, 6, 18}, {7, 7, 9, 20}, {10, 10, 10, 20}}) {
        for (; today < evening.Day; today++)
            for (int visit = 0; visit < 4; visit++) {
                // The condition never holds, so the full nine minutes are played, with Mind called
                // at each check.
                ActUntil([] { return Mind(), false; }, 9);
                EndVisit();
                // Four breaks of 350 minutes and four times nine minutes of play make 1436
                // minutes, just short of a day; the ends of the visits take up some of the rest.
                Open(DateTimeStatic::UtcNow().AddSeconds(350 * 60));
            }
        const int map = Records().Map.Zone * 7 + Records().Map.Level,
                  specials = owned(Records().Special->Dictionary),
                  pieces = owned(Records().Collection->Equipment);
        const double diamonds = Records().User.Currency[CurrencyType::Diamond];
        std::cout << Format("day {0}: map {1}, {2} specials, {3} pieces, {4} diamonds, {5} gifts\n",
                            {today, map, specials, pieces, diamonds, Records().Rookie.Rewarded.size()});
        EXPECT_NEAR(map, evening.Map, 1);
        EXPECT_NEAR(specials, evening.Specials, 4);
        EXPECT_NEAR(pieces, evening.Pieces, 3);
        EXPECT_LT(diamonds, 150);  // there is something to spend them on
        jewels[today] = Records().User.Currency[CurrencyType::Point];
    }
    RemoteValues::Forget("EventLoop");
    EXPECT_EQ(Records().Rookie.Rewarded.size(), 8u);
    // The ladders of events count on some 230 an hour, from the first week on.
    const double hourly = (jewels[7] - jewels[3]) / (4 * 4 * 9 / 60.0);
    std::cout << Format("{0:0} jewels an hour\n", {hourly});
    EXPECT_NEAR(hourly, 230, 60);
}

// Follows every badge, each evening: seasons, journeys, boosts and whatever else there is. ZESTORIA_DAYS=90
// leads through the last country; that takes some minutes.
TEST_F(FirstHour, OfSomebodyWhoUsesAllThereIsLeadsThroughTheWholeGame) {
    if (!std::getenv("ZESTORIA_HOURS")) GTEST_SKIP() << "takes hours of play";
    const char* asked = std::getenv("ZESTORIA_DAYS");
    // The game is stopped before its store is replaced by an empty one, and then begins anew on a
    // chosen date.
    Program::Stop();
    Store::Open("");
    Open(DateTime::Utc(2026, 12, 14, 9));
    std::map<std::string, int> followed;
    int map = 0, since = 0;
    double played = 0, here = 0;  // hours
    Waits waits;
    // A negative First means that no upgrade is left to buy.
    const auto done = [] { return Registry::Machines.CheckAllLevelMax() && Records().Upgrade->First < 0; };
    for (int day = 1; day <= (asked ? std::atoi(asked) : 8) && !(map == 41 && done()); day++) {
        for (int visit = 0; visit < 4; visit++) {
            // Waiting is measured from the start of the visit, so the hours away do not count as a
            // wait.
            const double came = waits.Since = Time::Real();
            double looked = came;
            const auto look = [&] {
                Mind();
                waits.Look();
                // Adds the time since the previous look and moves the mark forward in the same
                // step.
                here += (Time::Real() - std::exchange(looked, Time::Real())) / 3600;
                const int now = Records().Map.Zone * 7 + Records().Map.Level;
                // Returns early unless the restaurant has changed. The answer is false in either
                // case, so the visit goes on for its full length.
                if (std::exchange(map, now) == now) return false;
                std::cout << Format(
                    "day {0}: restaurant {1}.{2}, after {3:0} minutes and waits of {4:0} s at most\n",
                    {day, map / 7, map % 7, here * 60, waits.Longest});
                EXPECT_LT(waits.Longest, 4 * 60);
                // Starts the count for the new restaurant, and must come after the report and the
                // check that use the old values.
                here = waits.Longest = since = 0;
                return false;
            };
            ActUntil(look, 9);
            EndVisit();
            // Badges are followed only on the last visit of a day. The scene is checked again for
            // each button, since following one may have taken the player out of it.
            if (visit == 3 && MainGameScene::S() && !Driver::Sees("UITutorial/hand"))
                for (const std::string& button : Calling())
                    if (MainGameScene::S() && Open(button)) followed[button]++, LookThrough();
            // Unlike the time for each restaurant, this includes the gifts, the shopping and the
            // badges after the nine minutes.
            played += (Time::Real() - came) / 3600;
            Open(DateTimeStatic::UtcNow().AddSeconds(350 * 60));
        }
        since++;
        // The count goes up each evening and back to 0 with each move, so it fails on the evening
        // when it reaches seven.
        ASSERT_LT(since, 7) << (Picture("stuck"), "Nothing goes on") << Driver::ReadAll();
    }
    for (const auto& [button, evenings] : followed) std::cout << button << " " << evenings << "\n";
    EXPECT_GT(followed.size(), 6u);
    EXPECT_GT(map, 4);
    // The total is judged only for a game played to its end. Map 41 is zone 5, level 6, and a run
    // of the usual eight days may stop well before it.
    if (map < 41 || !done()) return;
    std::cout << Format("{0:0} hours in all\n", {played});
    EXPECT_GT(played, 45);
    EXPECT_LT(played, 75);
}
