/*
 * A file is written in ever longer pieces and fetched after each, to check that a fetch succeeds
 * for a complete JSON object alone and that values of any kind come back as text.
 */
#include "stand_ins/local_remote_values.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>

#include "platform/devices/files.h"

TEST(LocalRemoteValues, OnlyAWholeFileCounts) {
    const std::string file = std::filesystem::temp_directory_path() / ("values" + std::to_string(getpid()));
    const std::string whole = R"({"one": "1", "two": {"odd": [2]}, "three": 3, "four": true})";
    LocalRemoteValues values(file);
    const auto fetch = [&](const std::string& text) {
        Files::Write(file, text);
        return values.Fetch().Value();
    };
    EXPECT_FALSE(values.Fetch().Value());
    // The longest piece lacks just the closing brace and must still be refused.
    for (size_t length = 0; length < whole.size(); length++) EXPECT_FALSE(fetch(whole.substr(0, length)));
    EXPECT_EQ(values.GetValue("one"), std::nullopt);
    EXPECT_TRUE(fetch(whole));
    // A failed fetch keeps the values of the last good one.
    EXPECT_FALSE(fetch("[]"));
    EXPECT_EQ(values.GetValue("one"), "1");
    EXPECT_EQ(values.GetValue("two"), R"({"odd":[2]})");
    EXPECT_EQ(values.GetValue("three"), "3");
    EXPECT_EQ(values.GetValue("four"), "true");
    EXPECT_EQ(values.GetValue("five"), std::nullopt);
    std::filesystem::remove(file);
}
