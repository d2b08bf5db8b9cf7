#pragma once
// The game's line to its own server. Keeps the copy of the player's progress there up to date, and brings it
// back. All answers come in any case; none or false whenever the server gives no sound one.
#include <functional>
#include <optional>
#include <string>

#include "app/services/cloud/user_data_cloud.h"
#include "core/mono_singleton.h"
#include "platform/devices/http.h"
#include "platform/world/routine.h"

// What the server says: {"status": 200, "message": "", "data": {}}.
struct BaseResponse {
    int64_t status = 0;
    std::string message;
    JsonValue data;

    static BaseResponse Read(const Http::Response& response);
    bool Ok() const { return status == 200; }
};

// The copy that the server has.
struct VersionCloud {
    std::string uid, version;  // of the player, of the game that wrote it
    int code;                  // counts the copies
};

struct UserDataCloudModel {
    UserDataCloud data;
    int code;
};

class CloudSaveManager : public MonoSingleton<CloudSaveManager> {
  public:
    static bool IsOn();  // there is a server

    // Begins to post a copy, unless one is under way. Only for players with an account.
    void PostUserData();
    // Asks who the player is there, and for a newer copy that this game can read.
    Answer<std::optional<VersionCloud>> GetVersion();
    Answer<std::optional<UserDataCloudModel>> GetUserData();
    Answer<bool> DeleteUserData();
    Answer<BaseResponse> GetGiftCode(const std::string& code);
    Answer<bool> IsReachable();

    // A newer copy lies there, and the player has not yet said which one he wants. Until then none is posted,
    // or it would be lost.
    bool CopyWaits() const;

  protected:
    void OnCreate() override;

  private:
    template <class T>
    using Reader = std::function<T(const Http::Response&)>;
    template <class T>
    Answer<T> Ask(Answer<Http::Response> response, Reader<T> read);
    template <class T>
    static Routine Await(Answer<Http::Response> response, Reader<T> read, Answer<T> answer);
    Routine Watch();
    Routine Post();
    Routine Delete(Answer<bool> answer);

    RoutineHandle posting;
    std::optional<Answer<Http::Response>> posted;  // the latest copy
    double timeOnline = 0;                         // real time of the latest success or automatic attempt
};
