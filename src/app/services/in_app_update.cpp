/*
 * Checks for a newer version at creation, downloads it on request and asks the player to install
 * it when the main scene is clear. The check sets HasUpdate, without which StartUpdate does
 * nothing, and HasCompleteUpdate, which lets Update go straight to the question.
 */
#include "app/services/in_app_update.h"

#include <cmath>

#include "app/screens/main_game_scene.h"
#include "app/screens/requests/settings.h"

namespace {
void OnUpdateFailed(AppUpdateError error) {
    Log::Info("The new version can't be had: " + std::string(EnumName(error)));
}
void OnUpdateProgress(float progress) {
    Log::Info("The new version: " + std::to_string(std::lround(progress * 100)) + "%");
}
}  // namespace

void InAppUpdate::OnCreate() {
    Routines::StartFor(this, CheckUpdate(), Segment::Real);
}

Routine InAppUpdate::CheckUpdate() {
    const auto kit = Vendors::Get().Updates;
    if (!kit) co_return;
    if (const auto update = co_await kit->CheckUpdate()) OnUpdateAvailable(*update);
}

void InAppUpdate::OnUpdateAvailable(const AppUpdate& update) {
    HasUpdate = true;
    HasCompleteUpdate = update.Downloaded;
}

void InAppUpdate::StartUpdate(AppUpdateType type) {
    // A call made before the check has answered is dropped, as is one made while an update is
    // still running.
    if (HasUpdate && !running.Alive()) running = Routines::StartFor(this, Update(type), Segment::Real);
}

Routine InAppUpdate::Update(AppUpdateType type) {
    if (!HasCompleteUpdate) {
        const AppUpdateError error =
            co_await Vendors::Get().Updates->StartUpdate(type, {this, &OnUpdateProgress});
        if (error != AppUpdateError::NoError) co_return OnUpdateFailed(error);
        HasCompleteUpdate = true;
    }
    // The mark is set only when the question is shown. If there is no main scene now, a later
    // StartUpdate can still lead to it.
    if (offered) co_return;
    if (auto* scene = MainGameScene::S()) scene->WhenClear({this, &InAppUpdate::OnUpdateDownloaded});
}

void InAppUpdate::OnUpdateDownloaded() {
    offered = true;
    MainGameScene::S()->Show<UIUpdate>();
}

void InAppUpdate::CompleteUpdate() {
    Routines::StartFor(this, Install(), Segment::Real);
}

Routine InAppUpdate::Install() {
    const AppUpdateError error = co_await Vendors::Get().Updates->CompleteUpdate();
    OnUpdateFailed(error);
}
