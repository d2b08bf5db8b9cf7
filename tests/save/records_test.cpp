// The rules of the single records.
#include <gmock/gmock.h>

#include <algorithm>
#include <cmath>
#include <limits>
#include <map>
#include <set>

#include "core/constant.h"
#include "core/json_serializer.h"
#include "core/observer.h"
#include "platform/devices/files.h"
#include "save/events/daily_save.h"
#include "save/events/event_dig_save.h"
#include "save/events/event_save.h"
#include "save/events/lotto_save.h"
#include "save/events/remote_config_save.h"
#include "save/events/rookie_save.h"
#include "save/events/spend_gem_save.h"
#include "save/events/thanksgiving_save.h"
#include "save/fixture.h"
#include "save/general_save.h"
#include "save/journeys/leader_board_save.h"
#include "save/journeys/milestone_universe_save.h"
#include "save/journeys/race_event_save.h"
#include "save/journeys/universe_save.h"
#include "save/journeys/universe_slot.h"
#include "save/machines_save.h"
#include "save/map_save.h"
#include "save/purse/boost_save.h"
#include "save/purse/currency_utils.h"
#include "save/purse/granting.h"
#include "save/purse/user_save.h"
#include "save/remote_values.h"
#include "save/shop/chests_save.h"
#include "save/shop/shop_save.h"
#include "save/staff/collection_save.h"
#include "save/staff/helper_save.h"
#include "save/staff/humans_save.h"
#include "save/staff/special_save.h"
#include "save/tasks_save.h"
#include "save/time_save.h"
#include "save/user_analytic_save.h"

using Record = RecordsTest;

// Texts as this version has written them.
TEST_F(Record, StoredTextsOfOldVersionsLoad) {
    for (const std::string& key : Store::Keys())
        if (key.find("/Save/") != key.npos) Store::Remove(key);  // under another password
    // Password and texts must all be in the store before Start, which is what reads them.
    Store::Set("SavePassword", "ABC");
    for (const char* key : {"User", "Map", "Machine", "Human", "Special", "Helper", "General"}) {
        std::string text = Files::Read("tests/save/stored/" + std::string(key) + ".txt").value();
        // Keeps the first line of the file. A file without a line break would make erase throw,
        // since npos lies beyond the end of the text.
        text.erase(text.find('\n'));
        Store::Set("com.tavrin.zestoria/Save/" + std::string(key), text);
    }
    Start();
    EXPECT_EQ(Records().User.Currency[CurrencyType::Coin], 1.5e20);
    EXPECT_EQ(Records().User.Keys[KeyType::Golden], 2);
    EXPECT_EQ(Records().User.name, "Zoë 🍕");
    EXPECT_EQ(Records().User.Point, (std::vector{1, 4}));
    EXPECT_EQ(Records().Map.Level, 1);
    EXPECT_EQ(Records().Machine->Get(3).Level, 17);
    EXPECT_EQ(Records().Human->GetHuman(HumanType::Staff, "Staff_2").Special, 5);
    EXPECT_EQ(Records().Human->Slot[HumanType::Staff], 6);
    EXPECT_EQ(Records().Special->Dictionary[5].Star, 4);
    EXPECT_EQ(Records().Special->Rend[1], 5);
    EXPECT_EQ(Records().Helper.Helper->Special, 5);
    EXPECT_EQ(Records().General.Sound, 0);
}

// A stored place that the tables do not have is moved to one that exists. Zone 77 leads to the
// very last restaurant, a level one past the end of zone 0 leads to the last level of that zone,
// and negative numbers lead to the first restaurant.
TEST_F(Record, ARestaurantThatThereIsNotLeadsToTheLastOneBefore) {
    MapSave& map = Records().Map;
    // NextLevel returns false when there is nowhere left to go, which leaves the map at its last
    // place.
    while (map.NextLevel()) {
    }
    const std::pair last{map.Zone, map.Level};
    // With a single zone the rows for a missing zone and for a missing level would mean the same.
    ASSERT_GT(last.first, 0);
    const int levels = static_cast<int>(DataManager::Base->ZoneB.FindZone(0)->Dictionary.Count());
    struct Case {
        std::pair<int, int> Stored, Entered;
    };
    for (auto [stored, entered] : std::initializer_list<Case>{{last, last},
                                                              {{77, 0}, last},
                                                              {{0, levels}, {0, levels - 1}},
                                                              {{0, -1}, {0, 0}},
                                                              {{-5, 3}, {0, 0}}}) {
        std::tie(map.Zone, map.Level) = stored;
        map.Save();
        Start();
        EXPECT_EQ(std::pair(map.Zone, map.Level), entered) << stored.first << "." << stored.second;
    }
}

// Whatever wrote them: a server, another program, a fault.
TEST_F(Record, OddValuesAreMended) {
    constexpr double most = std::numeric_limits<double>::max(), none = NAN;
    UserSave& user = Records().User;
    // Both entries are looked up at each use, so no reference into a dictionary is held while
    // Start loads the records again.
    auto card = []() -> HumanSave& { return Records().Special->Dictionary[5]; };
    auto piece = []() -> EquipmentSave& { return Records().Collection->Equipment[8]; };
    ChestsSave& chests = Records().Chest;
    struct Case {
        double Stored, Coins, Keys;
    };
    // Coins and keys get the same number but differ at -1: coins keep it, because there it says
    // that the starting sum is still to come, while keys become 0. Anything lower becomes 0 for
    // both, as does a value that is not a number. Infinity and the largest double are cut to
    // Constant::Max.
    for (auto [stored, coins, keys] : std::initializer_list<Case>{{7, 7, 7},
                                                                  {-1, -1, 0},
                                                                  {-50, 0, 0},
                                                                  {none, 0, 0},
                                                                  {INFINITY, Constant::Max, Constant::Max},
                                                                  {most, Constant::Max, Constant::Max}}) {
        user.Currency[CurrencyType::Coin] = user.Keys[KeyType::Golden] = stored;
        user.Save();
        Start();
        EXPECT_EQ(user.Currency[CurrencyType::Coin], coins) << stored;
        EXPECT_EQ(user.Keys[KeyType::Golden], keys) << stored;
    }
    // Both ends of int and a plain negative number go into counters, levels and slots, are saved,
    // and must come out of Start in a usable range.
    for (int odd : {std::numeric_limits<int>::min(), -5, std::numeric_limits<int>::max()}) {
        card().MilestoneStar = card().Star = card().Count = odd;
        piece().Level = piece().Count = odd;
        chests.Level = chests.Count = chests.Season = chests.CountSpecialGolden = odd;
        // These two times are 64 bits wide, so they get the extremes of their own type, on the
        // same side as odd.
        Records().EventLoop.CurentEventBeginTime = Records().EventLoop.CurrentEventLastTime =
            odd > 0 ? std::numeric_limits<int64_t>::max() : std::numeric_limits<int64_t>::min();
        Records().EventLoop.CurrentEventCountDown = odd;
        Records().Shop.CountPremiumExclusive = Records().Shop.CountAllProfit = odd;
        Records().universe.Level = Records().OldUniverse.Level = odd;
        Records().Human->Slot[HumanType::Chef] = Records().Human->GiftBox[HumanType::Chef] = odd;
        Records().Save();
        Start();
        // The calls that add to the counters come after the reload. A count left near the top of
        // int would overflow here, and a level left out of range would look up a row that is not
        // there.
        Records().Special->ReciveReward({5, 10, Rarity::Common}, "", "");
        Records().Collection->ReciveReward({8, 1e9, Rarity::Common});
        chests.ReciveChest();
        chests.NextSeasonTime();
        chests.OpenSpecialGoldren();
        EXPECT_GE(chests.Level, 0);
        EXPECT_GE(card().MilestoneStar, 0);
        EXPECT_GE(piece().Count, 0);
        EXPECT_LT(piece().Level, 100);
        EXPECT_GE(Records().Shop.CountPremiumExclusive, 0);
        EXPECT_LT(Records().Shop.CountAllProfit, 100);
        EXPECT_LT(Records().Human->CountHuman(HumanType::Chef), 100);  // each box is set up
        // Both levels were set to the same odd number, so a sum of 0 means that neither was kept.
        EXPECT_EQ(Records().universe.Level + Records().OldUniverse.Level, 0);
        EXPECT_EQ(Records().RemoteConfig.EnableEvent(), false);
    }
}

// The device said 2036 for a while; then the player, or the network, put its clock right.
TEST_F(Record, AClockThatWasWrongCostsNoYears) {
    const DateTime right = Now;
    const GameConfig& config = DataManager::Live->GameConfig;
    // The first pass puts the clock right while the game runs, the second restarts the game as
    // well. Both must end with the same times left.
    for (bool restart : {false, true}) {
        Now = right;
        // Boost 1 is emptied, because the second pass would otherwise add its 500'000 seconds to
        // those left from the first.
        Records().Shop.Boosts[1] = {};
        Records().TimeOut();
        Now = DateTime::Utc(2036, 12, 23);
        Start();
        // The boost lasts 600 seconds and 3600 pass, so by the wrong clock it is over. Once the
        // clock is right, its end is 600 seconds away again, not ten years.
        Records().Shop.Boosts[2].Buy(600);
        Now = Now.AddSeconds(3600);
        // Emptied so that the calls below set both times anew, from the wrong clock.
        Records().Chest.LastOpenTime = Records().Chest.LastOpenAdsTime = {};
        Records().Chest.InitOpenTime();
        Records().Chest.NextSeasonTime();
        Records().Chest.OpenAds();
        Records().Multiplier->AddBoostTime(1'000'000);
        Records().Shop.Boosts[1].Buy(500'000);
        Records().Operation.AddTimeHat(500'000);
        Records().Helper.SetHelper({});
        Records().TimeOut();
        Records().Save();
        Now = right.AddSeconds(60);
        if (restart) Start();
        // When the game is not restarted, nothing else happens between the clock's change and the
        // checks, so regaining the focus must be enough to move the end times.
        Engine::SetFocus(false);
        Engine::SetFocus(true);
        // Counts from the corrected clock. An end time that still belonged to 2036 would give
        // about ten years in seconds.
        auto left = [&](DateTime end) { return (end - Now).TotalSeconds(); };
        const ChestsSave& chests = Records().Chest;
        EXPECT_EQ(left(chests.LastOpenTime),
                  DataManager::Base->Chest.Dictionary.Find(ChestType::Wooden)->Own.Seconds);
        EXPECT_EQ(left(chests.LastOpenAdsTime), config.SecondsAdsOpenCountDown);
        EXPECT_EQ(left(chests.LastSeasonTime), config.DateSeason * 86400.0);
        // The config gives this time in minutes, hence the 60. The million seconds asked for above
        // are cut to TimeBooster times MaxBooster.
        EXPECT_EQ(left(Records().Multiplier->LastTimeBoost), config.TimeBooster * config.MaxBooster * 60);
        EXPECT_EQ(left(Records().Helper.LastTimeExistSpecial), config.ExistSpecialHelper);
        EXPECT_EQ(left(Records().Operation.LastTime), 2 * config.TimeHat * 60);
        EXPECT_EQ(left(Records().Operation.TimeReady), config.TimeReadyHat);
        EXPECT_EQ(left(Records().Shop.Boosts[1].LastTime), 500'000);
        EXPECT_EQ(left(Records().Shop.Boosts[2].LastTime), 600);  // it had run out
        EXPECT_EQ(left(Records().Time->LastTimeOut), 0);
        Engine::SetFocus(false);
        Engine::SetFocus(true);  // moves nothing twice
        EXPECT_EQ(left(Records().Shop.Boosts[1].LastTime), 500'000);
    }
}

// The computer had lost its time, and got it back soon after.
TEST_F(Record, AClockThatWasNotSetYetEndsNothing) {
    const DateTime right = Now;
    Records().Rookie.Open();
    Records().Shop.Boosts[1].Buy(600);
    Records().Save();
    // Taken before the clock goes wrong, so that the end of the sale can be compared to the exact
    // moment later.
    const DateTime sale = Records().Shop.Packages[PackageType::StarterPack].LastTime;
    Now = DateTime::Utc(1970, 1, 1);
    Start();
    // The records run a time out while the clock says 1970. What this stores must not shift or end
    // anything once the date is back.
    Records().TimeOut();
    Now = right.AddSeconds(60);
    // The clock is already right in both passes. The first one goes on with the running game and
    // the second loads the records again, so the stored times are checked as well.
    for (bool restart : {false, true}) {
        if (restart) Start();
        Engine::SetFocus(false);
        Engine::SetFocus(true);
        Records().Rookie.CheckDay();
        EXPECT_TRUE(Records().Rookie.Enable());
        EXPECT_EQ(Records().Rookie.Day, 0);
        EXPECT_EQ(Records().Shop.Packages[PackageType::StarterPack].LastTime, sale);
        // Of the 600 seconds bought, the 60 between right and the present clock are used up, and
        // the stay in 1970 costs nothing.
        EXPECT_EQ(Records().Shop.Boosts[1].TimeBoost().TotalSeconds(), 540);
    }
}

// Also when it falls back in the middle of a long game, say because the computer has slept.
TEST_F(Record, AClockThatStaysInThePastIsBelievedAfterADay) {
    // Engine::Step moves the game's own time by a second, while Now stands still until the test
    // changes it. That difference lets the game see that the device clock has jumped.
    auto play = [](int minutes) {
        for (int second = 0; second < minutes * 60; second++) {
            Engine::Step(1);
            Records().General.IsDayOver();  // asks the clock, as the game does each second
        }
    };
    Records().Rookie.Open();
    const DateTime end = Records().Rookie.LastTime;
    // Gives the game twenty minutes with the right clock first, so that the fall to 1970 comes in
    // the middle of play and not at a start.
    play(20);
    Now = DateTime::Utc(1970, 1, 1);
    double slept = 0;
    Time::SetSleepClock([&] { return slept; });
    for (bool believed : {false, true}) {
        // The sleep clock moves along with the device clock, by 86400 seconds. Together with the
        // 20 minutes before and the 11 after, the early date has then stood for more than a day.
        if (believed) Now = Now.AddDays(1), slept = 86400;
        play(believed ? 11 : 20);
        Engine::SetFocus(false);
        Engine::SetFocus(true);
        // In the first pass the end of the event stays where it was, so it is not less than end.
        // In the second the date is believed, and the end has moved back with it.
        EXPECT_EQ(Records().Rookie.LastTime < end, believed);
    }
    // The sleep clock holds a reference to the local variable slept, so it has to be taken away
    // before the test returns.
    Time::SetSleepClock({});
}

TEST_F(Record, BalancesStayWithinTheirLimits) {
    using enum CurrencyType;
    UserSave& user = Records().User;
    const double piggy = DataManager::Live->GameConfig.MaxPiggyBank;
    // The steps run in the order of the fields: Before is written directly, then Set, Add and
    // Subtract go through the methods of UserSave.
    struct Case {
        CurrencyType Type;
        double Before, Set, Add, Subtract, After;
    };
    constexpr double no = 0;
    // Fractions are treated differently by each step. Setting 999.2 gives 1000 but 1000.5 stays,
    // adding 0.5 to 20 gives 20.5, and taking 10.4 from 20 leaves 9. Taking 21 from 20 stops at 0.
    // Adding 9e307 to itself would pass the largest double, and the balance stays at 9e307. The
    // piggy banks stop at their limits from the config.
    for (auto [type, before, set, add, subtract, after] : std::initializer_list<Case>{
             {Diamond, 0, 999.2, no, no, 1000},
             {Diamond, 0, 1000.5, no, no, 1000.5},
             {Diamond, 5, -3, no, no, 0},
             {Diamond, 0, 20, no, 10.4, 9},
             {Diamond, 0, 20, no, 21, 0},
             {Diamond, 0, 20, 0.5, no, 20.5},
             {Diamond, 0, 9e307, 9e307, no, 9e307},
             {Piggy, 0, 1, piggy, no, piggy},
             {Piggy_Universe, 0, 1, 1e9, no, DataManager::Live->GameConfig.MaxPiggyUniverse},
         }) {
        user.Currency[type] = before;
        user.SetCurrency(type, set);
        user.AddCurrency(type, add, "", "");
        user.SubtractCurrency(type, subtract, "", "");
        EXPECT_EQ(user.Currency[type], after) << EnumName(type) << " " << set;
    }
    user.Currency[Coin] = -1;  // what a map starts with is still to come
    user.AddCurrency(Coin, 100, "", "");
    // The -1 counts as an ordinary number when coins are added: -1 + 100 gives 99.
    EXPECT_EQ(user.Currency[Coin], 99);
    user.IncreaseKey(KeyType::Golden, 1);
    user.DecreaseKey(KeyType::Golden, 3);
    EXPECT_EQ(user.Keys[KeyType::Golden], 0);
    // Two times 1e308 is more than a double can hold, so without a limit the keys would become
    // infinite.
    for (int gift = 0; gift < 2; gift++) user.IncreaseKey(KeyType::Golden, 1e308);
    EXPECT_EQ(user.Keys[KeyType::Golden], Constant::Max);
}

// Events carry the amount that was asked for, not the change of the balance. Adding 0 or -1 raises
// none, and IncreaseCurrency changes the balance without telling anybody. The 10.4 is reported as
// it is, although the balance may be rounded.
TEST_F(Record, AnalyticsHearWhatWasAskedFor) {
    std::vector<double> earned, spent;
    Callback<const EarnResourceEvent&> earn(&owner,
                                            [&](const EarnResourceEvent& e) { earned.push_back(e.Value); });
    Callback<const SpendResourceEvent&> spend(&owner,
                                              [&](const SpendResourceEvent& e) { spent.push_back(e.Value); });
    RegisterListener<EventID::EarnResource>(earn);
    RegisterListener<EventID::SpendResource>(spend);
    UserSave& user = Records().User;
    for (double value : {0.0, -1.0, 7.5}) user.AddCurrency(CurrencyType::Diamond, value, "", "");
    user.IncreaseCurrency(CurrencyType::Diamond, 3);
    user.SubtractCurrency(CurrencyType::Diamond, 10.4, "", "");
    EXPECT_EQ(earned, std::vector{7.5});
    EXPECT_EQ(spent, std::vector{10.4});
}

TEST_F(Record, AnAccountIsDeletedAMinuteAfterThePlayerAsked) {
    UserSave& user = Records().User;
    EXPECT_FALSE(user.IsDeleteAccountDone());
    // Hours 0 and 12 are the ones that a 12-hour text can mix up, and 23 runs over into the next
    // year. The start is kept as text, so each hour has to survive being written and read.
    for (int hour : {0, 9, 12, 23}) {
        Now = DateTime::Utc(2026, 12, 31, hour, 59, 30);
        user.StartDelete();
        EXPECT_FALSE(user.IsStartGameNormal());
        EXPECT_FALSE(user.IsDeleteAccountDone());
        // Exactly 60 seconds are not yet enough, and the 30 after them are.
        Now = Now.AddSeconds(60);
        EXPECT_FALSE(user.IsDeleteAccountDone());
        Now = Now.AddSeconds(30);
        EXPECT_TRUE(user.IsDeleteAccountDone()) << user.TimeStartDelete;
    }
    // Left by the last round of the loop, where hour 23 is written as 11 PM.
    EXPECT_EQ(user.TimeStartDelete, "12/31/2026 11:59:30 PM");
    // A text that is no date counts as not done, so an unreadable start never completes the
    // deletion.
    user.TimeStartDelete = "soon";
    EXPECT_FALSE(user.IsDeleteAccountDone());
}

// Of the two places one goes to "a" and none to the pet, so there is still room. The gift box
// takes the second place before anybody has come out of it.
TEST_F(Record, StaffHasRoomWithItsBoxesCounted) {
    HumansSave& staff = *Records().Human;
    staff.SetSlot(HumanType::Chef, 2);
    staff.GetHuman(HumanType::Chef, "a");
    staff.GetHuman(HumanType::Chef, "helper").SetPet();  // takes nobody's place
    EXPECT_FALSE(staff.CheckFull(HumanType::Chef));
    staff.IncreaGiftBox(HumanType::Chef);
    EXPECT_TRUE(staff.CheckFull(HumanType::Chef));

    // CheckMerge is more than a question: asking for 3 a second time gives false. The higher 4
    // gives true again, and after UpdateMerge with 4 it does not.
    EXPECT_TRUE(staff.CheckMerge(HumanType::Chef, 3));
    EXPECT_FALSE(staff.CheckMerge(HumanType::Chef, 3));
    EXPECT_TRUE(staff.CheckMerge(HumanType::Chef, 4));
    staff.UpdateMerge(HumanType::Chef, 4);
    EXPECT_FALSE(staff.CheckMerge(HumanType::Chef, 4));
}

// FindBlank returns the first free place, which is 2 once 0 and 1 are taken. Synchronized then
// matches the members with the places: "a" keeps 5, which is placed, while "b" loses 9, which is
// not, and gets the 7 that nobody has yet.
TEST_F(Record, SpecialStaffFindSomebodyToWorkAs) {
    HumansSave& staff = *Records().Human;
    SpecialSave& special = *Records().Special;
    EXPECT_EQ(special.FindBlank(), 0);
    special.AddRend(0, 5);
    special.AddRend(1, 7);
    EXPECT_EQ(special.FindBlank(), 2);
    auto member = [&](const char* identity) -> HumanSave& {
        return staff.GetHuman(HumanType::Staff, identity);
    };
    member("a").ApplySpecial(5);
    member("b").ApplySpecial(9);
    staff.Synchronized(special);
    EXPECT_EQ(member("a").Special, 5);
    EXPECT_EQ(member("b").Special, 7);
    // Three are placed but there are two members. The 3 finds nobody and must not push out the 7.
    special.AddRend(2, 3);  // more than there are members
    staff.Synchronized(special);
    EXPECT_EQ(member("b").Special, 7);
}

TEST_F(Record, SpareCardsBecomeStars) {
    SpecialSave& special = *Records().Special;
    HumanSave& card = special.Dictionary[5];
    int first = 0;
    std::vector<int> stars;  // as his skill sees them, which does something for each
    // Writes milestone and star as one number, so 12 is the second star of milestone 1. It reads
    // the card during the event, which shows whether each star is told at the moment it is reached
    // and not after all of them.
    RegisterListener<EventID::UpStarSpecial>(
        Callback<int>(&owner, [&](int) { stars.push_back(card.MilestoneStar * 10 + card.Star); }));
    RegisterListener<EventID::ReciveSpecial>(Callback<int>(&owner, [&](int) { first++; }));
    auto grant = [&](double cards) { special.ReciveReward({5, cards, Rarity::Common}, "", ""); };
    grant(1);
    // The first card opens the special at level 0. It is used up by that, so Count stays 0 and no
    // star is told.
    EXPECT_TRUE(card.Level == 0 && card.Count == 0 && first == 1 && stars.empty());
    // Five stars in each milestone. A star costs 1 card, from the second milestone on 2.
    grant(6 + 2 + 1);
    // Of the nine cards six pay for six stars at 1 each, which is the whole first milestone and
    // the first star of the next. The seventh star costs 2, and one card is left over.
    EXPECT_TRUE(card.MilestoneStar == 1 && card.Star == 2 && card.Count == 1)
        << card.MilestoneStar << card.Star;
    EXPECT_EQ(stars, (std::vector{1, 2, 3, 4, 5, 11, 12}));
    grant(1000);
    // Milestone 4 with star 5 is the end. The cards that remain of the thousand stay in Count.
    EXPECT_TRUE(card.MilestoneStar == 4 && card.Star == 5);
    int spare = card.Count;
    // With the mark cleared and the card looked at, three more cards set NewSpecial again but not
    // the card's own New. They are added to Count in full, as no star is left to buy, and
    // ReciveSpecial is not raised a second time.
    special.SetNew(false);
    card.SetNewSpecial(true);  // the player has looked at the card
    grant(3);
    EXPECT_EQ(card.Count, spare + 3);
    EXPECT_TRUE(special.NewSpecial && !card.New);
    EXPECT_EQ(first, 1);
}

TEST_F(Record, CardsBeyondTheLastStarBringDiamonds) {
    HumanSave& card = Records().Special->Dictionary[5];
    card.Level = 0;
    // One star short of the end, so CardsForStar below gives the price of the last one.
    card.MilestoneStar = card.Star = 4;
    std::string source;
    RegisterListener<EventID::EarnResource>(Callback<const EarnResourceEvent&>(
        &owner, [&](const EarnResourceEvent& earned) { source = earned.Location; }));
    auto give = [](int cards, const char* location = "Test") {
        return Granting::Give({SpecialRwData{5, static_cast<double>(cards), {}}}, location, "")
            .front()
            .Diamonds;
    };
    const int last = SpecialSave::CardsForStar(card),
              diamonds = DataManager::Base->Rarity.Dictionary
                             .Find(DataManager::Base->Special.Dictionary.Find(5)->Rarity)
                             ->DiamondSpecial;
    // Exactly enough cards for the last star are all used, so no diamonds come of them. From then
    // on a single card brings the DiamondSpecial of the special's rarity.
    EXPECT_EQ(give(last), 0);
    EXPECT_TRUE(SpecialSave::IsMax(card));
    EXPECT_EQ(give(1), diamonds);
    // The name "Test" is replaced in the event, while "Chest" below is passed on as it is.
    EXPECT_EQ(source, "CardMax_PopupRewards");
    EXPECT_EQ(give(1, "Chest"), diamonds);
    EXPECT_EQ(source, "Chest");
}

TEST_F(Record, EveryCardThatWaitsIsShown) {
    SpecialSave& special = *Records().Special;
    // Special 7 waits with no cards and is passed over. The 0 that comes back is the id of the
    // other one, which is why -1 and not 0 says that nothing waits any more.
    special.ReciveReward(7, {Rarity::Common, 0});
    special.ReciveReward(0, {Rarity::Rare, 5});
    EXPECT_EQ(special.GetReward(), 0);  // all his cards at once
    EXPECT_EQ(special.GetReward(), -1);
}

TEST_F(Record, TimersAreExtendedOrStartAnew) {
    BoostSave boost;
    boost.Buy(30);
    boost.Buy(600);
    // Bought while the first boost runs, the second is added to it: 30 + 600. A day later the
    // boost is over, and the new 600 seconds count from the present and not from the old end.
    EXPECT_EQ(boost.TimeBoost().TotalSeconds(), 630);
    Now = Now.AddDays(1);
    boost.Buy(600);
    EXPECT_EQ(boost.TimeBoost().TotalSeconds(), 600);

    MultiplierSave& multiplier = *Records().Multiplier;
    const GameConfig& config = DataManager::Live->GameConfig;
    multiplier.AddBoostTime(90);
    EXPECT_EQ(multiplier.TimeBoost().TotalSeconds(), 90);
    // Far more than is allowed, so the time stops at TimeBooster times MaxBooster, in minutes.
    multiplier.AddBoostTime(1'000'000);
    EXPECT_EQ(multiplier.TimeBoost().TotalMinutes(), config.TimeBooster * config.MaxBooster);

    OperationSave& operation = Records().Operation;
    std::vector<int> hats;
    // The milestone goes up with each hat and returns to 0 at the sixth.
    for (int i = 0; i < 6; i++) operation.AddTimeHat(10), hats.push_back(operation.MilestoneHat);
    EXPECT_EQ(hats, (std::vector{1, 2, 3, 4, 5, 0}));
    operation.SetLastOpenTime(1000);
    Now = Now.AddSeconds(500);
    operation.Fix();
    // The hat itself is over, and of the 1000 seconds until the next one 500 are left after the
    // 500 that have passed.
    EXPECT_EQ(operation.TimeHat().TotalSeconds(), 0);
    EXPECT_EQ(operation.TimeReadyHat().TotalSeconds(), 500);
}

TEST_F(Record, OnlyTheCurrentTaskMoves) {
    TasksMainSave& tasks = Records().TasksMain;
    int told = 0;
    RegisterListener<EventID::TrackingTaskMain>(Callback<int>(&owner, [&](int) { told++; }));
    const auto& rows = DataManager::Base->ZoneB.Level().TasksMain;
    while (rows.Find(tasks.Milestone)->Complete.Type != TaskType::Customer) tasks.Complete();
    tasks.Tracking(TaskType::Upgrade, 1);
    // An upgrade does not count while the current task asks for customers, so no event is raised
    // either.
    EXPECT_EQ(told, 0);
    int target = rows.Find(tasks.Milestone)->Milestone;
    // Two more than needed: Progress stops at the target, but the event is still raised for each
    // of the calls.
    for (int i = 0; i < target + 2; i++) tasks.Tracking(TaskType::Customer, 1);
    EXPECT_EQ(tasks.Progress, target);
    EXPECT_EQ(told, target + 2);
    // One past the last row, as after the final task. Tracking must do nothing then, so told stays
    // as it was.
    tasks.Milestone = static_cast<int>(rows.Count());
    tasks.Tracking(TaskType::Customer, 1);
    EXPECT_EQ(told, target + 2);
}

TEST_F(Record, AnEventIsAnnouncedThenOpenThenOver) {
    RemoteConfigSave& remote = Records().RemoteConfig;
    EXPECT_FALSE(remote.EnableEvent());
    EXPECT_EQ(remote.Event().Type, EventType::None);
    // The event is announced at begin, opens after a countdown of 3600 seconds and ends one second
    // short of seven days after begin.
    auto begin = static_cast<int64_t>(Now.Unix());
    Records().EventLoopSpecial.CurrentEvent = static_cast<int>(EventType::Easter);
    Records().EventLoopSpecial.CurentEventBeginTime = begin;
    Records().EventLoopSpecial.CurrentEventCountDown = 3600;
    Records().EventLoopSpecial.CurrentEventLastTime = begin + 7 * 86400 - 1;
    // Neither border belongs to the open time: at 3600 the event is still closed and at 3601 it is
    // open, while at 604799, the end itself, it is closed again.
    const std::pair<double, bool> cases[] = {
        {0, false}, {3600, false}, {3601, true}, {7 * 86400 - 2, true}, {7 * 86400 - 1, false}};
    DateTime start = Now;
    for (auto [seconds, open] : cases) {
        Now = start.AddSeconds(seconds);
        EXPECT_EQ(remote.EnableEventSpecial(), open) << seconds;
        EXPECT_EQ(remote.EnablePointEventSpecial(), open);
        EXPECT_EQ(remote.CheckEnableEvent(EventType::Easter), open);
        // Easter runs in the special slot, so the other slot must stay closed the whole time.
        EXPECT_FALSE(remote.EnableEvent());
    }
    EXPECT_EQ(Utils::GetCurrency(CurrencyType::Point2), "Easter");
    EXPECT_EQ(Utils::GetPointType(Point::Easter), CurrencyType::Point2);

    UserSave& user = Records().User;
    // Both kinds of points start at 5, which shows that resetting the special event clears Point2
    // and leaves Point alone.
    for (auto type : {CurrencyType::Point, CurrencyType::Point2}) user.SetCurrency(type, 5);
    user.RewardPoint(3, Point::Easter);
    // Both icons are clicked, so the check below shows that the reset forgets just the click of
    // the special one.
    remote.ClickIconEvent(true);
    remote.ClickIconEvent(false);
    remote.ResetEvent(EventType::Easter, true);
    EXPECT_EQ(user.Currency[CurrencyType::Point], 5);
    EXPECT_EQ(user.Currency[CurrencyType::Point2], 0);
    // The -1 says that the starting shovels are still to come. Init turns it into the 10 checked
    // at the end.
    EXPECT_EQ(user.Currency[CurrencyType::Shovel_Easter], -1);
    EXPECT_TRUE(user.Point.empty() && user.Point2.empty());
    EXPECT_TRUE(remote.ClickedIconEvent && !remote.ClickedIconEventSpecial);
    user.Init(1);
    EXPECT_EQ(user.Currency[CurrencyType::Shovel_Easter], 10);
}

// What was played, bought and won the last time is forgotten, but nothing of any other event.
TEST_F(Record, AnEventThatComesAgainBeginsAnew) {
    Random::Use([] { return 0.5; });  // a merchant has the same things again
    DatasaveManager& records = Records();
    // Lists the records that belong to each event. A reset of the event must bring back these and
    // no others.
    const std::map<EventType, std::vector<BaseDataSave*>> played{
        {EventType::Lotto,
         {&records.AchievementLotto, &records.MerchantLotto, &records.SpinLotto, &records.DailyLotto}},
        {EventType::SpendGem1, {&records.SpendGem1}},
        {EventType::ThanksGiving, {&records.ThanksGiving}},
        {EventType::Valentine, {&records.Valentine}},
        {EventType::Easter, {&records.Easter, &records.MiniGameEaster}},
        {EventType::HelloSummer, {&records.HelloSummer, &records.MiniGameHelloSummer}},
        {EventType::Noel_New, {&records.HollyJolly}}};
    // The first reset gives each record its fresh state, and the texts kept below are what a later
    // reset is compared with.
    for (const auto& [event, own] : played) records.RemoteConfig.ResetEvent(event, false);
    std::map<BaseDataSave*, std::string> fresh;
    for (const auto& [event, own] : played)
        for (BaseDataSave* record : own) fresh[record] = DatasaveManager::GetFileRawData(*record);
    // From here to the last OpenEgg each of the listed records is changed. One left out would
    // still equal its fresh text and fail the comparison before its own reset.
    records.AchievementLotto.Mission[LottoMissionType::Ads] = 1;
    records.MerchantLotto.Buy(1);
    records.SpinLotto.ReciveSpin();
    records.DailyLotto.Recive();
    records.SpendGem1.ClaimMerchantGift(0);
    records.ThanksGiving.Set(0);
    for (MilestoneEventSave* ladder : std::initializer_list<MilestoneEventSave*>{
             &records.Valentine, &records.Easter, &records.HelloSummer, &records.HollyJolly})
        ladder->BuySuccess(0);
    records.MiniGameEaster.OpenEgg(2);
    records.MiniGameHelloSummer.OpenEgg(2);
    // Holds the records reset so far. After each reset all texts are compared: those in the set
    // must equal the fresh ones and the rest must still differ. This catches a reset that forgets
    // a record as well as one that clears a record of another event.
    std::set<BaseDataSave*> anew;
    for (const auto& [event, own] : played) {
        records.RemoteConfig.ResetEvent(event, false);
        anew.insert(own.begin(), own.end());
        for (const auto& [record, text] : fresh)
            EXPECT_EQ(DatasaveManager::GetFileRawData(*record) == text, anew.contains(record))
                << EnumName(event) << " " << record->key;
    }
}

// An event runs in one slot while a journey of the other one, or of its own, still waits to be paid.
TEST_F(Record, AnEndedJourneyTakesNothingFromTheEventsThatRun) {
    UserSave& user = Records().User;
    // Socks belong to the event in the special slot. Ending the journey of Event1 must leave the 7
    // alone, while ending that of Event2 takes them.
    Records().EventLoopSpecial.CurrentEvent = static_cast<int>(EventType::Noel_New);
    user.Currency[CurrencyType::Sock] = 7;
    user.ResetRank(GameModeUniverse::Event1);
    EXPECT_EQ(user.Currency[CurrencyType::Sock], 7);
    user.ResetRank(GameModeUniverse::Event2);
    EXPECT_EQ(user.Currency[CurrencyType::Sock], 0);

    const UniverseSlot& slot = UniverseSlot::Of(GameModeUniverse::Event1);
    Records().EventLoop.CurrentEvent = static_cast<int>(EventType::Easter);
    Records().EventLoop.CurentEventBeginTime = static_cast<int64_t>(Now.AddDays(-1).Unix());
    Records().EventLoop.CurrentEventLastTime = static_cast<int64_t>(Now.AddDays(1).Unix());
    // The checks below mean something just while Easter is open, so the test stops here if the
    // times do not make it so.
    ASSERT_TRUE(slot.Event.IsCurrentEventOpening());
    // Progress of a journey that has ended but is not paid. Coins of the slot that come in during
    // Easter must move neither the milestones nor the rank, nor mark the journey as complete.
    slot.Milestones.Milestone = slot.Rank().Milestone = 100;
    user.IncreaseCurrency(slot.Coin, 5);
    EXPECT_EQ(slot.Milestones.Milestone, 100);
    EXPECT_EQ(slot.Rank().Milestone, 100);
    EXPECT_FALSE(slot.Milestones.Max);
}

TEST_F(Record, AJourneyThatWasStoredBeforeItHadMoreStepsGoesOnToThem) {
    const UniverseSlot& slot = UniverseSlot::Of(GameModeUniverse::Event1);
    Records().EventLoop.CurrentEvent = static_cast<int>(EventType::Moon);
    Records().EventLoop.CurentEventBeginTime = static_cast<int64_t>(Now.AddDays(-1).Unix());
    Records().EventLoop.CurrentEventLastTime = static_cast<int64_t>(Now.AddDays(1).Unix());
    slot.Progress.SetZoneUniverse();
    slot.Progress.Level = 1;
    double last = 0, before = 0;
    // Walks through the steps and ends with the last one in last and the one before it in before.
    // With steps 10, 20 and 30 that is 30 and 20.
    for (const auto& [id, step] : slot.Level().Milestone) before = std::exchange(last, step.Milestone);
    // Looks like a journey that was finished when the step before the last was still the end: Max
    // is set although one step remains.
    slot.Milestones.Milestone = before;
    slot.Milestones.Max = true;
    Records().Save();
    Start();
    // Had the stored Max been believed, the milestone would stay at before. It has to reach last,
    // and Max is then set for the new end.
    slot.Milestones.Earned(slot.Coin, last);
    EXPECT_EQ(slot.Milestones.Milestone, last);
    EXPECT_TRUE(slot.Milestones.Max);
}

// Texts as earlier versions have written them, of a board and a race under way.
TEST_F(Record, RivalsOfAStoredJourneyGoOn) {
    const UniverseSlot& slot = UniverseSlot::Of(GameModeUniverse::Event1);
    // In both texts the entry with the empty name is the player, and the bots last moved at 11:00,
    // an hour before the clock of the fixture. The race ended at 11:30.
    const std::pair<BaseDataSave*, std::string> stored[] = {
        {&slot.LeaderBoard,
         R"({"Users":[{"Name":"","Complete":0.0,"TimeComplete":"0001-01-01T00:00:00.0000000","Coin":1000.0},)"
         R"({"Name":"Ana","Complete":0.0,"TimeComplete":"0001-01-01T00:00:00.0000000","Coin":900.0}],)"
         R"("DicMission":{},"NotiLeaderBoar":1,"OpenLeaderBoard":true,"ReceivedReward":false,)"
         R"("OldAllCurrency":20.0,"LastTimeBot":"2026-12-23T11:00:00.0000000Z","key":"LeaderBoardNormal"})"},
        {&slot.Race,
         R"({"LastTime":"2026-12-23T11:30:00.0000000Z","LastTimeBot":"2026-12-23T11:00:00.0000000Z",)"
         R"("UserRaceEvents":[{"Name":"","Rank":0,"Score":20.0},{"Name":"Ben","Rank":1,"Score":19.0},)"
         R"({"Name":"Cem","Rank":2,"Score":1.0}],"IsHelloRateEvent":true,"DifferenceScore":4,)"
         R"("key":"RaceEventNormal"})"}};
    for (const auto& [record, text] : stored) {
        Records().LoadFromRawData(*record, text);
        // What is written back must end with the very text that was read, so the names of the
        // fields, their order and the form of numbers and dates have to stay as they are.
        EXPECT_THAT(DatasaveManager::GetFileRawData(*record), testing::EndsWith(text));
    }
    Records().Save();
    Start();
    // The same total as stored, so the player earns nothing in between and just the rivals move.
    slot.LeaderBoard.Update(slot.LeaderBoard.OldAllCurrency);
    // Order gives indexes into Users. Ana, at index 1, had 900 against the player's 1000 and now
    // leads.
    EXPECT_EQ(LeaderBoardSave::Order(slot.LeaderBoard.Users), (std::vector{1, 0}));  // Ana went on
    // Places count from 0, so the player is second. Ben had 19 against 20 and still had the half
    // hour until 11:30 to get past.
    EXPECT_EQ(slot.Race.FinalPlace(), 1);  // Ben ran after the player, until the end
}

TEST_F(Record, CoinsFollowTheKindOfGame) {
    Records().EventLoop.CurrentEvent = static_cast<int>(EventType::Moon);
    Records().EventLoopSpecial.CurrentEvent = static_cast<int>(EventType::Halloween);
    using C = CurrencyType;
    using M = GameMode;
    // From is the mode that was played before Mode. It decides in a mini game, which keeps the
    // coin of the mode it was entered from: from Universe it pays in "Moon", from Normal in
    // "Coin".
    struct Case {
        M From, Mode;
        C Coin;
        const char* Name;
        C Clover;
    };
    for (auto [from, mode, coin, name, clover] : std::initializer_list<Case>{
             {M::Normal, M::Normal, C::Coin, "Coin", C::LeafClover_UniverseSpecial},
             {M::Normal, M::Universe, C::Universe, "Moon", C::LeafClover},
             {M::Normal, M::UniverseSpecial, C::UniverseSpecial, "Magic", C::LeafClover_UniverseSpecial},
             {M::Normal, M::MiniGame, C::Coin, "Coin", C::LeafClover_UniverseSpecial},
             {M::Universe, M::MiniGame, C::Universe, "Moon", C::LeafClover},
             {M::UniverseSpecial, M::MiniGame, C::UniverseSpecial, "Magic", C::LeafClover_UniverseSpecial},
         }) {
        Records().LastMode = from;
        Records().Mode = mode;
        EXPECT_EQ(Utils::SetCurrency(), coin);
        EXPECT_EQ(Utils::GetCurrency(C::Coin), name);
        EXPECT_EQ(Utils::GetCurrency(C::Diamond), "Diamond");
        // Even a sum of diamonds takes on the coin of the present mode here, while the name of the
        // diamond above stays the same in all modes.
        EXPECT_EQ(Utils::GetCoinToUniverse(CurrencyData{C::Diamond, 5}).As<CurrencyData>()->Type, coin);
        LootData reward = CurrencyData{C::LeafClover, 5};
        // Where the coin is Universe the clover stays a LeafClover. In the other rows it becomes
        // LeafClover_UniverseSpecial.
        EXPECT_EQ(Utils::ConvertCurrencyUniverse(reward).As<CurrencyData>()->Type, clover);
    }
}

TEST_F(Record, EquipmentIsDrawnFromWhatTheModeHas) {
    Records().EventLoopSpecial.CurrentEvent = static_cast<int>(EventType::Farm);
    // The id -1 asks for pieces to be drawn by rarity. The coins in the list are no equipment, so
    // the loop below passes over them.
    auto drawn = Utils::Extract({EquipmentData{-1, 20, Rarity::Common}, CurrencyData{CurrencyType::Coin, 3}});
    double pieces = 0;
    for (const LootData& reward : drawn)
        if (auto* equipment = reward.As<EquipmentData>()) {
            EXPECT_TRUE(DataManager::Base->ZoneUniverse.LevelMode().Equipment.Has(equipment->Id));
            // The 20 pieces may be spread over several ids, so the values are added up before they
            // are compared.
            pieces += equipment->Value;
        }
    EXPECT_EQ(pieces, 20);
    for (const LootData& dish : Utils::Extract({DishCrData{-1, 20, Rarity::Epic}}))
        EXPECT_EQ(DataManager::Base->Dish.Dictionary.Find(dish.As<DishCrData>()->Id)->Rarity, Rarity::Epic);
}

TEST_F(Record, InterstitialAdsWaitAMinuteAfterAnAd) {
    GeneralSave& general = Records().General;
    general.ShowRewardAds();
    // 59.9 seconds are too few, and with the next tenth the full minute is enough.
    Now = Now.AddSeconds(59.9);
    EXPECT_FALSE(general.IsShowInterAds());
    Now = Now.AddSeconds(0.1);
    EXPECT_TRUE(general.IsShowInterAds());
    // The minute is over, so the false that follows comes from the switch alone.
    general.SetAds(false);
    EXPECT_FALSE(general.IsShowInterAds());
}

TEST_F(Record, OnlineTimeCountsAcrossMapsAndModes) {
    for (int i = 0; i < 30; i++) Engine::Step(1);
    // A change of map or mode comes between the seconds played and the save, and must not drop the
    // 30 seconds counted so far.
    Records().UpdateGameMode();
    Records().UserAnalytic.Save();
    EXPECT_FLOAT_EQ(Records().UserAnalytic.OnlineTime, 30);
}

TEST_F(Record, WonChestsWaitTheBestFirst) {
    ChestsSave& chests = Records().Chest;
    // With nothing waiting, GetReward gives null and OpenReward refuses, instead of opening a
    // chest that was not won.
    EXPECT_FALSE(chests.GetReward());
    EXPECT_FALSE(chests.OpenReward(ChestType::Wooden));
    for (auto [type, value] : {std::pair{ChestType::Wooden, 1},
                               {ChestType::Season, 1},
                               {ChestType::Golden, 1},
                               {ChestType::Wooden, 1}})
        chests.ReciveReward({type, static_cast<double>(value)});
    std::vector<ChestType> opened;
    // OpenReward has to take the chest off the waiting ones, or this loop would not end. The
    // season chest given above is not among those that wait, and the two wooden ones come out one
    // at a time.
    while (const ChestData* next = chests.GetReward()) {
        opened.push_back(next->Type);
        EXPECT_TRUE(chests.OpenReward(next->Type));
    }
    EXPECT_EQ(opened, (std::vector{ChestType::Golden, ChestType::Wooden, ChestType::Wooden}));
}

TEST_F(Record, WoodenChestsGrowAndRefillEachDay) {
    ChestsSave& chests = Records().Chest;
    const GameConfig& config = DataManager::Live->GameConfig;
    const int levels = static_cast<int>(DataManager::Base->Chest.List.size());
    for (int i = 0; i < config.MilestoneChestWooden; i++) chests.OpenAds();
    // Reaching the milestone raises the level and starts the count again. The same number of ads
    // has also used up what the day allows.
    EXPECT_TRUE(chests.Level == 1 && chests.Count == 0);
    EXPECT_EQ(chests.Ads, 0);
    // More chests than there are levels to fill. The level stops at the last one, and from there
    // Count goes on past the milestone instead of starting again.
    for (int i = 0; i < config.MilestoneChestWooden * levels; i++) chests.ReciveChest();
    EXPECT_EQ(chests.Level, levels - 1);
    EXPECT_GT(chests.Count, config.MilestoneChestWooden);
    double keys = Records().User.Keys[KeyType::Wooden];
    // A new day and a reload give back the ads and add one wooden key to those the player has.
    Records().NextDay();
    Start();
    EXPECT_EQ(Records().Chest.Ads, config.TimeAdsOpen);
    EXPECT_EQ(Records().User.Keys[KeyType::Wooden], keys + 1);
}

TEST_F(Record, SeasonsFollowTheTextAndTheEvents) {
    ChestsSave& chests = Records().Chest;
    auto season = [&](const char* text) {
        RemoteValues::Set("ab_season", text);
        return chests.GetSeason().Id;
    };
    // Season is a position in the text and not an id. Position 9 is past the end, so the last
    // season that can be used is taken.
    chests.Season = 9;
    EXPECT_EQ(season("5,0.3|11,0.2|7,0.1"), 7);  // the last one there is
    // Parts without a number, empty ones and the unknown id 99 are all dropped. When nothing
    // remains, the id is -1, as for an empty text.
    EXPECT_EQ(season("nonsense|5|,|99,1"), -1);
    EXPECT_EQ(season(""), -1);
    // Sets the text again, because the season time that is started next needs a list with seasons
    // in it.
    season("5,0.3|7,0.2");
    chests.Season = 0;
    chests.InitSeasonTime();
    chests.Save();
    int changes = 0;
    RegisterListener<EventID::NextSeasonTime>(Callback<>(&owner, [&] { changes++; }));
    // However long the player was away, the season moves on by one: a single event is raised, and
    // 5 is followed by 7.
    Now = Now.AddDays(100);
    Start();
    EXPECT_EQ(season("5,0.3|7,0.2"), 7);
    EXPECT_EQ(changes, 1);
    Records().Chest.NextSeasonTime();
    // After the last season in the text the first one comes again.
    EXPECT_EQ(Records().Chest.GetSeason().Id, 5);
}

TEST_F(Record, EquipmentRisesToItsHighestLevel) {
    CollectionSave& collection = *Records().Collection;
    std::string told;
    // Adds one sign for each event, so told keeps both their number and their order.
    auto tell = [&](char what) { return Callback<int>(&owner, [&told, what](int) { told += what; }); };
    RegisterListener<EventID::EquipStat>(tell('+'));
    RegisterListener<EventID::UnEquipStat>(tell('-'));
    EXPECT_TRUE(collection.ReciveReward({6, 3, Rarity::Common}));
    EXPECT_TRUE(collection.ReciveReward({6, 100, Rarity::Common}));
    EXPECT_TRUE(collection.NewEquipment);
    // The first cards put the piece's stat on. The second lot adds cards but no stat.
    EXPECT_EQ(told, "+");
    int levels = 0;
    for (; collection.CanLevelUp(6); levels++) collection.LevelUp(6);
    const RarityEntity& common = *DataManager::Base->Rarity.Dictionary.Find(Rarity::Common);
    // The highest level is one less than the number of prices, so this counts the steps up from
    // level 0.
    EXPECT_EQ(levels, static_cast<int>(common.PriceEquipment.size()) - 1);
    // Each step takes the old stat off and puts the new one on, which makes two signs, and the
    // first one comes from receiving the piece.
    EXPECT_EQ(told.size(), static_cast<size_t>(1 + 2 * levels));
    // 3 + 100 cards, all of which count. Each level takes the number that CardEquipment has for
    // the level before it.
    int left = 103;
    for (int i = 0; i < levels; i++) left -= common.CardEquipment[static_cast<size_t>(i)];
    EXPECT_EQ(collection.Equipment[6].Count, left);
    // At the highest level one more card is refused, and the count after the reload below is still
    // the same.
    EXPECT_FALSE(collection.ReciveReward({6, 1, Rarity::Common}));
    Records().Rookie.Open();  // what was reached before counts, too
    EXPECT_EQ(Records().Rookie.Equipment[2], 1);
    Start();
    EXPECT_EQ(Records().Collection->Equipment[6].Count, left);
    // A piece that was never received stays at level -1, so 0 is the first level of one that the
    // player has.
    EXPECT_EQ(Records().Collection->Equipment[0].Level, -1);
}

// Both games of digging are alike, but each is stored in its own words.
TEST_F(Record, EggsAndBeachThingsHaveNamesOfTheirOwn) {
    const auto stored = [](BaseDataSave& record, std::initializer_list<std::string> parts) {
        const std::string text = DatasaveManager::GetFileRawData(record);
        for (const std::string& part : parts) EXPECT_NE(text.find(part), text.npos) << part << " in " << text;
    };
    MiniGamePointSave &eggs = Records().MiniGameEaster, &things = Records().MiniGameHelloSummer;
    for (MiniGamePointSave* board : {&eggs, &things}) {
        // Two things are found, 2 and 4, and number 8 lies under the locked plot 7. Both boards
        // get the same numbers, so what differs in the texts comes from their words alone.
        board->ListEggs = {2, 4};
        board->Milestone = 1;
        board->Dictionary[7] = {7, LandPlotType::Lock, 8, false, LandPlotSave::Nothing};
        board->Save();
    }
    // The list is filled up to five places with -1, Point is the number found, and EggsPresent is
    // the 8 taken from the plot.
    stored(eggs, {R"("ListEggs":[2,4,-1,-1,-1],"Point":2,"Milestone":1,"EggsPresent":8)", R"("Egg":8)"});
    // Each number is split into a type and an Id, three to a type: 2 is StarFish 2, 4 is SurfBoard
    // 1 and 8 is BeachBall 2. An empty place is a BeachBall with Id -1.
    stored(things,
           {R"("ListSummer":[{"Type":"StarFish","Id":2},{"Type":"SurfBoard","Id":1},{"Type":"BeachBall",)"
            R"("Id":-1})",
            R"("CountSummer":2,"Milestone":1,"Present":{"Type":"BeachBall","Id":2})"});
    Start();
    for (const MiniGamePointSave* board : {&eggs, &things}) {
        // The places filled with -1 are gone after loading, so the list has the found things only.
        EXPECT_EQ(board->ListEggs, (std::vector{2, 4}));
        EXPECT_EQ(board->Hidden(), 8);
    }
}

TEST_F(Record, ABeachThatWasStoredLikeTheEggsIsDugOn) {
    MiniGamePointSave& board = Records().MiniGameHelloSummer;
    // Uses the words of the eggs for the beach board. In the list -1 is an empty place and 99 is
    // no thing that exists, so both are dropped. The hidden 7 comes from the locked plot 4.
    ASSERT_TRUE(JsonSerializer().Deserialize(
        R"({"Dictionary":[{"Key":3,"Value":{"Id":3,"Type":"Open","Egg":-1,"MarkEgg":true,"Reward":-1}},)"
        R"({"Key":4,"Value":{"Id":4,"Type":"Lock","Egg":7,"MarkEgg":false,"Reward":-1}}],)"
        R"("ListEggs":[2,4,-1,99],"Milestone":3})",
        board));
    EXPECT_EQ(board.ListEggs, (std::vector{2, 4}));
    EXPECT_EQ(board.Milestone, 3);
    EXPECT_EQ(board.Hidden(), 7);
    EXPECT_EQ(board.Dictionary[3].Type, LandPlotType::Open);
}
