/*
 * Checks when music and sounds are heard, by the state of the music source and the name of the
 * latest sound. Time is let pass through Driver, since the answers depend on how soon one sound
 * follows another.
 */
#include "app/services/audio_manager.h"

#include "app/fixture.h"
#include "platform/world/engine.h"
#include "platform/world/time.h"

// Must stand before anything uses Request with this window, as a specialisation may not come after
// the general template has been used for it.
template <>
struct Request<class UIWindow> {};
class UIWindow : public UIView {
  public:
    SHOWS(Text, txtTitle)
};

using Sounds = ScreensTest;

TEST_F(Sounds, TheMusicStopsWithTheGame) {
    AudioManager::S()->PlayLoop("Title");
    for (bool away : {true, false}) {
        Engine::SetPaused(away);
        EXPECT_EQ(AudioSource::Music.Enabled(), !away);
    }
}

TEST_F(Sounds, TheMusicMakesRoomForAWhileAlsoWhileTheGameStandsStill) {
    Time::SetPaused(true);
    AudioManager::Play("Airplane", false);
    EXPECT_FALSE(AudioSource::Music.Enabled());
    Driver::Pass(5);
    EXPECT_TRUE(AudioSource::Music.Enabled());
    AudioManager::Play("Renovate");
    Driver::Pass(0.3);
    // This sound only halves the music, where the one before silenced it.
    EXPECT_EQ(AudioSource::Music.Volume(), 0.5f);
    Driver::Pass(15);
    EXPECT_EQ(AudioSource::Music.Volume(), 1);
    Time::SetPaused(false);
}

TEST_F(Sounds, ClimbWhenTheyComeAgainSoonAndLeaveThePlayerInPeace) {
    AudioManager& audio = *AudioManager::S();
    auto play = [&](const char* name, double after) {
        Driver::Pass(after);
        AudioManager::Play(name);
        return audio.Latest();
    };
    EXPECT_EQ(play("Pay", 5), "Pay");
    // Each repetition takes the next of eight steps. One after 0.05 seconds is left out and does
    // not advance them, so the loop goes on with the third.
    EXPECT_EQ(play("Pay", 0.3), "Pay_2");
    EXPECT_EQ(play("Pay", 0.05), "Pay_2");  // too soon
    for (int step = 3; step <= 8; step++) play("Pay", 0.3);
    EXPECT_EQ(audio.Latest(), "Pay_8");
    EXPECT_EQ(play("Pay", 0.3), "Pay");  // from the start again
    EXPECT_EQ(play("Pay", 2), "Pay");
    // Twelve in a row pass the eighth step and remain there, where Pay began again.
    for (int held = 0; held < 12; held++) play("Upgrade_A", 0.1);
    EXPECT_EQ(audio.Latest(), "Upgrade_A_8");  // stays up there

    MainGameScene::Offer<UIWindow>();
    scene->Show<UIWindow>();
    // The latest name is unchanged because Pay was not played at all; Taper is heard even so.
    EXPECT_EQ(play("Pay", 5), "Upgrade_A_8");  // the floor is silent behind a window
    EXPECT_EQ(play("Taper", 0), "Taper");
}
