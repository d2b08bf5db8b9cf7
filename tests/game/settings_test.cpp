// What the player can set, and where the game's links lead.
#include "app/hud/ui_noti.h"
#include "app/screens/main_game_scene.h"
#include "app/services/audio_manager.h"
#include "app/services/in_app_update.h"
#include "app/services/links.h"
#include "core/tutorials.h"
#include "features/settings/ui_rate.h"
#include "features/settings/ui_setting.h"
#include "game/fixture.h"
#include "platform/screen/terms.h"
#include "platform/world/time.h"
#include "save/machines_save.h"
#include "save/purse/user_save.h"

namespace {
class SettingsScreen : public GameTest {
  protected:
    void SetUp() override {
        GameTest::SetUp();
        KnowFirstSteps();
        // Nothing is really opened: the address is noted and reported as a success. The function
        // holds on to this fixture.
        Display::OpenLink = [this](const std::string& address) {
            opened.push_back(address);
            return true;
        };
    }
    // The links and the language belong to the whole process, so they are put back for the tests
    // that follow.
    void TearDown() override {
        Links::Get() = {};
        Terms::SetLanguage("English");
        GameTest::TearDown();
    }
    // Half a second lets a window finish opening or closing before the next step or the picture.
    static void Tap(const std::string& name, const std::string& picture = {}) {
        Driver::Tap(name);
        Driver::Pass(0.5);
        if (!picture.empty()) Picture(picture);
    }
    // In the order they were opened, which the tests rely on when they look up single ones.
    std::vector<std::string> opened;
};

// Stands in for a store: it reports a newer version at once, while the test decides when and how
// the download ends.
class FakeUpdates : public AppUpdateKit {
  public:
    // StartUpdate() hands this out by value and a test may give the answer afterwards, so copies
    // have to share it.
    Answer<AppUpdateError> Started;
    // The kinds of update that were asked for, in order, including the one the game asks for when
    // it opens.
    std::vector<AppUpdateType> Asked;
    int Installs = 0;
    Answer<std::optional<AppUpdate>> CheckUpdate() override {
        Answer<std::optional<AppUpdate>> answer;
        answer.Give(AppUpdate{.AvailableVersionCode = 2});
        return answer;
    }
    Answer<AppUpdateError> StartUpdate(AppUpdateType type, Callback<float>) override {
        Asked.push_back(type);
        return Started;
    }
    Answer<AppUpdateError> CompleteUpdate() override {
        Installs++;
        return {};
    }
};
}  // namespace

TEST_F(SettingsScreen, SilenceLastsOverARestart) {
    Tap("btnSetting", "settings");
    Tap("btnMusic");
    Tap("btnSound");
    // Opens the game again, so the silence must come from what was saved.
    Open();
    EXPECT_EQ(AudioSource::Music.Volume(), 0);
    EXPECT_EQ(AudioSource::Sound.Volume(), 0);
    Tap("btnSetting");
    EXPECT_EQ(Driver::Read("btnMusic"), "off");
    Tap("btnMusic");
    Tap("btnSound");
    // Turning both on again must bring back the full volume and not just enable the sources.
    for (const AudioSource& source : {AudioSource::Music, AudioSource::Sound})
        EXPECT_TRUE(source.Enabled() && source.Volume() == 1);
}

TEST_F(SettingsScreen, TheGearCallsUntilItWasOpened) {
    const auto calls = [] { return Driver::Find("btnSetting").Get<UINoti>()->IsNoti; };
    // This first visit comes before the lesson and doesn't count: the badge is lit after the
    // restart and goes out with the visit that follows.
    Tap("btnSetting");
    Learn(Lesson::Settings);
    Open();
    EXPECT_TRUE(calls());
    Tap("btnSetting");
    EXPECT_FALSE(calls());
}

TEST_F(SettingsScreen, AnotherLanguageIsSeenAtOnceAndRemembered) {
    // A station that is already open completes the first task, whose text then shows the change of
    // language.
    Records().Machine->Get(1).IsOpen = true;
    Records().Machine->Save();
    Open();
    ASSERT_TRUE(Driver::Sees("txtClaim"));  // the task is done, its card stays until it is claimed
    std::string task = Driver::Read("descTxt");
    Tap("btnSetting");
    Tap("btnLanguage", "language");
    Tap("listLanguages/cell1", "main_german");
    // The text on the main screen has changed without the game being opened again. The restart
    // further down shows that the choice was stored.
    EXPECT_NE(Driver::Read("descTxt"), task);
    Tap("btnSetting", "settings_german");
    EXPECT_EQ(Driver::Read("btnLanguage"), "Sprache");
    Open();
    EXPECT_EQ(Terms::Language(), "German");
}

TEST_F(SettingsScreen, TheRestaurantRestsDuringAPause) {
    Tap("btnSetting");
    Tap("btnPause", "pause");
    // Shown a second time on purpose: one tap on Continue must still set the time going again.
    MainGameScene::S()->Show<UIPause>();
    EXPECT_EQ(Time::Scale(), 0);
    Tap("Continue");
    EXPECT_EQ(Time::Scale(), 1);
}

TEST_F(SettingsScreen, AQuestionIsAnsweredFirst) {
    // With no window open, going back asks whether to leave the game.
    Touch::Back();
    Driver::Pass(0.6);
    ASSERT_TRUE(Driver::Sees("UIConfirm/buttonYes"));
    Picture("leave");
    // The touch beside the question only dismisses it and must not reach the gear underneath. The
    // same touch works half a second later, once the question is gone.
    Touch(Driver::Find("btnSetting"));
    EXPECT_FALSE(Driver::Sees("btnMusic"));
    EXPECT_FALSE(Driver::Sees("UIConfirm/buttonYes"));  // the player stays
    Driver::Pass(0.5);
    Touch(Driver::Find("btnSetting"));
    EXPECT_TRUE(Driver::Sees("btnMusic"));
}

TEST_F(SettingsScreen, WhatHasNoAddressIsNotOffered) {
    MainGameScene* scene = MainGameScene::S();
    Tap("btnSetting");
    for (const char* name : {"btnRate", "btnShare", "btnSocial", "btnDiscord", "btnEmail"})
        EXPECT_FALSE(Driver::Sees(name)) << name;
    Tap("UISetting/btnClose");
    // Even when they are asked for directly, these windows stay closed without an address to lead
    // to.
    scene->Show<UIRate>();
    scene->Show<UIDiscordJoin>();
    EXPECT_TRUE(scene->Open().empty());
}

TEST_F(SettingsScreen, TheChatBringsDiamondsOnce) {
    LiveIn(1, 1);
    KnowAllLessons();
    Open();
    // In the order store, social page, chat and mail, as the checks at the end show.
    Links::Get() = {"https://store", "https://social", "https://chat", "help@mail"};
    // A reference, so the later comparisons read the present balance, while before keeps the old
    // one.
    double& diamonds = Records().User.Currency[CurrencyType::Diamond];
    double before = diamonds;
    // Opening the first two stations brings up the invitation to the chat.
    for (size_t station : {0, 1}) Registry::Machines.Values()[station]->Unlock(false);
    ASSERT_TRUE(Driver::PassUntil([] { return Driver::Sees("OnJoin"); }, 5));
    Driver::Pass(0.5);
    Picture("join");
    Tap("OnJoin");
    EXPECT_EQ(diamonds, before + 50);
    Tap("btnSetting", "settings_links");
    // The button no longer promises the 50 diamonds, and using it again pays nothing.
    EXPECT_EQ(Driver::Read("btnDiscord").find("50"), std::string::npos);
    Tap("btnDiscord");
    EXPECT_EQ(diamonds, before + 50);
    Tap("btnEmail");
    Tap("btnSocial");
    Tap("btnRate");
    // The invitation opened the chat first, and the four buttons follow in the order they were
    // tapped. The chat button still leads there after the reward was paid.
    ASSERT_EQ(opened.size(), 5u);
    EXPECT_EQ(opened[1], "https://chat");
    EXPECT_TRUE(opened[2].starts_with("mailto:help@mail?subject=My%20Report&body=Please%20describe"));
    EXPECT_EQ(opened[3], "https://social");
    EXPECT_EQ(opened[4], "https://store");
}

TEST_F(SettingsScreen, WhoHasOpenedACountryIsAskedOnceForARating) {
    Links::Get().Store = "https://store";
    LiveIn(1, 0);
    Open();
    // Waits up to five seconds, so the second use also shows that the question stays away that
    // long.
    const auto asked = [] { return Driver::PassUntil([] { return Driver::Sees("UIRate/Rate"); }, 5); };
    OpenFirstStation();
    ASSERT_TRUE(asked());
    Driver::Pass(0.5);
    Picture("rate");
    Tap("Rate");
    EXPECT_EQ(opened, std::vector<std::string>{"https://store"});
    // Reports the opening of a dish once more, which must not bring the question back.
    evtOpenDish.Raise(0);
    EXPECT_FALSE(asked());
}

TEST_F(SettingsScreen, ANewVersionIsInstalledWhenThePlayerSaysSo) {
    auto kit = std::make_shared<FakeUpdates>();
    // Set before the game opens, since it already asks for an update while starting.
    Vendors::Get().Updates = kit;
    Open();
    Driver::Pass(1);
    MainGameScene::S()->Show<UIUpdate>();
    EXPECT_TRUE(MainGameScene::S()->Open().empty());  // it is still on its way
    // Ends the download that the game has been waiting for since it opened. Only now may the
    // window appear.
    kit->Started.Give(AppUpdateError::NoError);
    Driver::Pass(1);
    Picture("update");
    Tap("OnClickUpdate");
    EXPECT_EQ(kit->Installs, 1);
    // The download is answered already, so this would finish at once, but the player has been
    // asked before and isn't asked again.
    InAppUpdate::S()->StartUpdate(AppUpdateType::Flexible);
    Driver::Pass(1);
    EXPECT_TRUE(MainGameScene::S()->Open().empty());  // offered once
    // The kit belongs to the whole process and would otherwise stay for the next test.
    Vendors::Get().Updates = nullptr;
}

TEST_F(SettingsScreen, WhoCancelsAnUpdatePlaysOn) {
    auto kit = std::make_shared<FakeUpdates>();
    // Given before the game opens, so each request is cancelled at once.
    kit->Started.Give(AppUpdateError::ErrorUserCanceled);
    Vendors::Get().Updates = kit;
    Open();
    Driver::Pass(1);
    InAppUpdate::S()->StartUpdate(AppUpdateType::Immediate);
    Driver::Pass(1);
    // The first request came from opening the game, the second from this test. Neither leaves a
    // window in the player's way.
    EXPECT_EQ(kit->Asked, (std::vector{AppUpdateType::Flexible, AppUpdateType::Immediate}));
    EXPECT_TRUE(MainGameScene::S()->Open().empty());
    Vendors::Get().Updates = nullptr;
}
