#include "features/settings/ui_setting.h"

#include "app/boot/main_game_manager.h"
#include "app/boot/program.h"
#include "app/screens/main_game_scene.h"
#include "app/services/audio_manager.h"
#include "app/services/links.h"
#include "core/observer.h"
#include "features/settings/ui_rate.h"
#include "platform/devices/display.h"
#include "platform/devices/http.h"
#include "save/datasave_manager.h"
#include "save/general_save.h"
#include "tables/datalive_manager.h"

// --- Music and sound.

void UIVolumes::Fill() {
    const GeneralSave& general = DataManager::Save->General;
    btnMusic->Set(general.Music > 0);
    btnSound->Set(general.Sound > 0);
}

void UIVolumes::ToggleMusic() {
    AudioManager::S()->SetMusic(btnMusic->IsOn() ? 1 : 0);
}
void UIVolumes::ToggleSound() {
    AudioManager::S()->SetSound(btnSound->IsOn() ? 1 : 0);
}

// --- The settings.

void UISetting::Show() {
    UIVolumes::Show();
    PostEvent<EventID::HideLeanUI>();
}

void UISetting::Fill() {
    UIVolumes::Fill();
    const Links& links = Links::Get();
    btnRate->SetActive(!links.Store.empty());
    btnShare->SetActive(!links.Store.empty());
    btnSocial->SetActive(!links.Social.empty());
    btnDiscord->SetActive(!links.Community.empty());
    btnEmail->SetActive(!links.Support.empty());
    ShowReward();
}

void UISetting::ShowReward() {
    bool taken = DataManager::Save->General.Discord;
    btnDiscord->SetPrice("Currency", "Diamond", taken ? "" : UIDiscordJoin::Reward());
}

void UISetting::ChangeLanguage() {
    Hide();
    MainGameScene::S()->Show<UILanguage>();
}

void UISetting::Pause() {
    Hide();
    MainGameScene::S()->Show<UIPause>();
}

void UISetting::Rate() {
    Display::OpenLink(Links::Get().Store);
}
void UISetting::JoinSocial() {
    Display::OpenLink(Links::Get().Social);
}
void UISetting::JoinDiscord() {
    UIDiscordJoin::Join(&btnDiscord->Host());
    ShowReward();
}

void UISetting::Share() {
    Display::CopyText(Links::Get().Store);
    MainGameScene::S()->Toast->Show(Terms::Translate("Copy to Clipboard: ") + Links::Get().Store);
}

void UISetting::ContactEmail() {
    std::string body = "Please describe your problem here!\n\n\n\n\n\n" + std::string(35, '-') +
                       "\nApplication: Zestoria\nVersion: " + std::string(Program::Version) + "\n";
    Display::OpenLink("mailto:" + Links::Get().Support + "?subject=" + Http::Escape("My Report") +
                      "&body=" + Http::Escape(body));
}

// --- The pause.

void UIPause::Show() {
    UIVolumes::Show();
    MainGameManager::S()->Pause();
}

void UIPause::Hide() {
    if (IsShow()) MainGameManager::S()->Play();
    UIVolumes::Hide();
}

void UIPause::Continue() {
    Hide();
}
