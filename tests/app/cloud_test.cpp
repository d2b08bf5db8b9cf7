// The copy of the player's progress on the game's server, whatever that server does.
#include "app/services/cloud/cloud_save_manager.h"

#include "app/fixture.h"
#include "core/observer.h"
#include "game_server.h"
#include "platform/random.h"
#include "platform/world/engine.h"
#include "save/creative_save.h"
#include "save/events/rookie_save.h"
#include "save/general_save.h"
#include "save/machines_save.h"
#include "save/map_save.h"
#include "save/purse/granting.h"
#include "save/purse/user_save.h"
#include "save/shop/chests_save.h"
#include "save/shop/growth_pack_save.h"
#include "save/shop/shop_save.h"
#include "save/staff/collection_save.h"
#include "save/staff/special_save.h"
#include "save/upgrades_save.h"

namespace {
// The server belongs to the fixture object, so each test starts with one of its own, while store
// and records are reached through statics.
class Cloud : public ScreensTest {
  protected:
    void TearDown() override {
        ScreensTest::TearDown();
        Log::ClearErrors();
    }
    static DatasaveManager& Records() { return *DataManager::Save; }
    static CloudSaveManager& Service() { return *CloudSaveManager::S(); }
    static double& Diamonds() { return Records().User.Currency[CurrencyType::Diamond]; }
    // Somebody with an account, who has come as far as the third restaurant.
    void Play() {
        EXPECT_FALSE(server.Await(Service().GetVersion()));
        Records().Map.Level = 2;
        Records().machine.Get(3).Level = 40;
        Records().special.Dictionary.begin()->Value.Level = 0;
        Records().special.AddRend(1, 5);
        Diamonds() = 77;
    }
    // True once the server has counted a post more than before. Posts can rise before the game has
    // read the answer, so the second wait holds until CloudVersion has caught up with the server's
    // code; a test that went on sooner could still see the old version.
    bool Post() {
        int before = server.Posts;
        Service().PostUserData();
        if (!server.Await([&] { return server.Posts > before; })) return false;
        server.Await(
            [&] { return Records().User.CloudVersion == server.Code; });  // the answer has arrived, too
        return true;
    }
    // With all that comes after it.
    void ExpectCopied(const LootData& card) {
        // The diamonds come in the same gift, behind the card. A copy taken right after the card
        // would lack those ten and be behind the records, so this also shows that the post holds
        // the whole gift. The count is compared with 1, so nothing may have been posted before.
        Granting::Give({card, CurrencyData{CurrencyType::Diamond, 10}}, "Test", "");
        ASSERT_TRUE(server.Await([&] { return server.Posts == 1; })) << card.Text();
        EXPECT_FALSE(UserDataCloud::Read(server.Data)->IsBehind()) << card.Text();
    }
    // A whole copy but for one record; none: without it.
    static std::string With(const std::string& record, const std::optional<std::string>& text) {
        // A copy is an object whose values are texts, each holding the JSON of one record, so a
        // record is put back as escaped text and not as an object. A name that the copy does not
        // have changes nothing.
        JsonValue copy = *Json::Parse(Records().GetNewUserDataCloud().Text());
        std::string changed;
        for (const auto& [name, value] : *copy.As<JsonValue::Object>()) {
            if (name == record && !text) continue;
            // The brace goes before the first record that is written, not the first that is read,
            // so leaving out the first one still gives a sound object.
            Json::AppendText(changed += changed.empty() ? '{' : ',', name);
            Json::AppendText(changed += ':', name == record ? *text : *value.As<std::string>());
        }
        return changed + "}";
    }
    // Another computer.
    static void Move() {
        // Init comes last because it builds the records from what the store holds. The server is
        // left alone, so a copy posted before the move can still be fetched.
        Store::Close();
        Store::Open("");
        DatasaveManager::Init();
    }
    static std::string Texts() {
        return DatasaveManager::GetFileRawData(Records().Map) +
               DatasaveManager::GetFileRawData(Records().machine) +
               DatasaveManager::GetFileRawData(Records().special);
    }
    GameServer server;
};
}  // namespace

TEST_F(Cloud, WhatWasPostedComesBackOnAnotherComputer) {
    Play();
    ASSERT_TRUE(Post());
    const std::string before = Texts();
    Move();
    EXPECT_NE(Texts(), before);
    ASSERT_TRUE(server.Await(Service().GetVersion()));
    auto copy = server.Await(Service().GetUserData());
    ASSERT_TRUE(copy);
    EXPECT_EQ(copy->Code, 1);
    EXPECT_FALSE(copy->IsBehind());
    Records().OverwriteCurrentUserData(*copy);
    EXPECT_EQ(Texts(), before);
    EXPECT_EQ(Diamonds(), 77);
    DatasaveManager::Init();  // it is stored, too
    EXPECT_EQ(Texts(), before);
}

TEST_F(Cloud, ABoostOfAComputerWhoseClockWasAheadLastsNoYear) {
    const DateTime right = DateTime::Utc(2026, 5, 4, 9);
    // The boost is bought with the clock a year ahead. Were its end carried over as a moment, 365
    // days and 1800 seconds, or 31,537,800 seconds, would be left once the clock is right; the
    // overwrite has to leave about 1800.
    Driver::SetClock(right.AddDays(365));
    DatasaveManager::Init();
    Records().Shop.Boosts[1].Buy(1800);
    Records().TimeOut();
    const UserDataCloud copy = Records().GetNewUserDataCloud();
    Driver::SetClock(right);
    Move();
    Records().OverwriteCurrentUserData(copy);
    EXPECT_NEAR(Records().Shop.Boosts[1].TimeBoost().TotalSeconds(), 1800, 5);
}

TEST_F(Cloud, ACopyOfAnOldVersionKeepsThePlaceWithThePurse) {
    // One of today that lost its map would lead back to the first restaurant.
    EXPECT_FALSE(UserDataCloud::Read(With("Map", std::nullopt)));
    // This copy has no Map, but its User record carries zone and level, which is enough for it to
    // be read; the overwrite then puts them into Map.
    const auto copy = UserDataCloud::Read(R"({"User":"{\"Zone\":1,\"Level\":2}"})");
    ASSERT_TRUE(copy);
    Records().OverwriteCurrentUserData(*copy);
    EXPECT_EQ(std::pair(Records().Map.Zone, Records().Map.Level), std::pair(1, 2));
}

// The game has got a record more since then.
TEST_F(Cloud, WhatAnOlderCopyLacksBeginsAnew) {
    Play();
    const auto copy = UserDataCloud::Read(With("Rookie", std::nullopt));
    ASSERT_TRUE(copy);
    // Both values now differ from the copy: the overwrite must take the points from 9 to 0 and the
    // diamonds from 5 back to 77.
    Records().Rookie.Point = 9;
    Diamonds() = 5;
    Records().OverwriteCurrentUserData(*copy);
    EXPECT_EQ(Records().Rookie.Point, 0);
    EXPECT_EQ(Diamonds(), 77);
    Records().Rookie.Point = 9;
    Records().Rookie.Save();
    DatasaveManager::Init();
    EXPECT_EQ(Records().Rookie.Point, 9);
}

TEST_F(Cloud, ACopyThatWouldCostThePlayerSomethingIsBehind) {
    Play();
    const auto copy = UserDataCloud::Read(Records().GetNewUserDataCloud().Text());
    ASSERT_TRUE(copy);
    EXPECT_FALSE(copy->IsBehind());
    // Each entry moves one thing forward, and one such step is enough to put the copy behind.
    // General.Reward runs the other way: false is the further state.
    for (auto gain : std::initializer_list<void (*)()>{
             [] { Records().Map.Level++; }, [] { Records().machine.Get(3).Level += 50; },
             [] { Diamonds()++; }, [] { Records().special.Dictionary.begin()->Value.Level++; },
             [] { Records().General.Reward = false; }, [] { Records().Shop.CountAllProfit++; },
             [] { Records().GrowthPack.DicArea[0].BoughtVip = true; },
             [] { Records().User.Keys[KeyType::Golden]++; },
             [] { Records().User.Currency[CurrencyType::BoosterX2]++; },
             [] { Records().collection.Equipment.begin()->Value.Level += 10; },
             [] { Records().upgrade.Bought.push_back(true); },
             [] {
                 Records().Chest.ReciveReward({ChestType::Golden, 1});
             },
             [] { Records().Creative.IncreaseCurrency(DishCreativeType::Sweet, 1); },
             [] { Records().CollectionDish.ReciveReward(7); },
             [] { Records().special.Dictionary.begin()->Value.Star++; },
             [] { Records().User.Ranks[GameModeUniverse::Event1].Milestone++; }}) {
        // Putting the copy back first undoes the gain of the round before, so the result depends
        // on this gain alone.
        Records().OverwriteCurrentUserData(*copy);
        EXPECT_FALSE(copy->IsBehind());
        gain();
        EXPECT_TRUE(copy->IsBehind());
    }
}

// They come by themselves, and are spent all the time.
TEST_F(Cloud, CoinsCountWhereThereAreManyTimesMoreOfThem) {
    Play();
    double& coins = Records().User.Currency[CurrencyType::Coin];
    // The coins here are measured against the last common state, where there is one, and not just
    // against the copy. With 1e9 in common and 1e6 copied, 1e9 here costs nothing though it is a
    // thousand times the copy, but 5e10, fifty times the common sum, does. Five times as many is
    // still let pass.
    struct {
        double Common;  // 0: the player has not signed in here before
        double Copied, Here;
        bool Costs;
    } cases[] = {{0, 1e6, 5e6, false},   {0, 1e6, 1e9, true},    {1e9, 1e9, 5e9, false},
                 {1e9, 1e9, 5e10, true}, {1e9, 1e6, 1e9, false}, {1e9, 1e6, 5e10, true}};
    for (auto [common, copied, here, costs] : cases) {
        coins = common;
        // Agree leaves a common state behind for the rounds that follow, so the cases without one
        // have to stand first.
        if (common > 0) Service().Agree(Records().GetNewUserDataCloud());
        coins = copied;
        const UserDataCloud copy = Records().GetNewUserDataCloud();
        coins = here;
        EXPECT_EQ(Service().CostsProgress(copy), costs) << common << ' ' << copied << ' ' << here;
    }
}

TEST_F(Cloud, OnlyNewerCopiesThatThisGameCanReadAreOffered) {
    Play();
    ASSERT_TRUE(Post());
    // After the post the game knows code 1, so that code is not offered again. For code 2 the
    // version decides: 0.9.12 is let through, while 1.0.1 and 1.10.0 are refused.
    struct {
        const char* Version;
        int Code;
        bool Offered;
    } cases[] = {{"1.0.0", 1, false}, {"1.0.0", 2, true},   {"0.9.12", 2, true},
                 {"", 2, true},       {"1.10.0", 2, false}, {"1.0.1", 2, false}};
    for (auto [version, code, offered] : cases) {
        server.Version = version;
        server.Code = code;
        EXPECT_EQ(server.Await(Service().GetVersion()).has_value(), offered) << version << ", " << code;
    }
    // Copies of another account, under which the player was signed in here, are counted on their own.
    Records().User.uId = "another";
    // The server's code is still 2, below 9, yet the copy is offered, because the 9 was counted
    // under the other account.
    Records().User.CloudVersion = 9;
    server.Version = "1.0.0";
    EXPECT_TRUE(server.Await(Service().GetVersion()));
}

// It would be lost.
TEST_F(Cloud, NothingIsPostedOverANewerCopy) {
    Play();
    server.Code = 5;
    EXPECT_TRUE(server.Await(Service().GetVersion()));
    Service().PostUserData();
    // 1300 seconds take in two of the ten-minute rounds, so neither the call above nor the copies
    // made by the clock may post. Once CloudVersion is 5 as well, the post goes through and the
    // server counts on to 6.
    Driver::Pass(1300, 1);
    EXPECT_EQ(server.Posts, 0);
    Records().User.CloudVersion = 5;
    EXPECT_TRUE(Post());
    EXPECT_EQ(server.Code, 6);
}

TEST_F(Cloud, WhatIsNoSoundAnswerChangesNothing) {
    Play();
    ASSERT_TRUE(Post());
    server.Code = 9;
    const std::string whole = server.Sound(true), before = Texts();
    for (const std::string& text :
         {std::string(), std::string("Error"), std::string("[]"), std::string("{\"status\":200}"),
          whole.substr(0, whole.size() / 2), std::string(R"({"status":500,"data":{"uid":"x","code":9}})"),
          std::string(R"({"status":200,"data":{"uid":"","code":9}})"),
          std::string(R"({"status":200,"data":{"uid":"x","code":99999999999}})"),
          std::string(R"({"status":200,"data":{"uid":"x","code":-1,"data":"{}"}})")}) {
        server.Answer = [&](auto&) { return text; };
        EXPECT_FALSE(server.Await(Service().GetVersion())) << text;
        EXPECT_FALSE(server.Await(Service().GetUserData())) << text;
        EXPECT_EQ(Records().User.uId, "u 1");
    }
    server.Answer = {};
    // No record bears this name, so the whole copy stays as it was. It is accepted, which shows
    // that the refusals below come from the damage alone.
    server.Data = With("", "");
    EXPECT_TRUE(server.Await(Service().GetUserData()));
    for (const std::string& data :
         {std::string(), std::string("{}"), std::string("null"), std::string(R"({"User":"{}"})"),
          With("User", std::nullopt), With("Human", ""), With("Upgrade", R"({"Bought":[true,tr)"),
          With("Collection", "{}"), With("Tutorial", "null")}) {
        server.Data = data;
        EXPECT_FALSE(server.Await(Service().GetUserData())) << data;
    }
    EXPECT_EQ(Texts(), before);
}

TEST_F(Cloud, AServerThatHangsHoldsNobodyUp) {
    Play();
    server.Hangs = true;
    auto version = Service().GetVersion();
    auto gone = Service().DeleteUserData();
    Driver::Pass(16);
    EXPECT_TRUE(version.Given() && !version.Value());
    EXPECT_TRUE(gone.Given() && !gone.Value());
}

TEST_F(Cloud, APostIsTriedFiveTimesAMinuteApart) {
    Play();
    server.Answer = [](auto&) { return "{\"status\":500}"; };
    server.Asked = 0;
    Service().PostUserData();
    for (int attempt = 1; attempt <= 5; attempt++) {
        EXPECT_TRUE(server.Await([&] { return server.Asked == attempt; }));
        // While a post is being tried, a further call must not start a second row of attempts.
        // After the fifth it is left out, as it would begin a new row.
        if (attempt < 5) Service().PostUserData();  // one at a time
        server.Await([until = std::chrono::steady_clock::now() + std::chrono::milliseconds(300)] {
            return std::chrono::steady_clock::now() > until;  // the answer has arrived
        });
        // After 55 seconds there is no new attempt; 6 more make 61, past the minute, and the next
        // one starts. After the fifth the same 61 seconds bring nothing.
        Driver::Pass(55, 1);
        EXPECT_EQ(server.Asked, attempt);
        Driver::Pass(6, 1);
    }
    EXPECT_EQ(server.Asked, 5);
    server.Answer = {};
    EXPECT_TRUE(Post());
}

TEST_F(Cloud, ThereIsANewCopyEveryTenMinutes) {
    Play();
    Driver::Pass(590, 1);
    EXPECT_EQ(server.Posts, 0);
    Driver::Pass(11, 1);
    EXPECT_TRUE(server.Await([&] { return server.Posts == 1; }));
}

TEST_F(Cloud, CardsOfStaffAndPurchasesAreCopiedAtOnce) {
    Play();
    ExpectCopied(SpecialRwData{5, 1});
    // One post runs at a time, so the purchase waits until the answer to the first has been taken
    // in.
    EXPECT_TRUE(server.Await([&] { return Records().User.CloudVersion == server.Code; }));
    PostEvent<EventID::PurchaseRewardSuccess>("gems");
    EXPECT_TRUE(server.Await([&] { return server.Posts == 2; }));
}

TEST_F(Cloud, RareEquipmentIsCopiedAtOnce) {
    constexpr int bell = 2, spoon = 0;
    Play();
    Records().Collection->Equipment[bell].Level = 0;
    Granting::Give({EquipmentData{spoon, 1}}, "Test", "");
    // The spoon goes first and must bring no post; ExpectCopied then counts the bell's as the
    // first.
    Driver::Pass(1);
    EXPECT_EQ(server.Posts, 0);
    ExpectCopied(EquipmentData{bell, 1});
}

TEST_F(Cloud, WithoutAServerNothingIsSent) {
    Play();
    server.Asked = 0;
    for (CloudServer off :
         {CloudServer{}, {"http://example.org", "game", "secret"}, {"https://x", "game", ""}}) {
        CloudServer::Get() = off;
        EXPECT_FALSE(CloudSaveManager::IsOn());
        EXPECT_FALSE(server.Await(Service().GetVersion()));
        Service().PostUserData();
        Driver::Pass(1300, 1);
    }
    EXPECT_EQ(server.Asked, 0);
}

// Whatever stands in a copy, the game goes on with sound records.
TEST_F(Cloud, NoDamagedCopyDoesHarm) {
    Play();
    const std::string sound = Records().GetNewUserDataCloud().Text();
    int read = 0;
    for (int round = 0; round < 3000; round++) {
        std::string text = sound;
        for (int changes = Random::IntBelow(1, 20); changes > 0; changes--) {
            auto at = static_cast<size_t>(Random::IntBelow(0, static_cast<int>(text.size())));
            constexpr std::string_view letters = "0123456789-eE.\"\\{}[]:,ntAu";
            text[at] = letters[static_cast<size_t>(Random::IntBelow(0, static_cast<int>(letters.size())))];
        }
        auto copy = UserDataCloud::Read(text);
        if (!copy) continue;
        copy->IsBehind();
        if (read++ % 20 == 0) Records().OverwriteCurrentUserData(*copy);
        EXPECT_GE(Diamonds(), 0);
    }
    // Writing happens for the first readable copy and each twentieth after it, so more than 20
    // readable ones mean at least two were written. Otherwise the test could pass without having
    // tried anything.
    EXPECT_GT(read, 20);
}
