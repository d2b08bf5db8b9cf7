// What players do with an account, and what it never costs them.
#include <unistd.h>

#include <filesystem>

#include "app/services/cloud/cloud_save_manager.h"
#include "core/fields.h"
#include "features/accounts/gift_code.h"
#include "game/fixture.h"
#include "game_server.h"
#include "platform/screen/terms.h"
#include "platform/screen/widgets.h"
#include "save/map_save.h"
#include "save/remote_values.h"
#include "save/user_data_cloud.h"

namespace {
// Each case gets its own GameServer and steers it directly: Data, Code, Answer and Worth decide
// what the game receives, Posts and Asked tell what it sent. The server outlives a restart of the
// game inside a case, which is how progress travels between computers.
class Accounts : public GameTest {
  protected:
    void SetUp() override {
        GameTest::SetUp();
        server.Use();
        KnowFirstSteps();
    }
    void TearDown() override {
        // The gift code switch and the language are global, so what one case changes would
        // otherwise reach the next.
        RemoteValues::Set("enable_gift_code_android", "0");
        Terms::SetLanguage("English");
        GameTest::TearDown();
    }
    static void Tap(const std::string& name, const std::string& picture = {}) {
        Driver::Tap(name);
        Driver::Pass(0.5);
        if (!picture.empty()) Picture(picture);
    }
    static void Type(const std::string& name, const std::string& text) {
        Driver::Find(name).Get<InputField>()->Type(text);
    }
    // Only tells that the waiting window has gone. A refused request ends it too, so callers check
    // the outcome themselves.
    static bool Answered() {
        return GameServer::Await([] { return !Driver::Sees("UIWaitting/progress"); });
    }
    // Types a name only when nobody is logged in; a known player needs just the button. The
    // settings window stays open afterwards, and the deleting cases go on tapping in it without
    // opening it again.
    void SignIn() {
        Tap("btnSetting");
        Tap("btnLogin", "sign_in");
        if (!Records().User.Logged()) {
            Type("inputName", "Zoë");
            Tap("SignIn");
        }
        EXPECT_TRUE(Answered());
        Driver::Pass(0.5);
    }
    // On another computer, where the first steps are known, too.
    static void Move() {
        // The engine goes down before the store is changed, and the game opens on the new one. The
        // server member stays as it is, so progress found after the next sign-in came from there.
        Engine::Reset();
        Store::Close();
        Store::Open("");
        Open();
        KnowFirstSteps();
    }
    GameServer server;
};
}  // namespace

TEST_F(Accounts, WhoSignsInFindsTheRestaurantOnAnotherComputer) {
    SignIn();
    Picture("settings_account");
    EXPECT_EQ(Driver::Read("btnId"), "ID: u 1");
    Diamonds() = 1234;
    ASSERT_TRUE(Records().Map.NextLevel());
    Records().NextMap();
    // Forgets the posts made by signing in, so that the wait below sees exactly one: the copy that
    // follows after 601 seconds of play.
    server.Posts = 0;
    Driver::Pass(601, 0.5);
    ASSERT_TRUE(server.Await([&] { return server.Posts == 1; }));
    Driver::Pass(0.1);

    Move();
    SignIn();
    OpenDoors();
    Picture("restored");
    EXPECT_EQ(Records().Map.Level, 1);
    EXPECT_EQ(Diamonds(), 1234);
    EXPECT_EQ(Records().User.name, "Zoë");
    // Equal numbers mean that the game and the server agree on which copy it has.
    EXPECT_EQ(Records().User.CloudVersion, server.Code);
}

TEST_F(Accounts, NobodyLosesSomethingWithoutBeingAsked) {
    SignIn();
    Diamonds() = 5;
    Records().User.googleId.clear();  // the copy comes from a player who had signed out
    // The text is taken after both changes above, so this copy holds 5 diamonds and no googleId.
    const std::string poor = server.Data = Records().GetNewUserDataCloud().Text();
    server.Code = 7;
    // The first round refuses the copy and keeps 500 diamonds, the second takes it and ends with
    // 5. In both the player must stay logged in, although the copy names no googleId.
    for (bool taken : {false, true}) {
        Move();
        Diamonds() = 500;
        SignIn();
        ASSERT_TRUE(Driver::Sees("UIConfirm/buttonNo"));
        Picture("restore");
        EXPECT_EQ(Diamonds(), 500);
        Tap(taken ? "UIConfirm/buttonYes" : "UIConfirm/buttonNo");
        EXPECT_EQ(Diamonds(), taken ? 5 : 500);
        EXPECT_TRUE(Records().User.Logged());
        if (taken) break;
        // This one is kept from now on.
        EXPECT_TRUE(server.Await([&] { return server.Code == 8; }));
        // Refusing has posted the 500 diamonds and raised the code from 7 to 8. The poor copy is
        // put back under 9, so that the next computer is asked the same question.
        server.Data = poor;
        server.Code = 9;
    }
}

// Somebody plays on two computers in turn. What is newer comes along, and nothing is posted over it.
TEST_F(Accounts, TheNewerProgressOutlivesEachWayBetweenTwoComputers) {
    // The process id keeps test runs that go on at the same time out of each other's folders.
    const auto folder = std::filesystem::temp_directory_path() / ("computers" + std::to_string(getpid()));
    std::filesystem::create_directories(folder);
    const auto sit = [&](const std::string& computer) {
        Engine::Reset();
        Store::Close();
        // Has to be asked before the store is opened there. Only a computer's first visit learns
        // the first steps; later visits load what was stored.
        const bool first = !std::filesystem::exists(folder / computer);
        Store::Open(folder / computer);
        first ? (Open(), KnowFirstSteps()) : Open();
    };
    const auto play = [&](double diamonds) {
        Diamonds() = diamonds;
        Records().User.Save();
    };
    // Whatever lets it begin. Then both sides know of the copy.
    const auto post = [&](const std::function<void()>& begin) {
        // Waits for the mark in the local store, not for the server's count: a post that has
        // arrived but is not yet acknowledged here would not be enough for the next change of
        // computer.
        const std::string before = Store::GetText("CloudMark");
        begin();
        EXPECT_TRUE(server.Await([&] { return Store::GetText("CloudMark") != before; }));
    };
    const auto wait = [] { Driver::Pass(601, 1); };
    const auto asked = [] { return Driver::Sees("UIConfirm/buttonNo"); };
    sit("desktop");
    SignIn();
    play(1000);
    post(wait);
    sit("laptop");
    SignIn();
    EXPECT_FALSE(asked());
    EXPECT_EQ(Diamonds(), 1000);
    play(300);  // some are spent
    post(wait);

    // The desktop still has the old state: neither time nor signing out brings it to the server.
    const std::string newest = server.Data;
    sit("desktop");
    EXPECT_TRUE(server.Await([] { return CloudSaveManager::S()->CopyWaits(); }));
    wait();
    Tap("btnSetting", "newer_copy");
    EXPECT_TRUE(Driver::Sees("btnLogin/objNoti"));
    Tap("btnLogout");
    EXPECT_FALSE(Driver::Sees("btnLogout"));
    // The predicate turns true only after half a second of real time, unlike the game time that
    // Driver::Pass moves. A wrong post thus gets the chance to arrive before the data is compared.
    server.Await([until = std::chrono::steady_clock::now() + std::chrono::milliseconds(500)] {
        return std::chrono::steady_clock::now() > until;
    });
    EXPECT_TRUE(server.Data == newest);
    Tap("UISetting/btnClose");
    // The desktop still holds 1000 but has not played since its last copy. Nothing of its own
    // would be lost, so 300 comes without a question.
    SignIn();
    EXPECT_FALSE(asked());
    EXPECT_EQ(Diamonds(), 300);

    // Both have gone on: only the player can choose one.
    play(400);
    sit("laptop");
    play(2000);
    post(wait);
    sit("desktop");
    EXPECT_TRUE(server.Await([] { return CloudSaveManager::S()->CopyWaits(); }));
    EXPECT_EQ(Diamonds(), 400);
    SignIn();
    ASSERT_TRUE(asked());
    Picture("both_went_on");
    // Closing the window decides nothing: the copy goes on waiting, and the next tap on btnLogin
    // asks again.
    Tap("UIConfirm/btnClose");
    EXPECT_TRUE(CloudSaveManager::S()->CopyWaits());
    Tap("btnLogin");
    EXPECT_TRUE(Answered());
    Driver::Pass(0.5);
    // Refusing the copy keeps the 400 here and posts them over the 2000 of the laptop.
    post([] { Tap("UIConfirm/buttonNo"); });
    sit("laptop");
    EXPECT_TRUE(server.Await([] { return CloudSaveManager::S()->CopyWaits(); }));
    // The laptop has posted its 2000 and not played since, so it takes the newer 400 silently,
    // although that is less.
    SignIn();
    EXPECT_FALSE(asked());
    EXPECT_EQ(Diamonds(), 400);
    // The store has to leave the folder before remove_all deletes it.
    Engine::Reset();
    Store::Close();
    Store::Open("");
    std::filesystem::remove_all(folder);
}

TEST_F(Accounts, WhoClosesTheWindowIsNotSignedIn) {
    Tap("btnSetting");
    Tap("btnLogin");
    Tap("UILocalSignIn/btnClose");
    Driver::Pass(1);
    // Closing the window must end the matter without a single request.
    EXPECT_EQ(server.Asked, 0);
    EXPECT_TRUE(Driver::Sees("btnLogin"));
}

TEST_F(Accounts, ProgressIsDeletedHereOnlyWhenItIsGoneThere) {
    SignIn();
    // Stored for the start that follows the deletion, and set in Terms for the texts shown now.
    Store::Set("Language", "German");
    Terms::SetLanguage("German");
    Diamonds() = 500;
    Records().User.Save();
    for (bool works : {false, true}) {
        // An empty Answer lets the server reply in its usual way; the lambda makes it fail with
        // status 500.
        server.Answer = works ? decltype(server.Answer){} : [](auto&) { return R"({"status":500})"; };
        Tap("btnDeleteProgress");
        Tap("UIConfirm/buttonYes");
        EXPECT_TRUE(Answered());
        Driver::Pass(0.5);
        // One check for both rounds: the 500 diamonds remain exactly when the server has failed.
        EXPECT_EQ(Diamonds() == 500, !works);
        if (!works)
            EXPECT_EQ(Driver::Read("toast"), "Das hat nicht geklappt. Bitte versuch es später noch einmal.");
    }
    EXPECT_TRUE(Driver::PassUntil([] { return Driver::Sees("btnTap2Play"); }, 10));
    Driver::Tap("btnTap2Play");
    Driver::Pass(1);
    EXPECT_EQ(Records().User.uId, "");
    // Even the lessons are forgotten, while the language, which is a setting and not progress,
    // stays German.
    EXPECT_EQ(std::ranges::count(Records().Tutorial.Complete, Lesson::OpenStation), 0);
    EXPECT_EQ(Store::GetText("Language"), "German");
}

TEST_F(Accounts, AnAccountIsDeletedAtALaterStartUnlessThePlayerThinksBetterOfIt) {
    SignIn();
    Diamonds() = 500;
    Records().User.Save();
    Tap("btnDeleteAccount");
    EXPECT_TRUE(Answered());
    Driver::Pass(0.5);
    Picture("delete_account_ask");
    Tap("UIDeleteAccount/DeleteAccount", "delete_account_type");
    Tap("ConfirmDelete");
    // Nothing has been typed yet, so the tap must not start the deletion. Below, " ok " is
    // accepted in spite of its blanks and small letters.
    EXPECT_TRUE(Records().User.IsStartGameNormal());
    Type("textInput", " ok ");
    Tap("ConfirmDelete", "delete_account");
    EXPECT_FALSE(Records().User.IsStartGameNormal());
    Tap("BackToLoading");
    EXPECT_TRUE(Driver::PassUntil([] { return Driver::Sees("btnTap2Play"); }, 10));
    Tap("btnTap2Play", "delete_account_title");
    Tap("CancelDelete");
    Tap("btnTap2Play");
    EXPECT_TRUE(Driver::Sees("btnSetting"));
    EXPECT_EQ(Diamonds(), 500);

    // Marks the account again, this time without the windows, to see what later starts make of it.
    Records().User.StartDelete();
    server.Answer = [](auto&) { return R"({"status":500})"; };
    // Starts the game anew at the given hour. The first start meets a failing server and has to
    // keep everything; the second, an hour later, gets its answer and clears the account.
    auto start = [&](int hour) {
        Engine::Reset();
        Driver::SetClock(DateTime::Utc(2026, 5, 4, hour));
        Zestoria::Start();
        EXPECT_TRUE(server.Await([] { return Driver::Sees("btnTap2Play"); }));
    };
    start(12);
    EXPECT_EQ(Diamonds(), 500);  // the server does not know of it yet
    server.Answer = {};
    start(13);
    EXPECT_EQ(Records().User.uId, "");
    EXPECT_NE(Diamonds(), 500);
}

TEST_F(Accounts, AGiftCodeGivesWhatTheServerSaysOnce) {
    RemoteValues::Set("enable_gift_code_android", "1");
    double before = Diamonds();
    auto enter = [&](const std::string& code) {
        // A refusal leaves the window open and a success closes it, so it is opened only when it
        // is gone.
        if (!Driver::Sees("UIGiftCode/Enter")) {
            Tap("btnSetting");
            Tap("btnGiftCode");
        }
        Type("UIGiftCode/input", code);
        Tap("UIGiftCode/Enter", "gift_code");
        EXPECT_TRUE(Answered());
        Driver::Pass(0.2);
    };
    // Each text has to be refused as a whole. In the last one the 50 diamonds are readable, but
    // the part behind them is not, and the unchanged balance checked further down proves that they
    // were not given.
    for (const char* worth : {"", "Currency;Diamond;50|", "Currency;Gold;5", "Special;999;1", "gems_1",
                              "Chest;Golden;1000000", "Currency;Diamond;50|Key;Bronze;1"}) {
        server.Worth = worth;
        enter("LEMON");
        EXPECT_EQ(Driver::Read("toast"), "That did not work. Please try again later.") << worth;
        Driver::Find("UIGiftCode/input").Get<InputField>()->Set("");
    }
    enter("PEAR");
    EXPECT_EQ(Driver::Read("toast"), "Nobody knows this code. Is it typed right?");
    // A message sent along with the refusal is shown word for word in place of the game's own
    // text.
    server.Answer = [](auto&) { return R"({"status":400,"message":"Too late"})"; };
    enter("LEMON");
    EXPECT_EQ(Driver::Read("toast"), "Too late");
    server.Answer = {};
    EXPECT_EQ(Diamonds(), before);
    Driver::Find("UIGiftCode/input").Get<InputField>()->Set("");
    // The name of a product for sale is a valid worth, too. Its amount comes from elsewhere, so
    // only a growth is checked.
    server.Worth = "com.tavrin.zestoria.gem_0";
    enter("LEMON");
    EXPECT_GT(Diamonds(), before);
    EXPECT_FALSE(Driver::Sees("UIGiftCode/Enter"));
    Driver::Pass(0.3);
    Tap("UILoot/Collect");
    before = Diamonds();
    server.Worth = "Currency;Diamond;50|Key;Golden;2|Chest;Season;1";
    double keys = Records().User.Keys[KeyType::Golden];
    enter("LEMON");
    Picture("gift_code_reward");
    // Currency and keys count while the loot window is still open. The chest gets a window of its
    // own after Collect.
    EXPECT_EQ(Diamonds(), before + 50);
    EXPECT_EQ(Records().User.Keys[KeyType::Golden], keys + 2);
    Driver::Pass(0.3);
    Tap("UILoot/Collect");
    Driver::Pass(1);
    Tap("UIUnlockChest/Unlock");
    EXPECT_EQ(Driver::Read("UIChest/txtName"), "Season chest");
}

TEST_F(Accounts, NoDamagedGiftCodeIsTakenForAnother) {
    const std::string sound = "Currency;Diamond;50|Key;Golden;1|Special;Epic;1|Equipment;3;2";
    for (int round = 0; round < 5000; round++) {
        std::string text = sound;
        // The upper bound is exclusive: one to three bytes are replaced, each by a value from 0 to
        // 255, and the same place may be hit twice.
        for (int changes = Random::IntBelow(1, 4); changes > 0; changes--)
            text[static_cast<size_t>(Random::IntBelow(0, static_cast<int>(text.size())))] =
                static_cast<char>(Random::IntBelow(0, 256));
        // A damaged text may be refused with invalid_argument. If it is read after all, each
        // reward needs a positive value and must come out the same when written and read again.
        // Another kind of exception fails the test.
        try {
            for (const LootData& reward : GiftCode::Read(text)) {
                EXPECT_GT(reward.GetValue(), 0) << text;
                EXPECT_EQ(LootData(reward.Text(), UnknownNames::AreErrors).Text(), reward.Text());
            }
        } catch (const std::invalid_argument&) {
        }
    }
}

TEST_F(Accounts, WithoutAServerNothingIsShownOfThem) {
    // Undoes what SetUp installed. The gift codes are switched on below, so that only the missing
    // server can be why their button is hidden.
    CloudServer::Get() = {};
    RemoteValues::Set("enable_gift_code_android", "1");
    Tap("btnSetting");
    for (const char* name :
         {"btnLogin", "btnGiftCode", "btnId", "btnLogout", "btnDeleteProgress", "btnDeleteAccount"})
        EXPECT_FALSE(Driver::Sees(name)) << name;
}
