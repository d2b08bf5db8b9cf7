// A whole year of events: somebody comes by every few days, and plays with whatever has a badge.
#include "game/player.h"
#include "save/map_save.h"

namespace {
class Visits : public PlayerTest {
  protected:
    void SetUp() override {
        if (!std::getenv("ZESTORIA_HOURS")) GTEST_SKIP() << "takes hours of play";
        PlayerTest::SetUp();
        KnowAllLessons();
        holds = 1.5;
        Records().Map.Zone = 1;
        Records().Map.Level = 2;
        Records().Map.NextLevel();
        Records().NextMap();
    }
    void TearDown() override {
        // GoogleTest calls TearDown even after a skip in SetUp; PlayerTest::SetUp has not run
        // then, so there is nothing to take down.
        if (!IsSkipped()) PlayerTest::TearDown();
    }
};
}  // namespace

TEST_F(Visits, OfAYearAlwaysFindAWayBack) {
    std::set<std::string> seen;
    // Days 0, 3 and so on up to 363 make 122 visits.
    for (int day = 0; day < 364; day += 3) {
        Open(DateTime::Utc(2026, 12, 14, 12).AddDays(day));
        Driver::Pass(4, Frame);
        Leave();
        for (const std::string& name : Calling()) {
            if (!Open(name)) continue;
            seen.insert(name);
            LookThrough();
            // What is streamed is evaluated only when the assertion fails, so the comma takes the
            // picture just then and passes on the name.
            ASSERT_TRUE(MainGameScene::S() && MainGameScene::S()->Open().empty())
                << (Picture("stuck"), name) << " on day " << day;
        }
    }
    EXPECT_GT(seen.size(), 6u);
}
