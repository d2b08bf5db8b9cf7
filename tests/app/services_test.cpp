// What the game learns from others while it runs, and what it does when they lie, hang or are not there.
#include <arpa/inet.h>
#include <gmock/gmock.h>
#include <sys/socket.h>
#include <unistd.h>

#include <atomic>
#include <filesystem>
#include <fstream>
#include <map>
#include <thread>

#include "app/boot/app_manager.h"
#include "app/fixture.h"
#include "app/hud/ab_testing.h"
#include "app/services/ads/ad_service.h"
#include "app/services/analytics/analytic_services.h"
#include "app/services/date_time_service.h"
#include "app/services/device_manager.h"
#include "app/services/feature_controller.h"
#include "app/services/notification_manager.h"
#include "app/services/purchases/purchase_service.h"
#include "app/services/remote_config_service.h"
#include "app/services/servers.h"
#include "app/services/user_tier.h"
#include "core/command_bus.h"
#include "core/json.h"
#include "core/observer.h"
#include "damaged.h"
#include "platform/devices/http.h"
#include "platform/devices/network_time.h"
#include "platform/devices/vendors.h"
#include "platform/random.h"
#include "platform/world/engine.h"
#include "platform/world/time.h"
#include "save/events/remote_config_save.h"
#include "save/events/rookie_save.h"
#include "save/general_save.h"
#include "save/purse/user_save.h"
#include "save/remote_values.h"
#include "save/shop/chests_save.h"
#include "tables/database_manager.h"
#include "tables/settings.h"

namespace {
using Bytes = std::vector<uint8_t>;

// An NTP answer: the first byte joins version 3 with the mode, 4 being a server's, and the seconds
// since 1900 lie in bytes 40 to 43, highest byte first. The packet is filled in whole and cut to
// size last, so a short size gives a truncated but otherwise proper reply.
Bytes Reply(uint32_t seconds, uint8_t mode = 4, uint8_t stratum = 2, size_t size = 48) {
    Bytes reply(48);
    reply[0] = static_cast<uint8_t>(0x18 | mode);
    reply[1] = stratum;
    for (int i = 0; i < 4; i++)
        reply[40 + static_cast<size_t>(i)] = static_cast<uint8_t>(seconds >> (24 - 8 * i));
    reply[44] = 0x80;  // half a second
    reply.resize(size);
    return reply;
}

// Answers each request with the next of its replies, the last one again and again.
class TimeServer {
  public:
    explicit TimeServer(std::vector<Bytes> replies) : socket(::socket(AF_INET, SOCK_DGRAM, 0)) {
        sockaddr_in own{};
        own.sin_family = AF_INET;
        own.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof(own);
        auto* address = reinterpret_cast<sockaddr*>(&own);
        EXPECT_EQ(bind(socket, address, size), 0);
        // No port was set, so the system picks a free one on bind; getsockname reads it back for
        // Address, which is complete before the thread starts.
        getsockname(socket, address, &size);
        Address = "127.0.0.1:" + std::to_string(ntohs(own.sin_port));
        thread = std::thread([this, replies = std::move(replies)] {
            Bytes request(100);
            sockaddr_in from{};
            socklen_t length = sizeof(from);
            auto* back = reinterpret_cast<sockaddr*>(&from);
            // Anything but a request of 48 bytes ends the loop. With three replies, the first
            // three requests get numbers 0, 1 and 2, and a fourth gets 2 again.
            while (recvfrom(socket, request.data(), request.size(), 0, back, &length) == 48) {
                const Bytes& reply =
                    replies[std::min<size_t>(static_cast<size_t>(Asked++), replies.size() - 1)];
                sendto(socket, reply.data(), reply.size(), 0, back, length);
            }
        });
    }
    ~TimeServer() {
        // The thread may be waiting in recvfrom, so the socket is shut down first to release it,
        // and closed after the join, when the thread no longer uses it.
        shutdown(socket, SHUT_RDWR);
        thread.join();
        close(socket);
    }
    std::string Address;
    std::atomic<int> Asked = 0;

  private:
    int socket;
    std::thread thread;
};

class Services : public ScreensTest {
  protected:
    void SetUp() override {
        Log::ClearErrors();
        // Seed and clock are set before the base SetUp, because the game is started there and has
        // to find them in place.
        Random::Seed(5);
        Driver::SetClock(DateTime::Utc(2026, 5, 4, 9));
        ScreensTest::SetUp();
    }
    void TearDown() override {
        ScreensTest::TearDown();
        // Vendors, servers and the network outlive the test, so they are put back once the program
        // has stopped; a fake left there would reach into the next test.
        Vendors::Get() = {};
        Servers::Get() = {};
        Http::SetNetwork({});
        Settings::Folder = "content/settings/";
    }
    // The game is started again; what it has stored stays.
    static void Restart() {
        Engine::Reset();
        DatasaveManager::Init();
    }
    static DatasaveManager& Records() { return *DataManager::Save; }
};

class FakeValues : public IConfigProvider {
  public:
    std::map<std::string, std::string> Values;
    bool Online = true;
    // The answer is given before it is returned, so nobody has to wait for it. With Online false
    // the fetch fails, though GetValue would still find the values.
    Answer<bool> Fetch() override {
        Answer<bool> answer;
        answer.Give(Online);
        return answer;
    }
    std::optional<std::string> GetValue(const std::string& key) const override {
        auto said = Values.find(key);
        return said == Values.end() ? std::nullopt : std::optional(said->second);
    }
};

class FakeNotifications : public NotificationKit {
  public:
    // Holds what is still due: CancelAll empties it, so its size tells how many invitations are
    // set up at the moment.
    std::vector<LocalNotification> Sent;
    void Send(const LocalNotification& notification) override { Sent.push_back(notification); }
    void CancelAll() override { Sent.clear(); }
    std::string LastIntent() override { return ""; }
};
}  // namespace

TEST_F(Services, AllAreThereWhenTheGameIs) {
    const auto runs = [](const IInitializable* service) { return service && service->Initialized; };
    EXPECT_TRUE(GetService<IDateTimeService>());
    EXPECT_TRUE(runs(GetService<IPurchaseService>()));
    EXPECT_TRUE(runs(GetService<IAdService>()));
    EXPECT_TRUE(runs(GetService<IRemoteConfigService>()));
    EXPECT_TRUE(runs(GetService<IAdjustAnalyticService>()));
    EXPECT_TRUE(runs(GetService<IFirebaseService>()));
    EXPECT_TRUE(runs(GetService<IFirebaseAnalyticService>()));
    EXPECT_TRUE(runs(GetService<ICommandBusService>()));
}

// --- The time.

TEST(NtpDateTime, OnlyASoundReplyIsBelieved) {
    const uint32_t seconds = 3'975'000'000;
    const DateTime time =
        DateTime::Utc(1900, 1, 1) + TimeSpan{seconds * TimeSpan::Second + TimeSpan::Second / 2};
    EXPECT_EQ(NtpDateTime::Read(Reply(seconds)), time);
    EXPECT_EQ(NtpDateTime::Read(Reply(1))->Split().Year, 2036);  // their count has begun anew
    // Refused are a zero time, mode 3, which is a client's, the strata 0 and 16, which lie outside
    // 1 to 15, a packet one byte short of 48, and an empty one.
    for (const Bytes& wrong : {Reply(0), Reply(seconds, 3), Reply(seconds, 4, 0), Reply(seconds, 4, 16),
                               Reply(seconds, 4, 2, 47), Bytes()})
        EXPECT_FALSE(NtpDateTime::Read(wrong));
}

TEST_F(Services, TheClockFollowsTheFirstSoundReply) {
    const uint32_t seconds = 3'975'000'000;  // in December 2025
    // The first two replies are unsound, one cut to 12 bytes, the other without a time, so the
    // clock has to stay in the device's 2026 until the third.
    TimeServer server({Reply(seconds, 4, 2, 12), Reply(0), Reply(seconds)});
    Servers::Get().Time = server.Address;
    auto* clock = Object::New("clock")->Add<DateTimeService>();
    IArchitecture::Running()->UnregisterService<IDateTimeService>();
    IArchitecture::Running()->RegisterService<IDateTimeService>(clock);
    // Game time and real time both have to go by: 3.1 seconds in the game bring the service to its
    // next question, the loop gives the server's thread about a second or more to count it, and
    // the last step lets the service take the answer in.
    const auto ask = [&](int times) {
        Driver::Pass(3.1);
        for (int i = 0; i < 1000 && server.Asked < times; i++) usleep(1000);
        usleep(150'000);  // on its way back, also on a busy machine
        Driver::Pass(0.1);
    };
    ask(1);
    ask(2);
    EXPECT_EQ(clock->NowUtc().Split().Year, 2026);
    ask(3);
    EXPECT_EQ(clock->NowUtc().Split().Year, 2025);
    EXPECT_EQ(Records().General.NextDayTime.Split().Year, 2025);  // or the next day would wait for 2026
    // Once set, the clock no longer follows the device, so a jump to 2040 leaves it in 2025. Ten
    // more seconds bring no fourth question either.
    Driver::SetClock(DateTime::Utc(2040, 1, 1));
    EXPECT_EQ(clock->NowUtc().Split().Year, 2025);
    Driver::Pass(10);
    EXPECT_EQ(server.Asked, 3);
}

// --- Values from outside.

TEST_F(Services, WhatTheServerSaysHoldsAtOnceAndInTheNextRunsAndNothingElseDoes) {
    const std::string folder = testing::TempDir() + "remote" + std::to_string(getpid()) + "/";
    std::filesystem::create_directory(folder);
    const std::string shipped = std::exchange(RemoteValues::Folder, folder);
    // One start of the game with these declared values. The stream is a temporary and closes at
    // the end of its statement, so the file is complete before Load reads it.
    const auto start = [&](const char* declared) {
        std::ofstream(folder + "values.yaml") << declared;
        Engine::Reset();
        RemoteValues::Load();
        Game::Instance();
        Driver::Pass(0.1);
    };
    const auto holds = [](const char* key) { return GetService<IRemoteConfigService>()->GetValue(key); };
    auto server = std::make_shared<FakeValues>();
    Vendors::Get().RemoteValues = server;
    server->Values = {
        {"tier", "B"}, {"places", "7.0"}, {"speed", "1.5"}, {"open", "no"}, {"Language", "Klingon"}};
    start("tier: a\nplaces: 3\nspeed: 0.5\nopen: true\nsilent: old\nquoted: '3'");
    // The server answered the start above and is out of reach from here on. The second round comes
    // after a restart, so what the server said must have been kept. It said nothing of "silent",
    // which therefore follows the declared text from old to new.
    server->Online = false;
    for (int run = 0; run < 2; run++) {
        EXPECT_EQ(holds("tier").String, "B");
        EXPECT_EQ(holds("places").Int(), 7);
        EXPECT_EQ(holds("speed").Float(), 1.5f);
        EXPECT_EQ(holds("open").Boolean(), true);  // "no" is neither true nor false
        EXPECT_EQ(holds("silent").String, run == 0 ? "old" : "new");
        start("tier: a\nplaces: 3\nspeed: 0.5\nopen: true\nsilent: new\nquoted: '3'");
    }
    EXPECT_EQ(Store::GetInt("places"), 7);
    EXPECT_FALSE(Store::Has("Language"));  // nothing but what the game asks for
    server->Online = true;
    // Now the server answers but leaves out tier, and the kept B gives way to the declared a.
    // Being out of reach keeps old values; an answer without them drops them. The 3 in quotes is
    // declared as text, so "many" can replace it.
    server->Values = {{"open", "false"}, {"quoted", "many"}};
    start("tier: a\nplaces: 3\nspeed: 0.5\nopen: true\nsilent: new\nquoted: '3'");
    EXPECT_EQ(holds("tier").String, "a");  // the server no longer minds
    EXPECT_EQ(holds("open").Boolean(), false);
    EXPECT_EQ(holds("quoted").String, "many");
    RemoteValues::Folder = shipped;
    std::filesystem::remove_all(folder);
}

TEST_F(Services, DamagedValuesHarmNobody) {
    const std::string features = RemoteValues::Get("feature_remote");
    for (int i = 0; i < 3000; i++) {
        RemoteValues::Set("ab_season", Damaged("2,0.1|6,0.1|15,0.1"));
        RemoteValues::Set("ab_black_list_device", Damaged("Add_one|Remove_two|Add_three"));
        RemoteValues::Set("feature_remote", Damaged(features));
        Records().Chest.GetSeason();
        // The list of devices is taken in on this event. Whatever the damage, this device must not
        // end up on it, and nothing may be logged as an error.
        PostEvent<EventID::RemoteConfigComplete>();
        FeatureController::Shows("Lotto");
        ASSERT_FALSE(DeviceManager::S()->InBlackList);
    }
    EXPECT_EQ(Log::Errors(), "");
}

TEST_F(Services, FeaturesAreSwitchedFromOutside) {
    // An answer that is empty or cut off takes back nothing.
    for (const char* said : {R"({"Events":[{"Name":"Lotto","IsOn":true,"VersionRequire":"99.0"}],
              "Packages":[{"Name":"Lotto","IsOn":true},{"Name":"Daily","IsOn":true,"VersionRequire":"1.0"},
                          {"Name":"PiggyBank"}]})",
                             "", R"({"Events":[{"Name":"Lotto","IsOn":true}],"Pack)"}) {
        // The texts follow on one another. After the first, Lotto is off because its first entry
        // asks for version 99.0, and PiggyBank because it lacks IsOn, while SevenDays, not named
        // at all, is shown. The third would switch Lotto on, but it breaks off and is dropped as a
        // whole.
        FeatureController::S()->SetFeature(said);
        EXPECT_FALSE(FeatureController::Shows("Lotto")) << said;  // the first one counts
        EXPECT_TRUE(FeatureController::Shows("Daily")) << said;
        EXPECT_FALSE(FeatureController::Shows("PiggyBank")) << said;
        EXPECT_TRUE(FeatureController::Shows("SevenDays")) << said;
    }
}

// --- Testers.

TEST_F(Services, TestersAreListedFromOutside) {
    BlackListDevice testers{{"Def", "", "xyz", "DEF"}};
    // Names are brought to small letters, and empty or repeated ones dropped: Def and DEF become
    // one def.
    testers.CheckData();
    EXPECT_EQ(testers.data, (std::vector<std::string>{"def", "xyz"}));
    // Add_ABC and Add_abc both give abc. Passed over are junk without a command, Add_ without a
    // name, add_no, since case counts in the command, and the removal of a name that is not
    // listed.
    testers.UpdateData("Add_ABC|Add_abc|Remove_def|junk|Add_|add_no|Remove_none");
    EXPECT_TRUE(testers.InBlacklist("abc") && testers.InBlacklist("xyz"));
    EXPECT_FALSE(testers.InBlacklist("def") || testers.InBlacklist("no") || testers.InBlacklist(""));
}

TEST_F(Services, ATapDoublesTheCoinsOfATesterAlone) {
    double& coins = Records().User.Currency[CurrencyType::Coin];
    coins = 250;
    Driver::Tap("coins");
    EXPECT_EQ(coins, 250);
    DeviceManager::S()->Id = "tester";
    RemoteValues::Set("ab_black_list_device", "Add_tester");
    PostEvent<EventID::RemoteConfigComplete>();
    Driver::Tap("coins");
    EXPECT_EQ(coins, 500);
    // Doubling nothing would leave nothing, so an empty purse gets 100 instead.
    coins = 0;
    Driver::Tap("coins");
    EXPECT_EQ(coins, 100);
}

// --- The invitation of the evening.

TEST_F(Services, TheInvitationComesAtEightOnTheDevicesClock) {
    auto kit = std::make_shared<FakeNotifications>();
    Vendors::Get().Notifications = kit;
    kit->Sent.emplace_back();  // when the game was left
    AppManager::Init();
    EXPECT_TRUE(kit->Sent.empty());
    const DateTime evening = DateTimeExtensions::ToUniversalTime({DateTime::Utc(2026, 5, 4, 20).Ticks});
    // One second before eight the invitation is for the same day, the 4th; at eight sharp that
    // moment counts as over, and it is for the 5th.
    for (auto [before, day] : {std::pair(1, 4), std::pair(0, 5)}) {
        Time::SetDeviceClock([=] { return evening.AddSeconds(-before); });
        Engine::SetPaused(true);
        ASSERT_EQ(kit->Sent.size(), 1u);
        const LocalNotification& sent = kit->Sent.front();
        EXPECT_EQ(sent.FireTime, DateTime::Utc(2026, 5, day, 20));
        EXPECT_EQ(sent.RepeatInterval, TimeSpan{TimeSpan::Day});
        EXPECT_NE(sent.Title, "");
        EXPECT_NE(sent.Text, sent.Title);
        Engine::SetPaused(false);
        EXPECT_TRUE(kit->Sent.empty());
    }
}

TEST_F(Services, TheInvitationSpeaksOfWhatGoesOn) {
    using enum NotificationType;
    auto& rows = const_cast<DatabaseManager*>(DataManager::Base)->Notification.Dictionary;
    const auto all = rows;
    // Max is the number of texts for a type. With 1 the choice can only fall on number 0, so the
    // key can be foretold; with 0 the type has nothing to say. Types after Rookie belong to an
    // event and are looked up under Moon.
    const auto set = [&](NotificationType type, int count) {
        const int event = type > Rookie ? static_cast<int>(EventType::Moon) : 0;
        rows.Find(TitleNotificationEntity::KeyOf(type, event))->Max = count;
    };
    for (NotificationType type : {Default, Rookie, InTheEvent, AboutToStart, StartTheEvent, ComingToAnEnd})
        set(type, 1);
    struct Case {
        double Begun;  // hours ago
        const char* Key;
    };
    // It lasts ten days, and opens a day after it was announced.
    EventLoopSave& slot = Records().EventLoop;
    const auto at = [&](double begun) {
        const auto now = DateTimeExtensions::ToUnixTime(DateTimeStatic::UtcNow());
        slot.CurrentEvent = static_cast<int>(EventType::Moon);
        slot.CurrentEventDuration = 10;
        slot.CurrentEventCountDown = 86400;
        slot.CurentEventBeginTime = now - static_cast<int64_t>(begun * 3600);
        slot.CurrentEventLastTime = slot.CurentEventBeginTime + 10 * 86400;
        return NotificationManager::ChooseKey();
    };
    // Counted from the announcement, the event opens at hour 24 and ends at hour 240. So 23 and 25
    // lie an hour either side of the opening, 239 an hour before the end, 100 well inside, and 300
    // after it is over.
    for (auto [begun, key] :
         {Case{1, "Default_0"}, Case{23, "AboutToStart_Moon_0"}, Case{25, "StartTheEvent_Moon_0"},
          Case{100, "InTheEvent_Moon_0"}, Case{239, "ComingToAnEnd_Moon_0"}, Case{300, "Default_0"}})
        EXPECT_EQ(at(begun), key) << begun;
    set(InTheEvent, 0);
    EXPECT_EQ(at(100), "Default_0");
    Records().Rookie.Open();
    EXPECT_EQ(at(100), "Rookie_0");
    set(Rookie, 0);
    set(Default, 0);
    EXPECT_EQ(at(100), "Default_0");
    // The tables are shared, and the const_cast above let the test write into them, so the rows
    // are put back.
    rows = all;
}

// --- The tier.

TEST_F(Services, TheTierIsAskedUntilItIsKnown) {
    int asked = 0;
    std::string reply;
    Servers::Get().Tier = "https://tiers";
    Http::SetNetwork([&](const Http::Request& request) {
        asked++;
        EXPECT_EQ(request.Address, "https://tiers/api/user-tier/get");
        return Http::Response{200, reply};
    });
    // Each call makes a new component, which asks the server afresh unless a readable tier is
    // already stored.
    const auto tier = [&](const std::string& answer) {
        reply = answer;
        auto* user = Object::New("tier")->Add<UserTierDefinition>();
        Driver::Pass(0.1);
        return user->Tier();
    };
    const std::string good =
        R"({"status": 200, "data": {"tier": 1, "country": "\"Land\"", "country_code": "LA"}})";
    // 3 is the tier when no answer can be used, and it is not stored, so the next component asks
    // again. The HTTP status is 200 throughout; the one in the body counts.
    for (const char* wrong : {"", "hello", "[]", R"({"status": 200})", R"({"status": 200, "data": 1})",
                              R"({"status": 404, "data": {"tier": 1}})"})
        EXPECT_EQ(tier(wrong), 3) << wrong;
    EXPECT_FALSE(Store::Has("UserTier"));
    for (int i = 0; i < 3000; i++) {
        tier(Damaged(good));
        // Some damaged answers may still be readable, and a stored tier would end the asking, so
        // it is removed to keep the rounds independent.
        Store::Remove("UserTier");
    }
    // Stored text that cannot be read counts as unknown, so the server is asked. After that the
    // tier comes from the store: the empty reply changes nothing, and the count of requests stands
    // still.
    Store::Set("UserTier", "{broken");
    EXPECT_EQ(tier(good), 1);
    const int before = asked;
    EXPECT_EQ(tier(""), 1);
    EXPECT_EQ(asked, before);
    EXPECT_EQ(MiniJson::GetString(MiniJson::JsonDecode(Store::GetText("UserTier")), "country"), "\"Land\"");
}

// --- Variants of the main screen.

TEST_F(Services, VariantsTakeTheirLook) {
    using enum GameMode;
    struct Case {
        AbTestingCondition If;
        GameMode Mode;
        bool Holds;
    };
    EventLoopSave& slot = Records().EventLoop;
    slot.CurrentEvent = static_cast<int>(EventType::Farm);
    RemoteValues::Set("ab_ui_main_game", "1");
    using Is = AbTestingType;
    const AbTestingCondition variant{
        .Type = Is::IsAbTesting_Universe_Mode, .Universe = Universe::Farm, .trueValue = "1", .unMode = true};
    const AbTestingCondition moon{.Type = Is::IsAbTesting_UIMainGame, .Universe = Universe::Moon};
    // The running event is Farm. The variant names Farm and the value 1 set above, and holds in
    // both modes. The Moon condition holds in Normal but not in Universe mode, where Moon would
    // have to be the running event.
    for (const Case& c : {Case{variant, Normal, true}, Case{variant, GameMode::Universe, true},
                          Case{moon, Normal, true}, Case{moon, GameMode::Universe, false}}) {
        Records().Mode = c.Mode;
        EXPECT_EQ(c.If.Validate(), c.Holds);
    }
    Records().Mode = Normal;
}
