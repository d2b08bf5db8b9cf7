/*
 * The update file is rewritten and then removed, to check that an update is offered for a JSON
 * text with a higher version, and that a download reports its outcome while the driver passes
 * time.
 */
#include "stand_ins/local_updates.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include "platform/devices/driver.h"
#include "platform/devices/files.h"
#include "platform/world/engine.h"

TEST(LocalUpdates, OffersANewerVersionAndFailsWhenItIsWithdrawn) {
    const std::string file = testing::TempDir() + "updates" + std::to_string(getpid());
    LocalUpdates updates(file);
    EXPECT_FALSE(updates.CheckUpdate().Value());
    for (const auto& [written, newer] : {std::pair(R"({"version":"0.9"})", false), std::pair("1.1", false),
                                         std::pair(R"({"version":"99.0.1"})", true)}) {
        Files::Write(file, written);
        EXPECT_EQ(updates.CheckUpdate().Value().has_value(), newer) << written;
    }
    Owner player;
    float progress = 0;
    const auto download = [&] {
        return updates.StartUpdate(AppUpdateType::Flexible,
                                   {&player, [&progress](float part) { progress = part; }});
    };
    const auto sound = download();
    // After 2 the result is still open; 4 more finish it.
    Driver::Pass(2);
    EXPECT_FALSE(sound.Given());
    Driver::Pass(4);
    EXPECT_EQ(progress, 1);
    EXPECT_EQ(sound.Value(), AppUpdateError::NoError);
    const auto withdrawn = download();
    // The file goes after the download has started, so the failure must be noticed while it runs.
    std::remove(file.c_str());
    Driver::Pass(6);
    EXPECT_EQ(withdrawn.Value(), AppUpdateError::ErrorUpdateFailed);
    Engine::Reset();
}
