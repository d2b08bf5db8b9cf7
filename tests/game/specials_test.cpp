// Special staff in the running game: cards, skills and their games, guests of honour and helpers.
#include "app/screens/requests/specials.h"
#include "app/hud/ui_main_game.h"
#include "app/hud/ui_noti.h"
#include "app/screens/loot.h"
#include "app/screens/main_game_scene.h"
#include "app/screens/requests/rewards.h"
#include "app/screens/requests/shop.h"
#include "app/services/config_camera.h"
#include "core/channels.h"
#include "core/date_time.h"
#include "core/math_extension.h"
#include "core/specials.h"
#include "core/tutorials.h"
#include "features/guests/vip.h"
#include "features/guests/vip_manager.h"
#include "features/specials/collection/ui_collection_special.h"
#include "features/specials/helpers/helpers.h"
#include "game/full_house.h"
#include "platform/screen/terms.h"
#include "platform/world/time.h"
#include "restaurant/crew/human_manager.h"
#include "restaurant/floor/position_manager.h"
#include "restaurant/floor/registries.h"
#include "restaurant/people/worker.h"
#include "restaurant/watch.h"
#include "save/events/remote_config_save.h"
#include "save/general_save.h"
#include "save/machines_save.h"
#include "save/purse/currency_utils.h"
#include "save/remote_values.h"
#include "save/shop/chests_save.h"
#include "save/staff/helper_save.h"
#include "save/staff/humans_save.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

namespace {
// Special ids run from 0 to 23 here. Loops over all cards stop below this number, and a record
// that has been mended must hold an id under it. Inside Payments the member of the same name hides
// it.
constexpr int Count = 24;

// Each test starts from its own SetUp and works on the live singletons and records, so the helpers
// below are static and keep no state of their own. What a test borrows from remote values or from
// the ads it sets for itself.
class Specials : public FullHouse {
  protected:
    void SetUp() override {
        FullHouse::SetUp();
        // The seed comes after the base set-up and before Enter, so the draws in this restaurant
        // do not depend on how many draws the first one used up. Move it and random picks such as
        // those in Answer change from one layout to another.
        Random::Seed(7);  // the first house has drawn as often as it has rows
        Enter({0, 4});
    }
    // The records are handed out by reference, so writing a Star or a Level edits the save in
    // memory. Several tests follow such an edit with Special->Save() before they employ anybody.
    static Dictionary<int, HumanSave>& Cards() { return Records().Special->Dictionary; }
    // UseSpecial picks the worker, and the registry then finds him by the special he has become.
    // The result is dereferenced at once, so the id must be one that finds a place. The worker
    // outlives his special: the reference is still used after UnEvolution.
    static Worker& Employ(int id) {
        HumanManager::S()->UseSpecial(id);
        return *Registry::Workers.GetEvolution(id);
    }
    // A shot is told by a direct child named "line" on the worker's object. Tests poll this with a
    // small time step until it turns up.
    static bool Shoots(const Worker& star) {
        return std::ranges::any_of(star.Host().Children(),
                                   [](const Object* child) { return child->Name == "line"; });
    }
    // Counts by the Helper mark in the worker's save, not by his special, so stars of the player's
    // own do not count. Tests use the number as it is, or as a yes or no.
    static std::ptrdiff_t HelpersAtWork() {
        return std::ranges::count_if(Registry::Workers.Values(),
                                     [](const Worker* worker) { return worker->Save->Helper; });
    }
    static bool AsksToStay() { return Driver::Read("helper").find("stay?") != std::string::npos; }
    // Writes the event slot directly: it begins now and ends 7 * 86400 = 604800 seconds later, so
    // it stays open for any test that runs less than a week of game time.
    static void BeginEaster() {
        EventLoopSave& slot = Records().EventLoopSpecial;
        slot.CurrentEvent = static_cast<int>(EventType::Easter);
        slot.CurentEventBeginTime = DateTimeExtensions::ToUnixTime(DateTimeStatic::UtcNow());
        slot.CurrentEventLastTime = slot.CurentEventBeginTime + 7 * 86400;
        slot.Save();
    }
    // Taps here and there until no window is open any more, as one who wants to go on.
    static void Answer() {
        // A turn looks at the topmost window only and asks for the list anew, because a tap may
        // close that window or open another above it. With nothing to touch, 0.3 seconds pass and
        // no tap follows. The limit of 300 turns keeps a window that never closes from hanging the
        // test; the check after the loop then reports it.
        for (int taps = 0; !MainGameScene::S()->Open().empty() && taps < 300; taps++) {
            std::vector<Touchable*> things;
            MainGameScene::S()->Open().back()->Host().CollectBelow(things, false);
            if (things.empty()) Driver::Pass(0.3);
            if (Touchable** thing = Random::Pick(things)) Touch((*thing)->Host());
        }
        EXPECT_TRUE(MainGameScene::S()->Open().empty());
    }
    // All that skills change, by name.
    static std::map<std::string, double> Floor() {
        // This is a snapshot to compare before, during and after a skill. Keys carry the thing's
        // name, so a mismatch shows at once which stat, worker or station was left changed.
        std::map<std::string, double> all;
        for (Stat stat : EnumValues<Stat>())
            all["stat " + std::string(EnumName(stat))] = static_cast<double>(Registry::Stats[stat]);
        for (auto& [key, worker] : Registry::Workers) {
            const WorkerData& data = worker->WorkerData;
            // Booleans become 1 or 0. As zeros are erased further down, a worker who does not
            // listen has no such entry at all, and two snapshots differ by a missing key.
            all[key + " listens"] = data.Listener;
            all[key + " changed"] = worker->Data.IsComplete;
            all[key + " move"] = static_cast<double>(data.RatioMoveSpeed);
            all[key + " order"] = static_cast<double>(data.RatioOrderSpeed);
            all[key + " cook"] = static_cast<double>(data.RatioCookingSpeed);
        }
        for (auto& [dish, station] : Registry::Machines) {
            const std::string name = "station " + std::to_string(dish);
            all[name + " time"] = static_cast<double>(station->Data.CookingTime);
            all[name + " profit"] = static_cast<double>(station->Data.Profit);
            all[name + " price"] = station->Data.GetUpgrade();
        }
        // Zeros must go before the rounding, as the logarithm of 0 is minus infinity. Erasing them
        // also makes a stat that fell back to 0 equal to one that was never set.
        std::erase_if(all, [](auto& entry) { return entry.second == 0; });
        for (auto& [name, value] : all) {  // to five digits
            // Rounds by size, not by decimals, so that adding and removing a factor may leave a
            // tiny float error. For 1234.567 the logarithm's floor is 3, digits is 10 and the
            // result 1234.6; for 0.0123456 the floor is -2, digits is 1000000 and the result
            // 0.012346.
            const double digits = std::pow(10, 4 - std::floor(std::log10(std::abs(value))));
            value = std::round(value * digits) / digits;
        }
        return all;
    }
};

// What skills pay.
struct Payments : Owner {
    // Listening starts with construction, so a test places this object after the point from which
    // payments count. The callback holds this, so the object has to stay where it was made.
    Payments() {
        RegisterListener<EventID::EarnResource>(
            Callback<const EarnResourceEvent&>(this, [this](const EarnResourceEvent& earned) {
                // The ending covers "SkillSpecial" as well as "Ads_SkillSpecial", so what an ad
                // adds is counted too. Coins that guests pay meanwhile carry other locations and
                // fall through here.
                if (!earned.Location.ends_with("SkillSpecial")) return;
                Count++;
                // Count grows by one per event while Sum adds up by key: two coin payments of 100
                // and 200 give a Count of 2 and one entry "SkillSpecial Coin" of 300.
                Sum[earned.Location + " " + std::string(EnumName(earned.CurrencyType))] += earned.Value;
            }));
    }
    int Count = 0;
    std::map<std::string, double> Sum;  // by location and currency
};

// Whether a skill pays once, or for each of several things.
enum class Pays { Nothing, Once, Each };
// The answer decides how strict the big test is. Once means exactly one payment after a full skill
// and at most one after an early end; Nothing means none at all; Each sets no bound. An id that is
// not listed counts as Nothing, so a new skill that pays has to be added here.
constexpr Pays PaysOf(int special) {
    switch (special) {
        case 0:
        case 1:
        case 2:
        case 3:
        case 4:
        case 6:
        case 11:
            return Pays::Once;
        case 10:
        case 14:
        case 21:
            return Pays::Each;
        default:
            return Pays::Nothing;
    }
}
// Whether a skill makes all staff, all stations or one of them better for as long as it plays.
constexpr bool ChangesTheFloor(int special) {
    // Only for these ids must the snapshot differ while the skill plays. The other ids need only
    // leave the floor as they found it.
    return special == 5 || special == 9 || special == 13 || special == 16 || special == 17;
}
// Takes the map by value, so the caller's snapshot stays whole. The prefix "stat" fits both "stat
// " and "station " keys and drops those of workers, whose own speeds would otherwise pass for a
// change of the whole floor.
std::map<std::string, double> StatsAndStations(std::map<std::string, double> floor) {
    std::erase_if(floor, [](auto& entry) { return !entry.first.starts_with("stat"); });
    return floor;
}
bool SomebodyCarriesSilver() {
    // Somebody with empty hands has no dish data, so the pointer is tested before its mark is
    // read.
    return std::ranges::any_of(Registry::Workers.Values(), [](const Worker* worker) {
        return worker->Dish.Data() && worker->Dish.Data()->IsSilver;
    });
}
}  // namespace

TEST_F(Specials, PayOnceAndGiveBackAllThatTheirSkillsBorrow) {
    // With a failing ad no button can double a payment, so the exact count of one below holds
    // whichever buttons Answer happens to tap.
    ads->Next = FakeAds::Does::Fails;  // one would pay more
    for (int id = 0; id < Count; id++)
        for (bool early : {false, true}) {
            SCOPED_TRACE("special " + std::to_string(id) + (early ? ", taken out early" : ""));
            // Two snapshots serve two promises: when the skill ends the floor must match employed,
            // where the star still gives his lasting bonus, and when he is dismissed it must match
            // before.
            const auto before = Floor();
            Worker& star = Employ(id);
            const auto employed = Floor();
            BaseSkill& skill = *star.Playable();
            // It recharges, and waits for a tap.
            Time::SetScale(0);
            // The skill has to become ready although scaled time stands still. The frozen
            // restaurant also keeps the floor as it was in the snapshot while up to 600 seconds go
            // by.
            EXPECT_TRUE(Driver::PassUntil([&] { return skill.CanPlay(); }, 600, 1));
            Time::SetScale(1);
            // Created only once the skill is ready, so nothing earned during the recharge is
            // counted.
            Payments paid;
            star.Skill.Active();
            // Checked before any time passes: the skill must be spent at the very moment it is
            // started, or a second tap could start it twice.
            EXPECT_FALSE(skill.CanPlay());
            Driver::Pass(1);
            Picture("skill" + std::to_string(id) + "_0");
            if (!MainGameScene::S()->Open().empty()) Answer();
            // An early dismissal comes after a random wait of up to 12 seconds, so that over the
            // ids it falls into different phases: the announcement, the skill itself or its
            // payment.
            Driver::Pass(early ? Random::Number(0, 12) : 4, 0.05);
            if (Driver::Sees("gift/box")) {
                Driver::Find("gift/box")
                    .Parent()
                    ->SetPosition(Camera::ToWorld({320, 1420}));  // below no button
                Driver::Tap("gift/box");
            }
            Picture("skill" + std::to_string(id) + "_1");
            if (!early) {
                // The skill may be over already after these few seconds. Then there is nothing to
                // compare, so Playing is asked first.
                if (ChangesTheFloor(id) && skill.Playing)
                    EXPECT_NE(StatsAndStations(Floor()), StatsAndStations(employed));
                EXPECT_TRUE(Driver::PassUntil(
                    [&] {
                        // A skill may open a window on its way and wait for the player. The
                        // condition itself answers it, since a skill that waits would otherwise
                        // still be playing when the 300 seconds are over.
                        if (!MainGameScene::S()->Open().empty()) Answer();
                        return !skill.Playing;
                    },
                    300, 0.05));
                EXPECT_EQ(Floor(), employed);
                if (PaysOf(id) == Pays::Once) {
                    EXPECT_EQ(paid.Count, 1);
                    const auto coins = paid.Sum.find("SkillSpecial Coin");
                    // The floor for a coin payment is one times what all machines earn, but for
                    // Threadkin it is the rate of a single thread. With a rate of 0.2 and machines
                    // earning 1000, 200 coins would be enough for him and 1000 for another star.
                    const double least =  // a single thread of Threadkin may hit
                        id == SpecialStaff::Threadkin
                            ? static_cast<double>(DataManager::Live->GameConfig.RateSilkCurrencyThreadkin)
                            : 1;
                    // A skill that pays in another currency leaves no coin entry, and the amount
                    // is then not checked.
                    if (coins != paid.Sum.end())
                        EXPECT_GE(coins->second, least * Registry::Machines.AllCurrency());
                }
            }
            star.UnEvolution();
            // A dismissed star may leave a window behind. It is closed before the floor is
            // compared and before the next star is employed.
            Answer();
            EXPECT_EQ(Floor(), before);
            // The comparison yields 1 or 0, which is the highest count allowed: one payment for
            // skills that pay once, none for those that pay nothing. It also holds after an early
            // end, where the star may have gone before paying.
            if (PaysOf(id) != Pays::Each) EXPECT_LE(paid.Count, PaysOf(id) == Pays::Once);
        }
}

TEST_F(Specials, LoseNothingWithGuestsOfHonourAndAHelper) {
    for (MapPlace map : {MapPlace{0, 3}, {0, 6}, {1, 4}}) {
        SCOPED_TRACE(std::to_string(map.Zone) + "." + std::to_string(map.Level));
        Enter(map);
        // The three draws come from separate ranges, 0 to 7, 8 to 15 and 16 to 23, so they can
        // never name the same special twice and together reach all 24.
        for (int i = 0; i < 3; i++) Employ(Random::IntBelow(i * 8, i * 8 + 8));
        Helpers::Invite(Helpers::Candidates().front(), {});
        int played = 0, guests = 0;
        // The callback plays the part of the player. While last is false it starts skills, clicks
        // guests and answers windows; when it is true it starts nothing more and sends the stars
        // home, so that the count can come to rest.
        ExpectNothingLost(4, [&](bool last) {
            for (Worker* worker : Registry::Workers.Values()) {
                BaseSkill* skill = worker->Playable();
                if (!skill) continue;
                // Helpers are left out because they are not the player's to dismiss; their stay
                // ends by its own clock.
                if (last && !worker->Save->Helper) worker->UnEvolution();
                // One that is announced has no button any more.
                if (last || skill->Playing || Driver::Sees("UIPlaySkill")) continue;
                // The first skill that is free is always played, so the check for played > 0
                // cannot fail by bad luck. After that about one chance in five is taken, which
                // spreads the skills over the run.
                if (played > 0 && Random::Uniform() > 0.2) continue;
                worker->PlaySkill();
                played++;
            }
            for (TypeVip type : EnumValues<TypeVip>())
                if (Vip* guest = VipManager::S()->Present(type)) guest->Click(), guests++;
            Answer();
        });
        EXPECT_GT(played, 0);
        EXPECT_GT(guests, 0);
    }
}

TEST_F(Specials, ShowThemselvesBeforeTheyCookOn) {
    Worker& star = *Registry::Chefs.GetRandomNormal();
    // Being at work is judged by position alone: the star counts as cooking when he stands in the
    // kitchen area.
    const auto cooks = [&] { return HumanManager::S()->IsKitchen(star.Host().Position()); };
    const float speed = Registry::Stats[Stat::WorkerSpeed];
    for (bool early : {false, true}) {
        // Evolves this very chef instead of going through Employ, because the test needs a star
        // who has a place in the kitchen to leave and come back to.
        star.Evolution(5);
        ASSERT_TRUE(Driver::PassUntil(cooks, 10, 0.05));
        star.PlaySkill();
        ASSERT_TRUE(Driver::PassUntil([] { return Driver::Sees("light"); }, 10, 0.05));
        // 25 steps of 0.1 seconds make 2.5 seconds on show, during which he must not once be in
        // the kitchen. Looking at every step catches a short visit that one check at the end would
        // miss.
        for (int i = 0; i < 25; i++) {
            EXPECT_FALSE(cooks());
            Driver::Pass(0.1, 0.05);
        }
        // The bonus already counts while he still shows himself, not only once he is back at the
        // stove.
        EXPECT_GT(Registry::Stats[Stat::WorkerSpeed], speed);
        if (early) star.UnEvolution();
        // Without a dismissal he must not listen for orders yet; with one he must do so at once.
        // Comparing with early covers both cases in one line.
        EXPECT_EQ(star.WorkerData.Listener, early);
        EXPECT_TRUE(Driver::PassUntil(cooks, 10, 0.05));
        Driver::Pass(1, 0.05);
        EXPECT_FALSE(Driver::Sees("light"));
        EXPECT_TRUE(early || star.Playable()->Playing);
        // An early dismissal has put the words back at zero. A star whose skill still plays is
        // grown, so his must still be raised.
        EXPECT_EQ(star.Canvas->Place == Vec2{}, early);  // words rise with a grown star, and come down
        if (!early) star.UnEvolution();
    }
}

TEST_F(Specials, AskOneAfterTheOther) {
    // Both pairs are started without any time between, so the second request comes while the first
    // is still being served. Both skills must end within 300 seconds, which shows that neither
    // blocks the other for good.
    for (auto [first, second] : {std::pair{13, 16}, {15, 17}}) {
        Worker &one = Employ(first), &two = Employ(second);
        one.PlaySkill();
        two.PlaySkill();
        Driver::Pass(2);
        EXPECT_TRUE(Driver::PassUntil(
            [&] {
                Answer();
                return !one.Playable()->Playing && !two.Playable()->Playing;
            },
            300, 0.05));
        one.UnEvolution();
        two.UnEvolution();
    }
}

// No star recharges behind a window that pays for the skill.
TEST_F(Specials, RechargeOnceTheirLastPaymentIsTaken) {
    Worker& archer = *Registry::Waiters.GetRandomNormal();  // guests are in reach, other chefs may not be
    archer.Evolution(21);
    archer.PlaySkill();
    // Starts listening after the skill has begun; the gift box is then the first payment it can
    // see, and it must pay exactly once.
    Payments paid;
    EXPECT_TRUE(Driver::PassUntil([] { return Driver::Sees("gift/box"); }, 30, 0.05));
    Touch(Driver::Find("gift/box"));
    EXPECT_EQ(paid.Count, 1);
    EXPECT_TRUE(Driver::PassUntil([] { return Driver::Sees("UIPopupSpider/btnClaim"); }, 120, 0.05));
    // 600 seconds are as long as the recharge may take at the end of this test. So if the recharge
    // ran behind the open window, the skill would be ready by now.
    Driver::Pass(600, 1);
    EXPECT_FALSE(archer.Playable()->CanPlay());
    Driver::Tap("UIPopupSpider/btnClaim");
    Driver::Pass(100, 1);
    Picture("recharges");
    // 100 seconds after the claim the charge is still below half. Together with the wait before
    // it, this shows that the recharge starts with the claim and not with the end of the shooting.
    EXPECT_LT(archer.Playable()->Charge(), 0.5f);
    EXPECT_TRUE(Driver::PassUntil([&] { return archer.Playable()->CanPlay(); }, 600, 1));
}

TEST_F(Specials, PerfectADishThatNobodyCarries) {
    Cards()[8].Star = 5;
    // The stars are stored before the wizard is employed, so that his skill is built with them;
    // the shorter cooldown below proves that they count.
    Records().Special->Save();
    Worker& wizard = Employ(8);
    EXPECT_LT(wizard.Playable()->CooldownTime(), wizard.Entity->CooldownSkill);
    wizard.Playable()->value = 100;
    wizard.PlaySkill();
    Driver::Pass(1.5, 0.05);
    // Everybody drops what they are doing and the counters are emptied, so that the only dish the
    // skill can find is one that no worker holds and that stands on a counter.
    for (Worker* worker : Registry::Workers.Values()) worker->Interrupt();
    Driver::Pass(2, 0.05);
    for (PositionCounter* counter : Registry::Counters) counter->ForceComplete(1);
    // The test keeps a share in the dish, so it can still read IsPerfect after the counter or a
    // guest has let go of it.
    auto dish = std::make_shared<DishData>(Registry::Machines.begin()->Value->Data.Dish);
    Registry::Counters.GetFree({})->ChefBringComplete(dish);
    EXPECT_TRUE(Driver::PassUntil([&] { return dish->IsPerfect; }, 10, 0.05));
}

// Each milestone counts its stars from one again.
TEST_F(Specials, KeepWhatTheirFifthStarHasBrought) {
    using namespace SpecialStaff;
    for (int stars : {4, 5, 6, 10, 11}) {
        for (int id : {Tarvo, Tovik}) {
            // Turns a running total into milestone and star: 5 gives milestone 0 and star 5, 6
            // gives 1 and 1, 10 gives 1 and 5, 11 gives 2 and 1. The totals 6 and 11 matter most:
            // their star count is back at one, yet the gift of the fifth star must remain.
            Cards()[id].MilestoneStar = (stars - 1) / 5;
            Cards()[id].Star = (stars - 1) % 5 + 1;
        }
        Records().Special->Save();
        const auto chance = Registry::Stats[Stat::TipChance], speed = Registry::Stats[Stat::MachineSpeed];
        Employ(Tarvo).PlaySkill();
        Driver::Pass(20, 0.05);
        // Only totals above 4 may bring the jump in tip chance, while the machine speed below must
        // rise for all five totals.
        EXPECT_EQ(Registry::Stats[Stat::TipChance] > chance + 0.9f, stars > 4) << stars;
        EXPECT_GT(Registry::Stats[Stat::MachineSpeed], speed);

        Worker& wizard = Employ(Tovik);
        wizard.PlaySkill();
        // For a total of 4 the full 60 seconds run out without a shot, and that false is the
        // expected result.
        EXPECT_EQ(Driver::PassUntil([&] { return Shoots(wizard); }, 60, 0.05), stars > 4) << stars;
        // Both leave before the next round, which reads its starting stats anew and would
        // otherwise find them already raised.
        for (int id : {Tarvo, Tovik}) HumanManager::S()->RemoveSpecial(id);
    }
}

TEST_F(Specials, GrowWithTheirStarsWhileTheyWork) {
    using namespace SpecialStaff;
    struct Powers {
        float Move, Work, Lasts, Rests, Skill;
        // Compares the floats exactly. That is wanted: a star who grew at work must be equal to
        // one who comes to work with the same cards, not just close to it.
        bool operator==(const Powers&) const = default;
    };
    const auto powers = [](const Worker& star) {
        const BaseSkill& skill = *star.Playable();
        return Powers{star.WorkerData.RatioMoveSpeed, star.WorkerData.RatioCookingSpeed, skill.ExitTime(),
                      skill.CooldownTime(), skill.ratioValue};
    };
    for (int id : {Brastow, Vela}) {
        const Worker& star = Employ(id);
        const Powers before = powers(star);
        const float profit = Registry::Stats[Stat::FoodProfit];
        // The cards arrive while the star is at work, so his speeds, times and the shared profit
        // must follow without his being employed again.
        Records().Special->ReciveReward(SpecialRwData{id, 10000, {}}, "Test", "");
        const Powers grown = powers(star);
        EXPECT_GT(grown.Move, before.Move);
        EXPECT_GT(grown.Work, before.Work);
        EXPECT_LT(grown.Rests, before.Rests);
        EXPECT_GT(Registry::Stats[Stat::FoodProfit], profit);
        // The two stars gain in different ways: Brastow's skill lasts longer, Vela's has a
        // stronger ratio. Each is checked only for his own gain.
        EXPECT_GT(id == Brastow ? grown.Lasts : grown.Skill, id == Brastow ? before.Lasts : before.Skill);
        // The window shows the star's own profit with what his cards have added, so the gain
        // measured in the stats is added to the base value. A sum of 0.125 would be shown as
        // "+12.5%".
        const float earns = star.Entity->Profit + Registry::Stats[Stat::FoodProfit] - profit;
        MainGameScene::S()->Show<UIIntroduceSpecial>({id, Cards()[id].MilestoneStar, Cards()[id].Star});
        EXPECT_NE(Driver::Read("uiStats").find(Format("+{0:0.##}%", {earns * 100})), std::string::npos);
        HumanManager::S()->RemoveSpecial(id);
        // Employs the star afresh from the records and expects the same powers, so growing on the
        // spot and loading later must use the same sums.
        EXPECT_EQ(powers(Employ(id)), grown);
    }
}

TEST_F(Specials, HelpTheDishThatThePlayerChooses) {
    using namespace SpecialStaff;
    // This is the second dish, as the player below taps cell0 and then cell1. The last tap has to
    // win, or the help would go to a station that is not measured.
    const int dish = PositionManager::S()->Dish()[1];
    Machines& station = *Registry::Machines.Get(dish);
    station.Save()->Level = 10;  // Hush makes the next level cheaper
    Records().Machine->Save();
    // Watches for 100 * 0.5 = 50 seconds and returns this dish's share of the orders. The set
    // holds pointers, so an order that is seen in many samples counts once.
    const auto orders = [&] {
        std::set<DishPtr> all;
        for (int i = 0; i < 100; i++) {
            Driver::Pass(0.5, 0.05);
            for (auto& guest : Registry::Customers)
                for (auto& order : guest.Value->DishData()) all.insert(order.Value);
        }
        return static_cast<double>(std::ranges::count(all, dish, &DishData::Id)) /
               static_cast<double>(all.size());
    };
    // Returns one number that grows when the station is helped, whichever star does it. Cooking
    // time and upgrade price fall when things get better, so they are turned upside down; prices
    // are brought up to date first.
    const auto helped = [&](int special) {
        station.Data.UpdatePrice();
        return special == Emberly  ? 1 / static_cast<double>(station.Data.GetCookingTime())
               : special == Aviana ? orders()
               : special == Gullet ? station.Data.Dish.GetPrice()
                                   : 1 / station.Data.GetUpgrade();
    };
    for (int id : {Emberly, Aviana, Gullet, Hush}) {
        SCOPED_TRACE(id);
        const double before = helped(id);
        Worker& star = Employ(id);
        star.PlaySkill();
        Driver::Pass(2);
        Driver::Tap("UIChoose/btnClose");
        // Closing the chooser costs nothing: the skill must be ready again at once, and the same
        // star plays it in the next line.
        ASSERT_TRUE(star.Playable()->CanPlay());  // nothing was chosen
        star.Skill.Active();
        Driver::Pass(2);
        for (const char* tapped : {"items/cell0", "items/cell1", "btnStart"})
            Driver::Tap("UIChoose/" + std::string(tapped));
        Driver::Pass(0.5);
        Driver::Tap("UIApply/btnClose");
        EXPECT_GT(helped(id), 1.2 * before);
        star.UnEvolution();
    }
}

TEST_F(Specials, PayForEachBeatOfTheDrum) {
    Employ(SpecialStaff::Tumbo).PlaySkill();
    Driver::Pass(2);
    // Starts listening when the drum is already there. The three touches follow without any time
    // between them, and none of them may be swallowed.
    Payments paid;
    for (int beat = 0; beat < 3; beat++) Touch(Driver::Find("drum/box"));
    EXPECT_EQ(paid.Count, 3);
    EXPECT_TRUE(Driver::PassUntil([] { return !Driver::Sees("drum"); }, 60, 0.05));
}

TEST_F(Specials, PayForPairsAndADiamond) {
    ads->Next = FakeAds::Does::Fails;
    const GameConfig& config = DataManager::Live->GameConfig;
    Payments paid;
    // The cards hold two pairs, 0 and 1, and one single card of -1 for the diamond. Answer taps at
    // random until all is found, and 1000 seconds are far more than that takes.
    MainGameScene::S()->Show<UIMiniGame>({10, 1000, 1, {0, 0, 1, 1, -1}, {}});
    Answer();
    const double pair = Registry::Machines.AllCurrencyUpgrade() * static_cast<double>(config.RatioCoinWonder);
    // The base amount is paid once and the pair amount twice, whatever the order in which the
    // cards were turned. With a base of 50 and 20 for a pair that makes 90.
    EXPECT_DOUBLE_EQ(paid.Sum["SkillSpecial Coin"], config.BaseCoinWonder + 2 * pair);
    EXPECT_EQ(paid.Sum["SkillSpecial Diamond"], config.BaseDiamondWonder);
    // The game also ends when the time is up.
    MainGameScene::S()->Show<UIMiniGame>({10, 3, 1, {0, 0, 1, 1, -1}, {}});
    // This round lasts 3 seconds and nobody taps, so after 5 the window has to have closed by
    // itself.
    Driver::Pass(5);
    EXPECT_FALSE(Driver::Sees("UIMiniGame/items"));
}

TEST_F(Specials, LetThePlayerDrawACard) {
    const std::string usual = RemoteValues::Get("event_tier3");
    // Three settings of the remote value: with "a" the window closes after the draw, with "b" it
    // stays and offers another draw, with "c" it stays and can only be claimed.
    for (auto [way, stays, again] : {std::tuple{"a", false, false}, {"b", true, true}, {"c", true, false}}) {
        SCOPED_TRACE(way);
        RemoteValues::Set("event_tier3", way);
        Owner player;
        bool closed = false;
        Payments paid;
        MainGameScene::S()->Show<UICardFlip>(
            {6, DataManager::Live->GameConfig.RewardShiba, Callback<>(&player, [&] { closed = true; })});
        Driver::Pass(4);
        Picture(std::string("cards_") + way);
        Driver::Tap("UICardFlip/items/cell0");
        Driver::Pass(3);
        Picture(std::string("drawn_") + way);
        // One draw pays in one currency from one source. The amount is then compared with the text
        // on the card, so what is shown is what was paid.
        ASSERT_EQ(paid.Sum.size(), 1u);
        if (stays)
            EXPECT_TRUE(Driver::Read("UICardFlip/items/cell0")
                            .starts_with(MathExtension::Show(paid.Sum.begin()->second)));
        // The caller hears of the end only when the window is really gone. Where it stays, closed
        // must still be false here and turn true with the claim.
        EXPECT_EQ(closed, !stays);
        EXPECT_EQ(Driver::Sees("UICardFlip/btnAgain"), again);
        if (stays) Driver::Tap("UICardFlip/btnClaim");
        EXPECT_TRUE(closed);
    }
    RemoteValues::Set("event_tier3", usual);
}

// The ad is slow to come, and the player has taken the card meanwhile.
TEST_F(Specials, LetThePlayerDrawTheCardThatAnAdHasPaidFor) {
    const std::string usual = RemoteValues::Get("event_tier3");
    RemoteValues::Set("event_tier3", "b");
    Payments paid;
    MainGameScene::S()->Show<UICardFlip>({6, DataManager::Live->GameConfig.RewardShiba, {}});
    Driver::Pass(4);
    Driver::Tap("UICardFlip/items/cell0");
    Driver::Pass(3);
    // The order is the point of this test: the ad is asked for and stays silent, the player claims
    // and so ends the draw, and only then the reward is reported. The paid draw must not be lost,
    // so the cards have to come back.
    ads->Next = FakeAds::Does::StaysSilent;
    Driver::Tap("UICardFlip/btnAgain");
    Driver::Tap("UICardFlip/btnClaim");
    ads->Tell(AdNews::Rewarded);
    ads->Tell(AdNews::Closed);
    Driver::Pass(4);
    ASSERT_TRUE(Driver::Sees("UICardFlip/items/cell0"));
    Driver::Tap("UICardFlip/items/cell0");
    Driver::Pass(3);
    // One payment for the first draw and one for the draw that the ad paid for. After that no
    // window is left, so an ad cannot be asked for a third draw.
    EXPECT_EQ(paid.Count, 2);
    EXPECT_TRUE(MainGameScene::S()->Open().empty());
    RemoteValues::Set("event_tier3", usual);
}

TEST_F(Specials, HideDiamondsInEggs) {
    auto diamonds = [] { return Records().User.Currency[CurrencyType::Diamond]; };
    const double before = diamonds();
    // Where the diamonds lie is left to chance, so games are repeated until the purse grows, 50 at
    // the most. A round is checked in full even if it finds none.
    for (int games = 0; games < 50 && diamonds() == before; games++) {
        MainGameScene::S()->Show<UIMiniGameEasterEgg>({{}});
        Driver::Pass(0.5);
        const Object& last = Driver::Find("UIMiniGameEasterEgg/grid/cell19");
        const float place = CanvasPlace(last).y;
        const int hammers = DataManager::Live->GameConfig.HammerNumber;
        const auto egg = [](int number) { return "UIMiniGameEasterEgg/grid/cell" + std::to_string(number); };
        // Each egg is tapped twice, and the second tap must not cost a hammer. With 3 hammers the
        // eggs 0, 1 and 2 open and 3 stays shut; if the repeated tap counted, egg 2 would still be
        // shut as well.
        for (int hit = 0; hit <= hammers; hit++)  // the last one finds no hammer
            for (int again = 0; again < 2; again++) Driver::Tap(egg(hit));
        Driver::Pass(1);
        EXPECT_NE(Driver::Read(egg(hammers - 1)), "egg");
        EXPECT_EQ(Driver::Read(egg(hammers)), "egg");
        EXPECT_EQ(CanvasPlace(last).y, place);  // the button that comes in moves none
        Touch({540, 1900});                     // a slip beside the window
        EXPECT_TRUE(MainGameScene::S()->IsShow<UIMiniGameEasterEgg>());
        Driver::Tap("UIMiniGameEasterEgg/grid/cell10");
        EXPECT_EQ(Driver::Read("toasts"), "You're out of hammers");
        MainGameScene::S()->Hide<UIMiniGameEasterEgg>();
    }
    EXPECT_GT(diamonds(), before);
}

TEST_F(Specials, BringMoreForAnAdAndSayWhereItComesFrom) {
    const std::string usual = RemoteValues::Get("event_tier3");
    RemoteValues::Set("event_tier3", "b");
    Payments paid;
    MainGameScene::S()->Show<UIMiniGameReward>({10, 100, 2, {}});
    Driver::Pass(1);
    Driver::Tap("UIMiniGameReward/btnTriple");
    Driver::Pass(0.5);
    // Tripling 100 coins is booked as 300 under one source. The diamonds are split: 2 from the
    // skill and 4 more from the ad, 6 in all.
    EXPECT_EQ(paid.Sum,
              (std::map<std::string, double>{
                  {"SkillSpecial Coin", 300}, {"SkillSpecial Diamond", 2}, {"Ads_SkillSpecial Diamond", 4}}));
    paid.Sum.clear();
    MainGameScene::S()->Show<UIPopupSpider>({{16, 10, {}}});
    Driver::Pass(1);
    Driver::Tap("UIPopupSpider/btnDouble");
    Driver::Pass(0.5);
    MainGameScene::S()->Show<UIOpenChestSkill>({16, {CurrencyType::Diamond, 2}, {}});
    Driver::Pass(2);
    Touch(Vec2{540, 1100});
    Driver::Pass(3);
    Driver::Tap("UIOpenChestSkill/btnTriple");
    Driver::Pass(0.5);
    // Doubling books the same amount again under the ad's name, 10 and 10. The chest triples its 2
    // diamonds, so the ad adds 4. The sum was cleared before, so nothing from the first window is
    // in it.
    EXPECT_EQ(paid.Sum, (std::map<std::string, double>{{"SkillSpecial Coin", 10},
                                                       {"Ads_SkillSpecial Coin", 10},
                                                       {"SkillSpecial Diamond", 2},
                                                       {"Ads_SkillSpecial Diamond", 4}}));
    RemoteValues::Set("event_tier3", usual);
}

TEST_F(Specials, GoOnWhenThePlayerTakesTheirCamera) {
    Worker& singer = Employ(4);
    singer.PlaySkill();
    Driver::Pass(3);
    // The player pulls the view far away while the song is on. The skill must still come to its
    // end instead of waiting for a view it no longer controls.
    ConfigCamera::S()->OnDrag({0, -3000});
    Driver::Tap("UIPopupMarenka/btnContinue");
    Touch({100, 900});
    EXPECT_TRUE(Driver::PassUntil([&] { return !singer.Playable()->Playing; }, 60, 0.05));
}

// Also in a full house, where there is no room for small talk.
TEST_F(Specials, AreHeardAndAnswered) {
    // Compares with the translated term, so the test holds in whatever language the game runs. The
    // person's canvas has to have a "chat" child.
    auto says = [](const Human& human, const char* term) {
        return human.Canvas->Child("chat")->Get<Visual>()->Says() == Terms::Translate(term);
    };
    Worker& athlete = Employ(12);
    athlete.PlaySkill();
    EXPECT_TRUE(Driver::PassUntil([&] { return says(athlete, "ChatSpecial/12"); }, 5, 0.05));
    // The words have to stay long enough to be read: they must still be there one and a half
    // seconds after they were first seen.
    Driver::Pass(1.5, 0.05);
    EXPECT_TRUE(says(athlete, "ChatSpecial/12"));
    Employ(4).PlaySkill();
    Driver::Pass(3);
    Driver::Tap("UIPopupMarenka/btnContinue");
    EXPECT_TRUE(Driver::PassUntil(
        [&] {
            return std::ranges::any_of(Registry::Humans.Values(),
                                       [&](Human* guest) { return says(*guest, "ChatSpecial/4_0"); });
        },
        10, 0.02));
}

TEST_F(Specials, PlayNobodyElsesSkill) {
    Worker& worker = Employ(12);
    worker.PlaySkill();
    worker.UnEvolution();
    // The same worker now carries another special, so a delayed start that only remembers the
    // worker would play the wrong skill when the announcement ends.
    worker.Evolution(9);  // while the first one is announced
    Driver::Pass(3);
    EXPECT_FALSE(worker.Playable()->Playing);
}

// Two are ready when the player closes a window: the first one shows what that means.
TEST_F(Specials, TeachTheirSkillOneAtATime) {
    Forget(Lesson::Skill);
    Worker &one = Employ(12), &two = Employ(9);
    // An open window holds the lesson back, which gives both stars time to become ready. Hiding it
    // then releases the lesson with two candidates.
    MainGameScene::S()->Show<UIIntroduceSpecial>({12});
    EXPECT_TRUE(
        Driver::PassUntil([&] { return one.Playable()->CanPlay() && two.Playable()->CanPlay(); }, 60));
    MainGameScene::S()->Hide<UIIntroduceSpecial>();
    EXPECT_TRUE(Driver::PassUntil([] { return Driver::Sees("UITutorial/hand"); }, 20));
    Driver::Pass(3);
    Picture("teaches");
    Touch(Driver::Find("UITutorial/hand"));
    EXPECT_TRUE(Tutorials::S().IsComplete(Lesson::Skill));
    Driver::Pass(3);
    EXPECT_FALSE(Driver::Sees("UITutorial/hand"));
    const double now = Time::Now();
    Driver::Pass(1);
    EXPECT_GT(Time::Now(), now);  // the restaurant goes on
    // On two booleans this means exactly one: the star that was tapped plays, and the other has
    // neither been started along with him nor taken his place.
    EXPECT_NE(one.Playable()->Playing, two.Playable()->Playing);
}

// The star was ready while a window was open, and was sent away before it closed.
TEST_F(Specials, TeachNoSkillThatIsGone) {
    Forget(Lesson::Skill);
    Worker& worker = Employ(12);
    MainGameScene::S()->Show<UIIntroduceSpecial>({12});
    EXPECT_TRUE(Driver::PassUntil([&] { return worker.Playable()->CanPlay(); }, 60));
    worker.UnEvolution();
    MainGameScene::S()->Hide<UIIntroduceSpecial>();
    // The full 10 seconds have to pass without a hand. The lesson must not be used up by this, so
    // the next star who becomes ready is still taught.
    EXPECT_FALSE(Driver::PassUntil([] { return Driver::Sees("UITutorial/hand"); }, 10));
    Employ(9);
    EXPECT_TRUE(Driver::PassUntil([] { return Driver::Sees("UITutorial/hand"); }, 60));
}

TEST_F(Specials, SendNoDoubleOfThoseAtWorkToHelp) {
    const std::vector<int>& pool = DataManager::Live->GameConfig.RandomSpecialHelper;
    // The three places are filled from the very pool that helpers are drawn from. Without the rule
    // under test, a double would then be likely to turn up.
    for (int slot = 0; slot < 3; slot++) Records().Special->AddRend(slot, pool[static_cast<size_t>(slot)]);
    Records().Special->Save();
    // Candidates are drawn at random, so one clean draw would prove little; 30 draws give a double
    // many chances to show.
    for (int i = 0; i < 30; i++)
        for (const HelperData& helper : Helpers::Candidates())
            EXPECT_FALSE(Records().Special->Works(helper.Special)) << helper.Special;
    // Those of an event come before all others.
    BeginEaster();
    EXPECT_EQ(std::ranges::count_if(Helpers::Candidates(),
                                    [](const HelperData& helper) { return helper.Special >= 22; }),
              2);
}

// A helper's time ends although the restaurant stands still.
TEST_F(Specials, LetTheRestaurantGoOnWhenTheyLeaveWhileTheyTeach) {
    Forget(Lesson::Skill);
    Helpers::Invite(Helpers::Candidates().front(), {});
    EXPECT_TRUE(Driver::PassUntil([] { return Driver::Sees("UITutorial/hand"); }, 100));
    // The restaurant is held still for the lesson, and the helper it points at is removed at that
    // moment. If the lesson did not notice, time would stay stopped, which the two clock readings
    // below would show.
    Registry::Workers.FindCanPlay()->ForceDestroy();
    Driver::Pass(5);
    const double now = Time::Now();
    Driver::Pass(1);
    EXPECT_GT(Time::Now(), now);
}

TEST_F(Specials, BringOthersTurnDishesToSilverAndFinishThem) {
    using namespace SpecialStaff;
    for (int id : {Pumpling, DameCluck}) {
        // The count is taken anew for each id, so what the first star has brought does not pass
        // for the second one's work.
        const auto workers = Registry::Workers.Count();
        Employ(id).PlaySkill();
        EXPECT_TRUE(Driver::PassUntil([&] { return Registry::Workers.Count() > workers; }, 10, 0.05)) << id;
    }
    Employ(Sterling).PlaySkill();
    EXPECT_TRUE(Driver::PassUntil(&SomebodyCarriesSilver, 10, 0.05));
    // Picks a plain chef and evolves him directly, so that none of the stars employed above loses
    // his place to this one.
    Worker& lamp = *Registry::Chefs.GetRandomNormal();
    lamp.Evolution(Novaclad);
    lamp.PlaySkill();
    EXPECT_TRUE(Driver::PassUntil([&] { return Shoots(lamp); }, 60, 0.05));
}

// Glacia changes all others for a while.
TEST_F(Specials, WearNoNumberAfterTheyCameToSomebodyChanged) {
    Worker& glacia = Employ(20);
    glacia.PlaySkill();
    EXPECT_TRUE(
        Driver::PassUntil([] { return Registry::Workers.GetRandomNormal()->Data.IsComplete; }, 60, 0.05));
    // The others get a level while they look different. The next star comes to one of them, and
    // when Glacia's change is undone the number of the plain worker must not come back onto him.
    for (Worker* other : Registry::Workers.GetNormal()) other->SetLevel(3);
    Worker& other = Employ(12);
    EXPECT_TRUE(Driver::PassUntil([&] { return !glacia.Playable()->Playing; }, 300, 0.05));
    EXPECT_EQ(other.Anim.Person().Look.Level, "");
}

// The finger is on the star already when the lesson begins.
TEST_F(Specials, MayBeTappedBeforeTheirLessonPointsAtThem) {
    Forget(Lesson::Skill);
    Worker& worker = Employ(12);
    MainGameScene::S()->Show<UIIntroduceSpecial>({12});
    EXPECT_TRUE(Driver::PassUntil([&] { return worker.Playable()->CanPlay(); }, 60));
    MainGameScene::S()->Hide<UIIntroduceSpecial>();
    const Vec2 star = CanvasPlace(worker.Skill.Button());
    // Press and release are sent apart, with the start of the lesson between them. The finger went
    // down on a star without a lesson and comes up inside one, and this must count for both the
    // skill and the lesson.
    Touch::Press(star);
    EXPECT_TRUE(Driver::PassUntil([] { return Tutorials::S().Current() == Lesson::Skill; }, 10));
    Touch::Release(star);
    EXPECT_TRUE(Tutorials::S().IsComplete(Lesson::Skill));
    EXPECT_FALSE(worker.Playable()->CanPlay()) << "it recharges first";
    Driver::Pass(3);
    const double now = Time::Now();
    Driver::Pass(1);
    EXPECT_GT(Time::Now(), now);  // the restaurant goes on
}

TEST_F(Specials, AreAsFastAsBeforeWhenTheyRiseWhileTheyRun) {
    Worker& athlete = Employ(12);
    const float before = athlete.Data.MoveSpeed;
    athlete.PlaySkill();
    Driver::Pass(2);
    EXPECT_GT(athlete.Data.MoveSpeed, before);
    // He rises while his speed is raised by the skill. If the rise took the raised speed as its
    // base, or the end of the skill removed more than it gave, the last comparison would not be
    // equal.
    athlete.Level.Up();
    EXPECT_TRUE(Driver::PassUntil([&] { return !athlete.Playable()->Playing; }, 300, 0.05));
    EXPECT_EQ(athlete.Data.MoveSpeed, before);
}

// Within one frame, by somebody who has bought ads away.
TEST_F(Specials, GiveMoreOnceHoweverFastTheyAreTapped) {
    // With this off no ad stands between tap and reward, so three taps can reach the button before
    // it has gone.
    Records().General.Reward = false;
    Records().General.Save();
    auto tap = [](Vec2 at) {
        // All three taps are sent before a single frame passes; only then does the game get time
        // to react.
        for (int taps = 0; taps < 3; taps++) Touch::Press(at), Touch::Release(at);
        Driver::Pass(0.02);
    };
    MainGameScene::S()->Show<UIPopupSkill>({{0, 1e9, {}}});
    Driver::Pass(1);
    double before = Coins();
    tap(CanvasPlace(Driver::Find("btnDouble")));
    // The purse is read when the window is already open, so only the extra amount is measured.
    // Three rewards would give 3e9; the margin of 1e8 leaves room for what guests pay.
    EXPECT_NEAR(Coins() - before, 1e9, 1e8);
    Vip* guest = nullptr;
    EXPECT_TRUE(Driver::PassUntil([&] { return (guest = VipManager::S()->Present(TypeVip::Rexmond)); }, 900));
    Driver::Pass(1);
    const double offered = guest->Currency.Value;
    before = Coins();
    tap(CanvasPlace(guest->Host()) - Vec2{0, 100});
    EXPECT_GE(Coins(), before + offered);
    // At least one offer and less than two: guests may add a little in the same moment, but a
    // second payment from the same click would break the upper bound.
    EXPECT_LT(Coins(), before + 2 * offered);
}

TEST_F(Specials, AreMendedWhenTheirRecordsAreDamaged) {
    SpecialSave& cards = *Records().Special;
    // Damages each kind of reference: an id that does not exist, one special in two places, a
    // reward for nobody, a card with a foreign id, and further down workers and a helper with
    // values out of range.
    cards.Rend[0] = 999;
    cards.Rend[1] = cards.Rend[2] = 5;
    cards.Rewards.Add(999, {Rarity::Common, 2});
    Cards()[6].Special = 999;
    cards.Save();
    // Counts up so that every worker gets a different unknown id, and the repair cannot treat them
    // as doubles of one special.
    int unknown = 900;
    for (auto& members : Records().Human->Dictionary)
        for (auto& member : members.Value) member.Value.Special = unknown++;
    Records().Human->Save();
    Records().Helper.SetHelper({.Name = 100000, .Minestone = 70, .Star = 90, .Special = 999});
    Records().Helper.Save();
    // Loading is where the mending has to happen. After it the valid special 5 is still at work,
    // and no worker has an id beyond the known ones.
    Open();
    Driver::Pass(1);
    EXPECT_TRUE(Registry::Workers.GetEvolution(5));
    for (Worker* worker : Registry::Workers.Values()) EXPECT_LT(worker->Save->Special, Count);
    MainGameScene::S()->Show<UICollectionSpecial>();
    Driver::Pass(1);
    EXPECT_EQ(Driver::Read("stage").find(','), std::string::npos);  // he has one place
    Loot::ShowNextSpecial(false);
    EXPECT_FALSE(Helpers::Working());
}

// --- Cards.

TEST_F(Specials, AreShownOneAfterTheOtherWhenTheirCardsCome) {
    auto* scene = MainGameScene::S();
    // Puts a fresh record in place of this card, so its first copy opens the window for new cards;
    // special 9 is owned already and goes to the window with the progress bar.
    Cards()[20] = HumanSave{.Identity = "Special_20", .Special = 20};
    Cards()[9].Star = 1;
    scene->Show<UILoot>({Loot::Reward(
        {SpecialRwData{20, 1, {}}, SpecialRwData{9, 2, {}}, SpecialRwData{4, 1, {}}, EquipmentData{0, 1}},
        "Test", "", {.Skip = true})});
    Driver::Pass(1);
    Driver::Tap("UILoot/Collect");
    Driver::Pass(1.5);
    Picture("open_new");
    Driver::Tap("UIOpenSpecialNew/btnContinue");
    Driver::Pass(0.1);
    // Read after a tenth of a second to catch the bar while it is full. A second later the star
    // has been added and the count starts again at 0.
    EXPECT_TRUE(Driver::Read("UIOpenSpecialOld/imgProgress").find("1/1") !=
                std::string::npos);  // on its way to the star
    Driver::Pass(1);
    Picture("open_old");
    EXPECT_TRUE(Driver::Read("UIOpenSpecialOld/imgProgress").find("0/1") != std::string::npos);
    Driver::Tap("UIOpenSpecialOld/btnAll");  // nobody else; the list of all of them came first
    Driver::Pass(1);
    EXPECT_TRUE(scene->Open().empty());
    const float profit = Registry::Stats[Stat::FoodProfit];
    Records().Special->ReciveReward({0, 999, {}}, "Test", "");
    EXPECT_GT(Registry::Stats[Stat::FoodProfit], profit) << "some stars raise it";
}

TEST_F(Specials, WorkInThreePlacesAndAreStillThereTomorrow) {
    auto* scene = MainGameScene::S();
    // Goes the player's way through the window and its button instead of Employ, so the limit of
    // three places and the stage of the collection take part.
    auto work = [&](int id) {
        scene->Show<UIIntroduceSpecial>({id, 0, 0});
        Driver::Pass(0.5);
        Picture("introduce");
        Driver::Tap("UIIntroduceSpecial/btnUse");
        Driver::Pass(0.5);
    };
    Cards()[9].Star = Cards()[20].Star = 3;
    Records().Special->Save();
    // Looks the button up again at each call, as the scene is built anew by Open later in this
    // test and a stored pointer would belong to the old one.
    const auto calls = [] { return UIMainGame::S()->Find("btnSpecial")->Host().Get<UINoti>()->IsNoti; };
    EXPECT_TRUE(calls());  // there is room for three
    scene->Show<UICollectionSpecial>();
    Driver::Pass(0.5);
    // Three find a place and 20 comes fourth. He must not push anybody out on his own, and btnStay
    // then leaves the first three where they are.
    for (int id : {9, 4, 12, 20}) work(id);
    Picture("collection");
    EXPECT_FALSE(calls());
    EXPECT_TRUE(Registry::Workers.GetEvolution(9));
    EXPECT_FALSE(Records().Special->Works(20));  // somebody has to go first
    Driver::Tap("UICollectionSpecial/btnStay");
    EXPECT_TRUE(Records().Special->Works(9) && Records().Special->Works(4) && Records().Special->Works(12));
    Open(10);
    Driver::Pass(2);
    for (int id : {9, 4, 12}) EXPECT_TRUE(Registry::Workers.GetEvolution(id)) << id;
    EXPECT_FALSE(Registry::Workers.GetEvolution(20));
    const Worker& tarvo = *Registry::Workers.GetEvolution(9);  // each star helps
    EXPECT_FLOAT_EQ(tarvo.WorkerData.RatioMoveSpeed, 1.05f);
    EXPECT_FLOAT_EQ(tarvo.WorkerData.RatioCookingSpeed, 1.05f);
    EXPECT_FLOAT_EQ(tarvo.Playable()->ratioValue, 1.1f);
    EXPECT_GT(Registry::Stats[Stat::FoodProfit], 1) << "all who are owned raise it";
    // A new card is news until the player has looked at it.
    Records().Special->ReciveReward(SpecialRwData{20, 1, {}}, "Test", "");
    EXPECT_TRUE(calls());
    Driver::Tap("btnSpecial");
    EXPECT_FALSE(calls());
    Driver::Pass(0.5);
    Driver::Tap("cardSpecial/cell0");
    EXPECT_TRUE(Cards()[20].New);
    // The fourth takes the place of the first.
    scene = MainGameScene::S();
    work(20);
    // Touches the stage 300 to the left of its middle, where special 9 stands, so 20 takes over
    // exactly that place.
    Touch(CanvasPlace(Driver::Find("UICollectionSpecial/stage")) - Vec2{300, 0});
    EXPECT_TRUE(Registry::Workers.GetEvolution(20));
    EXPECT_FALSE(Registry::Workers.GetEvolution(9));
    // A Level of -1 marks a card that the player does not own; its window must then offer no
    // button to use it.
    Cards()[9].Level = -1;
    Records().Special->Save();
    for (int id : {9, 20}) {  // one is unknown, the other one works already
        scene->Show<UIIntroduceSpecial>({id});
        EXPECT_FALSE(Driver::Sees("UIIntroduceSpecial/btnUse")) << id;
    }
    // Workers without a special carry -1. Since 9 has just been replaced, this also covers the one
    // who was 9 until now.
    for (const Worker* worker : Registry::Workers.Values())
        if (worker->Save->Special == -1)
            EXPECT_EQ(worker->Data.BaseCookingSpeed, 1) << "no speed stays behind";
    EXPECT_FLOAT_EQ(Registry::Workers.GetEvolution(20)->Playable()->ExitTime(), 66);
    const HumanData& glacia = Registry::Workers.GetEvolution(20)->Data;
    EXPECT_FLOAT_EQ(glacia.CookingSpeed->Value, 1.8f * 1.05f);
    EXPECT_FLOAT_EQ(glacia.BaseMoveSpeed, 2 * 1.5f * DataManager::Base->ZoneB.Level().WorkerSpeed);
}

TEST_F(Specials, StayWhenTheirWorkerOrTheRestaurantChanges) {
    int slot = 0;
    for (int id : {4, 12, 20}) {
        // The place in the records is written as well as the worker changed, because only what the
        // records hold can be given to somebody else or carried into the next restaurant.
        Records().Special->AddRend(slot++, id);
        Employ(id);
    }
    Records().Special->Save();
    // Whoever is merged away leaves the special to somebody else.
    Registry::Workers.GetEvolution(12)->ForceDestroy();
    // Raised by hand after the worker was destroyed, as a merge would do it. The special has to
    // find a new worker on this event alone.
    evtMergeHumanSuccess.Raise(Registry::Workers.Get(0));
    EXPECT_TRUE(Registry::Workers.GetEvolution(12));
    // They come along into the next restaurant.
    Records().Map.NextLevel();
    // The map moves on first and the records follow, and only then is the scene opened, so the
    // stars must come back from what was saved and not from workers who are still there.
    Records().NextMap();
    Open();
    OpenDoors();
    for (int id : {4, 12, 20}) EXPECT_TRUE(Registry::Workers.GetEvolution(id)) << id;
}

TEST_F(Specials, AreLookedForInChestsWhileNobodyIsLeftToChoose) {
    for (bool owned : {true, false}) {
        if (!owned)
            for (int id = 0; id < Count; id++) Cards()[id].Level = -1;
        Records().Special->Save();
        MainGameScene::S()->Show<UICollectionSpecial>();
        Driver::Pass(0.5);
        Touch(CanvasPlace(Driver::Find("UICollectionSpecial/stage")));
        Driver::Pass(0.5);
        EXPECT_EQ(Driver::Sees("toast"), owned);
        EXPECT_EQ(Driver::Sees("UIShop/chests"), !owned);
        Driver::Pass(3);
    }
    Picture("staff_from_chests");
}

// --- Who drops in.

TEST_F(Specials, GuestsOfHonourPayForAnAdAndComeAgain) {
    // Asks the manager each time and may return null. A guest who has left must not be reached
    // through an old pointer.
    auto rexmond = [] { return VipManager::S()->Present(TypeVip::Rexmond); };
    EXPECT_TRUE(Driver::PassUntil([&] { return rexmond() != nullptr; }, 900, 0.05));
    Driver::Pass(2);
    Picture("guest");
    EXPECT_TRUE(Driver::Read("btnRexmond").starts_with("🎬"));
    const double atFirst = rexmond()->Currency.Value;
    // The offer follows the stats while the guest stands there. The same value is taken off again,
    // so the later comparison with atFirst measures only the two rewards that are added there.
    Registry::Stats.AddStat({Stat::FoodProfit, 2});
    EXPECT_GT(rexmond()->Currency.Value, atFirst);  // as much as he will pay
    Registry::Stats.RemoveStat({Stat::FoodProfit, 2});
    ads->Next = FakeAds::Does::Fails;
    double before = Coins();
    Payments none;
    Registry::Stats.AddStat({Stat::GoldReward, 1});
    Registry::Stats.AddStat({Stat::OfferGoldReward, 100});
    rexmond()->Click();
    Driver::Pass(0.5);
    ASSERT_TRUE(rexmond());  // he has patience
    EXPECT_GT(rexmond()->Currency.Value, 1.5 * atFirst);
    ads->Next = FakeAds::Does::Rewards;
    // The event begins before the click that pays, so the same reward has to bring its points as
    // well as the coins.
    BeginEaster();
    rexmond()->Click();
    // Read after the click but before time passes, while the guest is still there; a moment later
    // he is gone. The coins are compared with "at least", since others may pay too.
    const double offered = rexmond()->Currency.Value;
    before = Coins();
    Driver::Pass(0.1);
    EXPECT_GE(Coins(), before + offered);
    EXPECT_EQ(Records().User.Currency[CurrencyType::Point2], DataManager::Live->GameConfig.BonusPoint);
    EXPECT_FALSE(rexmond() || Driver::Sees("btnRexmond"));
    EXPECT_TRUE(Driver::PassUntil([&] { return rexmond() != nullptr; }, 10, 0.05));  // with good equipment
}

TEST_F(Specials, TheFirstGuestOfHonourWaitsUntilThePlayerHasTime) {
    Forget(Lesson::Rexmond);
    MainGameScene::S()->Show<UIIntroduceSpecial>({12});
    auto rexmond = [] { return VipManager::S()->Present(TypeVip::Rexmond); };
    EXPECT_TRUE(Driver::PassUntil([&] { return rexmond() != nullptr; }, 900));
    // The guest has to wait well beyond his arrival while a window covers the restaurant, or the
    // lesson would have nobody to point at.
    Driver::Pass(100);
    MainGameScene::S()->Hide<UIIntroduceSpecial>();
    EXPECT_TRUE(Driver::PassUntil([] { return Driver::Sees("UITutorial/hand"); }, 20));
    ASSERT_TRUE(rexmond());
    rexmond()->Click();
    Driver::Pass(1);
    EXPECT_FALSE(rexmond());
    EXPECT_TRUE(ads->Shown.empty());  // the first time is free
    EXPECT_TRUE(Tutorials::S().IsComplete(Lesson::Rexmond));
}

TEST_F(Specials, WhatAGuestOfHonourOffersOutlastsTheVisit) {
    auto miner = [] { return VipManager::S()->Present(TypeVip::Miner); };
    evtOpenDish.Raise(Registry::Machines.Keys().front());
    EXPECT_TRUE(Driver::PassUntil([&] { return miner() != nullptr; }, 60, 0.05));
    Driver::Pass(1);
    Picture("miner");
    Touch(Driver::Find("gem"));
    Driver::Pass(1);
    Picture("diamonds");
    EXPECT_TRUE(Driver::Sees("UIRewards/btnNoAds"));
    // The purchase is reported while the offer is open, and the button has to disappear at once.
    // Reward is set back afterwards, so that the steps below go through ads again.
    Records().General.Reward = false;
    PostEvent<EventID::PurchaseRewardSuccess>(std::string("no ads"));
    EXPECT_FALSE(Driver::Sees("UIRewards/btnNoAds"));
    Records().General.Reward = true;
    ads->Next = FakeAds::Does::Fails;
    Driver::Tap("UIRewards/btnTake");
    Driver::Pass(1);
    ASSERT_TRUE(Driver::Sees("UIRewards/btnTake"));
    // The ad has failed and the miner leaves, yet the window and its offer remain. The next try
    // must pay exactly the promised diamonds, although there is no guest behind it any more.
    EXPECT_TRUE(Driver::PassUntil([&] { return !miner(); }, 300, 0.05));
    ads->Next = FakeAds::Does::Rewards;
    const double before = Records().User.Currency[CurrencyType::Diamond];
    Driver::Tap("UIRewards/btnTake");
    Driver::Pass(1);
    EXPECT_EQ(Records().User.Currency[CurrencyType::Diamond],
              before + DataManager::Live->GameConfig.CurrencyMiner);
    EXPECT_FALSE(Driver::Sees("UIRewards/btnTake"));
    // The next miner pays while he is there, for each new station.
    evtOpenDish.Raise(Registry::Machines.Keys().front());
    EXPECT_TRUE(Driver::PassUntil([&] { return miner() != nullptr; }, 60, 0.05));
    // Every other station brings more diamonds for a while, and keeps the miner here.
    const double each = miner()->Currency.Value;
    Driver::Pass(60);
    evtOpenDish.Raise(Registry::Machines.Keys().back());
    // The second station doubles the offer and fills up the miner's time again, which Part above
    // 0.9 shows after a minute of waiting. 70 seconds later the doubling has run out while he is
    // still there.
    EXPECT_EQ(miner()->Currency.Value, 2 * each);
    EXPECT_GT(miner()->Part(), 0.9f);
    Driver::Pass(70);
    ASSERT_TRUE(miner());
    EXPECT_EQ(miner()->Currency.Value, each);
    miner()->Click();
    Driver::Pass(1);
    EXPECT_FALSE(Driver::Sees("gem"));
}

TEST_F(Specials, EveryThirdRexmondMayBringAnAdWhenTurnedDown) {
    const std::string usual = RemoteValues::Get("ab_rexmund_inter_ads");
    RemoteValues::Set("ab_rexmund_inter_ads", "b");
    auto rexmond = [] { return VipManager::S()->Present(TypeVip::Rexmond); };
    for (int guest : {1, 2, 3}) {
        // Checked before each guest arrives, so it shows that turning down the first and the
        // second has opened no window; only the third may.
        EXPECT_FALSE(Driver::Sees("UIRewards/btnTake")) << guest;
        ASSERT_TRUE(Driver::PassUntil([&] { return rexmond() != nullptr; }, 900, 0.05));
        rexmond()->ForeDestroy();
        Driver::Pass(0.5);
    }
    Picture("again");
    ASSERT_TRUE(Driver::Sees("UIRewards/btnTake"));
    const double before = Coins();
    Driver::Tap("UIRewards/btnClose");
    Driver::Pass(0.1);
    // The whole list is compared: closing the window has shown this one ad and no other was shown
    // earlier in the test. Closing still pays, as the coins below show.
    EXPECT_EQ(ads->Shown, std::vector<std::string>{"I_RexmondAds"});
    EXPECT_GE(Coins(),
              before + DataManager::Live->GameConfig.RatioRexmondInterAds * Registry::Machines.AllCurrency());
    RemoteValues::Set("ab_rexmund_inter_ads", usual);

    // One who asks for his ad by himself does not wait for ever when there is none.
    const std::string asks = RemoteValues::Get("ab_rexmond");
    RemoteValues::Set("ab_rexmond", "b");
    ads->Next = FakeAds::Does::Fails;
    ASSERT_TRUE(Driver::PassUntil([&] { return rexmond() != nullptr; }, 900, 0.05));
    EXPECT_TRUE(Driver::PassUntil([&] { return !rexmond(); }, 600, 0.05));
    RemoteValues::Set("ab_rexmond", asks);
}

TEST_F(Specials, HelpersOfferThemselvesAndMayStayOnForAnAd) {
    const HelperSave& helper = Records().Helper;
    for (bool invited : {false, true}) {
        EXPECT_TRUE(Driver::PassUntil([] { return Driver::Sees("btnHelper"); }, 900, 0.05));
        Driver::Pass(3);
        Picture("offer");
        if (!invited) {  // the offer does not last, and comes again
            EXPECT_TRUE(Driver::PassUntil([] { return !Driver::Sees("btnHelper"); }, 60, 0.05));
            EXPECT_TRUE(Driver::PassUntil([] { return Driver::Sees("btnHelper"); }, 900, 0.05));
        }
        // The first round goes through the balloon and is closed again, the second through the
        // button, and it leaves the list open for the steps that follow.
        invited ? Driver::Tap("btnHelper") : Touch(Driver::Find("balloon/balloon"));
        Driver::Pass(1);
        Picture("helpers");
        if (!invited) Driver::Tap("UIHelper/btnClose");
    }
    const float profit = Registry::Stats[Stat::FoodProfit];
    Driver::Tap("UIHelper/items/cell0");
    Driver::Pass(1);
    Picture("helper");
    // One free invitation is set just before the tap, so this button must use it up instead of
    // showing an ad.
    Records().Helper.Free = 1;
    Driver::Tap("UIIntroduceSpecial/btnInvite");
    Driver::Pass(1);
    EXPECT_EQ(helper.Free, 0);
    EXPECT_TRUE(HelpersAtWork());
    EXPECT_GT(Registry::Stats[Stat::FoodProfit], profit);
    const DateTime until = helper.LastTimeExistSpecial;
    EXPECT_GT(until, DateTimeStatic::UtcNow());
    Driver::Pass(20);
    Picture("helps");
    // Starts the game again without moving the clock. The helper must come back once, with the
    // same end of his stay, so that reloading neither doubles him nor gives him more time.
    Open(DateTimeStatic::UtcNow());
    EXPECT_EQ(HelpersAtWork(), 1);
    EXPECT_EQ(helper.LastTimeExistSpecial, until);
    // The time is over, and the helper would like to stay.
    EXPECT_TRUE(Driver::PassUntil(&AsksToStay, 400, 0.05));
    Picture("stay");
    EXPECT_EQ(helper.CountHelper, 1);
    Touch(Driver::Find("helper"));
    Driver::Pass(1);
    Picture("ask");
    Driver::Tap("UIInfoHelper/btnAsk");
    Driver::Pass(1);
    EXPECT_TRUE(HelpersAtWork());
    // Each yes moves the end further away. When nobody answers later, the helper leaves, takes his
    // profit with him and the number of questions goes back to 0.
    EXPECT_GT(helper.LastTimeExistSpecial, until);
    // This time nobody answers.
    EXPECT_TRUE(Driver::PassUntil([&] { return !HelpersAtWork(); }, 400, 0.05));
    EXPECT_FLOAT_EQ(Registry::Stats[Stat::FoodProfit], profit);
    EXPECT_EQ(helper.CountHelper, 0);  // the next one may ask as often
}

TEST_F(Specials, HelpersAskFiveTimesAtMostAndNobodyWhoHasBoughtAdsAway) {
    for (bool paid : {false, true}) {
        Records().General.Reward = !paid;
        Records().General.Save();
        // The two rounds reach the same end by different ways: the first has asked five times
        // already, the second has asked nobody yet but plays for somebody without ads.
        Records().Helper.CountHelper = paid ? 0 : 5;
        Helpers::Invite(Helpers::Candidates().front(), {});
        ASSERT_TRUE(HelpersAtWork());
        // Stops at whichever comes first, the departure or the question. If the helper asked, he
        // would still be at work, and the next line would fail.
        EXPECT_TRUE(Driver::PassUntil([&] { return !HelpersAtWork() || AsksToStay(); }, 400, 0.05));
        EXPECT_FALSE(HelpersAtWork()) << paid;
    }
}

TEST_F(Specials, HelpersComeForAnAdWhenNoInvitationIsFree) {
    Records().Helper.Free = 0;
    int invited = 0;
    auto* scene = MainGameScene::S();
    scene->Show<UIIntroduceSpecial>({.Id = 6, .Star = 1, .Invite = Callback<>(scene, [&] { invited++; })});
    Driver::Pass(0.5);
    Driver::Tap("UIIntroduceSpecial/btnInviteAd");
    Driver::Pass(0.5);
    EXPECT_EQ(invited, 1);
    EXPECT_TRUE(Driver::PassUntil([] { return Driver::Sees("btnHelper"); }, 900, 0.05));
    Driver::Tap("btnHelper");
    Driver::Pass(1);
    Driver::Tap("UIHelper/items/cell0");
    EXPECT_TRUE(Driver::Sees("UIIntroduceSpecial/btnInviteAd"));
}

// The first balloon has gone by while a window was open.
TEST_F(Specials, HelpersAreThereWhenTheirLessonComesLate) {
    Forget(Lesson::UseHelper);
    Open();
    MainGameScene::S()->Show<UIIntroduceSpecial>({12});
    auto balloon = [] { return MainGameScene::S()->Host().Child("balloon") != nullptr; };
    EXPECT_TRUE(Driver::PassUntil(balloon, 300));
    // The balloon comes and goes while the window is open, so the lesson cannot rely on it. When
    // the window closes there still has to be a button to point at and a list behind it.
    EXPECT_TRUE(Driver::PassUntil([&] { return !balloon(); }, 60));
    MainGameScene::S()->Hide<UIIntroduceSpecial>();
    EXPECT_TRUE(Driver::PassUntil([] { return Driver::Sees("UITutorial/hand"); }, 20));
    Driver::Tap("btnHelper");
    Driver::Pass(1);
    EXPECT_TRUE(Driver::Sees("UIHelper/items/cell0"));
}

TEST_F(Specials, AreNotOutshoneByTheBoost) {
    // Measures the boost button against the special one, so it counts as grown only when it stands
    // out by more than three percent.
    auto grown = [] { return Driver::Find("btnBoost").Scale.x / Driver::Find("btnSpecial").Scale.x > 1.03f; };
    int alone = 0, both = 0;
    // Runs until the special button has called for 60 seconds, which makes 120 samples of half a
    // second, however long the pauses between them are. The limit of 5000 samples ends a run in
    // which it hardly ever calls.
    for (double called = 0; called < 60;) {
        Driver::Pass(0.5);
        const bool calls = UIMainGame::S()->Calls();
        if (calls) called += 0.5;
        (calls ? both : alone) += grown();
        ASSERT_LT(alone + both, 5000);
    }
    EXPECT_GT(alone, 0);
    EXPECT_LE(both, 2);  // it may still have been about to stop
}

// --- The shop.

TEST_F(Specials, ComeOutOfTheChestsOfTheSeason) {
    auto* scene = MainGameScene::S();
    // One key and plenty of diamonds: the first round can spend the key, and the second then has
    // none left and must pay with diamonds.
    Records().User.Keys[KeyType::Season] = 1;
    Records().User.Currency[CurrencyType::Diamond] = 10000;
    for (const char* button : {"buttonKey", "btnBuy"}) {
        Driver::Tap("btnSeason");
        Driver::Pass(1);
        Picture("shop");
        const double diamonds = Records().User.Currency[CurrencyType::Diamond];
        Driver::Tap("season/" + std::string(button));
        Driver::Pass(0.5);
        EXPECT_EQ(Records().User.Keys[KeyType::Season], 0);
        // Diamonds may fall only in the round that buys. In the round with the key, the comparison
        // has to be false on both sides.
        EXPECT_EQ(Records().User.Currency[CurrencyType::Diamond] < diamonds, button == std::string("btnBuy"));
        EXPECT_TRUE(Driver::Sees("UIChest"));
        // Raises a change of currency while the chest is open. The window must not answer it by
        // bringing back its key button.
        Records().User.IncreaseCurrency(CurrencyType::Coin, 1);  // guests go on paying
        EXPECT_FALSE(Driver::Sees("UIChest/buttonKey"));
        // Windows for cards come up between the chest's own steps, so each turn closes them first
        // and taps the chest only when no other window lies above it. The limit of 60 turns ends
        // the loop if the collect button never comes.
        for (int taps = 0; !Driver::Sees("btnCollect") && taps < 60; taps++) {
            Driver::Pass(1);
            for (const char* next : {"UIOpenSpecialNew/btnContinue", "UIOpenSpecialOld/btnContinue"})
                if (Driver::Sees(next)) Driver::Tap(next);
            if (scene->Open().size() == 1) Driver::Tap("btnOpenChest");
        }
        Driver::Tap("btnCollect");
        Driver::Pass(1);
        EXPECT_TRUE(Driver::Sees("UIShop"));
        scene->Hide<UIShop>();
        Driver::Pass(0.5);
    }
}
