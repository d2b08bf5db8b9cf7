#include "app/services/in_app_update.h"

#include "app/screens/main_game_scene.h"
#include "app/screens/requests/settings.h"
#include "platform/devices/vendors.h"

void InAppUpdate::OnCreate() {
    Routines::StartFor(this, CheckUpdate(), Segment::Real);
}

Routine InAppUpdate::CheckUpdate() {
    const auto kit = Vendors::Get().Updates;
    if (!kit) co_return;
    const std::optional<AppUpdate> update = co_await kit->Check();
    HasUpdate = update.has_value();
    HasCompleteUpdate = HasUpdate && update->Downloaded;
}

void InAppUpdate::StartUpdate() {
    if (HasUpdate && !download.Alive()) download = Routines::StartFor(this, Download(), Segment::Real);
}

Routine InAppUpdate::Download() {
    if (!HasCompleteUpdate) HasCompleteUpdate = co_await Vendors::Get().Updates->Download({});
    if (auto* scene = MainGameScene::S(); scene && HasCompleteUpdate)
        scene->WhenClear({this, &InAppUpdate::Ask});
}

void InAppUpdate::Ask() {
    MainGameScene::S()->Show<UIUpdate>();
}

void InAppUpdate::CompleteUpdate() {
    Routines::StartFor(this, Install(), Segment::Real);
}

Routine InAppUpdate::Install() {
    const bool installed = co_await Vendors::Get().Updates->Install();
    if (!installed) Log::Error("The new version can't be installed.");
}
