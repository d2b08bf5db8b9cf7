#include "app/services/cloud/cloud_save_manager.h"

#include <vector>

#include "app/boot/program.h"
#include "app/services/cloud/cloud_server.h"
#include "app/services/device_manager.h"
#include "app/services/feature_controller.h"
#include "core/channels.h"
#include "core/constant.h"
#include "core/observer.h"
#include "platform/devices/crypto.h"
#include "platform/devices/store.h"
#include "platform/world/time.h"
#include "save/datasave_manager.h"
#include "save/user_save.h"

namespace {
constexpr double Period = 600;                 // seconds between two copies
constexpr int64_t MostCopies = 1'000'000'000;  // that a player ever posts
constexpr const char* Platform = "Linux";

UserSave& User() {
    return DataManager::Save->User;
}

Http::Login Login() {
    return {CloudServer::Get().User, CloudServer::Get().Password};
}
std::string AddressOf(const std::string& path) {
    return CloudServer::Get().Address + "/api/v1/" + path;
}

Answer<Http::Response> NoAnswer() {
    Answer<Http::Response> none;
    none.Give({});
    return none;
}
Answer<Http::Response> Get(const std::string& path, const std::vector<Http::Field>& query) {
    if (!CloudSaveManager::IsOn()) return NoAnswer();
    std::string address = AddressOf(path);
    char mark = '?';
    for (const auto& [name, value] : query) {
        address += std::exchange(mark, '&') + name + "=" + Http::Escape(value);
    }
    return Http::Get(address, Login());
}
Answer<Http::Response> Send(const std::string& path, std::vector<Http::Field> form) {
    if (!CloudSaveManager::IsOn()) return NoAnswer();
    return Http::Post(AddressOf(path), std::move(form), Login());
}

// A machine without an id of its own is known by one that is made up.
void CheckIdDevice() {
    std::string& id = User().devicedId;
    if (!id.empty()) return;
    id = DeviceManager::GetDeviceId();
    if (id.empty()) id = Crypto::Sha256(Crypto::ToBase64(Crypto::Random(32))).substr(0, 32);
    User().Save();
}

// The server has its own spelling of one field in forms.
std::vector<Http::Field> Identity(bool form) {
    CheckIdDevice();
    const UserSave& user = User();
    std::vector<Http::Field> fields{{"uid", user.uId},
                                    {"device_id", user.devicedId},
                                    {form ? "googlde_id" : "google_id", user.googleId},
                                    {"apple_id", user.appleId},
                                    {"facebook_id", user.facebookId},
                                    {"name", user.name},
                                    {"avatar", user.avatar}};
    std::erase_if(fields, [form](const Http::Field& field) {
        return field.Value.empty() && (form || (field.Name != "uid" && field.Name != "device_id"));
    });
    return fields;
}
std::vector<Http::Field> Query() {
    std::vector<Http::Field> query = Identity(false);
    query.push_back({"platform", Platform});
    query.push_back({"version", std::string(Program::Version)});
    return query;
}

std::optional<int> CodeIn(const JsonValue& data) {
    int64_t code = MiniJson::GetInt(data, "code", -1);
    return code >= 0 && code <= MostCopies ? std::optional(static_cast<int>(code)) : std::nullopt;
}
}  // namespace

BaseResponse BaseResponse::Read(const Http::Response& response) {
    auto json = response.Ok() ? Json::Parse(response.Body) : std::nullopt;
    if (!json || !json->As<JsonValue::Object>()) return {};
    const JsonValue* data = json->Find("data");
    return {MiniJson::GetInt(*json, "status"), MiniJson::GetString(*json, "message"),
            data && data->As<JsonValue::Object>() ? *data : JsonValue{}};
}

bool CloudSaveManager::IsOn() {
    return CloudServer::Get().Known();
}

void CloudSaveManager::OnCreate() {
    timeOnline = Time::Real();
    Routines::StartFor(this, Watch(), Segment::Real);
    // What he would miss most is copied at once.
    RegisterListener(EventID::PurchaseRewardSuccess, {this, &CloudSaveManager::PostUserData});
    RegisterListener(EventID::LootSpecial, {this, &CloudSaveManager::PostUserData});
    evtRareEquipment.AddListener({this, &CloudSaveManager::PostUserData});
}

// --- Questions.

template <class T>
Answer<T> CloudSaveManager::Ask(Answer<Http::Response> response, Reader<T> read) {
    Answer<T> answer;
    Routines::StartFor(this, Await(std::move(response), std::move(read), answer), Segment::Real);
    return answer;
}

template <class T>
Routine CloudSaveManager::Await(Answer<Http::Response> response, Reader<T> read, Answer<T> answer) {
    Http::Response given = co_await response;
    Log::Guard(typeid(CloudSaveManager), [&] { answer.Give(read(given)); });
    answer.Give(T{});  // whatever went wrong, nobody waits for ever
}

Answer<std::optional<VersionCloud>> CloudSaveManager::GetVersion() {
    using Version = std::optional<VersionCloud>;
    return Ask<Version>(Get("user_data/version", Query()), [this](const Http::Response& response) -> Version {
        BaseResponse answer = BaseResponse::Read(response);
        std::string uid = MiniJson::GetString(answer.data, "uid");
        auto code = CodeIn(answer.data);
        if (!answer.Ok() || !code || uid.empty()) return std::nullopt;
        std::string version = MiniJson::GetString(answer.data, "version");
        Store::Batch both;
        Store::Set("AppVersion", version);
        Store::Set("CloudCode", *code);
        User().uId = uid;
        User().Save();
        if (!CopyWaits() || !FeatureController::CheckVersion(version)) return std::nullopt;
        return VersionCloud{uid, version, *code};
    });
}

Answer<std::optional<UserDataCloudModel>> CloudSaveManager::GetUserData() {
    using Copy = std::optional<UserDataCloudModel>;
    return Ask<Copy>(Get("user_data/get", Query()), [](const Http::Response& response) -> Copy {
        BaseResponse answer = BaseResponse::Read(response);
        auto code = CodeIn(answer.data);
        if (!answer.Ok() || !code || *code <= User().CloudVersion) return std::nullopt;
        auto data = UserDataCloud::Read(MiniJson::GetString(answer.data, "data"));
        return data ? Copy({std::move(*data), *code}) : std::nullopt;
    });
}

Answer<BaseResponse> CloudSaveManager::GetGiftCode(const std::string& code) {
    CheckIdDevice();
    return Ask<BaseResponse>(Get("gift_code/get", {{"id", code}, {"user", User().devicedId}}),
                             &BaseResponse::Read);
}

Answer<bool> CloudSaveManager::IsReachable() {
    return Ask<bool>(Get("", {}), [](const Http::Response& response) { return response.Status != 0; });
}

bool CloudSaveManager::CopyWaits() const {
    return Store::GetInt("CloudCode") > User().CloudVersion;
}

Answer<bool> CloudSaveManager::DeleteUserData() {
    Answer<bool> answer;
    Routines::StartFor(this, Delete(answer), Segment::Real);
    return answer;
}

Routine CloudSaveManager::Delete(Answer<bool> answer) {
    posting.Kill();
    if (posted) co_await *posted;  // else that copy might arrive after its deletion
    if (User().uId.empty()) {
        answer.Give(true);  // nothing of his is there
        co_return;
    }
    Http::Response response = co_await Send("user_data/delete", {{"uid", User().uId}});
    answer.Give(BaseResponse::Read(response).Ok());
}

// --- Copies.

Routine CloudSaveManager::Watch() {
    while (true) {
        co_await Until{[this] { return !posting.Alive() && Time::Real() - timeOnline >= Period; }};
        timeOnline = Time::Real();
        PostUserData();
    }
}

void CloudSaveManager::PostUserData() {
    if (!IsOn() || User().uId.empty() || CopyWaits() || posting.Alive()) return;
    posting = Routines::StartFor(this, Post());
}

Routine CloudSaveManager::Post() {
    co_yield EndOfFrame();  // whoever asks may be in the middle of a deal
    for (int attempt = 0; attempt < Constant::CancelPostCloudSave; attempt++) {
        if (attempt > 0) co_yield Seconds(Constant::AutoPostCloudSave);
        std::vector<Http::Field> form = Identity(true);
        form.push_back({"data", UserDataCloud::GetNewUserDataCloud()});
        form.push_back({"platform", Platform});
        form.push_back({"code", std::to_string(User().CloudVersionCode())});
        form.push_back({"version", std::string(Program::Version)});
        posted = Send("user_data/set", std::move(form));
        BaseResponse answer = BaseResponse::Read(co_await *posted);
        if (answer.Ok() && !answer.data.IsNull()) {
            timeOnline = Time::Real();
            co_return;
        }
    }
}
