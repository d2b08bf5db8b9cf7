/*
 * Runs the windows that ask for a store rating and invite to the community. Neither opens without
 * its link, and the diamonds for joining depend on the Discord flag in the save.
 */
#include "features/settings/ui_rate.h"

#include "app/hud/ui_fix_main.h"
#include "app/screens/main_game_scene.h"
#include "app/services/links.h"
#include "app/services/rate_manager.h"
#include "core/math_extension.h"
#include "core/tutorials.h"
#include "platform/devices/display.h"
#include "save/datasave_manager.h"
#include "save/general_save.h"
#include "tables/datalive_manager.h"

void UIRate::Show() {
    if (!Links::Get().Store.empty()) UIView::Show();
}

void UIRate::Rate() {
    Tutorials::S().Next(Lesson::Rate, {1});
    RateManager::OpenStoreReview();
    Hide();
}

void UIDiscordJoin::Show() {
    if (Links::Get().Community.empty()) return;
    UIView::Show();
    reward->Set(CurrencyType::Diamond);
    reward->Set(Reward());
    // Someone who has already been paid sees the invitation without the reward.
    reward->SetActive(!DataManager::Save->General.Discord);
}

void UIDiscordJoin::OnJoin() {
    Join();
    Hide();
}

void UIDiscordJoin::Join(Object* from) {
    Display::OpenLink(Links::Get().Community);
    GeneralSave& general = DataManager::Save->General;
    // The link opens at every call, but a set flag stops the payment; ClampDiscord() therefore
    // belongs after the diamonds are given.
    if (general.Discord) return;
    double diamonds = DataManager::Live->GameConfig.CurrencyDiscord;
    MainGameScene::S()->Fix->Loot({CurrencyType::Diamond, diamonds}, "Setting", "Discord", from);
    general.ClampDiscord();
}

std::string UIDiscordJoin::Reward() {
    return "+" + MathExtension::Show(DataManager::Live->GameConfig.CurrencyDiscord);
}
