// How long an ordinary player needs for the restaurants of the later countries, with what he has won by then.
#include "core/date_time.h"
#include "game/player.h"
#include "save/collection_save.h"
#include "save/creative_save.h"
#include "save/map_save.h"
#include "save/special_save.h"

namespace {
constexpr int Countries = 7;  // restaurants in each

class Journey : public PlayerTest, public testing::WithParamInterface<int> {
  protected:
    void SetUp() override {
        if (!std::getenv("ZESTORIA_HOURS")) GTEST_SKIP() << "takes hours of play";
        PlayerTest::SetUp();
        holds = 2.5;
    }
    void TearDown() override {
        if (!IsSkipped()) PlayerTest::TearDown();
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
        for (int lesson = 1; lesson < 300; lesson++) Records().Tutorial.Complete.push_back(lesson);
        Records().Tutorial.Save();
        Records().Map.Zone = (map - 1) / Countries;
        Records().Map.Level = (map - 1) % Countries;
        Collect(map / Countries);
        Records().Map.NextLevel();
        Records().NextMap();
        Open();
    }

    static int Owned() {
        int all = static_cast<int>(std::ranges::count(Records().Upgrade->Bought, true));
        for (const Machines* station : Registry::Machines.Values()) all += station->Data.Level + 1;
        return all;
    }
};
}  // namespace

// Four visits of ten minutes a day, without an ad.
TEST_P(Journey, TakesAFewDaysInEachRestaurant) {
    const int map = GetParam();
    Enter(map);
    double minutes = 0, longest = 0;  // longest: seconds without anything bought
    for (bool finished = false; !finished;) {
        const double came = Time::Real();
        double bought = came;
        int owned = Owned();
        auto look = [&] {
            Driver::Pass(8, Frame);
            Mind();
            if (std::exchange(owned, Owned()) != owned) bought = Time::Real();
            longest = std::max(longest, Time::Real() - bought);
            return Records().Map.Zone * Countries + Records().Map.Level != map;
        };
        finished = ActUntil(look, 10);
        minutes += (Time::Real() - came) / 60;
        ASSERT_LT(minutes, 300) << (Picture("stuck"), Driver::ReadAll());
        if (!finished) Open(DateTimeStatic::UtcNow().AddSeconds(350 * 60));
    }
    std::cout << Format("{0}.{1}: {2:0} minutes, {3:0} seconds between two purchases at most\n",
                        {map / Countries, map % Countries, minutes, longest});
    const double wanted = 70 + 9 * (map % Countries);
    EXPECT_NEAR(minutes, wanted, wanted * 0.3);
    EXPECT_LT(longest, 6 * 60);
}

// The first and the last of each country; nothing follows on the very last.
INSTANTIATE_TEST_SUITE_P(Later, Journey, testing::Values(14, 20, 21, 27, 28, 34, 35, 40));
