/*
 * Builds a menu with two tabs and a view for each, and checks that one view shows at a time.
 * Battle is open after the first pass, and a click on a tab switches both the shown view and the
 * active tab.
 */
#include "toolbox/fix_menu.h"

#include <gtest/gtest.h>

#include "platform/devices/driver.h"
#include "platform/world/engine.h"

TEST(FixMenu, OneViewAtATime) {
    Engine::Reset();
    UIFixMenu& menu = *Object::New("scene")->Add<MenuGameScene>()->Fix;
    menu.Host().Size = {2677, 100};
    std::vector<UITabItem*> tabs;
    for (TabViewStatus place : {TabViewStatus::Battle, TabViewStatus::Shop}) {
        tabs.push_back(Object::New("tab", &menu.Host())->Add<UITabItem>(place));
        menu.Views[place] = Object::New("view")->Add<UIView>();
    }
    Driver::Pass(0.1);
    auto shown = [&] {
        return std::pair(menu.Views[TabViewStatus::Battle]->IsShow(),
                         menu.Views[TabViewStatus::Shop]->IsShow());
    };
    EXPECT_EQ(shown(), std::pair(true, false));
    tabs[1]->OnClick();
    EXPECT_EQ(shown(), std::pair(false, true));
    EXPECT_TRUE(tabs[1]->IsActive() && !tabs[0]->IsActive());
    // The idle tab takes 1000 of the 2677 and the active one the other 1677. Places count from the
    // menu's middle, so the second tab lies at 1000 + 1677 / 2 - 2677 / 2 = 500.
    EXPECT_NEAR(tabs[0]->Host().Size.x, 1000, 0.1);
    EXPECT_NEAR(tabs[1]->Host().Place.x, 500, 0.1);
    Engine::Reset();
}
