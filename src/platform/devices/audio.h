#pragma once
// Sounds and music. The program makes the tones itself from content/sounds/*.yaml, where their first lines
// tell how they are written. Without an audio device all is silent, and clips still have their lengths.
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "platform/owner.h"

struct Clip {
    static constexpr int SamplesPerSecond = 44100;
    float Seconds = 0;
    std::vector<int16_t> Samples;  // one channel
};

// One loop at a time, and single clips over it.
class AudioSource {
  public:
    static AudioSource Music, Sound;

    bool Enabled() const { return enabled; }
    void SetEnabled(bool on);  // off: silent; its loop goes on when it is on again
    float Volume() const { return volume; }
    void SetVolume(float value);

    void SetLoop(std::shared_ptr<const Clip> clip);  // plays it over and over; null ends it
    void PlayOnce(std::shared_ptr<const Clip> clip);

  private:
    AudioSource(int first, int count) : first(first), count(count) {}
    int first, count;  // its channels; the first one is for the loop
    bool enabled = true;
    float volume = 1;
};

namespace Audio {
// The folder where the sounds are written. Throws one clear sentence when they can't be read.
void Open(const std::string& folder);
void Close();
void FinishMaking();  // waits for tunes that are being made
// False: nobody would hear a tune.
bool IsHeard();
}  // namespace Audio
