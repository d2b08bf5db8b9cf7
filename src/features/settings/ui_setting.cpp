/*
 * Fills and serves the settings and pause windows, which share the music and sound switches of
 * UIVolumes. The links, the account and the state of the cloud save decide which buttons of the
 * settings appear, and a login or logout makes the window look again. Taps are handed on to the
 * login, audio, rating and display services, while those leading to another window hide this one
 * first.
 */
#include "features/settings/ui_setting.h"

#include "app/boot/login_manager.h"
#include "app/boot/main_game_manager.h"
#include "app/hud/ui_noti.h"
#include "app/screens/main_game_scene.h"
#include "app/screens/requests/accounts.h"
#include "app/services/audio_manager.h"
#include "app/services/links.h"
#include "app/services/rate_manager.h"
#include "core/build_info.h"
#include "core/observer.h"
#include "features/settings/ui_language.h"
#include "features/settings/ui_rate.h"
#include "platform/devices/display.h"
#include "platform/devices/http.h"
#include "save/datasave_manager.h"
#include "save/events/remote_config_save.h"
#include "save/general_save.h"
#include "save/purse/user_save.h"
#include "tables/datalive_manager.h"

// --- Music and sound.

void UIVolumes::Fill() {
    const GeneralSave& general = DataManager::Save->General;
    // The switches know only on and off: any volume above 0 shows as on, and a toggle passes on
    // just 1 or 0.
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

namespace {
// What the support must know.
std::string EmailBody() {
    const UserSave& user = DataManager::Save->User;
    return "Please describe your problem here!\n\n\n\n\n\n" + std::string(35, '-') +
           "\nApplication: Zestoria\nVersion: " + std::string(BuildInfo::Version) + " " +
           std::string(BuildInfo::BuildId) + "\nUser ID: " + user.uId + "\nDevice ID: " + user.devicedId +
           "\n";
}
}  // namespace

void UISetting::Init() {
    LookAgain({LoginManager::S()->OnLogin, LoginManager::S()->OnLogout});
}

void UISetting::OnShow() {
    PostEvent<EventID::HideLeanUI>();
}

void UISetting::Fill() {
    // The override replaces the base version, so the switches have to be filled by this call.
    UIVolumes::Fill();
    const Links& links = Links::Get();
    // A button without a link behind it is hidden. Rating and sharing both depend on the store
    // page.
    btnRate->SetActive(!links.Store.empty());
    btnShare->SetActive(!links.Store.empty());
    btnSocial->SetActive(!links.Social.empty());
    btnDiscord->SetActive(!links.Community.empty());
    btnEmail->SetActive(!links.Support.empty());
    ShowReward();
    SetLogin();
}

void UISetting::ShowReward() {
    bool taken = DataManager::Save->General.Discord;
    // Called again after joining, so the promised diamonds vanish from the button as soon as they
    // are taken.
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
    RateManager::OpenStoreReview();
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
    // Subject and body are escaped because the spaces and line breaks in them would break the
    // link.
    Display::OpenLink("mailto:" + Links::Get().Support + "?subject=" + Http::Escape("My Report") +
                      "&body=" + Http::Escape(EmailBody()));
}

// --- The account.

void UISetting::SetLogin() {
    const UserSave& user = DataManager::Save->User;
    const bool on = CloudSaveManager::IsOn(), known = !user.uId.empty();
    // The cloud save is asked for a waiting copy only when it is on.
    const bool waits = on && CloudSaveManager::S()->CopyWaits();
    // A logged-in player sees this button only while a newer copy waits, labelled "Newer
    // progress". Without a login it reads "Sign in", even if a copy waits.
    btnLogin->SetActive(on && (!user.Logged() || waits));
    btnLogin->SetLabel(Words::Term(waits && user.Logged() ? "Newer progress" : "Sign in"));
    ShowMark(newerCopy, btnLogin->Host(), waits);
    btnGiftCode->SetActive(on && DataManager::Save->RemoteConfig.AndroidGiftCodeConfigValue() == "1");
    // The id and deleting the account need a known id, logging out needs a login, and deleting
    // progress needs only the cloud save.
    btnId->SetActive(on && known);
    btnId->SetLabel("ID: " + user.uId);
    btnLogout->SetActive(on && user.Logged());
    btnDeleteProgress->SetActive(on);
    btnDeleteAccount->SetActive(on && known);
}

void UISetting::Login() {
    LoginManager::S()->Login();
}
void UISetting::Logout() {
    LoginManager::S()->Logout();
}
void UISetting::DeleteProgress() {
    LoginManager::S()->DeleteProgress();
}
void UISetting::DeleteAccount() {
    LoginManager::S()->DeleteAccount();
}

void UISetting::CopyId() {
    const std::string& id = DataManager::Save->User.uId;
    Display::CopyText(id);
    MainGameScene::S()->Toast->Show(Terms::Translate("Copy to Clipboard: ") + id);
}

void UISetting::EnterGiftCode() {
    Hide();
    MainGameScene::S()->Show<UIGiftCode>();
}

// --- The pause.

void UIPause::OnShow() {
    // Pausing is tied to showing and hiding rather than to the Continue button, which merely hides
    // the window and so lets OnHide() start the game again.
    MainGameManager::S()->Pause();
}

void UIPause::OnHide() {
    MainGameManager::S()->Play();
}

void UIPause::Continue() {
    Hide();
}
