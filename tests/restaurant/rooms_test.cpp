// What players do with stations, tips and staff.
#include <gmock/gmock.h>

#include <set>

#include "app/boot/main_game_manager.h"
#include "art/layers.h"
#include "platform/devices/driver.h"
#include "platform/world/engine.h"
#include "platform/world/time.h"
#include "restaurant/crew/gift_box.h"
#include "restaurant/crew/human_manager.h"
#include "restaurant/crew/touch_human.h"
#include "restaurant/floor/collections.h"
#include "restaurant/floor/registries.h"
#include "restaurant/people/staff.h"
#include "restaurant/stations/dish.h"
#include "restaurant/stations/machines.h"
#include "restaurant/world.h"
#include "save/datasave_manager.h"
#include "save/purse/currency_utils.h"
#include "save/purse/user_save.h"
#include "save/staff/humans_save.h"
#include "save/staff/special_save.h"
#include "tables/database_manager.h"

namespace {
// The log is checked in the destructor, before the reset, so each of these tests also fails on an
// error that it does not look for itself.
struct Rooms : testing::Test {
    ~Rooms() override {
        EXPECT_EQ(Log::Errors(), "");
        Engine::Reset();
    }
    // May be called several times in one test. Each call starts a new game and builds the scene
    // again, so pointers to people and stations of the last one must not be used after it.
    static void Enter(MapPlace map) {
        BeginAnew(map);
        EnterRestaurant();
    }
    // Reads the record and not the display, so tips that still lie on a table are not included.
    static double Purse(CurrencyType type) { return DataManager::Save->User.Currency[type]; }
    // A position is where the feet are, so both ends of the drag are raised by 0.9 to hold the
    // body. From {-2, 0.6} to {2, 0.6} the finger goes from {-2, 1.5} to {2, 1.5}. The step lets
    // the game see the drag before the finger is lifted.
    static void Drop(const Worker& dragged, Vec2 at) {
        Vec2 body{0, 0.9f};
        Touch::Press(Camera::ToCanvas(dragged.Host().Position() + body));
        Touch::Move(Camera::ToCanvas(at + body));
        Engine::Step();
        Touch::Release(Camera::ToCanvas(at + body));
    }
};
}  // namespace

TEST_F(Rooms, StationsGiveAtTheirMilestonesOnce) {
    Enter({0, 0});
    // Looked up at each use, because entering the restaurant again below replaces the station.
    auto station = [] { return Registry::Machines.Get(2); };
    EXPECT_TRUE(Registry::Machines.Get(0)->EnableOpen());
    // This station can be opened only after station 0, as the next lines show.
    EXPECT_FALSE(station()->EnableOpen());
    Registry::Machines.Get(0)->Unlock(false);
    EXPECT_TRUE(station()->EnableOpen());
    station()->Unlock(false);
    double diamonds = Purse(CurrencyType::Diamond);
    // Nineteen upgrades lead to the last level and pass all milestones on the way. Together they
    // leave a profit of 4 and give three diamonds.
    for (int i = 0; i < 19; i++) station()->Upgrade(false);
    EXPECT_TRUE(station()->IsMaxLevel());
    EXPECT_EQ(station()->Data.Profit, 4);
    // The count covers the whole registry, so the cooks of station 0 are in it too.
    EXPECT_EQ(Registry::Cooks.GetAllUnlock().size(), 3u);
    EXPECT_EQ(Purse(CurrencyType::Diamond), diamonds + 3);

    // Gives the delayed save its time. The totals below must then be the same, since loading
    // applies the milestones again but must not pay their diamonds again.
    Driver::Pass(1);
    EnterRestaurant();
    EXPECT_EQ(station()->Data.Profit, 4);
    EXPECT_EQ(Registry::Cooks.GetAllUnlock().size(), 3u);
    EXPECT_EQ(Purse(CurrencyType::Diamond), diamonds + 3);
}

TEST_F(Rooms, TipsPileUpUntilTheyAreTapped) {
    Enter({0, 1});
    PositionTip& tips = *Registry::Dinners[0]->PosTip;
    double coins = Purse(CurrencyType::Coin);
    // Two tips for one table become one pile: 1000 + 500 is shown as 1.5k, and the purse gets
    // nothing until the tap.
    tips.AddGold(1000);
    tips.AddGold(500);
    Engine::Step();
    EXPECT_EQ(Driver::Read("Coin"), "1.5k");
    Driver::Tap("Coin");
    EXPECT_EQ(Purse(CurrencyType::Coin), coins + 1500);
    EXPECT_FALSE(tips.CanReceive());
    // At midnight one event may follow another.
    tips.AddTipEvent(5, CurrencyType::Ticket);
    // A tip in another event currency cannot join the tickets on the table, so the 5 tickets go to
    // the purse at once and are not lost.
    tips.AddTipEvent(3, CurrencyType::Point);
    EXPECT_EQ(Purse(CurrencyType::Ticket), 5);
    // Coins lie below the points until those are taken.
    const std::string points = Utils::GetCurrency(CurrencyType::Point);
    tips.AddGold(10);
    // The coins are hidden, not gone: they are taken by the last tap of this test.
    EXPECT_FALSE(Driver::Sees("Coin"));
    Driver::Tap(points);
    // New points cover the coins again, so a second tap on points is needed before the coins can
    // be reached.
    tips.AddTipEvent(4, CurrencyType::Point);
    Driver::Tap(points);
    EXPECT_EQ(Purse(CurrencyType::Point), 3 + 4);
    Driver::Tap("Coin");
    EXPECT_EQ(Purse(CurrencyType::Coin), coins + 1500 + 10);
}

TEST_F(Rooms, APortionJumpsToItsGuestAndIsPaidWithAllItsMerits) {
    // Without staff nobody takes the order, so the guest stays in WaitTakeOrder and the test can
    // serve him by hand.
    Restaurant{.Staffs = 0}.Open();
    Driver::PassUntil([] {
        return Registry::Customers.Count() > 0 &&
               Registry::Customers.GetIndex(0)->CustomerData().Status == CustomerStatus::WaitTakeOrder;
    });
    ICustomer* guest = Registry::Customers.GetIndex(0);
    guest->OrderComplete({std::make_shared<DishData>()});
    EXPECT_EQ(Driver::Read("order"), "Pizza 1");
    auto portion = std::make_shared<DishData>();
    portion->Price = 8;
    Dish* dish = Dish::Spawn(nullptr, portion);
    // Both merits are given twice, and together they raise the price of 8 to 8 * 2.5 * 2.5 = 50.
    for (int i = 0; i < 2; i++) dish->Perfect(), dish->Silver();
    dish->JumpToBring(guest);
    // The guest pays when the dish lands and not when it takes off, so the jump needs time to end.
    Driver::Pass(1.1);
    EXPECT_EQ(Purse(CurrencyType::Coin), 8 * 2.5 * 2.5);
    EXPECT_EQ(Driver::Read("order"), "");
}

TEST_F(Rooms, TwoAlikeAreMergedAsFarAsStationsAreOpen) {
    Enter({0, 1});
    ASSERT_EQ(Registry::Staffs.Count(), 2);
    Staff &first = *Registry::Staffs.Get(0), &second = *Registry::Staffs.Get(1);
    // Both may be on their way somewhere. Without stopping them they could leave the places given
    // below before the drop.
    for (Staff* staff : {&first, &second}) staff->Move.Cancel(), staff->Move.WakeUp();
    first.TelePort({-2, 0.6f});
    second.TelePort({2, 0.6f});
    // Nobody can be picked up while the first guest of honour is there, but everybody afterwards.
    evtAppearVip.Raise(TypeVip::Miner);
    evtHideVip.Raise(TypeVip::Miner);
    // No station has this number, so the check against 3 also fails if the event never comes.
    int missing = -1;
    evtMergeHumanSuccessMax.AddListener(
        Callback<const ConditionMergeHumanData&>(&first, [&](auto& why) { missing = why.IdMachine; }));

    // Refused, because station 3 is still closed. The dragged one must return to where he was
    // picked up, with his work and his layer restored, and the other must stay.
    Drop(first, {2, 0.6f});
    EXPECT_EQ(missing, 3);  // Spaghetti
    EXPECT_EQ(Registry::Staffs.Count(), 2);
    EXPECT_EQ(first.Host().Position(), (Vec2{-2, 0.6f}));
    EXPECT_TRUE(first.Ai.IsEnable()) << "goes on working";
    EXPECT_EQ(first.Host().Order, Layer::Standing);

    Registry::Machines.Get(1)->Unlock(false);  // a later one is not enough
    EXPECT_FALSE(HumanManager::S()->CheckMaxLevel(0));
    // This closes the gap. Station 1, opened before, now counts as well, so level 1 may be merged
    // too, but level 2 still may not.
    Registry::Machines.Get(3)->Unlock(false);
    EXPECT_TRUE(HumanManager::S()->CheckMaxLevel(1));
    EXPECT_FALSE(HumanManager::S()->CheckMaxLevel(2));

    // Station 3 is open now, so only the difference in level can refuse this merge.
    second.SetLevel(1);
    Drop(first, {2, 0.6f});
    EXPECT_EQ(Registry::Staffs.Count(), 2) << "they are not alike";
    second.SetLevel(0);
    // The reference turns empty when its object is destroyed. It shows that the dragged one
    // disappears while the one beneath stays and rises from level 0 to 1; first must not be used
    // from here on.
    Ref<Staff> merged = &first;
    Drop(first, {2, 0.6f});
    EXPECT_FALSE(merged);
    EXPECT_EQ(Registry::Staffs.Count(), 1);
    EXPECT_EQ(second.Save->Level, 1);
    EXPECT_EQ(DataManager::Save->Human->CountHuman(HumanType::Staff), 1);
    // Dragging slows the game down, and the merge has to end that although the dragged worker no
    // longer exists.
    EXPECT_EQ(Time::Scale(), 1);
    // Whoever is hired next stands among the others, not in front of all windows.
    Worker* next = HumanManager::S()->SpawnWorker(HumanType::Staff);
    Engine::Step();
    EXPECT_EQ(next->Host().Order, Layer::Standing);

    // Chef and waiter have the same level here, and stations allow merging at that level. Only
    // their different jobs are left as a reason to refuse.
    Enter({0, 5});
    FinishStations();
    Worker &chef = *Registry::Chefs.Get(0), &waiter = *Registry::Waiters.Get(0);
    for (Worker* worker : {&chef, &waiter}) {
        worker->Interrupt();
        worker->Move.WakeUp();
        worker->SetLevel(1);  // no other chef is like this one
    }
    EXPECT_TRUE(HumanManager::S()->CheckMaxLevel(1));
    chef.TelePort({-2, 0.6f});
    waiter.TelePort({2, 0.6f});
    const int staff = Registry::Workers.Count();
    Drop(chef, {2, 0.6f});
    EXPECT_EQ(Registry::Workers.Count(), staff);
}

TEST_F(Rooms, StaffCanBeSentAwayForCoinsButNotTheLastOne) {
    Enter({0, 1});
    // The bin stands where the staff are dropped below, and the step lets it start before the
    // first drop.
    Object::New("recycle")->Add<Recycle>()->Host().SetPosition({2, 0.6f});
    Engine::Step();
    Registry::Staffs.Get(0)->SetLevel(1);
    // The tables are constant for the game, so the test writes its own prices into them. They are
    // not part of the scene and outlast it, which is why the list is emptied at the end.
    auto& cost = const_cast<std::vector<double>&>(DataManager::Base->ZoneB.Level().Cost);
    double& coins = DataManager::Save->User.Currency[CurrencyType::Coin];
    const double before = coins;
    // Asks for the first of the staff anew at each call, as the one dropped before may be gone.
    // The result is how many are left.
    auto drop = [] {
        Registry::Staffs.Get(0)->TelePort({-2, 0.6f});
        Drop(*Registry::Staffs.Get(0), {2, 0.6f});
        return Registry::Staffs.Count();
    };
    // The price is found by level. The dragged one has level 1, and this list ends at level 0, so
    // he stays.
    cost = {100};  // none for his level
    EXPECT_EQ(drop(), 2);
    // Now level 1 is worth 250, which is paid as he leaves.
    cost = {100, 250};
    EXPECT_EQ(drop(), 1);
    EXPECT_EQ(coins, before + 250);
    // There are still prices for levels 0 and 1, so what keeps this one is that nobody else is
    // left. No coins may be paid either.
    EXPECT_EQ(drop(), 1);
    EXPECT_EQ(coins, before + 250);
    cost = {};
}

TEST_F(Rooms, APauseAndADragSlowTheGameApart) {
    Enter({0, 1});
    Staff& held = *Registry::Staffs.Get(0);
    // Leaves the finger down on purpose, so that the game is still slowed when the caller goes on.
    auto drag = [&] {
        held.TelePort({-2, 0.6f});
        Vec2 at = Camera::ToCanvas(Vec2{-2, 1.5f});
        Touch::Press(at);
        Touch::Move(at + Vec2{90, 0});
        Engine::Step();
        EXPECT_FLOAT_EQ(Time::Scale(), 0.2f);
    };
    drag();
    // The pause outweighs the 0.2 of the drag. Letting go during the pause must not start the
    // game, but it must end the drag, so that Play returns to 1 and not to 0.2.
    MainGameManager::S()->Pause();
    EXPECT_EQ(Time::Scale(), 0);
    Touch::Release({});
    EXPECT_EQ(Time::Scale(), 0);
    MainGameManager::S()->Play();
    EXPECT_EQ(Time::Scale(), 1);

    drag();
    // Nobody lifts the finger here: the end of the held worker alone has to take the slowdown
    // away.
    held.ForceDestroy();  // nobody is held any more
    EXPECT_EQ(Time::Scale(), 1);
}

TEST_F(Rooms, WhoSitsIsInsideHoweverSlowTheFramesAre) {
    // Thirty seconds are about 1500 short frames or 120 long ones. In a long frame a guest covers
    // much more ground at once, so an entrance noticed only at certain points could be missed.
    for (double frame : {0.02, 0.25}) {
        Enter({0, 0});
        int seated = 0;
        for (double passed = 0; passed < 30; passed += frame) {
            Engine::Step(frame);
            auto inside = Registry::Customers.Get(true, 99);
            for (ICustomer* guest : Registry::Customers.Values()) {
                bool isInside = std::ranges::count(inside, guest) > 0;
                // Who waits to order has sat down, so he must be in the list. Far to the right,
                // beyond x = 5, nobody may be in it.
                if (guest->CustomerData().Status == CustomerStatus::WaitTakeOrder) {
                    EXPECT_TRUE(isInside) << frame;
                    seated++;
                }
                if (guest->GetTransform().Position().x > 5) EXPECT_FALSE(isInside) << frame;
            }
        }
        // Counts sightings, not guests. Without it the test would pass even if nobody ever sat
        // down.
        EXPECT_GT(seated, 0);
    }
}

TEST_F(Rooms, HiringNeedsAFreePlace) {
    Enter({0, 1});
    auto& staff = *DataManager::Save->Human;
    // Both places are taken, so this purchase changes nothing.
    HumanManager::S()->BuyHuman();
    EXPECT_EQ(staff.CountHuman(HumanType::Staff), 2);
    staff.IncreaseSlot(HumanType::Staff, 1);
    staff.SetLevel(HumanType::Staff, 3);
    // One place was added, so the first purchase fills it with somebody of level 3 and the second
    // is refused.
    HumanManager::S()->BuyHuman();
    HumanManager::S()->BuyHuman();
    SpecialSave& specials = *DataManager::Save->Special;
    // Three specials are employed beside the ordinary staff. They must all appear on entering, and
    // at the end the count of ordinary staff is still 3.
    for (int slot : {0, 1, 2}) {
        specials.Dictionary[slot].SetLevel(0);
        specials.AddRend(slot, slot);
    }
    specials.Save();
    EnterRestaurant();  // killed: the box is still there
    // The record counts whoever is in the box, while the floor has only two until the box is
    // tapped.
    EXPECT_EQ(staff.CountHuman(HumanType::Staff), 3);
    EXPECT_EQ(Registry::Staffs.Count(), 2);
    Driver::Tap("GiftBox");
    EXPECT_EQ(Registry::Staffs.Count(), 3);
    // A multiset keeps both workers of level 0, and the order in the registry does not matter.
    std::multiset<int> levels;
    for (const Staff* one : Registry::Staffs.Values()) levels.insert(one->Save->Level);
    EXPECT_EQ(levels, (std::multiset{0, 0, 3}));
    Registry::Stats.AddStat({Stat::SpawnHighLevel, 1});
    // One above the recorded level of 3, because of the stat added before.
    EXPECT_EQ(HumanManager::S()->HiringLevel(HumanType::Staff), 4);
    for (int special : {0, 1, 2}) EXPECT_TRUE(Registry::Workers.GetEvolution(special)) << special;
    EXPECT_EQ(staff.CountHuman(HumanType::Staff), 3);

    Enter({0, 5});  // only who has a free place comes
    constexpr int places = 6;
    // BuyHuman is not told whom to hire. With six free places for chefs, all six purchases have to
    // find them and wait in boxes.
    staff.IncreaseSlot(HumanType::Chef, places);
    for (int i = 0; i < places; i++) HumanManager::S()->BuyHuman();
    EXPECT_EQ(staff.GiftBox[HumanType::Chef], places);
}

TEST_F(Rooms, StationsCookFasterWithWhatThePlayerOwns) {
    Enter({0, 1});
    const MachineData& station = Registry::Machines.Get(3)->Data;
    for (Stat stat : {Stat::CookingTime, Stat::MachineSpeed}) {
        // Measured again for each stat, so the second has to shorten the time further and cannot
        // pass on the effect of the first.
        const float before = station.GetCookingTime();
        Registry::Stats.AddStat({stat, 1});
        EXPECT_LT(station.GetCookingTime(), before) << EnumName(stat);
    }
}

TEST_F(Rooms, ATapReachesTheStationThatSomebodyHides) {
    Enter({0, 1});
    Machines& station = *Registry::Machines.Get(3);
    station.Unlock(false);
    // Adds one only if the event names this very station, so a tap that opens another or none
    // leaves it wrong.
    int shown = 0;
    evtShowUpgrade.AddListener(
        Callback<Machines&>(&station, [&](Machines& tapped) { shown += &tapped == &station; }));
    for (Staff* staff : {Registry::Staffs.Get(0), Registry::Staffs.Get(1)}) {
        staff->Interrupt();
        // Slightly below the station means in front of it, so both bodies cover the point that is
        // tapped.
        staff->TelePort(station.Host().Position() + Vec2{0, -0.1f});
    }
    Vec2 at = Camera::ToCanvas(station.Host().Position() + Vec2{0, 0.8f});
    Vec2 before = Registry::Staffs.Get(0)->Host().Position();
    Touch::Press(at);
    Touch::Release(at);
    EXPECT_EQ(shown, 1);
    // Press and release at one point are a tap. It must not be taken for a drag of the worker in
    // front.
    EXPECT_EQ(Registry::Staffs.Get(0)->Host().Position(), before);
}

TEST_F(Rooms, OpenWithTheStaffInsideAndOneGuestAfterTheOther) {
    Enter({0, 5});
    // Guests appear on the pavement, and the staff must start well above it, inside, instead of
    // walking in with them.
    float pavement = HumanManager::S()->GetRandomSpawn(HumanType::Customer)->Position().y;
    for (auto& worker : Registry::Workers) EXPECT_GT(worker.Value->Host().Position().y, pavement + 1);
    Driver::Pass(1.2);
    EXPECT_EQ(Registry::Customers.Count(), 3);
}

TEST_F(Rooms, SeatsOpenInTheSameOrderEveryDay) {
    // Opens seats one by one in a new game and writes down the free seats of each table after each
    // step. Two runs give the same text only if the seats opened in the same order.
    auto order = [] {
        Enter({0, 1});
        std::string seats;
        for (int i = 0; i < 4; i++) {
            Registry::Dinners.Open();
            for (PositionDinner* table : Registry::Dinners)
                seats += std::to_string(table->GetBlankCustomer().size());
        }
        return seats;
    };
    std::string first = order();
    for (int day = 0; day < 3; day++) EXPECT_EQ(order(), first);
}

TEST_F(Rooms, GiftBoxesStandSideBySideAboveTheButtons) {
    for (MapPlace map : {MapPlace{0, 0}, {0, 1}, {0, 3}, {1, 6}}) {
        Enter(map);
        std::vector<Vec2> places;
        for (int i = 0; i < 3; i++) {
            // Measured on the canvas, where y grows downwards: a smaller y is higher up, away from
            // the buttons.
            Vec2 at = CanvasPlace(HumanManager::S()->SpawBox(HumanType::Waiter)->Host());
            EXPECT_LT(at.y, 1574);
            EXPECT_TRUE(at.x > 40 && at.x < CanvasSize.x - 40) << at.x;
            // Compared with all earlier boxes of this map, not just the last, so a third may not
            // land on the first.
            for (Vec2 other : places) EXPECT_GT((at - other).Length(), 60);
            places.push_back(at);
        }
    }
}

TEST_F(Rooms, NobodyRepeatsASentenceWithinMinutes) {
    Enter({0, 1});
    Staff& talker = *Registry::Staffs.Get(0);
    talker.Interrupt();  // says nothing by himself
    std::vector<std::string> said;
    // The sentence is read before time passes, as it may be gone afterwards. Fifteen rounds of 16
    // seconds make four minutes.
    auto speak = [&] {
        talker.Chat.Show(ChatType::MoveToCook);
        std::string line = talker.Host().GetBelow<UIChat>(false)->Says();
        Driver::Pass(16, 0.25);
        return line;
    };
    for (int i = 0; i < 15; i++)
        if (std::string line = speak(); !line.empty()) said.push_back(line);
    EXPECT_GT(said.size(), 0u);
    // A set drops duplicates, so the sizes agree only if each sentence was said once.
    EXPECT_EQ(std::set(said.begin(), said.end()).size(), said.size());
}
