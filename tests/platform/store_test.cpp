/*
 * Puts the key-value store, which lies in an SQLite file, through killed writers, full and failing
 * disks, locks, damage and changed file rights, and checks the plain file helpers as well. Store
 * is static and has one file open at a time, so tests open, write, close and open again in turn.
 * Many change "a" and "b" in one batch: if the two differ later, a batch was torn. Stored() reads
 * them through its own connection and so sees what is in the file, not what the store remembers.
 * Forked children play the other processes.
 */
#include "platform/devices/store.h"

#include <gtest/gtest.h>
#include <sqlite3.h>
#include <sys/resource.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <csignal>
#include <filesystem>
#include <fstream>
#include <functional>

#include "failing_disk.h"
#include "platform/devices/files.h"
#include "platform/devices/store_file.h"
#include "platform/log.h"
#include "platform/random.h"

namespace {
namespace fs = std::filesystem;

// A store in a folder of its own.
class StoredFile : public testing::Test {
  protected:
    StoredFile() { fs::create_directories(folder); }
    ~StoredFile() override {
        // The file is closed before its folder goes, and the log is emptied because some tests
        // count its lines.
        Store::Close();
        fs::remove_all(folder);
        Log::ClearErrors();
    }
    // Gives the message of a failed Open(), or an empty text when it worked. In that case the
    // store is left open and the caller has to close it.
    std::string Refusal() {
        try {
            Store::Open(path);
        } catch (const std::exception& error) {
            return error.what();
        }
        return "";
    }
    // Two values that are always changed together.
    static void SetBoth(int value) {
        // Both values are taken together when the batch goes out of scope at the end.
        Store::Batch batch;
        Store::Set("a", value);
        Store::Set("b", value);
    }
    // What another program reads in the file, or -1 when the two differ.
    int Stored() {
        sqlite3* database = nullptr;
        int value = -1;
        // Without the flag to create, a missing file stays missing and the answer is -1.
        sqlite3_open_v2(path.c_str(), &database, SQLITE_OPEN_READWRITE, nullptr);
        // With 1 and 2 stored, HAVING drops the only row, the callback is not called and the value
        // stays -1.
        sqlite3_exec(
            database, "SELECT max(value) FROM entry WHERE key IN ('a', 'b') HAVING min(value) = max(value)",
            [](void* to, int, char** row, char**) {
                *static_cast<int*>(to) = std::atoi(row[0]);
                return 0;
            },
            &value, nullptr);
        sqlite3_close(database);
        return value;
    }
    void Execute(const char* text) {
        sqlite3* database = nullptr;
        // Creates the file if there is none, which the damage "of another program" relies on.
        sqlite3_open(path.c_str(), &database);
        ASSERT_EQ(sqlite3_exec(database, text, nullptr, nullptr, nullptr), SQLITE_OK);
        sqlite3_close(database);
    }

    // Declared before the path that is built from it, since members are initialized in this order.
    // The process number keeps parallel runs apart.
    const fs::path folder = testing::TempDir() + "store-file" + std::to_string(getpid());
    const std::string path = folder / "a.db";
};
}  // namespace

TEST(Store, AnswersByKind) {
    Store::Open("");
    Store::Set("text", "3");
    Store::Set("whole", 3);
    // A text is not read as a number even if it looks like one, so the fallback of 7 comes back.
    EXPECT_EQ(Store::GetInt("text", 7), 7);
    EXPECT_EQ(Store::GetFloat("whole"), 3);
    // The length is given, so the zero byte in the middle belongs to the value and must survive.
    Store::Set("text", std::string("a\0b", 3));
    EXPECT_EQ(Store::GetText("text").size(), 3u);
    Store::Remove("whole");
    EXPECT_FALSE(Store::Has("whole"));
    Store::Close();
}

TEST(Store, KeepsNothingOfABatchThatThrows) {
    Store::Open("");
    Store::Set("old", 1);
    auto fail = [](bool whole) {
        Store::Batch inner;
        Store::Set("old", 2);
        Store::Set("new", 2);
        // Leaves the scope of the inner batch by an exception, which undoes both of its values.
        if (whole) throw std::runtime_error("half done");
    };
    {
        Store::Batch outer;
        Store::Set("outer", 1);
        EXPECT_ANY_THROW(fail(true));
        // The inner batch is already undone here while the outer one goes on and still takes
        // values.
        EXPECT_EQ(Store::GetInt("old"), 1);
        Store::Set("after", 1);
    }
    // Each of the three is 1: the old value came back, and the outer batch kept what was set
    // before and after the failure.
    EXPECT_EQ(Store::GetInt("old") + Store::GetInt("outer") + Store::GetInt("after"), 3);
    EXPECT_FALSE(Store::Has("new"));
    EXPECT_TRUE(Store::TakeUndone());
    // Asking takes the mark away, so a second question gets false.
    EXPECT_FALSE(Store::TakeUndone());
    fail(false);
    EXPECT_EQ(Store::GetInt("new"), 2);
    Store::Close();
}

TEST(Store, SaysWhyItCannotOpen) {
    // /dev/null is no folder, so no file can be made below it.
    EXPECT_THROW(Store::Open("/dev/null/progress.db"), std::runtime_error);
}

// Two values are always changed together; whenever the writer dies, both are equal and not older than what he
// told.
TEST(Store, SurvivesAKillAtAnyMoment) {
    const std::string folder = testing::TempDir() + "store" + std::to_string(getpid()),
                      path = folder + "/a.db";
    int64_t last = 0;
    for (int round = 0; round < 10; round++) {
        int told[2];
        ASSERT_EQ(pipe(told), 0);
        pid_t writer = fork();
        if (writer == 0) {
            Store::Open(path);
            // Goes on after the number found in the file, so values grow over all rounds.
            for (int64_t i = Store::GetInt("a") + 1;; i++) {
                {
                    Store::Batch batch;
                    Store::Set("a", i);
                    Store::Set("b", i);
                }
                // Told only after the batch has closed, so every number in the pipe must be found
                // in the file later.
                if (write(told[1], &i, sizeof(i)) < 0) _exit(1);
            }
        }
        // The parent must give up its own writing end, or the last read below would wait for ever
        // after the child's death.
        close(told[1]);
        // Waits until this round has stored something new before the kill.
        int64_t heard = 0;
        while (heard < last + 1) ASSERT_GT(read(told[0], &heard, sizeof(heard)), 0);
        // Up to 3 ms of chance make the kill fall at different moments of a write.
        usleep(static_cast<useconds_t>(Random::IntBelow(0, 3000)));
        kill(writer, SIGKILL);
        waitpid(writer, nullptr, 0);
        // Empties the pipe, so that the last number told before the death remains.
        while (read(told[0], &heard, sizeof(heard)) > 0) {
        }
        close(told[0]);
        Store::Open(path);
        last = Store::GetInt("a");
        EXPECT_EQ(Store::GetInt("b"), last);
        // The file may be ahead: killed after batch 42 closed but before telling, the writer was
        // last heard at 41.
        EXPECT_GE(last, heard);
        Store::Close();
    }
    std::filesystem::remove_all(folder);
}

// The file stays as it was, and then takes all at once.
TEST_F(StoredFile, WhatCannotBeWrittenIsKeptAndWrittenTogether) {
    Store::Open(path);
    SetBoth(1);
    rlimit limit{};
    getrlimit(RLIMIT_FSIZE, &limit);
    // No file of this process may grow past the present length of the write-ahead log, which acts
    // like a full disk.
    rlimit full{fs::file_size(path + "-wal"), limit.rlim_max};
    setrlimit(RLIMIT_FSIZE, &full);
    SetBoth(2);
    Store::Set("a", std::string(20'000, 'x'));
    // A thousand more changes fail to reach the file, yet the log below must hold a single line.
    for (int i = 0; i < 1000; i++) Store::Set("c", i);
    setrlimit(RLIMIT_FSIZE, &limit);
    EXPECT_TRUE(Store::IsBehind());
    EXPECT_EQ(std::ranges::count(Log::Errors(), '\n'), 1) << Log::Errors();
    // The file still has the old pair while the store already answers with the new values from
    // memory.
    EXPECT_EQ(Stored(), 1);
    EXPECT_EQ(Store::GetInt("b"), 2);
    EXPECT_EQ(Store::GetInt("c"), 999);
    EXPECT_FALSE(Store::MakeCopy());
    // Makes the two equal again, since Stored() would otherwise answer -1.
    Store::Set("a", 2);
    usleep(1'000'000);
    Store::Retry();
    EXPECT_FALSE(Store::IsBehind());
    EXPECT_EQ(Stored(), 2);
}

TEST_F(StoredFile, AProgramThatHoldsItDoesNotStopTheGame) {
    Store::Open(path);
    SetBoth(1);
    sqlite3* other = nullptr;
    sqlite3_open(path.c_str(), &other);
    // Takes SQLite's write lock at once and holds it, so others can read but not write.
    sqlite3_exec(other, "BEGIN IMMEDIATE", nullptr, nullptr, nullptr);
    auto start = std::chrono::steady_clock::now();
    for (int i = 2; i < 50; i++) SetBoth(i);
    // 48 batches in less than half a second leave no room for a long wait at each one.
    EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::milliseconds(500));
    sqlite3_exec(other, "COMMIT", nullptr, nullptr, nullptr);
    sqlite3_close(other);
    EXPECT_EQ(Stored(), 1);
    // Closing writes what had to wait, and the last pair is 49.
    Store::Close();
    EXPECT_EQ(Stored(), 49);
}

TEST_F(StoredFile, ASecondProgramIsRefused) {
    Store::Open(path);
    pid_t second = fork();
    if (second == 0) {
        // The lock of the first one goes on, whatever becomes of the second.
        bool refused = false;
        try {
            // Uses StoreFile directly, because the child inherited a Store that is already open.
            StoreFile again(path);
        } catch (const std::exception& error) {
            refused = error.what() == std::string("Zestoria is already running.");
        }
        // Ends the child without destructors; the fixture's would remove the folder the parent
        // still uses.
        _exit(refused ? 0 : 1);
    }
    int status = 1;
    waitpid(second, &status, 0);
    EXPECT_EQ(status, 0);
    Store::Close();
    EXPECT_EQ(Refusal(), "");
}

TEST_F(StoredFile, TheCopyTakesThePlaceOfADamagedOne) {
    // Opened for reading and writing, the file is not emptied, so only the bytes from that place
    // on are replaced.
    auto overwrite = [&](std::streamoff at, const std::string& by) {
        std::fstream(path, std::ios::in | std::ios::out | std::ios::binary).seekp(at) << by;
    };
    struct Damage {
        const char* Name;
        bool LeavesSomething;  // that only the player may throw away
        std::function<void()> Do;
    };
    const Damage damages[] = {
        {"overwritten", true, [&] { overwrite(4096, std::string(8192, '?')); }},
        {"no database", true, [&] { overwrite(0, "nothing"); }},
        {"cut", true, [&] { fs::resize_file(path, 5000); }},
        {"empty", false, [&] { fs::resize_file(path, 0); }},
        {"without entries", false, [&] { Execute("DELETE FROM entry"); }},
        {"of another program", true,
         [&] {
             fs::remove(path);
             Execute("CREATE TABLE entry (name, age)");
         }},
    };
    int damaged = 0;
    for (auto& [name, leavesSomething, damage] : damages) {
        SCOPED_TRACE(name);
        fs::remove(path);
        ASSERT_EQ(Refusal(), "");
        EXPECT_TRUE(Store::Keys().empty());  // whoever takes the file away begins anew
        // 50 values of 1000 bytes make the file longer than the places where it is overwritten or
        // cut.
        for (int i = 0; i < 50; i++) Store::Set("key" + std::to_string(i), std::string(1000, 'x'));
        SetBoth(7);
        ASSERT_TRUE(Store::MakeCopy());
        // Set after the copy was made, so that a 7 found later can only come from the copy.
        SetBoth(8);
        Store::Close();
        damage();
        ASSERT_EQ(Refusal(), "");
        EXPECT_TRUE(Store::CopyTaken());
        EXPECT_EQ(Store::GetInt("b"), 7);
        // Damaged files are put aside under a rising number, so those of earlier rounds stay.
        EXPECT_TRUE(fs::exists(path + ".damaged" + std::to_string(++damaged)));
        Store::EraseAll();  // forgets the copy, too
        for (int i = 0; i < 50; i++) Store::Set("key" + std::to_string(i), std::string(1000, 'x'));
        Store::Close();
        damage();
        // This time there is no copy to fall back on. Where something may be left in the file,
        // opening is refused with advice; an empty file or one without entries is simply begun
        // anew.
        std::string refusal = Refusal();
        EXPECT_EQ(refusal.find("move this file away") != std::string::npos, leavesSomething) << refusal;
        EXPECT_EQ(refusal.find('\n'), std::string::npos);
        Store::Close();
    }
}

TEST_F(StoredFile, OneOfANewerVersionIsRefusedAndStaysAsItIs) {
    Store::Open(path);
    SetBoth(3);
    Store::MakeCopy();
    Store::Close();
    // Both numbers agree on a version above the known one, so the store must refuse and leave the
    // content alone.
    Execute("PRAGMA user_version = 1000; PRAGMA application_id = 1000");
    EXPECT_NE(Refusal().find("newer version"), std::string::npos);
    EXPECT_FALSE(Store::IsOpen());
    EXPECT_EQ(Stored(), 3);
    Execute("PRAGMA application_id = 3");  // one of the two numbers is damaged
    // The version is still 1000 but the other number contradicts it, and a single odd number does
    // not keep the player out.
    EXPECT_EQ(Refusal(), "");
    EXPECT_EQ(Store::GetInt("a"), 3);
}

TEST_F(StoredFile, OneThatWasReadOnlyForAWhileKeepsWhatComesLater) {
    constexpr uid_t nobody = 65534;  // nothing is read-only for the system's own account
    if (geteuid() == 0) ASSERT_EQ(chown(folder.c_str(), nobody, nobody), 0);
    // A process that gave up the system's account cannot take it back, so a child does it. Its
    // exit codes from 1 to 5 tell which step failed.
    pid_t player = fork();
    if (player == 0) {
        if (geteuid() == 0 && setuid(nobody) != 0) _exit(1);
        if (!Refusal().empty()) _exit(2);
        SetBoth(1);
        Store::Close();
        chmod(path.c_str(), 0444);
        // Opening must be refused while the file is read-only, and the next attempt after the
        // rights return must work and store.
        if (Refusal().empty()) _exit(3);
        chmod(path.c_str(), 0644);
        if (!Refusal().empty()) _exit(4);
        SetBoth(2);
        Store::Close();
        _exit(Stored() == 2 ? 0 : 5);
    }
    int status = 1;
    waitpid(player, &status, 0);
    EXPECT_EQ(WEXITSTATUS(status), 0);
}

TEST_F(StoredFile, NobodyElseReadsIt) {
    const fs::path own = folder / "own";
    const std::string file = own / "a.db";
    const auto isPrivate = [](const fs::path& at) {
        // 0077 covers all rights of the group and of others.
        return (fs::status(at).permissions() & fs::perms(0077)) == fs::perms::none;
    };
    // The first round creates folder and files. The second finds them opened up by the lines at
    // the end and must make the files private again, but leave the folder.
    for (bool first : {true, false}) {
        Store::Open(file);
        SetBoth(1);
        ASSERT_TRUE(Store::MakeCopy());
        Store::TakeCopy();
        int files = 0;
        // Looks while the store is still open, so the files that accompany an open database are
        // included.
        for (const auto& entry : fs::directory_iterator(own)) {
            EXPECT_TRUE(isPrivate(entry)) << entry;
            files++;
        }
        EXPECT_GE(files, 6);
        EXPECT_EQ(isPrivate(own), first);  // whoever opened the folder to others meant it
        Store::Close();
        fs::permissions(own, fs::perms(0755));
        for (const char* part : {"", ".copy"}) fs::permissions(file + part, fs::perms(0644));
    }
}

TEST_F(StoredFile, WhoSharesAChosenFolderGoesOnSharing) {
    setenv("ZESTORIA_DATA", folder.c_str(), 1);
    const std::string file = Store::DefaultPath();
    const auto rights = [&](const char* part) { return fs::status(file + part).permissions(); };
    // The first round has the rights of a new file. For the second the database was opened to the
    // group, and the log, copy and lock beside it must follow.
    for (const fs::perms given : {fs::perms(0600), fs::perms(0660)}) {  // a new file is the player's alone
        Store::Open(file);
        SetBoth(1);
        ASSERT_TRUE(Store::MakeCopy());
        for (const char* part : {"", "-wal", ".copy", ".lock"}) EXPECT_EQ(rights(part), given) << part;
        Store::Close();
        fs::permissions(file, fs::perms(0660));
    }
    unsetenv("ZESTORIA_DATA");
}

// A single read or write fails, or all from there on, at each place of a start and of a stretch of play.
TEST_F(StoredFile, AFailingDiskLosesNothing) {
    Store::Open(path);
    for (int i = 0; i < 30; i++) Store::Set("key" + std::to_string(i), std::string(3000, 'x'));
    SetBoth(0);
    ASSERT_TRUE(Store::MakeCopy());
    // The copy holds 0 and the file 1, so falling back to the copy because of a mere disk error
    // would be noticed.
    SetBoth(1);
    Store::Close();
    FailingDisk disk;
    int refused = 0, played = 0;
    int last = 1;
    for (int failing : {1, FailingDisk::Never}) {
        bool failed = true;
        // Lets one more operation succeed in each round before the failure, and stops once a whole
        // round passes without reaching it. That way each place gets its turn.
        for (int sound = 0; failed; sound++) {
            SCOPED_TRACE(std::to_string(failing) + " after " + std::to_string(sound));
            const std::string before = Files::Read(path).value();
            disk.Fail(sound, failing);
            const std::string refusal = Refusal();
            int now = last;
            if (refusal.empty()) {
                played++;
                EXPECT_EQ(Store::GetInt("b"), last);
                for (int i = 0; i < 3; i++) SetBoth(++now);
                EXPECT_EQ(Store::GetInt("b"), now);
                Store::MakeCopy();
                Store::Close();
            } else {
                refused++;
                EXPECT_NE(refusal.find("the disk reports errors"), std::string::npos) << refusal;
                // A refused start must not have changed a byte of the file.
                EXPECT_TRUE(Files::Read(path) == before);
            }
            failed = disk.HasFailed();
            // The disk works again from here, so what follows shows what really survived.
            disk.Fail(FailingDisk::Never);
            ASSERT_EQ(Refusal(), "");
            EXPECT_FALSE(Store::CopyTaken());
            EXPECT_EQ(Store::GetInt("a"), Store::GetInt("b"));
            // After a single failure later writes have to catch up, so the newest pair is due.
            // With a disk that stays broken only the pair from before the round is sure.
            EXPECT_GE(Store::GetInt("b"), failing == 1 ? now : last);
            // The 30 keys, "a" and "b".
            EXPECT_EQ(Store::Keys().size(), 32u);
            last = static_cast<int>(Store::GetInt("b"));
            Store::Close();
        }
    }
    // Makes sure that both outcomes were really met, or the checks in one branch would prove
    // nothing.
    EXPECT_GT(refused, 10);
    EXPECT_GT(played, 10);
}

TEST(Files, AreReplacedAtOnce) {
    const std::string folder = testing::TempDir() + "files" + std::to_string(getpid()),
                      path = folder + "/deep/a.txt";
    fs::remove_all(folder);  // of an earlier process with this number
    EXPECT_FALSE(Files::Read(path));
    // The first write also has to create the missing folders, the second replaces the content.
    ASSERT_TRUE(Files::Write(path, "one") && Files::Write(path, "two"));
    EXPECT_EQ(Files::Read(path), "two");
    EXPECT_TRUE(Files::HasEntries(std::filesystem::path(path).parent_path()));
    EXPECT_FALSE(Files::Write("/dev/null/a.txt", "x"));
    EXPECT_FALSE(Files::Read(std::string(5000, 'a')));  // no system takes such a name
    fs::remove_all(folder);
}
