/*
 * Plays a film through an exchangeable player and turns exceptions at the start into log entries.
 * Play sets up the player and asks it to prepare the file; the film itself starts later, when the
 * player calls OnPrepared. The callbacks capture the component, which shares ownership of the
 * player, so they are cleared when the component is destroyed.
 */
#pragma once
// Shows films of content/videos/. The game has none and so brings no decoder either: whoever adds films puts
// one behind VideoPlayer.
#include <exception>
#include <functional>
#include <memory>
#include <string>

#include "platform/log.h"
#include "platform/world/object.h"
#include "save/datasave_manager.h"
#include "save/general_save.h"

// Each operation may throw; what happens later is told by the callbacks.
class VideoPlayer {
  public:
    virtual ~VideoPlayer() = default;
    virtual void Prepare(const std::string& file) = 0;
    virtual void Play() = 0;
    virtual void Pause() = 0;
    virtual void Stop() = 0;
    virtual void SetTime(double seconds) = 0;

    bool IsLooping = false;
    float Volume = 1;
    std::function<void()> OnPrepared, OnError, OnEnd;
};

class PlayVideo : public Component {
  public:
    explicit PlayVideo(std::shared_ptr<VideoPlayer> player) : videoPlayer(std::move(player)) {}

    void Play(const std::string& videoFile, bool isLoop) {
        // Settings and callbacks are in place before Prepare, so even a player that reports back
        // at once finds them. An exception ends up in the log, and the caller is not told.
        Try("Error Prepare Video: ", [&] {
            Loop(isLoop);
            videoPlayer->Volume = DataManager::Save->General.Sound;
            videoPlayer->OnPrepared = [this] { Prepared(); };
            videoPlayer->OnError = [this] { videoPlayer->SetTime(0); };
            videoPlayer->Prepare("content/videos/" + videoFile + ".mp4");
        });
    }
    void Loop(bool isLoop) { videoPlayer->IsLooping = isLoop; }
    void Resume() { videoPlayer->Play(); }
    void Pause() { videoPlayer->Pause(); }
    void Stop() {
        videoPlayer->SetTime(0);
        videoPlayer->Stop();
    }

  protected:
    // It may outlive its object.
    void OnDestroy() override { videoPlayer->OnPrepared = videoPlayer->OnError = videoPlayer->OnEnd = {}; }

  private:
    void Prepared() {
        const bool plays = Try("Error Play Complete Video: ", [this] {
            videoPlayer->SetTime(0);
            videoPlayer->Play();
            // A film that ends goes back to its beginning, unless it loops. The flag is read at
            // the end, so a call to Loop during the film still counts.
            videoPlayer->OnEnd = [this] {
                if (!videoPlayer->IsLooping) videoPlayer->SetTime(0);
            };
        });
        // A start that failed halfway is brought back to a stopped player at time 0.
        if (!plays) Stop();
    }
    // Only exceptions derived from std::exception are caught; others pass through to the caller.
    static bool Try(const std::string& failed, const std::function<void()>& what) try {
        what();
        return true;
    } catch (const std::exception& error) {
        Log::Error(failed + error.what());
        return false;
    }

    const std::shared_ptr<VideoPlayer> videoPlayer;
};
