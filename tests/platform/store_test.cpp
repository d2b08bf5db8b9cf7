#include "platform/devices/store.h"

#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <filesystem>
#include <fstream>

#include "platform/devices/files.h"
#include "platform/random.h"

TEST(Store, AnswersByKind) {
    Store::Open("");
    Store::Set("text", "3");
    Store::Set("whole", 3);
    EXPECT_EQ(Store::GetInt("text", 7), 7);
    EXPECT_EQ(Store::GetFloat("whole"), 3);
    Store::Set("text", std::string("a\0b", 3));
    EXPECT_EQ(Store::GetText("text").size(), 3u);
    Store::Remove("whole");
    EXPECT_FALSE(Store::Has("whole"));
    Store::Close();
}

TEST(Store, SaysWhyItCannotOpen) {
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
            for (int64_t i = Store::GetInt("a") + 1;; i++) {
                {
                    Store::Batch batch;
                    Store::Set("a", i);
                    Store::Set("b", i);
                }
                if (write(told[1], &i, sizeof(i)) < 0) _exit(1);
            }
        }
        close(told[1]);
        int64_t heard = 0;
        while (heard < last + 1) ASSERT_GT(read(told[0], &heard, sizeof(heard)), 0);
        usleep(static_cast<useconds_t>(Random::IntBelow(0, 3000)));
        kill(writer, SIGKILL);
        waitpid(writer, nullptr, 0);
        while (read(told[0], &heard, sizeof(heard)) > 0) {
        }
        close(told[0]);
        Store::Open(path);
        last = Store::GetInt("a");
        EXPECT_EQ(Store::GetInt("b"), last);
        EXPECT_GE(last, heard);
        Store::Close();
    }
    std::filesystem::remove_all(folder);
}

TEST(Store, ADamagedFileIsNotPlayedOn) {
    const std::string path = testing::TempDir() + "damaged" + std::to_string(getpid()) + ".db";
    Store::Open(path);
    for (int i = 0; i < 50; i++) Store::Set("key" + std::to_string(i), std::string(1000, 'x'));
    Store::Close();
    std::fstream(path, std::ios::in | std::ios::out).seekp(3 * 4096) << std::string(8192, '?');
    EXPECT_THROW(Store::Open(path), std::runtime_error);
    EXPECT_FALSE(Store::IsOpen());
    std::filesystem::remove(path);
}

TEST(Files, AreReplacedAtOnce) {
    const std::string path = testing::TempDir() + "files" + std::to_string(getpid()) + "/deep/a.txt";
    EXPECT_FALSE(Files::Read(path));
    ASSERT_TRUE(Files::Write(path, "one") && Files::Write(path, "two"));
    EXPECT_EQ(Files::Read(path), "two");
    EXPECT_TRUE(Files::HasEntries(std::filesystem::path(path).parent_path()));
    EXPECT_FALSE(Files::Write("/dev/null/a.txt", "x"));
    EXPECT_FALSE(Files::Read(std::string(5000, 'a')));  // no system takes such a name
}
