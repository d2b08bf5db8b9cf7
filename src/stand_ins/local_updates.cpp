/*
 * Plays an update of the game by a version in a file. CheckUpdate tells whether one is out,
 * StartUpdate lets Download run through its steps, and CompleteUpdate closes the game.
 */
#include "stand_ins/local_updates.h"

#include "app/services/feature_controller.h"
#include "core/json.h"
#include "platform/devices/files.h"
#include "platform/world/engine.h"
#include "stand_ins/local_analytics.h"

bool LocalUpdates::IsOut() const {
    const std::string version =
        MiniJson::GetString(MiniJson::JsonDecode(Files::Read(file).value_or("")), "version");
    // No file, or one without a version, gives an empty text and so no update.
    return !version.empty() && !FeatureController::CheckVersion(version);
}

Answer<std::optional<AppUpdate>> LocalUpdates::CheckUpdate() {
    Answer<std::optional<AppUpdate>> answer;
    answer.Give(IsOut() ? std::optional(AppUpdate()) : std::nullopt);
    return answer;
}

Answer<AppUpdateError> LocalUpdates::StartUpdate(AppUpdateType, Callback<float> progress) {
    Answer<AppUpdateError> ended;
    Routines::StartFor(this, Download(std::move(progress), ended), Segment::Real);
    return ended;
}

Routine LocalUpdates::Download(Callback<float> progress, Answer<AppUpdateError> ended) {
    // Five steps of a second each report 0, 25, 50, 75 and 100 %.
    for (int part = 0; part <= 4; part++) {
        co_yield Seconds(1);
        progress(static_cast<float>(part) / 4);
        LocalAnalytics::Write("update " + std::to_string(part * 25) + " %");
    }
    // The file is read again here, so the result depends on what it says at the end, not at the
    // start.
    ended.Give(IsOut() ? AppUpdateError::NoError : AppUpdateError::ErrorUpdateFailed);
}

Answer<AppUpdateError> LocalUpdates::CompleteUpdate() {
    LocalAnalytics::Write("update installed");
    Engine::Close();
    return {};
}
