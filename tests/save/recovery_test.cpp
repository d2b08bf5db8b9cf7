// What a player finds again when the file with the progress is damaged.
#include "save/recovery.h"
#include "save/events/daily_save.h"

#include <unistd.h>

#include <cstdlib>
#include <filesystem>
#include <fstream>

#include "platform/devices/files.h"
#include "save/fixture.h"
#include "save/general_save.h"
#include "save/machines_save.h"
#include "save/map_save.h"
#include "save/purse/boost_save.h"
#include "save/purse/user_save.h"
#include "save/shop/chests_save.h"
#include "save/staff/helper_save.h"
#include "save/staff/humans_save.h"
#include "save/staff/special_save.h"
#include "save/time_save.h"
#include "save/tutorial_save.h"
#include "save/upgrades_save.h"

namespace {
namespace fs = std::filesystem;

// Every test begins with a store of its own on disk and a state that can be recognised later: 77
// diamonds, machine 0 open, Ann on the staff and 5 for Rend[1]. MakeCopy comes last in the
// constructor, since the copy is to hold all of this.
class RecoveryTest : public RecordsTest {
  protected:
    RecoveryTest() {
        Recovery::TakeReport();  // of the tests before
        Store::Open(path);
        Start();
        Records().User.Init(1);
        Records().User.AddCurrency(CurrencyType::Diamond, 77, "", "");
        Records().Map.InitLevel();
        Records().Machine->Get(0).Open();
        Records().Human->GetHuman(HumanType::Staff, "Ann");
        Records().Special->AddRend(1, 5);
        Records().MakeCopy();
    }
    ~RecoveryTest() override {
        Store::Close();
        Recovery::TakeReport();
        Log::ClearErrors();
        fs::remove_all(folder);
    }
    // Joins the raw data of all records, so one comparison also notices a change in a record that
    // no test names.
    static std::string Texts() {
        std::string all;
        for (const auto& record : Records().All()) all += DatasaveManager::GetFileRawData(*record) + "\n";
        return all;
    }
    // Writes past the record itself, straight into its row: the row is still there, but its
    // content is no longer what the record saved.
    static void Damage(const std::string& record) {
        Store::Set("com.tavrin.zestoria/Save/" + record, "damaged");
    }
    void Restart() {
        Store::Close();
        Store::Open(path);
        Start();
    }

    // Must stay above path, which is built from it: members are initialised in the order of their
    // declaration. The process id keeps test runs at the same time out of each other's files.
    const fs::path folder = testing::TempDir() + "recovery" + std::to_string(getpid());
    const std::string path = folder / "progress.db";
};
}  // namespace

// Wherever the file is damaged: all is there again, for the copy holds the same.
TEST_F(RecoveryTest, NoDamagedBitChangesWhatThePlayerHas) {
    Store::Close();
    const std::string sound = Files::Read(path).value(), copy = Files::Read(path + ".copy").value(),
                      before = Texts();
    // More rounds can be asked for from outside. A text that is no number gives 0 rounds, and then
    // the last check of this test fails.
    const char* asked = std::getenv("ZESTORIA_ROUNDS");
    int mended = 0;
    for (int round = 0; round < (asked ? std::atoi(asked) : 40); round++) {
        std::string damaged = sound;
        auto at = static_cast<size_t>(Random::IntBelow(0, static_cast<int>(sound.size())));
        // Flips one bit, so the byte surely differs: with bit 3, 0x41 becomes 0x49.
        damaged[at] = static_cast<char>(damaged[at] ^ (1 << Random::IntBelow(0, 8)));
        std::ofstream(path, std::ios::binary) << damaged;
        // Both files are written anew, so no round builds on what the one before has mended. Each
        // stream closes at the end of its statement, before the store opens the file.
        std::ofstream(path + ".copy", std::ios::binary) << copy;
        SCOPED_TRACE("Byte " + std::to_string(at));
        ASSERT_NO_THROW(Store::Open(path));
        Start();
        EXPECT_EQ(Texts(), before);
        Recovery::Report report = Recovery::TakeReport();
        // The text after << is only put together when the check fails, so Lost[0] is not touched
        // while the list is empty.
        EXPECT_TRUE(report.Lost.empty()) << report.Lost[0];
        mended += !report.Empty();
        Store::Close();
    }
    // A single round may end with an empty report, but if all did, the test would have shown
    // nothing about mending.
    EXPECT_GT(mended, 0);
}

// While the copy is of the same level, the damaged record alone is taken from it. After a move
// Special can still come back alone, but Human, User or Map take everything back to the copy.
TEST_F(RecoveryTest, ARecordComesBackAloneOnlyFromTheSameRestaurant) {
    struct Case {
        const char* Damaged;
        bool Moved, All;
    };
    for (auto [damaged, moved, all] : std::initializer_list<Case>{{"User", false, false},
                                                                  {"Map", false, false},
                                                                  {"Special", true, false},
                                                                  {"Human", true, true},
                                                                  {"User", true, true},
                                                                  {"Map", true, true}}) {
        SCOPED_TRACE(std::string(damaged) + (moved ? ", moved" : ""));
        Records().MakeCopy();
        const int level = Records().Map.Level;
        if (moved) {
            ASSERT_TRUE(Records().Map.NextLevel());
            Records().NextMap();
        }
        // Received after the copy was made, so it shows which state won: it stays rewarded if one
        // record came back, and is open again if all did.
        Records().DailyLotto.Recive();
        Damage(damaged);
        Restart();
        Recovery::Report report = Recovery::TakeReport();
        EXPECT_EQ(report.All, all);
        // Names are listed only for records that came back alone; when everything did, the list is
        // empty and All says so.
        EXPECT_EQ(report.Restored, all ? std::vector<std::string>() : std::vector<std::string>{damaged});
        // If the copy was made on level 0 and the player moved to 1, a damaged Special leaves him
        // on 1, a damaged Map puts him back on 0.
        EXPECT_EQ(Records().Map.Level, level + (moved && !all));
        EXPECT_EQ(Records().User.Currency[CurrencyType::Diamond], 77);
        EXPECT_EQ(Records().Special->Rend[1], 5);
        EXPECT_EQ(Records().DailyLotto.Rewarded, !all);
        Restart();  // and all is well again
        EXPECT_TRUE(Recovery::TakeReport().Empty());
        if (all) Records().DailyLotto.Clear();
        // The copy of the next round must hold a lotto not yet received, or the check of Rewarded
        // would prove nothing there.
        Records().DailyLotto.Rewarded = false;
        Records().DailyLotto.Save();
    }
}

// The rows by which the records are found.
TEST_F(RecoveryTest, ChangedSettingsLoseNothing) {
    const std::string password = Store::GetText("SavePassword");
    // These run one after the other on the same store, so each change meets what the recovery from
    // the one before has left.
    const std::function<void()> changes[] = {
        [] { Store::Set("SavePassword", "XYZ"); }, [] { Store::Remove("SavePassword"); },
        [] { Store::Set("SavePath", "com.tavrin.zestorib"); }, [] { Store::Remove("SavePath"); },
        [] { Store::Remove("com.tavrin.zestoria/Save/Map"); }};
    Records().Map.NextLevel();
    Records().NextMap();
    Records().MakeCopy();
    for (auto& change : changes) {
        // This diamond is saved but not in the copy, so going back to the copy as a whole would
        // show in the texts.
        Records().User.AddCurrency(CurrencyType::Diamond, 1, "", "");
        Records().User.Save();
        const std::string before = Texts();
        change();
        Restart();
        EXPECT_EQ(Texts(), before);
        EXPECT_FALSE(Recovery::TakeReport().All);
        // It is not enough that the records can be read again: the row with the password must be
        // back as well.
        EXPECT_EQ(Store::GetText("SavePassword"), password);
    }
}

TEST_F(RecoveryTest, WithoutACopyNothingIsThrownAway) {
    fs::remove(path + ".copy");
    Damage("User");
    Restart();
    // With nothing to take it from, the record is reported as lost by name, while the others keep
    // what they had. The next start has nothing more to report.
    EXPECT_EQ(Recovery::TakeReport().Lost, std::vector<std::string>{"User"});
    EXPECT_TRUE(Records().Machine->Get(0).IsOpen);
    Restart();
    EXPECT_TRUE(Recovery::TakeReport().Empty());

    Store::Set("SavePassword", "XYZ");
    // Now one row does open with the changed password and even begins like a record. That must not
    // pass for the right password, so the search ends with an exception instead of a choice.
    Store::Set("com.tavrin.zestoria/Save/Map", SimpleEncoder("XYZ").Encode("{ by chance"));
    Store::Close();
    Store::Open(path);
    EXPECT_THROW(Recovery::FindRecords(), std::runtime_error);
    EXPECT_THROW(Recovery::FindRecords(), std::runtime_error);  // also the next time
}

// Reset and deletion are for good.
TEST_F(RecoveryTest, WhatThePlayerForgetsStaysForgotten) {
    Records().Clear();
    Records().Load();
    EXPECT_EQ(Records().User.Currency[CurrencyType::Diamond], 0);
    // The copy from the constructor held 77 diamonds. Damage after the reset would bring them back
    // if that copy were still used.
    Damage("User");
    Restart();
    EXPECT_EQ(Records().User.Currency[CurrencyType::Diamond], 0);
    EXPECT_TRUE(Records().Machine->Dictionary.Empty());
}
