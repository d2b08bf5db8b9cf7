// Every restaurant as its scene is built from the tables.
#include <gmock/gmock.h>

#include "core/constant.h"
#include "platform/devices/display.h"
#include "platform/devices/driver.h"
#include "platform/random.h"
#include "platform/world/engine.h"
#include "platform/world/scenes.h"
#include "platform/world/walk.h"
#include "restaurant/crew/gift_box.h"
#include "restaurant/crew/human_manager.h"
#include "restaurant/floor/collections.h"
#include "restaurant/floor/registries.h"
#include "restaurant/floor/ui_progress.h"
#include "restaurant/floor/upgrade_manager.h"
#include "restaurant/people/staff.h"
#include "restaurant/scenery/house.h"
#include "restaurant/stations/machines.h"
#include "restaurant/watch.h"
#include "restaurant/world.h"
#include "save/datasave_manager.h"
#include "save/events/remote_config_save.h"
#include "save/journeys/universe_save.h"
#include "save/journeys/universe_slot.h"
#include "save/machines_save.h"
#include "save/map_save.h"
#include "save/purse/user_save.h"
#include "save/staff/humans_save.h"
#include "save/upgrades_save.h"
#include "tables/database_manager.h"

namespace {
// The engine is reset after each case, so that the next restaurant is built from nothing.
class Maps : public testing::Test, public testing::WithParamInterface<MapPlace> {
  protected:
    ~Maps() override { Engine::Reset(); }

    static const LevelEntity& Map() { return DataManager::Base->ZoneB.Level(); }
};
}  // namespace

// Collects the places where somebody has to stand or sit, asks for a path from the door to each,
// and measures how much of its last leg lies off the floor.
TEST_P(Maps, LeadEverywhereFromTheDoor) {
    BeginAnew(GetParam());
    EnterRestaurant();
    // Areas that upgrades open later are shown now, so that the places inside them are checked as
    // well.
    for (const OpenData& area : UpgradeManager::S()->Opens)
        for (Object* object : area.Item) object->SetActive(true);
    Vec2 door = HumanManager::S()->GetRandomSpawn(HumanType::Customer)->Position();
    std::vector<Position*> places;
    for (PositionDinner* table : Registry::Dinners) {
        places.insert(places.end(), table->PosCustomers.begin(), table->PosCustomers.end());
        places.push_back(table->PosWaiter);
    }
    for (PositionCook* cook : Registry::Cooks) places.push_back(cook->PosChef);
    for (PositionCounter* counter : Registry::Counters)
        places.insert(places.end(), {counter->PosChef, counter->PosWaiter});
    for (Position* place : places) {
        // Where there is no way, the last part of the path goes through walls. Only who sits down, or stands
        // behind something, leaves the floor for a step.
        std::vector<Vec2> path = Floor::Path(door, place->At());
        // The last leg needs two points. With fewer, size() - 2 would wrap around or give no leg,
        // so the test stops here instead of going on.
        ASSERT_GT(path.size(), 1u);
        Vec2 last = path[path.size() - 2], leg = path.back() - last;
        // The leg is sampled at steps of 0.05, and each sample with no floor nearby adds 0.05.
        // Nine such samples make 0.45 and pass, eleven make 0.55 and fail. A leg without length
        // skips the loop and so never divides by zero.
        float off = 0;
        for (float at = 0; at < leg.Length(); at += 0.05f)
            if (!Floor::Nearest(last + leg * (at / leg.Length()), 0.05f)) off += 0.05f;
        EXPECT_LT(off, 0.5f) << place->Host().Parent()->Name << "/" << place->Host().Name;
    }
    EXPECT_EQ(Log::Errors(), "");
}

TEST_P(Maps, NameOnlyWhatCanBeDrawn) {
    BeginAnew(GetParam());
    EnterRestaurant();
    // A small hidden display is enough, as only the success of drawing counts and not the picture.
    Display::OpenHidden(108, 192);
    EXPECT_TRUE(Display::Draw());
    Display::Close();
}

TEST_P(Maps, LoseNothingWithTheirFullStaff) {
    BeginAnew(GetParam());
    EnterRestaurant();
    FinishStations();
    BuyAllUpgrades();
    // People who were hired may still wait in boxes, so these are opened before the staff is put
    // to work.
    OpenBoxes();
    EXPECT_EQ(OpenSeats(), House(GetParam()).Seats);
    ExpectNothingLost(2);
}

INSTANTIATE_TEST_SUITE_P(All, Maps, testing::ValuesIn(AllRestaurants()),
                         [](const auto& map) { return NameOf(map.param); });

using AMap = Maps;

// The tests of this alias run without a parameter, so they name their map themselves and must not
// call GetParam.
TEST_F(AMap, IsAsItWasLeft) {
    BeginAnew({1, 2});
    EnterRestaurant();
    FinishStations();
    BuyAllUpgrades();
    // Describes the restaurant as lines of text, so that a failed comparison shows which worker,
    // station or count differs.
    auto state = [] {
        std::vector<std::string> all;
        for (auto& worker : Registry::Workers)
            all.push_back(worker.Key + " " + std::to_string(worker.Value->Save->Level));
        // Workers may be registered in another order after loading, so they are sorted. The
        // stations are added after that, and their order stays part of the comparison.
        std::ranges::sort(all);
        for (auto& station : Registry::Machines) {
            // These are the values in effect, not just the recorded level, so a bonus that is lost
            // or applied twice on loading shows up.
            const MachineData& data = station.Value->Data;
            all.push_back(std::to_string(data.Level) + " " + std::to_string(data.Profit) + " " +
                          std::to_string(data.Machine) + " " + std::to_string(data.GetCookingTime()));
        }
        size_t boxes = 0;
        // Boxes are searched from the roots of the scene, so they count whatever they hang under.
        for (Object* root : Scenes::Roots()) boxes += root->AllBelow<GiftBox>(false).size();
        all.push_back(std::to_string(OpenSeats()) + " seats, " + std::to_string(boxes) + " boxes");
        return all;
    };
    auto left = state();
    Driver::Pass(1);  // what is saved a little later
    double coins = DataManager::Save->User.Currency[CurrencyType::Coin];
    // The scene is built again from the record. Coins are compared too, because loading must
    // neither charge nor reward the player a second time.
    EnterRestaurant();
    EXPECT_EQ(state(), left);
    EXPECT_EQ(DataManager::Save->User.Currency[CurrencyType::Coin], coins);
    // No waiter's place may stay empty after all upgrades are bought.
    EXPECT_EQ(DataManager::Save->Human->CountHuman(HumanType::Waiter),
              DataManager::Save->Human->Slot[HumanType::Waiter]);
}

// After a record was damaged, say: chefs would carry their dishes to a counter that there is not.
TEST_F(AMap, EmploysOnlyWhoHasWorkThere) {
    BeginAnew({0, 4});
    EnterRestaurant();
    MapSave& map = DataManager::Save->Map;
    // Only the map goes back to the first level. The record of the staff is left alone, so it no
    // longer fits the restaurant that is entered next.
    map.Level = map.OldLevel = 0;
    map.Save();
    EnterRestaurant();
    EXPECT_EQ(Registry::Chefs.Count() + Registry::Waiters.Count(), 0);
    // The restaurant must still have somebody to run it, so leaving out chefs and waiters is not
    // enough.
    EXPECT_GT(Registry::Staffs.Count(), 0);
}

// There is no fixture here, so each round begins a new game and resets the engine itself. An
// ordinary restaurant is entered first, and the game is then switched to the event.
TEST(TheFarm, LetsItsStaffWorkWithAnimalsThatWalkAbout) {
    for (int level : {0, 1}) {
        SCOPED_TRACE(level);
        BeginAnew();
        EnterRestaurant();
        EventLoopSave& event = DataManager::Save->EventLoop;
        event.CurrentEvent = static_cast<int>(EventType::Farm);
        event.CurrentEventLastTime = 1LL << 40;
        DataManager::Save->Mode = GameMode::Universe;
        DataManager::Save->UpdateGameMode();
        UniverseSave& progress = UniverseSlot::Of(GameModeUniverse::Event1).Progress;
        progress.Zone = 200;
        progress.Level = level;
        // The zone and level are set before the tables are asked for the level, and the station is
        // opened in its record before the scene loads, so the farm starts with one open station.
        DataManager::Save->Machine->Get(DataManager::Base->ZoneB.Level().Machine.First()->Key).Open();
        // The name repeats the zone and level set above: Zone200_0 in the first round, Zone200_1
        // in the second.
        Scenes::Load("Zone200_" + std::to_string(level));
        Engine::Step();
        // What is made of another dish is not sold before that.
        for (const auto& station : Registry::Machines)
            EXPECT_EQ(station.Value->EnableOpen(),
                      !station.Value->Save()->IsOpen && !Constant::Dependent.Has(station.Key))
                << station.Key;
        FinishStations();
        BuyAllUpgrades();
        OpenBoxes();
        // The cast gives null if the first cook of this station is of another kind, which the
        // assertion catches before the pointer is used.
        auto* cow = dynamic_cast<PositionCookA*>(
            Registry::Machines.Get(static_cast<int>(DishType::Dairy))->Cooks.front());
        ASSERT_TRUE(cow);
        // A copy, as the position itself is about to change. The animal has to leave this place
        // first, and after that somebody must still reach it and start the work.
        const Vec2 before = cow->Host().Position();
        EXPECT_TRUE(Driver::PassUntil([&] { return !(cow->Host().Position() == before); }, 10));
        EXPECT_TRUE(Driver::PassUntil([&] { return cow->Progress->Running(); }, 60));
        ExpectNothingLost(2);
        Engine::Reset();
    }
}
