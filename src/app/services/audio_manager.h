#pragma once
// The game's sounds by name, and the player's volumes. Callers only say what happened: a sound with followers
// in Sound.yaml (Pay, Pay_2 ...) climbs when it comes again soon, and those of the floor are heard only now
// and then.
#include <map>

#include "core/mono_singleton.h"
#include "platform/devices/audio.h"
#include "platform/world/routine.h"

class AudioManager : public MonoSingleton<AudioManager> {
  public:
    // 0 is off. Both volumes are stored.
    void SetMusic(float value);
    void SetSound(float value);

    void MuteMusic(bool isMute);
    void MuteSound(bool isMute);

    // `isMusic`: the sound plays over the music, which otherwise pauses for it.
    void PlayOneShoot(const std::string& name, bool isMusic = true);
    static void Play(const std::string& name, bool isMusic = true);  // does nothing while there is no manager
    // The old tune fades out, and this one fades in.
    void PlayLoop(const std::string& name);
    void Prepare(const std::string& name);  // the tune that comes next
    // Changes what is heard; the volume that the player has set stays.
    void FadeMusic(float value, float duration, Callback<> onStart = {}, Callback<> onEnd = {});
    const std::string& Latest() const { return latest; }  // the sound that was played last, for tests

  protected:
    void OnCreate() override;

  private:
    using Tune = std::shared_ptr<const Clip>;
    struct Heard {
        double At = -1e9;  // real time
        int Step = 1;      // of a sound that climbs
    };
    bool MayPlay(const std::string& name) const;
    std::string Climb(const std::string& name);
    void Begin();
    void Start(Tune tune);
    Routine Change(Tune tune);
    Routine Duck(float seconds);
    Routine UnMuteMusic(float seconds);  // unless the player has switched it off
    void OnFocus(bool focus) { away = !focus; }
    void OnPause(bool pause);

    std::string latest;
    std::map<std::string, Heard> heard;
    std::string wanted, playing;  // the tune that was asked for last, and the one that is heard
    Tune prepared;
    RoutineHandle changing, ducking;
    bool away = false;
};
