// Events of a few days: point shops, thanks for spent diamonds, and the Thanksgiving wheel.
#include <cmath>
#include <set>

#include "app/hud/ui_fix_main.h"
#include "app/hud/ui_main_game.h"
#include "app/screens/main_game_scene.h"
#include "app/screens/requests/events.h"
#include "app/screens/requests/progress.h"
#include "app/screens/requests/rewards.h"
#include "app/screens/requests/shop.h"
#include "app/screens/requests/specials.h"
#include "app/services/feature_controller.h"
#include "app/services/purchases/purchase_reward.h"
#include "core/date_time.h"
#include "fake_store.h"
#include "features/events/event_loop.h"
#include "features/events/holidays/point_shop.h"
#include "features/events/holidays/spend_gems.h"
#include "features/events/holidays/thanksgiving.h"
#include "features/events/lotto/lotto.h"
#include "features/events/lotto/ui_event_lotto.h"
#include "features/guests/ui_rewards.h"
#include "features/guests/vip_manager.h"
#include "game/event_test.h"
#include "restaurant/floor/collections.h"
#include "restaurant/floor/places.h"
#include "restaurant/stations/tip.h"
#include "restaurant/world.h"
#include "save/events/event_dig_save.h"
#include "save/events/event_save.h"
#include "save/events/lotto_save.h"
#include "save/events/remote_config_save.h"
#include "save/events/rookie_save.h"
#include "save/events/spend_gem_save.h"
#include "save/events/thanksgiving_save.h"
#include "save/map_save.h"
#include "save/purse/currency_utils.h"
#include "save/purse/user_save.h"
#include "save/remote_values.h"
#include "save/shop/chests_save.h"
#include "save/shop/shop_save.h"
#include "save/staff/collection_save.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

namespace {
// Adds the steps these tests share: beginning an event in one of the two slots, opening its window
// from the icon, setting a purse and measuring what the player holds of a reward. The purses and
// windows are those of the running game, so a restart in the middle of a test goes through the
// store.
class Holidays : public EventTest {
  protected:
    // It runs for a month, in either slot.
    static void Begin(EventType event, bool special = false) {
        // With special set, the event takes the second slot and Easter fills the first. Otherwise
        // it runs in the first slot.
        special ? OpenDuring(EventType::Easter, event) : OpenDuring(event);
        CloseAll();
    }
    static void OpenEvent(const char* icon = "btnEvent") {
        do CloseAll();  // a new dish shows itself a little later
        while (!MainGameScene::S()->Open().empty());
        Driver::Tap(icon);
        Driver::Pass(0.5);
    }
    static void TapTwice(const std::string& button) {
        // The place is read before the first tap, because that tap may take the button away. The
        // second touch then lands on the same spot, as an impatient player's would, and must not
        // buy or claim again.
        const Vec2 at = CanvasPlace(Driver::Find(button));
        Driver::Tap(button);
        Touch(at);
    }
    // Sets the balance rather than adding to it, so Give(type, 0) empties a purse.
    static void Give(CurrencyType type, double amount) {
        Records().User.SetCurrency(type, amount);
        Records().User.Save();
    }
    static double Tickets() { return Records().User.Currency[CurrencyType::Ticket]; }
    // A currency or key is read from its own balance. Any other reward is measured by the count of
    // all equipment pieces together, so it does not matter which piece is drawn: counts of 3 and 2
    // give 5, and one more piece of either gives 6.
    static double Held(const LootData& reward) {
        const auto* currency = reward.As<CurrencyData>();
        const auto* key = reward.As<KeyData>();
        if (currency) return Records().User.Currency[currency->Type];
        if (key) return Records().User.Keys[key->Type];
        double cards = 0;
        for (const auto& [id, piece] : Records().Collection->Equipment) cards += piece.Count;
        return cards;
    }
};
}  // namespace

TEST_F(Holidays, PointsBuyEachPresentOnceAndSomeForEver) {
    struct Shop {
        EventType Event;
        bool Special;
        CurrencyType Points;
        size_t Left;  // when all is bought
    };
    const auto& rows = DataManager::Base->Jerwelry.List;
    for (const Shop& shop : {Shop{EventType::Jerwelry, false, CurrencyType::Point, 1},
                             Shop{EventType::Noel, true, CurrencyType::Point2, 0}}) {
        SCOPED_TRACE(EnumName(shop.Event));
        Begin(shop.Event, shop.Special);
        const char* icon = shop.Special ? "btnEventSpecial" : "btnEvent";
        Give(CurrencyType::Diamond, 0);
        // One point short of the first price: the tap on the first row must leave the diamonds at
        // 0.
        Give(shop.Points, rows[0].Price - 1);
        OpenEvent(icon);
        Picture(std::string(EnumName(shop.Event)));
        Driver::Tap("items/cell0/btnBuy");
        Driver::Pass(0.5);
        EXPECT_EQ(Diamonds(), 0);
        CloseAll();
        const std::string badge = std::string(icon) + "/objNoti";
        EXPECT_FALSE(Driver::Sees(badge));
        // Exactly the sum of all prices, so the purse ends at 0 only if each row is paid once.
        // With prices of 10, 20 and 30 it starts at 60 and goes to 50, 30 and 0.
        double needed = 0;
        for (const PointShopEntity& row : rows) needed += row.Price;
        Give(shop.Points, needed);
        Driver::Pass(1);
        EXPECT_TRUE(Driver::Sees(badge));
        OpenEvent(icon);
        for (size_t i = 0; i < rows.size(); i++) {
            const double before = Records().User.Currency[shop.Points];
            // A bought row leaves the list and the next one moves up, so cell0 is row i on each
            // pass. The second tap must not buy the row that has just moved up.
            TapTwice("items/cell0/btnBuy");
            EXPECT_EQ(Records().User.Currency[shop.Points], before - rows[i].Price);
            if (i == 0) EXPECT_EQ(Diamonds(), rows[0].Reward.GetValue());
            if (i == 3) Open();  // killed: what is bought stays bought
            OpenEvent(icon);
        }
        EXPECT_EQ(Records().User.Currency[shop.Points], 0);
        // The first shop keeps one cell after everything has been bought, the second shop none.
        EXPECT_EQ(Driver::Sees("items/cell0"), shop.Left == 1);
        Picture(std::string(EnumName(shop.Event)) + "_empty");
    }
}

TEST_F(Holidays, AnEventIsAnnouncedAndMarkedWhenItOpens) {
    // The countdown of 86400 seconds is one day, so an event that starts on 1 May at midnight can
    // be played from 2 May. The game opens at 23:59:30, which leaves 30 seconds to wait.
    RemoteValues::Keep("EventLoop", R"({"StartDate":"01-05-2026 00:00:00","Events":[
        {"Name":"Jerwelry","Duration":30,"Countdown":86400}]})");
    Open(DateTime::Utc(2026, 5, 1, 23, 59, 30));
    CloseAll();
    EXPECT_TRUE(Driver::Sees("btnEvent/objNoti"));
    // Opening the waiting window once clears the badge. The badge has to return when the event
    // itself begins, and is cleared again by opening the real window.
    OpenEvent();
    CloseAll();
    EXPECT_FALSE(Driver::Sees("btnEvent/objNoti"));
    OpenEvent();
    EXPECT_TRUE(MainGameScene::S()->IsShow<UIWaitEvent>());
    Driver::Pass(30);
    EXPECT_FALSE(MainGameScene::S()->IsShow<UIWaitEvent>());
    EXPECT_TRUE(Driver::Sees("btnEvent/objNoti"));
    OpenEvent();
    EXPECT_TRUE(Driver::Sees("UIEventJerwelry"));
    CloseAll();
    EXPECT_FALSE(Driver::Sees("btnEvent/objNoti"));
    Records().EventLoop.CurrentEventVersionRequire = "99.0";
    Records().EventLoop.Save();
    OpenEvent();
    EXPECT_FALSE(MainGameScene::S()->IsShow<UIEventJerwelry>());  // this game is too old
    // Switching the feature off while the game runs must remove the icon without a restart.
    FeatureController::S()->SetFeature(R"({"Events":[{"Name":"IconEvent","IsOn":false}]})");
    Driver::Pass(2);
    EXPECT_FALSE(Driver::Sees("btnEvent"));
}

TEST_F(Holidays, TheGuestOfAnEventLeavesWithIt) {
    Open(DateTime::Utc(2027, 1, 20));
    // The guest is looked up afresh on each call, since a kept pointer would not show that it has
    // left.
    const auto guest = [] { return VipManager::S()->Present(TypeVip::Jewelry); };
    ASSERT_TRUE(Driver::PassUntil([&] { return guest() != nullptr; }, 900, 0.5));
    CloseAll();
    guest()->Open();
    EXPECT_TRUE(MainGameScene::S()->IsShow<UIRewards>());
    // The clock goes one second past the end while the guest's window is open, so both the window
    // and the guest have to go.
    Driver::SetClock(Records().EventLoop.Ends().AddSeconds(1));
    Driver::Pass(2);
    EXPECT_FALSE(MainGameScene::S()->IsShow<UIRewards>());
    EXPECT_EQ(guest(), nullptr);
}

TEST_F(Holidays, TheGuestsOfTwoEventsStandBesideOneAnother) {
    OpenDuring(EventType::Jerwelry, EventType::Noel);
    // Gives no value while the guest is absent. The wait below therefore tests presence, and a
    // guest standing at x = 0 still counts as there.
    const auto at = [](TypeVip type) {
        const Vip* guest = VipManager::S()->Present(type);
        return guest ? std::optional(guest->Host().Position().x) : std::nullopt;
    };
    ASSERT_TRUE(Driver::PassUntil([&] { return at(TypeVip::Jewelry) && at(TypeVip::Santa); }, 900, 0.5));
    Driver::Pass(1);
    Picture("guests");
    EXPECT_GT(std::abs(*at(TypeVip::Jewelry) - *at(TypeVip::Santa)), 1);
    // Each pays for the event that brought it.
    CloseAll();
    VipManager::S()->Present(TypeVip::Jewelry)->Click();
    Driver::Pass(0.5);
    EXPECT_TRUE(Driver::Sees("UIRewards/point"));  // the bonus
    Driver::Tap("UIRewards/btnTake");
    // This purse starts empty, so the amount is exact. For the second guest only a lower bound is
    // checked, because time passes between the click and the reading and more may come in.
    EXPECT_EQ(Records().User.Currency[CurrencyType::Point], DataManager::Live->GameConfig.CurrencyPoint);
    const double before = Records().User.Currency[CurrencyType::Point2];
    VipManager::S()->Present(TypeVip::Santa)->Click();
    Driver::Pass(0.5);
    EXPECT_GE(Records().User.Currency[CurrencyType::Point2],
              before + DataManager::Live->GameConfig.CurrencySock);
}

TEST_F(Holidays, GuestsAndStationsPayWhatBothEventsArePlayedFor) {
    // The event in the first slot changes while Noel stays in the second, so Point2 has to be paid
    // beside either currency.
    for (auto [event, type] :
         {std::pair{EventType::Lotto, CurrencyType::Ticket}, {EventType::Jerwelry, CurrencyType::Point}}) {
        SCOPED_TRACE(EnumName(event));
        OpenDuring(event, EventType::Noel);
        OpenFirstStation();
        Machines& station = *Registry::Machines.Values().front();
        // Both rounds play on the same store, so the station may already be at its top level in
        // the second one. There is then nothing left to upgrade, and this part is skipped.
        if (!station.IsMaxLevel()) {
            Random::Use([] { return 0.1; });  // the player is lucky
            while (!station.IsMaxLevel()) station.Upgrade(false);
            // The fixed number must not outlast the upgrades, or everything random afterwards
            // would get 0.1 as well.
            Random::Seed(7);
            EXPECT_GT(Records().User.Balance(CurrencyType::Point2), 0);
        }
        // Emptied after the upgrades, so a balance above 0 below can only have come in while the
        // restaurant was running.
        for (CurrencyType paid : {type, CurrencyType::Point2}) Give(paid, 0);
        EXPECT_TRUE(Driver::PassUntil(
            [paid = type] {
                evtLeave.Raise();  // takes all tips
                return Records().User.Balance(paid) > 0 && Records().User.Balance(CurrencyType::Point2) > 0;
            },
            1200, 0.5));
    }
}

TEST_F(Holidays, TheEndOfAnEventTakesNoPurseFromTheWindowOfAnother) {
    Begin(EventType::Noel, true);
    OpenEvent("btnEventSpecial");
    CloseAll();
    MainGameScene::S()->Show<UIEventShop>({{EventType::Easter}});
    // One second before the special event ends. The three seconds that pass carry the game over
    // its end while the window of the other event is still open.
    Driver::SetClock(Records().RemoteConfig.LastEventTimeSpecial().AddSeconds(-1));
    Driver::Pass(3);
    EXPECT_TRUE(Driver::Sees("extra"));
    // Nor does one that is opened in its last moment leave its own behind.
    MainGameScene::S()->Hide<UIEventShop>();
    // The event is over by now, so showing its window must leave nothing open, and the usual coins
    // and profit must be back in place of the extra purse.
    MainGameScene::S()->Show<UIEventNoel>();
    EXPECT_TRUE(MainGameScene::S()->Open().empty());
    EXPECT_FALSE(Driver::Sees("extra"));
    EXPECT_TRUE(Driver::Sees("coins") && Driver::Sees("profit"));
}

TEST_F(Holidays, SpentDiamondsBringGiftsAndTheMerchantHasOtherThingsEachDay) {
    Begin(EventType::SpendGem1);
    // This reference is read again after Open, so it relies on the save object staying in place
    // over a restart.
    const SpendGem1Save& saved = Records().SpendGem1;
    const auto& gifts = DataManager::Base->SpendGem1.MerchantGifts;
    Give(CurrencyType::Diamond, 5000);
    OpenEvent();
    Picture("mystic");
    double spent = 0;
    for (size_t i = 0; i < saved.MysticShopItems.size(); i++) {
        const double before = Diamonds();
        const double price =
            DataManager::Base->SpendGem1.GetMysticShopEntity(saved.MysticShopItems[i].Id)->Price;
        // A sold item keeps its cell here and only loses its button, so the cell number is the
        // item's index, unlike in the point shops.
        const std::string button = "items/cell" + std::to_string(i) + "/btnBuy";
        TapTwice(button);
        EXPECT_EQ(Diamonds(), before - price);
        EXPECT_FALSE(Driver::Sees(button));
        spent += price;
        if (i == 4) Open();
        OpenEvent();
    }
    EXPECT_EQ(saved.GemSpentAmount, spent);
    Picture("mystic_sold");
    EXPECT_TRUE(SpendGems::GiftWaits());
    const Object& tabs = Driver::Find("tabs");
    // A quarter of the width to the right of the centre is the middle of the right half. With tabs
    // 400 wide that is 100 from the centre, which picks the second of two tabs.
    Touch(CanvasPlace(tabs) + Vec2{tabs.Size.x / 4, 0});
    Driver::Pass(0.5);
    Picture("gifts");
    const double diamonds = Diamonds();
    TapTwice("gifts/cell0/btnClaim");
    Driver::Pass(0.5);
    EXPECT_EQ(Diamonds(), diamonds + gifts[0].Reward.GetValue());
    EXPECT_EQ(saved.MerchantGiftsReceived, std::vector{0});
    // The claimed gift leaves the list, so the first cell now shows the progress towards the
    // second gift.
    EXPECT_TRUE(Driver::Read("gifts/cell0/progress").ends_with(std::to_string(gifts[1].SpendAmount)));
    size_t gift = 1;
    // Claims each further gift that the spending has reached. The loop leaves gift at the first
    // one not reached yet, which the end of the test needs.
    for (; SpendGems::GiftWaits(); gift++) {
        // The window with the last reward would cover the claim button.
        MainGameScene::S()->Hide<UILoot>();
        const LootData& reward = gifts[gift].Reward;
        const double held = Held(reward);
        Driver::Tap("gifts/cell0/btnClaim");
        EXPECT_EQ(Held(reward), held + reward.GetValue());
    }
    // The day ends while the window is open.
    OpenEvent();
    // Two seconds before the renewal, the first item is still sold out. Four seconds later it must
    // be for sale again, without the window being reopened.
    Driver::SetClock(saved.Renewal().AddSeconds(-2));
    EXPECT_TRUE(saved.MysticShopItems[0].IsSoldOut);
    Driver::Pass(4);
    EXPECT_FALSE(saved.MysticShopItems[0].IsSoldOut);
    EXPECT_TRUE(Driver::Sees("items/cell0/btnBuy"));
    ASSERT_LT(gift, gifts.size());
    const LootData& late = gifts[gift].Reward;
    Give(CurrencyType::Diamond, 5000);
    // Spends just what is missing to the next gift. If 3000 are spent and the gift asks for 3500,
    // 500 are taken, so the gift is earned but left unclaimed.
    Records().User.SubtractCurrency(CurrencyType::Diamond, gifts[gift].SpendAmount - spent, "", "");
    spent = gifts[gift].SpendAmount;
    // Afterwards nothing counts any more, and what was not fetched comes by itself.
    SkipTo(DateTime::Utc(2026, 5, 31));
    // These 10 diamonds are spent after the event, so the amount counted must stay as it was.
    Records().User.SubtractCurrency(CurrencyType::Diamond, 10, "", "");
    Records().User.Save();
    EXPECT_EQ(saved.GemSpentAmount, spent);
    // Read before the restart, as the unclaimed gift is handed over during it.
    const double held = Held(late);
    Open(DateTime::Utc(2026, 6, 2));
    EXPECT_EQ(saved.GemSpentAmount, 0);
    EXPECT_GE(Held(late), held + late.GetValue());  // a new day may bring more
}

TEST_F(Holidays, EveryPrizeOfTheThanksgivingWheelIsWonOnceAndPaidOnce) {
    Begin(EventType::ThanksGiving);
    const auto& rows = DataManager::Base->ThanksGiving.List;
    double prices = 0, won = 0;
    for (const ThanksGivingEntity& row : rows) {
        prices += row.Milestone;
        const auto* currency = row.Reward.As<CurrencyData>();
        if (currency && currency->Type == CurrencyType::Diamond) won += currency->Value;
    }
    // Just enough for all turns. Diamonds won on the way are added, so at the end only they are
    // left: with prices of 10, 20 and 30 and one prize of 5 diamonds, the purse goes from 60 to 5.
    Give(CurrencyType::Diamond, prices);
    OpenEvent();
    for (size_t turn = 0; turn < rows.size(); turn++) {
        const double before = Diamonds();
        TapTwice("btnSpin");
        Driver::Pass(1);
        // A prize of diamonds may already be in the purse, so the balance can be higher than the
        // price alone would leave it. A second payment for the same turn would make it lower.
        EXPECT_GE(Diamonds(), before - rows[turn].Milestone);  // whichever prize it brings
        EXPECT_EQ(ThanksGiving::Left().size(), rows.size() - turn - 1);
        if (turn == 2) Picture("thanks");
        if (turn == 3) Open();                                           // killed while the light runs
        if (turn == 5) MainGameScene::S()->Hide<UIEventThanksGiving>();  // or the window closed
        // After the restart there is no wait for a prize window. That the prize was still paid
        // shows in the number of prizes left and in the final balance.
        if (turn != 3)
            EXPECT_TRUE(Driver::PassUntil(
                [] {
                    const auto& scene = *MainGameScene::S();
                    // Which window appears depends on the prize, so any of the three will do.
                    return scene.IsShow<UILoot>() || scene.IsShow<UIInforEquipment>() ||
                           scene.IsShow<UIOpenSpecialNew>();
                },
                30));
        OpenEvent();
    }
    EXPECT_EQ(Diamonds(), won);
    Picture("thanks_all");
    // Nothing is left to win, so the button asks whether to fill the wheel again. After the yes,
    // all prizes are back.
    Driver::Tap("btnSpin");
    Driver::Pass(0.5);
    Picture("thanks_refill");
    Driver::Tap("buttonYes");
    Driver::Pass(0.5);
    EXPECT_EQ(ThanksGiving::Left().size(), rows.size());
}

// What is won hands its weight on to the others, to the special only when few are left.
TEST_F(Holidays, AThousandLapsOfTheThanksgivingWheelAgreeWithItsRule) {
    ThanksGivingSave& saved = Records().ThanksGiving;
    const auto& rows = DataManager::Base->ThanksGiving.List;
    // The last row of the table is the special prize.
    const int count = static_cast<int>(rows.size()), special = count - 1, laps = 1000;
    double total = 0;
    for (const ThanksGivingEntity& row : rows) total += row.Rate;
    std::vector<int> first(rows.size());
    int early = 0;
    for (int lap = 0; lap < laps; lap++) {
        saved.ResetSpin();
        std::set<int> won;
        for (int turn = 0; turn < count; turn++) {
            const int prize = ThanksGiving::Draw();
            // Draw only chooses. Set marks the prize as won, so the next Draw must pass it over.
            saved.Set(prize);
            won.insert(prize);
            if (turn == 0) first[static_cast<size_t>(prize)]++;
            // Counts the laps in which the special comes before the last three turns. With 8 rows
            // these are turns 0 to 4.
            early += prize == special && turn < count - 3;
        }
        // The set drops duplicates, so it is as large as the table only if no prize came twice in
        // the lap.
        ASSERT_EQ(won.size(), rows.size());
    }
    saved.Save();
    const auto near = [&](int seen, double chance, const std::string& what) {
        // Allows four standard deviations of a count of independent trials. A chance of 0.2 in
        // 1000 laps expects 200 and allows about 51 either way.
        EXPECT_NEAR(seen, laps * chance, 4 * std::sqrt(laps * chance * (1 - chance))) << what;
    };
    for (size_t i = 0; i < rows.size(); i++)
        near(first[i], rows[i].Rate / total, "first " + std::to_string(i));
    // Until few prizes are left, the special keeps its first chance p in each turn, so it comes
    // early with 1 - (1 - p)^(count - 3). For p = 0.01 and 8 rows that is 1 - 0.99^5, about 0.049,
    // or 49 laps in 1000.
    near(early, 1 - std::pow(1 - rows.back().Rate / total, count - 3), "the special");
}

TEST_F(Holidays, EveryDayOfTheYearHasAnEventWithAWindow) {
    Open(DateTime::Utc(2026, 12, 13, 12));
    const RemoteConfigSave& remote = Records().RemoteConfig;
    std::set<EventType> seen;
    for (int day = 0; day < 365; day++) {
        // Moves the clock without a restart, so the calendar has to be worked out again by
        // EventLoop::Init before it is read.
        SkipTo(DateTime::Utc(2026, 12, 13, 12).AddDays(day));
        EventLoop::Init();
        ASSERT_GT(remote.EventTime(), TimeSpan{}) << day;
        for (EventType event : {remote.CurrentEvent(), remote.CurrentEventSpecial()}) {
            // An event that is not enabled is skipped before it reaches the set, so it can still
            // be opened on a later day. An enabled one is opened only on the first day it is met.
            if (!remote.CheckEnableEvent(event) || !seen.insert(event).second) continue;
            CloseAll();
            OpenEvent(event == remote.CurrentEventSpecial() ? "btnEventSpecial" : "btnEvent");
            Driver::Pass(0.3);
            EXPECT_FALSE(MainGameScene::S()->Open().empty()) << EnumName(event);
            if (!Driver::Sees("btnInfor")) continue;
            Driver::Tap("btnInfor");
            Driver::Pass(0.3);
            Picture(std::string(EnumName(event)) + "_info");
        }
    }
    EXPECT_TRUE(seen.contains(EventType::Noel) && seen.contains(EventType::ThanksGiving));
}

TEST_F(Holidays, TenThousandTurnsOfTheLottoWheelAgreeWithItsTable) {
    const auto& cabins = DataManager::Base->SpinLotto.List;
    double all = 0;
    for (const SpinLottoEntity& cabin : cabins) all += cabin.Rate;
    std::vector<int> stops(cabins.size());
    constexpr int turns = 10000;
    for (int i = 0; i < turns; i++) stops[static_cast<size_t>(Lotto::Draw())]++;
    for (size_t i = 0; i < cabins.size(); i++) {
        const double chance = cabins[i].Rate / all;
        // Four standard deviations again: a cabin with a chance of 0.1 is expected 1000 times and
        // may be off by 120.
        EXPECT_NEAR(stops[i], turns * chance, 4 * std::sqrt(turns * chance * (1 - chance))) << i;
    }
}

TEST_F(Holidays, ATurnOfTheLottoWheelIsPaidAndWonWhateverInterruptsIt) {
    Begin(EventType::Lotto);
    const auto& cabins = DataManager::Base->SpinLotto.List;
    constexpr int level = 2;  // the next one brings diamonds, too
    // Set directly, so the turns below fill this level and its gift is the one paid at the end.
    Records().SpinLotto.Level = level;
    const LootData& gift = DataManager::Base->SpinLotto.ListGacha[level].Reward;
    const double price = DataManager::Live->GameConfig.TicketSpinLotto;
    const int turnsOfLevel = DataManager::Live->GameConfig.MilestoneRewardLotto;
    double all = 0, before = 0;
    for (const SpinLottoEntity& cabin : cabins) all += cabin.Rate;
    for (int turn = 1; turn <= turnsOfLevel; turn++) {
        SCOPED_TRACE(turn);
        const size_t cabin = static_cast<size_t>(turn - 1) % cabins.size();
        // The turns go through the cabins in order and start again at the first, so the sum of the
        // rates before the cabin starts again too.
        if (cabin == 0) before = 0;
        const LootData& prize = cabins[cabin].Reward;
        // The price of exactly one turn. Any tickets left afterwards must come from the prize.
        Give(CurrencyType::Ticket, price);
        OpenEvent();
        EXPECT_EQ(Driver::Read("progress"), std::to_string(turn - 1) + "/" + std::to_string(turnsOfLevel));
        const double held = Held(prize), diamonds = Diamonds();
        // Aims at the middle of the cabin's share, measured from the upper end of the range. With
        // rates of 10, 30 and 60 the second cabin gets 1 - (10 + 15) / 100 = 0.75. The number
        // stays fixed until the prize has been drawn.
        Random::Use([u = 1 - (before + cabins[cabin].Rate / 2) / all] { return u; });
        Driver::Tap("btnSpin");
        Driver::Pass(0.1);
        Random::Seed(static_cast<uint64_t>(turn));
        before += cabins[cabin].Rate;
        // The interruption comes at a different moment of the run in different turns, up to three
        // seconds in.
        Driver::Pass(Random::Uniform() * 3);
        if (turn == 2) Picture("lotto_runs");
        // 0 kills the game, 1 closes the window and 2 lets the wheel run out. The last turn is
        // left to run out, because the windows for its prize and for the gift are looked for
        // afterwards.
        const int end = turn == turnsOfLevel ? 2 : turn % 3;
        if (end == 0) Open();
        if (end == 1) MainGameScene::S()->Hide<UIEventLotto>();
        // Even then the prize is shown.
        if (end != 0) EXPECT_TRUE(Driver::PassUntil([] { return MainGameScene::S()->IsShow<UILoot>(); }, 20));
        if (end == 2) Picture("lotto_won" + std::to_string(turn));
        const bool tickets =
            prize.As<CurrencyData>() && prize.As<CurrencyData>()->Type == CurrencyType::Ticket;
        EXPECT_EQ(Tickets(), tickets ? prize.GetValue() : 0);
        const double more = turn == turnsOfLevel ? gift.GetValue() : 0;
        if (!tickets) EXPECT_EQ(Held(prize), held + prize.GetValue());
        if (more > 0) EXPECT_EQ(Diamonds(), diamonds + more);
        // The count goes back to 0 with the turn that fills the level: of 10 turns, the ninth
        // leaves 9 and the tenth 0.
        EXPECT_EQ(Records().SpinLotto.Count, turn % turnsOfLevel);
    }
    EXPECT_EQ(Records().SpinLotto.Level, level + 1);
    MainGameScene::S()->Hide<UILoot>();  // then the gift of the level is shown
    EXPECT_TRUE(Driver::PassUntil([] { return MainGameScene::S()->IsShow<UILoot>(); }, 10));
    // After the last level the wheel still turns.
    SpinLottoSave& saved = Records().SpinLotto;
    // One past the last index of the list. Turns that would fill a level must then bring no gift.
    saved.Level = static_cast<int>(DataManager::Base->SpinLotto.ListGacha.size());
    for (int turn = 0; turn < turnsOfLevel; turn++) EXPECT_TRUE(Lotto::CountTurn().empty());
}

TEST_F(Holidays, WhoTapsInTheLastMomentKeepsSeeingTheCoins) {
    Begin(EventType::Lotto);
    Driver::PassUntil([] { return Driver::Sees("btnEvent"); }, 3);
    // The clock passes the end, but the game gets no time to notice before the tap, so the icon is
    // still there to be hit.
    Driver::SetClock(Records().RemoteConfig.LastEventTime().AddSeconds(1));
    Driver::Tap("btnEvent");
    EXPECT_FALSE(MainGameScene::S()->IsShow<UIEventLotto>());
    EXPECT_TRUE(MainGameScene::S()->Fix->Slot(CurrencyType::Coin));
}

// How much is forgotten is said in records_test.cpp.
TEST_F(Holidays, TheCalendarLetsAnEventBeginAnewInEitherSlot) {
    DatasaveManager& records = Records();
    // Play leaves a trace in the records of the event and Played reads it back. Where two records
    // are touched, their sum is read, so 0 means that both were cleared.
    const struct {
        EventType Event;
        std::function<void()> Play;
        std::function<int()> Played;
    } cases[]{
        {EventType::Easter,
         [&] {
             records.Easter.BuySuccess(0);
             records.MiniGameEaster.NextMilestone(7);
         },
         [&] { return records.Easter.Milestone + records.MiniGameEaster.Milestone; }},
        {EventType::Valentine, [&] { Give(CurrencyType::Point2, records.Valentine.Target(0)); },
         [&] { return records.Valentine.Milestone; }},
        {EventType::Noel_New,
         [&] {
             records.HollyJolly.BuySuccess(0);
             Give(CurrencyType::Sock, 1);
         },
         [&] {
             return records.HollyJolly.Milestone + static_cast<int>(records.User.Balance(CurrencyType::Sock));
         }},
    };
    // The four events last a day each and then start over, so Easter runs on 5 and 9 May. The
    // specials alternate every two days: Valentine on 5 and 9, Noel_New on 7 and 11. Eight days
    // therefore meet each tested event twice.
    RemoteValues::Keep("EventLoop", R"({"StartDate":"05-05-2026 00:00:00","Events":[
        {"Name":"Easter","Duration":1,"Priority":1},{"Name":"Jerwelry","Duration":1,"Priority":2},
        {"Name":"ThanksGiving","Duration":1,"Priority":3},{"Name":"Lotto","Duration":1,"Priority":4}],"Specials":[
        {"Name":"Valentine","BeginDate":"05-05-2026 00:00:00","Duration":1},
        {"Name":"Noel_New","BeginDate":"07-05-2026 00:00:00","Duration":1},
        {"Name":"Valentine","BeginDate":"09-05-2026 00:00:00","Duration":1},
        {"Name":"Noel_New","BeginDate":"11-05-2026 00:00:00","Duration":1}]})");
    EndEvents();
    std::multiset<EventType> seen;
    for (int day = 0; day < 8; day++) {
        SkipTo(DateTime::Utc(2026, 5, 5 + day, 12));
        EventLoop::Init();
        for (const auto& [event, play, played] : cases) {
            if (!records.RemoteConfig.CheckEnableEvent(event)) continue;
            seen.insert(event);
            // Checked before playing: on the second visit, what was left by the first must be
            // gone. Playing afterwards gives the next visit something to clear.
            EXPECT_EQ(played(), 0) << EnumName(event);
            play();
        }
        if (day == 1) EXPECT_EQ(Diamonds(), 3);  // for what was left of the first Valentine's day
    }
    for (const auto& row : cases) EXPECT_EQ(seen.count(row.Event), 2) << EnumName(row.Event);
    records.Save();
}

TEST_F(Holidays, TicketsPaidForAtTheEndOfTheFairAreForTheNextOne) {
    Begin(EventType::Lotto);
    Give(CurrencyType::Ticket, 7);
    Begin(EventType::Jerwelry);
    const MerchantLottoEntity& sold = DataManager::Base->MerchantLotto.List[1];
    // Bought while another event runs. At the next fair the 7 old tickets must be gone and only
    // the bought ones there.
    PurchaseRewardFactory::CreateReward({.Product = sold.Product})->Collect();
    Begin(EventType::Lotto);
    EXPECT_EQ(Tickets(), sold.Rewards[0].GetValue());
    // Nothing is bought in this break, so the tickets of the fair before are not carried over.
    Begin(EventType::Jerwelry);
    Begin(EventType::Lotto);
    EXPECT_EQ(Tickets(), 0);
}

// Each goal of the fair, and each mission of beginners.
TEST_F(Holidays, WhateverThePlayerDoesCounts) {
    Begin(EventType::Lotto);
    Records().Rookie.Open();
    OpenFirstStation();
    ASSERT_TRUE(Driver::PassUntil([] { return Records().Map.Guests > 0; }, 120));
    CloseAll();
    Coins() = 1e6;
    MainGameScene::S()->Show<UIUpgrades>();
    Driver::Pass(0.3);
    Driver::Tap("listUpgrades/btnBuy");
    // The ad has nothing to pay out here. It is shown only to be counted.
    AdsManager::S().ShowRewardedAd({DataManager::Save, [] {}}, "R_Test");
    for (ChestType type : {ChestType::Golden, ChestType::Season}) {
        CloseAll();
        Records().Chest.ReciveReward({type, 1});
        MainGameScene::S()->Show<UIChest>({type});
        Driver::Pass(0.3);
    }
    for (const LootData& piece :
         Utils::Extract({EquipmentData{-1, 1, Rarity::Rare}, EquipmentData{-1, 1, Rarity::Epic}}))
        Records().Collection->ReciveReward(*piece.As<EquipmentData>());
    // A hundred copies of one piece, so that it can be raised to the next level.
    Records().Collection->ReciveReward({6, 100, Rarity::Common});
    Records().Collection->LevelUp(6);
    for (CurrencyType type : {CurrencyType::Diamond, CurrencyType::Ticket})
        Records().User.SubtractCurrency(type, 1, "", "");
    for (const auto& [type, reached] : Records().AchievementLotto.Mission)
        EXPECT_GT(reached, 0) << EnumName(type);
    // These four things are done exactly once above, so a count of 2 would mean that one action
    // was counted twice.
    for (LottoMissionType once : {LottoMissionType::Upgrade, LottoMissionType::Ads, LottoMissionType::Diamond,
                                  LottoMissionType::Ticket})
        EXPECT_EQ(Records().AchievementLotto.Mission[once], 1) << EnumName(once);
    for (const auto& [type, reached] : Records().Rookie.Mission)
        if (type != RookieMissionType::CompleteZone) EXPECT_GT(reached, 0) << EnumName(type);
    EXPECT_EQ(Records().Rookie.Equipment[1], 1);
}

TEST_F(Holidays, TheFairPaysForGoalsAndSellsTickets) {
    const auto store = FakeStore::Use();
    AchievementLottoSave& goals = Records().AchievementLotto;
    const AchievementLottoEntity& chests =
        *DataManager::Base->AchievementLotto.Dictionary.Find(LottoMissionType::OpenChest);
    Begin(EventType::Jerwelry);
    // The fair is not running, so opened chests must not count towards its goals.
    goals.Tracking(LottoMissionType::OpenChest, 5);
    EXPECT_EQ(goals.Mission[LottoMissionType::OpenChest], 0);
    Begin(EventType::Lotto);
    EXPECT_TRUE(UIMainGame::S()->KeeperOf(CurrencyType::Ticket));  // tickets of guests fly there
    OpenEvent();
    Picture("lotto");
    // Tells whether the tab carries an active badge.
    const auto calls = [](const char* tab) { return Driver::Find(tab).GetBelow<UINoti>()->IsNoti; };
    EXPECT_FALSE(calls("tabSpin") || calls("tabAchievement"));
    EXPECT_TRUE(calls("tabMerchant"));  // something is free
    Driver::Tap("btnSpin");             // none is left: some are on offer
    Driver::Pass(0.5);
    Picture("lotto_offer");
    EXPECT_TRUE(MainGameScene::S()->IsShow<UIOfferLotto>());
    Records().Shop.Packages[PackageType::Lotto].Count = 99;  // bought as often as it can be
    OpenEvent();
    Driver::Tap("btnSpin");
    Driver::Pass(0.5);
    EXPECT_FALSE(MainGameScene::S()->IsShow<UIOfferLotto>());

    OpenEvent();
    Driver::Tap("progress");
    Driver::Pass(0.5);
    Picture("lotto_levels");

    // What is too much for one step counts for the next.
    goals.Tracking(LottoMissionType::OpenChest, chests.Target(0) + 2);
    OpenEvent();
    Driver::Tap("tabAchievement");
    Driver::Pass(0.5);
    Picture("lotto_goals");
    EXPECT_TRUE(calls("tabAchievement"));
    // The list shows the goals in the order of the table, so the number of entries before this one
    // is its cell.
    int row = 0;
    for (const auto& [type, goal] : DataManager::Base->AchievementLotto.Dictionary) {
        if (type == LottoMissionType::OpenChest) break;
        row++;
    }
    // The two chests left over are not enough for the next step, so the second tap must bring
    // nothing.
    TapTwice("achievement/cell" + std::to_string(row) + "/btnClaim");
    EXPECT_EQ(Tickets(), chests.Ticket[0]);
    EXPECT_EQ(goals.Mission[LottoMissionType::OpenChest], 2);
    goals.Tracking(LottoMissionType::OpenChest, chests.Target(1));
    Driver::Tap("achievement/cell" + std::to_string(row) + "/btnClaim");
    EXPECT_EQ(Tickets(), chests.Ticket[0] + chests.Ticket[1]);

    Driver::Tap("tabMerchant");
    Driver::Pass(0.5);
    Picture("lotto_merchant");
    double before = Tickets();
    // Guests are served while the finger is down.
    Driver::Press("merchant/cell0/btnBuy");
    // The count changes between press and release. The button must survive this, or the release
    // would not buy anything.
    goals.Tracking(LottoMissionType::Customer, 1);
    Driver::Pass(0.05);
    Driver::Release();
    Driver::Pass(0.3);
    EXPECT_EQ(Tickets(), before + DataManager::Base->MerchantLotto.List[0].Rewards[0].GetValue());
    EXPECT_FALSE(Driver::Sees("merchant/cell0/btnBuy"));
    Driver::Pass(1);
    EXPECT_FALSE(calls("tabMerchant"));
    Driver::Tap("merchant/cell2/btnBuy");
    Driver::Pass(1);
    EXPECT_EQ(Records().MerchantLotto.GetCount(2), 1);
    const MerchantLottoEntity& sold = DataManager::Base->MerchantLotto.List[1];
    // Bought up to the limit without using the window. The item must then have no button when the
    // tab is opened again.
    for (int i = 0; i < sold.Limit; i++)
        PurchaseRewardFactory::CreateReward({.Product = sold.Product})->Collect();
    OpenEvent();
    Driver::Tap("tabMerchant");
    Driver::Pass(0.5);
    EXPECT_FALSE(Driver::Sees("merchant/cell1/btnBuy"));
}

TEST_F(Holidays, TheFairGivesTicketsEachDayAndTheNextOneBeginsAnew) {
    Begin(EventType::Lotto);
    AchievementLottoSave& goals = Records().AchievementLotto;
    const auto calls = [](const char* tab) { return Driver::Find(tab).GetBelow<UINoti>()->IsNoti; };
    // One purchase, so that there is a count for the next fair to clear.
    PurchaseRewardFactory::CreateReward({.Product = DataManager::Base->MerchantLotto.List[1].Product})
        ->Collect();
    EXPECT_EQ(Records().MerchantLotto.GetCount(1), 1);
    // A gift a day, and no more than there are.
    const auto& days = DataManager::Base->DailyLotto.Dictionary;
    const double before = Tickets();
    double given = 0;
    for (const auto& [number, day] : days) given += day.Rewards[0].GetValue();
    // Nine days, from 5 to 13 May. A gift is claimed only while the table has one for that day,
    // and the window is still opened on the days after.
    for (int day = 0; day < 9; day++) {
        Open(DateTime::Utc(2026, 5, 5 + day, 9));
        OpenEvent();
        if (day == 8) EXPECT_TRUE(calls("tabSpin"));
        Driver::Tap("btnDaily");
        Driver::Pass(0.5);
        if (day == 2 || day == 8) Picture("lotto_daily" + std::to_string(day));
        if (day < static_cast<int>(days.Count())) TapTwice("UIDaily/btnClaim");
    }
    // The double taps must not have claimed twice, nor a restart have lost anything, so the sum is
    // exact.
    EXPECT_EQ(Tickets(), before + given);
    // Only what can be done calls the player.
    Give(CurrencyType::Ticket, 0);
    CloseAll();
    EXPECT_TRUE(Driver::Sees("btnEvent/objNoti"));  // today's free tickets
    OpenEvent();
    Driver::Tap("tabMerchant");
    Driver::Pass(0.5);
    Driver::Tap("merchant/cell0/btnBuy");
    // The free offer has just paid tickets, which would keep the badge up.
    Give(CurrencyType::Ticket, 0);
    CloseAll();
    EXPECT_FALSE(Driver::Sees("btnEvent/objNoti"));
    const auto* chests = DataManager::Base->AchievementLotto.Dictionary.Find(LottoMissionType::OpenChest);
    // Reaching the first step of a goal must bring the badge back while the game runs.
    goals.Tracking(LottoMissionType::OpenChest, chests->Target(0));
    Driver::Pass(1);
    EXPECT_TRUE(Driver::Sees("btnEvent/objNoti"));
    // The next fair begins anew.
    Open(DateTime::Utc(2026, 6, 2));
    EXPECT_EQ(Tickets(), 0);
    EXPECT_EQ(goals.Mission[LottoMissionType::OpenChest], 0);
    EXPECT_EQ(Records().MerchantLotto.GetCount(1), 0);
    EXPECT_TRUE(Lotto::DailyWaits());
    // Each chest counts, and each piece in it.
    Records().Chest.ReciveReward({ChestType::Wooden, 1});
    MainGameScene::S()->Show<UIChest>({ChestType::Wooden});
    // One chest was opened, with five pieces in it: the chest counts once, the pieces one by one.
    EXPECT_EQ(goals.Mission[LottoMissionType::OpenChest], 1);
    EXPECT_EQ(goals.Mission[LottoMissionType::OpenEquipment], 5);
}
