// The disk below the player's file fails for a moment, wherever the game is just then.
#include <filesystem>

#include "failing_disk.h"
#include "game/fixture.h"

namespace {
class Disk : public GameTest {
  protected:
    void TearDown() override {
        Log::ClearErrors();  // it says that something could not be written
        GameTest::TearDown();
    }
    static void Leave() {
        Program::Stop();
        Store::Close();
    }
    static double Coins() { return Records().User.Balance(CurrencyType::Coin); }
};
}  // namespace

TEST_F(Disk, MayFailAnywhereInAStartAndInPlay) {
    // It recovers before the game would refuse to start.
    const std::filesystem::path folder = testing::TempDir() + "disk" + std::to_string(getpid());
    std::filesystem::create_directories(folder);
    const std::string path = folder / "progress.db";
    Leave();
    Store::Open(path);
    Open();
    KnowFirstSteps();
    double coins = Coins();
    Leave();
    FailingDisk disk;
    int played = 0;
    bool failed = true;
    for (int sound = 0, step = 1; failed; sound += step++) {
        SCOPED_TRACE(sound);
        disk.Fail(sound, 3);
        Store::Open(path);
        Open();
        Driver::Pass(5);
        Records().User.AddCurrency(CurrencyType::Coin, 1, "", "");
        Records().User.Save();
        Driver::Pass(5);
        coins = Coins();
        played++;
        Leave();
        failed = disk.HasFailed();
        disk.Fail(FailingDisk::Never);
        Store::Open(path);
        Open();
        EXPECT_EQ(Coins(), coins);
        coins = Coins();
        Leave();
    }
    EXPECT_GT(played, 10);
    std::filesystem::remove_all(folder);
    Store::Open("");
    Open();
}
