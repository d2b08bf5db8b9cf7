// How long an ordinary player needs for the restaurants of the later countries, with what is won by then.
#include "app/screens/requests/boosts.h"
#include "app/screens/requests/shop.h"
#include "core/date_time.h"
#include "game/player.h"
#include "restaurant/world.h"
#include "save/creative_save.h"
#include "save/map_save.h"
#include "save/remote_values.h"
#include "save/shop/shop_save.h"
#include "save/staff/collection_save.h"
#include "save/staff/special_save.h"

namespace {
constexpr int Countries = 7;  // restaurants in each

class Later : public PlayerTest {
  protected:
    void SetUp() override {
        if (!std::getenv("ZESTORIA_HOURS")) GTEST_SKIP() << "takes hours of play";
        PlayerTest::SetUp();
        holds = 2.5;
        calendar = RemoteValues::Get("EventLoop");
        RemoteValues::Keep("EventLoop", R"({"StartDate":"01-05-2026 00:00:00","Events":[)"
                                        R"({"Name":"Jerwelry","Duration":60}],"Specials":[]})");
    }
    void TearDown() override {
        if (IsSkipped()) return;
        RemoteValues::Set("EventLoop", calendar);
        PlayerTest::TearDown();
    }

    // As after a month with four visits a day, and some more with each further country.
    static void Collect(int country) {
        const DatabaseManager& tables = *DataManager::Base;
        for (auto& [id, piece] : Records().Collection->Equipment) {
            constexpr std::array first{7, 6, 5, 3, 1};  // by rarity
            const auto& rarity = CollectionSave::RarityOf(id)->Rarity;
            piece.Level = std::min(first[static_cast<size_t>(rarity)] + country - 2, 9);
        }
        Records().Collection->Save();
        int stars = 2 * country;
        for (int special : {0, 2, 5}) {  // who play at a tap
            HumanSave& card = *Records().Special->Dictionary.Find(special);
            card.SetLevel(0);
            card.MilestoneStar = (stars - 1) / 5;
            card.Star = (stars - 1) % 5 + 1;
        }
        for (int slot = 0; int special : {0, 2, 5}) Records().Special->AddRend(slot++, special);
        Records().Special->Save();
        int dishes = 6 * country - 3;
        for (const auto& [id, row] : tables.Dish.Dictionary)
            if (dishes-- > 0) Records().CollectionDish.ReciveReward(id);
        Records().CollectionDish.Rewards.Clear();
        Records().CollectionDish.Save();
    }

    static void Enter(int map) {
        KnowAllLessons();
        Records().Map.Zone = (map - 1) / Countries;
        Records().Map.Level = (map - 1) % Countries;
        Collect(map / Countries);
        Records().Map.NextLevel();
        Records().NextMap();
        Open();
    }

    static int MapNow() { return Records().Map.Zone * Countries + Records().Map.Level; }
    static int Owned() {
        int all = static_cast<int>(std::ranges::count(Records().Upgrade->Bought, true));
        for (const Machines* station : Registry::Machines.Values()) all += station->Data.Level + 1;
        return all;
    }
    // An hour brings some 230 at first, and more with what the player owns by then: a ladder of fourteen days
    // still lasts for most of them.
    static void ExpectPoints(double minutes) {
        const double hourly = Records().User.Currency[CurrencyType::Point] / minutes * 60;
        double ladder = 0;
        for (const auto& step : DataManager::Base->Valentine.Packs) ladder += step.Milestone;
        std::cout << Format("{0:0} points an hour\n", {hourly});
        EXPECT_GT(hourly, 170);
        EXPECT_GT(ladder / hourly, 7.5);  // days of an hour
    }

    // Whatever a shelf sells: piles of coins, or boosts.
    static void Buy(const std::string& button) {
        Object& thing = Driver::Find(button);
        if (auto* list = thing.GetAbove<ScrollView>())
            list->SetOffset(list->Offset() + CanvasPlace(thing).y - CanvasSize.y / 2);
        Driver::Pass(0.1, Frame);
        Touch(thing);
        Leave();
    }

    std::string calendar;
};
class Journey : public Later, public testing::WithParamInterface<int> {};
}  // namespace

// Four visits of ten minutes a day, without an ad.
TEST_P(Journey, TakesAFewDaysInEachRestaurant) {
    const int map = GetParam();
    Enter(map);
    double minutes = 0;
    Waits waits;
    for (bool finished = false; !finished;) {
        const double came = waits.Since = Time::Real();
        auto look = [&] {
            Driver::Pass(8, Frame);
            Mind();
            waits.Look();
            return MapNow() != map;
        };
        finished = ActUntil(look, 10);
        minutes += (Time::Real() - came) / 60;
        ASSERT_LT(minutes, 300) << (Picture("stuck"), Driver::ReadAll());
        if (!finished) Open(DateTimeStatic::UtcNow().AddSeconds(350 * 60));
    }
    std::cout << Format("{0}.{1}: {2:0} minutes, waits of {3:0} s at most\n",
                        {map / Countries, map % Countries, minutes, waits.Longest});
    const double wanted = 78 + 12 * (map % Countries);
    EXPECT_NEAR(minutes, wanted, wanted * 0.3);
    EXPECT_LT(waits.Longest, 4 * 60);
    ExpectPoints(minutes);
}

// The first and the last of each country; nothing follows on the very last.
INSTANTIATE_TEST_SUITE_P(Later, Journey, testing::Values(14, 20, 21, 27, 28, 34, 35, 40));

// All that nine days of an hour each have brought for nothing goes into one more hour: both boosts, and a
// pile of coins whenever the purse is empty.
TEST_F(Later, AnHourWithAllSavedDiamondsFinishesThreeRestaurantsAtMost) {
    constexpr int first = 9;
    Enter(first);
    double& diamonds = Records().User.Currency[CurrencyType::Diamond];
    diamonds = 630;
    const auto& rows = DataManager::Base->Boost.List;
    const auto runs = [](int boost) { return Records().Shop.Boosts[boost].TimeBoost() > TimeSpan{}; };
    ActUntil(
        [&] {
            if (!MainGameScene::S() || !MainGameScene::S()->Open().empty()) return false;
            Mind();
            if (!Registry::Machines.CheckAllMachine(0) && Owned() < 10)
                return false;  // it has to earn something
            for (int boost : {2, 1})
                if (!runs(boost) && diamonds >= rows[1].Price + (boost == 2 ? rows[2].Price : 0)) {
                    MainGameScene::S()->Show<UIOperation>();
                    Driver::Pass(0.3, Frame);
                    Buy("operationItems/cell" + std::to_string(boost - 1) + "/btnBuy");
                }
            const int owned = Owned();
            BuyCheapest();
            if (Owned() == owned && !CanRenovate() && diamonds >= rows[0].Price &&
                (runs(2) || diamonds < rows[2].Price)) {
                MainGameScene::S()->Show<UIShop>({ShopStatus::Boost});
                Driver::Pass(0.3, Frame);
                Buy("UIShop/boosts/items/cell0/btnBuy");
            }
            return false;
        },
        60);
    std::cout << Format("{0} restaurants in an hour\n", {MapNow() - first});
    EXPECT_GE(MapNow(), first + 2);
    EXPECT_LE(MapNow(), first + 3);
}

// In a house where nothing is left to buy, with all pieces at their best.
TEST_F(Later, EquipmentForTipsForCookingAndForWalkingBringsAFairShareEach) {
    Enter(18);
    for (auto& [id, piece] : Records().Collection->Equipment) piece.Level = 9;
    Records().Collection->Save();
    Open();
    Leave();
    BuyAllUpgrades();
    FinishStations();
    OpenBoxes();
    const auto earn = [] {
        const double before = Coins();
        for (int second = 0; second < 3600; second += 10) {
            Driver::Pass(10, 0.05);
            TakeTips();
        }
        return Coins() - before;
    };
    Driver::Pass(60, 0.05);
    const double all = earn();
    for (const std::vector<Stat>& kind :
         std::initializer_list<std::vector<Stat>>{{Stat::TipChance, Stat::TipValue},
                                                  {Stat::CookingTime, Stat::MachineSpeed},
                                                  {Stat::WorkerSpeed}}) {
        std::vector<int> pieces;
        for (const auto& [id, piece] : DataManager::Base->ZoneUniverse.LevelMode().Equipment)
            if (std::ranges::count(kind, piece.Stat)) pieces.push_back(id);
        for (int id : pieces) Registry::Stats.UnEquip(id);
        const double more = all / earn() - 1;
        for (int id : pieces) Registry::Stats.Equip(id);
        std::cout << Format("{0}: {1:0}% more\n", {EnumName(kind.front()), more * 100});
        EXPECT_GT(more, 0.1) << EnumName(kind.front());
        EXPECT_LT(more, 0.6) << EnumName(kind.front());
    }
}
