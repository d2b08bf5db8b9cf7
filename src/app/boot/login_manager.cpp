/*
 * Runs the account flows as routines on real time: signing in, signing out, erasing progress and
 * deleting the account. SignIn ends in Restore, which puts a cloud copy in place of the local
 * records, or in Keep, which takes over the copy's code and posts the local progress instead; when
 * the copy would cost progress, the player's answer decides between the two. Both deletions wait
 * for the server's answer and touch local data after it has agreed.
 */
#include "app/boot/login_manager.h"

#include "app/boot/game_manager.h"
#include "app/boot/mono_scene.h"
#include "app/screens/main_game_scene.h"
#include "app/screens/requests/accounts.h"
#include "app/screens/requests/general.h"
#include "platform/devices/store.h"
#include "platform/devices/vendors.h"
#include "save/datasave_manager.h"
#include "save/map_save.h"
#include "save/purse/user_save.h"

namespace {
constexpr const char* Failed = "That did not work. Please try again later.";

UserSave& User() {
    return DataManager::Save->User;
}

// The waiting screen covers the game for as long as this object lives.
class Waiting {
  public:
    Waiting() { scene->Show<UIWaitting>(); }
    // The scene is tested because it may have gone while a routine was waiting.
    ~Waiting() {
        if (scene) scene->Hide<UIWaitting>();
    }
    Waiting(const Waiting&) = delete;

  private:
    Ref<MainGameScene> scene = MainGameScene::S();
};
}  // namespace

// --- Signing in.

void LoginManager::Login() {
    Routines::StartFor(this, SignIn(), Segment::Real);
}

Routine LoginManager::SignIn() {
    // A player who is already logged in skips the vendor's window and goes straight to the check
    // for a newer copy.
    if (!User().Logged()) {
        auto kit = Vendors::Get().SignIn;
        if (!kit) co_return;
        std::optional<LoginData> login = co_await kit->SignIn();
        if (!login) co_return;
        SetDataLogin(*login);
    }
    // The copy stays empty when nothing newer exists and when fetching it failed, but just the
    // failure is told. The inner block ends before the question below, so the waiting screen is
    // down by then.
    std::optional<UserDataCloud> copy;
    {
        Waiting waiting;
        const auto newer = co_await CloudSaveManager::S()->GetVersion();
        if (newer) copy = co_await CloudSaveManager::S()->GetUserData();
        if (newer && !copy) Toast(Failed);
    }
    // Raised even when fetching failed, since the login itself is already stored.
    OnLogin.Raise();
    auto* scene = MainGameScene::S();
    if (!copy || !scene) co_return;
    if (!CloudSaveManager::S()->CostsProgress(*copy)) co_return Restore(*copy);
    // Both answers capture their data by value, because this routine has ended by the time the
    // player taps.
    scene->Show<UIConfirm>({ConfirmType::YesNo,
                            "Title Confirm Restore",
                            "Des Confirm Restore",
                            {this, [this, copy] { Restore(*copy); }},
                            {this, [this, code = copy->Code] { Keep(code); }}});
}

void LoginManager::SetDataLogin(const LoginData& data) {
    User().googleId = data.UserId;
    User().name = data.DisplayName;
    User().avatar = data.ImageUrl;
    User().Save();
}

// The records change, the account of the player does not.
void LoginManager::Restore(const UserDataCloud& copy) {
    GameManager::KillAll();
    {
        Store::Batch all;
        // This must be a copy and not a reference: the overwrite on the next line changes the very
        // record that User() returns, and the account fields are put back from here.
        const UserSave here = User();
        DataManager::Save->OverwriteCurrentUserData(copy);
        UserSave& user = User();
        for (auto member : {&UserSave::uId, &UserSave::devicedId, &UserSave::googleId, &UserSave::appleId,
                            &UserSave::facebookId, &UserSave::name, &UserSave::avatar})
            user.*member = here.*member;
        user.TimeStartDelete.clear();
        // Taken after the account fields are back, so the agreed state holds them, but under the
        // code of the copy it came from.
        UserDataCloud now = DataManager::Save->GetNewUserDataCloud();
        now.Code = copy.Code;
        CloudSaveManager::S()->Agree(now);
    }
    // Read after the overwrite, so the scene is the one of the restored progress: zone 2, level 3
    // loads "Zone2_3".
    const MapSave& map = DataManager::Save->Map;
    MonoScene::Load(MonoScene::Restaurant(map.Zone, map.Level));
}

// From now on this progress is the newer one.
void LoginManager::Keep(int code) {
    // The code of the refused copy is saved before posting, so the post goes out with that version
    // already on record.
    User().CloudVersion = code;
    User().Save();
    CloudSaveManager::S()->PostUserData();
}

void LoginManager::Logout() {
    User().googleId.clear();
    User().Save();
    CloudSaveManager::S()->PostUserData();
    OnLogout.Raise();
}

// --- Giving up.

void LoginManager::DeleteProgress() {
    MainGameScene::S()->Show<UIConfirm>({ConfirmType::YesNo,
                                         "Title Confirm Delete Progress",
                                         "Des Confirm Delete Progress",
                                         {this, &LoginManager::EraseProgress}});
}

void LoginManager::EraseProgress() {
    Routines::StartFor(this, Erase(), Segment::Real);
}

Routine LoginManager::Erase() {
    {
        Waiting waiting;
        bool deleted = co_await CloudSaveManager::S()->DeleteUserData();
        // Leaving here also ends the block, so the waiting screen goes and the local progress
        // stays as it was.
        if (!deleted) co_return Toast(Failed);
    }
    GameManager::ResetGame();
}

void LoginManager::DeleteAccount() {
    Routines::StartFor(this, OpenDeletion(), Segment::Real);
}

Routine LoginManager::OpenDeletion() {
    bool online = false;
    {
        Waiting waiting;
        online = co_await CloudSaveManager::S()->IsReachable();
    }
    if (!online) co_return Toast("You need connect network!");
    if (auto* scene = MainGameScene::S()) scene->Show<UIDeleteAccount>();
}

RoutineHandle LoginManager::FinishDeletion() {
    return Routines::StartFor(this, Finish(), Segment::Real);
}

Routine LoginManager::Finish() {
    // Without a request that is due nothing is sent. A failed deletion is not told and keeps the
    // request, so a later call tries again.
    if (!User().IsDeleteAccountDone()) co_return;
    bool deleted = co_await CloudSaveManager::S()->DeleteUserData();
    if (deleted) GameManager::ForgetAll();
}
