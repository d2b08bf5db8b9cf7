#pragma once
// How one note of an instrument sounds. content/sounds/Instruments.yaml tells what each value means.
#include <array>
#include <string>
#include <vector>

#include "platform/devices/audio.h"

namespace YAML {
class Node;
}

class Instrument {
  public:
    // What a voice says itself holds over what its instrument says.
    Instrument(const YAML::Node& voice, const YAML::Node& instrument);

    float Volume, From, Strum, Release;
    bool Below;  // a second voice: it plays under the notes that it is given

    // `pitch` in half tones above C0. It may be held for `seconds`, then it is let go.
    std::vector<float> Play(float pitch, float seconds) const;

    static float PitchOf(const std::string& note);  // "C4", "F#5", "Bb3"

  private:
    void Swing(std::vector<float>& sound, float frequency, float seconds) const;
    void Strike(std::vector<float>& sound, float frequency) const;
    void Pluck(std::vector<float>& sound, float frequency) const;
    void Hiss(std::vector<float>& sound, float frequency) const;

    std::string tone;
    float attack, decay, glide, drop, vibrato, detune, breath, width, bright, touch, place;
    std::vector<std::vector<float>> partials;  // each: times the pitch, loudness, seconds
    std::array<float, 2049> wave{};            // one swing with all its overtones, and its first value again
};
