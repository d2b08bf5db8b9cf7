/*
 * Changes a game that is already running through remote values and a settings file, each followed
 * by an event that makes the game take them up. One test lets a listed device choose its variants
 * by hand, the other hides a button by rule.
 */
#include <fstream>

#include "app/services/device_manager.h"
#include "core/observer.h"
#include "game/fixture.h"
#include "save/events/remote_config_save.h"
#include "save/events/rookie_save.h"
#include "save/remote_values.h"
#include "tables/settings.h"

TEST_F(GameTest, ATesterPlaysTheRestaurantInAnotherVariant) {
    KnowFirstSteps();
    Driver::Pass(2);
    EXPECT_FALSE(Driver::Sees("btnTool"));
    DeviceManager::S()->Id = "tester";
    RemoteValues::Set("ab_black_list_device", "Add_tester");
    PostEvent<EventID::RemoteConfigComplete>();
    Driver::Pass(2);
    Driver::Tap("btnTool");
    Driver::Pass(0.5);
    Picture("tools");
    Driver::Tap("dropEventTier3");
    Driver::Tap("dropSevenDays");
    Driver::Tap("ChangeRemoteConfig");
    Driver::Pass(2);
    EXPECT_TRUE(Driver::Sees("btnTool"));
    EXPECT_EQ(Records().RemoteConfig.EventTier3(), "b");
    EXPECT_EQ(RookieSave::Ab_7_Days_Value(), "b");
}

TEST_F(GameTest, AVariantDoesWithoutAButton) {
    // The old folder is kept and put back right after the event, so the written rule is read
    // during it and later tests find the shipped settings.
    const std::string shipped = std::exchange(Settings::Folder, testing::TempDir());
    std::ofstream(Settings::PathOf("AbTesting"))
        << "data: [{Object: btnSetting, SetActive: true, If: [{Type: IsAbTesting_UIMainGame_Universe, Mode: "
           "Universe}]}]";
    PostEvent<EventID::StartGameSuccess>();
    Settings::Folder = shipped;
    Driver::Pass(2.5);
    EXPECT_FALSE(Driver::Sees("btnSetting"));
}
