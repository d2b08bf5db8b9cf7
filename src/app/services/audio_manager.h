#pragma once
// The game's sounds by name, and the player's volumes.
#include "core/mono_singleton.h"
#include "platform/devices/audio.h"
#include "platform/world/routine.h"

class AudioManager : public MonoSingleton<AudioManager> {
  public:
    // 0 is off. Both are kept.
    void SetMusic(float value);
    void SetSound(float value);

    // `isMusic`: over the music, which otherwise pauses for it.
    void PlayOneShoot(const std::string& name, bool isMusic = true);
    static void Play(const std::string& name);  // the same, also while there is no manager
    void PlayLoop(const std::string& name);
    // The player's own volume stays.
    void FadeMusic(float value, float duration, Callback<> onStart = {}, Callback<> onEnd = {});

  protected:
    void OnCreate() override;

  private:
    Routine UnMuteMusic(float seconds);
};
