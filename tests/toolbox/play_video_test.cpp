/*
 * Drives PlayVideo with a fake player that writes down what it is told and can fail at a chosen
 * call. Play leads only to Prepare; the test then calls OnPrepared and OnEnd itself, in the place
 * of a player that reports back.
 */
#include "toolbox/play_video.h"

#include <gtest/gtest.h>

#include "platform/devices/store.h"
#include "platform/world/engine.h"

namespace {
// Says what it was told.
struct FakePlayer : VideoPlayer {
    std::string Told, Broken;
    void Tell(const std::string& what) {
        Told += what + " ";
        // Written down before it throws, so the failing call itself still shows in Told.
        if (what == Broken) throw std::runtime_error("no such film");
    }
    void Prepare(const std::string& file) override { Tell(file); }
    void Play() override { Tell("play"); }
    void Pause() override { Tell("pause"); }
    void Stop() override { Tell("stop"); }
    void SetTime(double seconds) override { Tell(std::to_string(static_cast<int>(seconds))); }
};
}  // namespace

TEST(PlayVideo, PlaysWhatIsReadyAndTellsWhatIsNot) {
    Engine::Reset();
    Store::Open("");
    DataManager::Init();
    const auto player = std::make_shared<FakePlayer>();
    auto* video = Object::New("screen")->Add<PlayVideo>(player);
    video->Play("Opening", false);
    player->OnPrepared();
    player->OnEnd();
    EXPECT_EQ(player->Told, "content/videos/Opening.mp4 0 play 0 ");

    struct {
        std::string Broken, Told, Error;
    } const failures[] = {
        {"content/videos/Opening.mp4", "content/videos/Opening.mp4 ", "Error Prepare Video: no such film\n"},
        {"play", "content/videos/Opening.mp4 0 play 0 stop ", "Error Play Complete Video: no such film\n"}};
    for (const auto& [broken, told, error] : failures) {
        Log::ClearErrors();
        player->Told.clear();
        player->Broken = broken;
        video->Play("Opening", true);
        // Where Prepare fails nothing ever gets ready, so only the other case goes on to
        // OnPrepared.
        if (broken == "play") player->OnPrepared();
        EXPECT_EQ(player->Told, told);
        EXPECT_EQ(Log::Errors(), error);
    }
    Log::ClearErrors();
    video->Host().Destroy();
    Engine::Step();
    // The test still holds the player after the screen has gone, so a callback left in it would
    // reach a destroyed component.
    EXPECT_FALSE(player->OnPrepared);
    Engine::Reset();
}
