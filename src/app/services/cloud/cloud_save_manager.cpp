/*
 * Posts copies of the player's progress to the game's server, and asks it for versions, copies,
 * gift codes and deletion. A request runs from Get or Send through Ask and Await, where a reader
 * function turns the raw response into a typed answer. Two numbers steer the copies: CloudCode in
 * the store is what the server last reported, and CloudVersion in the user record is what this
 * side has agreed to. While CloudCode is greater, a newer copy waits and posting is held back.
 * Post therefore asks for the version before it sends, and calls Agree only after the server has
 * confirmed.
 */
#include "app/services/cloud/cloud_save_manager.h"

#include <vector>

#include "app/services/cloud/cloud_server.h"
#include "app/services/device_manager.h"
#include "app/services/feature_controller.h"
#include "core/build_info.h"
#include "core/channels.h"
#include "core/constant.h"
#include "core/observer.h"
#include "core/record.h"
#include "platform/devices/crypto.h"
#include "platform/devices/store.h"
#include "platform/world/time.h"
#include "save/datasave_manager.h"
#include "save/purse/user_save.h"

namespace {
constexpr double Period = 600;             // seconds between two copies
constexpr int MostCopies = 1'000'000'000;  // more copies than a player ever posts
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

// The answer is filled before it is returned, so whoever awaits it without a server goes on with
// an empty response instead of waiting for ever.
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
        // The exchange yields '?' for the first field and '&' from then on: id AB and user 7
        // become "?id=AB&user=7". Only values are escaped, so names must be plain.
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
    // A reference into the user record: the assignments below change the record itself, and Save
    // keeps a made-up id the same for later requests.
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
    // A form drops each empty field, while a query keeps uid and device_id even when empty. A
    // player without an account thus still sends "uid=" when he asks for the version.
    std::erase_if(fields, [form](const Http::Field& field) {
        return field.Value.empty() && (form || (field.Name != "uid" && field.Name != "device_id"));
    });
    return fields;
}
std::vector<Http::Field> Query() {
    std::vector<Http::Field> query = Identity(false);
    query.push_back({"platform", Platform});
    query.push_back({"version", std::string(BuildInfo::Version)});
    return query;
}

template <class Response>
Response Read(const Http::Response& response) {
    // A failed request or a text that is no JSON leaves the default, whose status is 0, so Ok() is
    // false and callers need no other check.
    Response answer;
    if (auto json = response.Ok() ? Json::Parse(response.Body) : std::nullopt) records::Read(answer, *json);
    return answer;
}
// An answer without the number of a copy is none.
template <class Data>
std::optional<Data> ReadCopy(const Http::Response& response) {
    // The code is -1 until the server gives one, so data without a code fails the test below, as
    // does a code of 1'000'000'001.
    auto answer = Read<ResponseOf<Data>>(response);
    const bool sound =
        answer.Ok() && answer.data && answer.data->code >= 0 && answer.data->code <= MostCopies;
    return sound ? std::move(answer.data) : std::nullopt;
}

// Another account is meant only while the player signs in.
std::optional<VersionCloud> ReadVersion(const Http::Response& response, bool signsIn) {
    auto version = ReadCopy<VersionCloud>(response);
    if (!version || version->uid.empty()) return std::nullopt;
    if (!signsIn && version->uid != User().uId) return std::nullopt;
    // Opened only after the checks above, so a refused reply changes nothing, and alive until the
    // return, so that it spans the writes below.
    Store::Batch all;
    Store::Set("AppVersion", version->version);
    Store::Set("CloudCode", version->code);
    if (version->uid != User().uId) {  // the copies of another account have numbers of their own
        // With CloudVersion at 0 a copy numbered 1 or more counts as waiting, and without a mark
        // CostsProgress has to compare by IsBehind. This must happen before uId is replaced, or
        // the change of account would go unnoticed.
        User().CloudVersion = 0;
        Store::Remove("CloudMark");
        Store::Remove("CloudCoins");
    }
    User().uId = version->uid;
    User().Save();
    return version;
}

// What the player may take over, if anything.
std::optional<VersionCloud> OnGetVersionCloud(const Http::Response& response) {
    // Stores the uid and code first, since CopyWaits reads the code just written. None may
    // therefore also mean that the account is known but has nothing newer to take over.
    auto version = ReadVersion(response, true);
    return version && CloudSaveManager::S()->CopyWaits() && FeatureController::CheckVersion(version->version)
               ? version
               : std::nullopt;
}
std::optional<UserDataCloud> OnGetUserDataCloud(const Http::Response& response) {
    const auto answer = ReadCopy<UserDataCloudModel>(response);
    // With CloudVersion 7, copy 7 is already agreed on and gives none, while copy 8 is read.
    if (!answer || answer->code <= User().CloudVersion) return std::nullopt;
    auto copy = UserDataCloud::Read(answer->data);
    // Agree later stores this number as CloudVersion.
    if (copy) copy->Code = answer->code;
    return copy;
}
}  // namespace

bool CloudSaveManager::IsOn() {
    return CloudServer::Get().Known();
}

void CloudSaveManager::OnCreate() {
    // Counting starts now, so the first automatic copy comes a full Period after the start.
    timeOnline = Time::Real();
    Routines::StartFor(this, Watch(), Segment::Real);
    // What the player would miss most is copied at once.
    RegisterListener(EventID::PurchaseRewardSuccess, {this, &CloudSaveManager::PostUserData});
    RegisterListener(EventID::LootSpecial, {this, &CloudSaveManager::PostUserData});
    evtRareEquipment.AddListener({this, &CloudSaveManager::PostUserData});
}

// --- Questions.

template <class T>
Answer<T> CloudSaveManager::Ask(Answer<Http::Response> response, Reader<T> read) {
    // Returned at once and filled later: Await holds its own copy of the answer and gives the
    // result through it.
    Answer<T> answer;
    Routines::StartFor(this, Await(std::move(response), std::move(read), answer), Segment::Real);
    return answer;
}

template <class T>
Routine CloudSaveManager::Await(Answer<Http::Response> response, Reader<T> read, Answer<T> answer) {
    Http::Response given = co_await response;
    // If the reader fails, the Give inside is not reached and the empty value below is given
    // instead. This needs an Answer that keeps the first value it gets.
    Log::Guard(typeid(CloudSaveManager), [&] { answer.Give(read(given)); });
    answer.Give(T{});  // whatever went wrong, nobody waits for ever
}

Answer<std::optional<VersionCloud>> CloudSaveManager::GetVersion() {
    // Accepts and stores another account's uid, which FollowVersion refuses, so this belongs to
    // signing in.
    return Ask<std::optional<VersionCloud>>(Get("user_data/version", Query()), &OnGetVersionCloud);
}

Answer<std::optional<UserDataCloud>> CloudSaveManager::GetUserData() {
    return Ask<std::optional<UserDataCloud>>(Get("user_data/get", Query()), &OnGetUserDataCloud);
}

Answer<GiftCodeDataResponse> CloudSaveManager::GetGiftCode(const std::string& code) {
    // This request does not pass through Identity, which otherwise sees to the id.
    CheckIdDevice();
    return Ask<GiftCodeDataResponse>(Get("gift_code/get", {{"id", code}, {"user", User().devicedId}}),
                                     &Read<GiftCodeDataResponse>);
}

Answer<bool> CloudSaveManager::IsReachable() {
    // A status such as 404 also proves that a server replied; only 0 counts as unreachable.
    return Ask<bool>(Get("", {}), [](const Http::Response& response) { return response.Status != 0; });
}

bool CloudSaveManager::CopyWaits() const {
    return Store::GetInt("CloudCode") > User().CloudVersion;
}

bool CloudSaveManager::CostsProgress(const UserDataCloud& copy) const {
    // The mark of the last common state. If there is one, a present state with a different mark
    // has moved on and would lose something; without one, only what IsBehind compares can tell.
    // Missing coins count in either case.
    const std::string common = Store::GetText("CloudMark");
    return copy.LacksCoins(Store::GetFloat("CloudCoins")) ||
           (common.empty() ? copy.IsBehind() : common != DataManager::Save->GetNewUserDataCloud().Mark());
}

void CloudSaveManager::Agree(const UserDataCloud& copy) {
    // CloudCode stays as it is: CloudVersion may run ahead of it after a post, which CopyWaits
    // reads as nothing waiting.
    Store::Batch both;
    Store::Set("CloudMark", copy.Mark());
    Store::Set("CloudCoins", copy.Coins());
    User().CloudVersion = copy.Code;
    User().Save();
}

Answer<bool> CloudSaveManager::DeleteUserData() {
    Answer<bool> answer;
    Routines::StartFor(this, Delete(answer), Segment::Real);
    return answer;
}

Routine CloudSaveManager::Delete(Answer<bool> answer) {
    // Stops further attempts, but not a request already sent, which is why that one is awaited
    // next.
    posting.Kill();
    if (posted) co_await *posted;  // else that copy might arrive after its deletion
    if (User().uId.empty()) {
        answer.Give(true);  // the server has nothing of this player
        co_return;
    }
    Http::Response response = co_await Send("user_data/delete", {{"uid", User().uId}});
    answer.Give(Read<BaseResponse>(response).Ok());
}

// --- Copies.

Answer<bool> CloudSaveManager::FollowVersion() {
    Answer<bool> answer;
    Routines::StartFor(this, FollowVersion(answer), Segment::Real);
    return answer;
}

Routine CloudSaveManager::FollowVersion(Answer<bool> answer) {
    // A reply about another uid counts as no answer here and stores nothing.
    const auto version = ReadVersion(co_await Get("user_data/version", Query()), false);
    if (version && CopyWaits()) {
        // This computer may have sent the newer copy, without hearing that it had arrived.
        const auto copy = co_await GetUserData();
        // Post notes the mark before it sends. If 7 was agreed on and the reply to the next copy
        // got lost, the server now reports 8 with that same mark, and agreeing ends the wait
        // without asking the player.
        if (copy && copy->Mark() == Store::GetText("CloudSent")) Agree(*copy);
    }
    // True says only that the server answered; a newer copy may still wait, so callers check
    // CopyWaits themselves.
    answer.Give(version.has_value());
}

Routine CloudSaveManager::Watch() {
    // The player is to know of a newer copy before playing on here.
    if (!User().uId.empty()) co_await FollowVersion();
    while (true) {
        co_await Until{[this] { return !posting.Alive() && Time::Real() - timeOnline >= Period; }};
        // Set before posting, so that an attempt which is refused or fails is repeated after
        // another Period and not at once.
        timeOnline = Time::Real();
        PostUserData();
    }
}

void CloudSaveManager::PostUserData() {
    if (!IsOn() || User().uId.empty() || CopyWaits() || posting.Alive()) return;
    posting = Routines::StartFor(this, Post());
}

Routine CloudSaveManager::Post() {
    co_yield EndOfFrame();  // the caller may be in the middle of a deal
    for (int attempt = 0; attempt < Constant::CancelPostCloudSave; attempt++) {
        // A failed attempt, by continue or by a bad reply, ends up here and waits before the next;
        // the first goes out without delay.
        if (attempt > 0) co_yield Seconds(Constant::AutoPostCloudSave);
        // Another computer may have posted meanwhile.
        if (!co_await FollowVersion()) continue;
        if (CopyWaits()) co_return;
        // CopyWaits was false, so the server's number is not the greater one: with 9 here and 7
        // there, counting goes on from 7.
        User().CloudVersion = static_cast<int>(Store::GetInt("CloudCode"));
        // Taken anew in each attempt, so a late one sends the progress of that moment.
        UserDataCloud copy = DataManager::Save->GetNewUserDataCloud();
        std::vector<Http::Field> form = Identity(true);
        form.push_back({"data", copy.Text()});
        form.push_back({"platform", Platform});
        // The number is also kept in the copy, because Agree takes it from there once the post has
        // arrived.
        form.push_back({"code", std::to_string(copy.Code = User().CloudVersionCode())});
        form.push_back({"version", std::string(BuildInfo::Version)});
        // Must come before the request, or FollowVersion could not recognise a copy whose reply
        // was lost.
        Store::Set("CloudSent", copy.Mark());
        // Kept in a member so that Delete can wait for a request whose routine it has killed.
        posted = Send("user_data/set", std::move(form));
        if (OnPostUserDataCloud(co_await *posted, copy)) co_return;
    }
}

bool CloudSaveManager::OnPostUserDataCloud(const Http::Response& response, const UserDataCloud& copy) {
    const auto answer = Read<UserDataResponse>(response);
    if (!answer.Ok() || !answer.data) return false;
    // Moves the next automatic copy a full Period away from this success.
    timeOnline = Time::Real();
    Agree(copy);
    return true;
}
