#pragma once
// The game's line to its own server. Keeps the copy of the player's progress there up to date, and brings it
// back. All answers come in any case; none or false whenever the server gives no sound one.
#include <functional>
#include <optional>
#include <string>

#include "core/mono_singleton.h"
#include "platform/describe.h"
#include "platform/devices/http.h"
#include "platform/world/routine.h"
#include "save/user_data_cloud.h"

// What the server says: {"status": 200, "message": "", "data": {}}.
struct BaseResponse {
    int status = 0;
    std::string message;
    bool Ok() const { return status == 200; }
};
template <class Data>
struct ResponseOf : BaseResponse {
    std::optional<Data> data;
};

// The copy that the server has: whose it is, and which version of the game wrote it.
struct VersionCloud {
    std::string uid, device_id, google_id, apple_id, facebook_id, name, avatar, platform, version;
    int code = -1;  // counts the copies
};
MEMBERS(VersionCloud, uid, device_id, google_id, apple_id, facebook_id, name, avatar, platform, version, code)

struct UserDataCloudModel {
    std::string device_id, name, platform, data, version, avatar, created_at, updated_at;
    int ban = 0, code = -1;
};
MEMBERS(UserDataCloudModel, device_id, name, platform, data, ban, version, code, avatar, created_at,
        updated_at)

struct GiftCodeDataModel {
    std::string id, name, value, expired;  // the value: what the code brings
    int capacity = 0;
};
MEMBERS(GiftCodeDataModel, id, name, value, capacity, expired)

using VersionCloudResponse = ResponseOf<VersionCloud>;
using UserDataResponse = ResponseOf<UserDataCloudModel>;
using GiftCodeDataResponse = ResponseOf<GiftCodeDataModel>;
MEMBERS(BaseResponse, status, message)
MEMBERS_OF(VersionCloudResponse, BaseResponse, data)
MEMBERS_OF(UserDataResponse, BaseResponse, data)
MEMBERS_OF(GiftCodeDataResponse, BaseResponse, data)

class CloudSaveManager : public MonoSingleton<CloudSaveManager> {
  public:
    static bool IsOn();  // there is a server

    // Begins to post a copy, unless one is under way or a newer one waits. Only for players with an account.
    void PostUserData();
    // Asks the server who the player is, and for a newer copy that this game can read.
    Answer<std::optional<VersionCloud>> GetVersion();
    Answer<std::optional<UserDataCloud>> GetUserData();
    Answer<bool> DeleteUserData();
    Answer<GiftCodeDataResponse> GetGiftCode(const std::string& code);
    Answer<bool> IsReachable();

    // Another computer has posted a newer copy, and the player has not yet said which one is to stay. Until
    // then none is posted, or the newer one would be lost.
    bool CopyWaits() const;
    // Taking the copy would undo what was done here since both sides had the same.
    bool CostsProgress(const UserDataCloud& copy) const;
    // Both sides have the same now.
    void Agree(const UserDataCloud& copy);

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
    // Asks which copy the server has; false: it did not answer. Afterwards CopyWaits knows.
    Answer<bool> FollowVersion();
    Routine FollowVersion(Answer<bool> answer);
    Routine Post();
    bool OnPostUserDataCloud(const Http::Response& response,
                             const UserDataCloud& copy);  // whether the copy arrived
    Routine Delete(Answer<bool> answer);

    RoutineHandle posting;
    std::optional<Answer<Http::Response>> posted;  // the latest copy
    double timeOnline = 0;                         // real time of the latest success or automatic attempt
};
