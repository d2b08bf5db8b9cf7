/*
 * Computes the samples of a single note from the settings of a voice and its instrument. The
 * constructor reads them once and adds the overtones up into `wave`, one period as a table. Play
 * then goes by `tone`: Pluck for a string, otherwise Swing and Hiss under a common fade. Strike
 * adds the partials on top, and both ends are ramped to zero. Nothing is kept between notes, so
 * equal calls give equal sounds.
 */
#include "platform/devices/instrument.h"

#include <yaml-cpp/yaml.h>

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "platform/geometry.h"

namespace {
constexpr float Rate = Clip::SamplesPerSecond;
}  // namespace

// The place of a letter in `letters` is its half tone above C, the gaps being the black keys.
// "F#5" gives 5 + 12 * 5 + 1 = 66, and "Bb3" gives 11 + 36 - 1 = 46.
float Instrument::PitchOf(const std::string& note) {
    constexpr std::string_view letters = "C D EF G A B";
    size_t step = note.empty() ? letters.npos : letters.find(note[0]);
    size_t octave = note.find_first_of("0123456789");
    if (step == letters.npos || octave == note.npos) throw std::runtime_error("\"" + note + "\" is no note");
    float pitch = static_cast<float>(step) + 12 * std::stof(note.substr(octave));
    return pitch + (note[1] == '#' ? 1.f : note[1] == 'b' ? -1.f : 0.f);
}

Instrument::Instrument(const YAML::Node& voice, const YAML::Node& instrument) {
    auto read = [&]<class T>(const char* name, T otherwise) {
        for (const YAML::Node& node : {voice, instrument})
            if (node[name]) return node[name].template as<T>();
        return otherwise;
    };
    tone = read("tone", std::string("wave"));
    Volume = read("volume", 0.5f);
    From = PitchOf(read("from", std::string("C4")));
    Strum = read("strum", 0.f);
    Below = read("below", false);
    attack = read("attack", 0.004f);
    decay = read("decay", 0.3f);
    Release = read("release", 0.08f);
    glide = read("glide", 0.f);
    drop = read("drop", 0.f);
    vibrato = read("vibrato", 0.f);
    detune = read("detune", 0.f);
    breath = read("breath", 0.f);
    width = read("width", 1.f);
    bright = read("bright", 0.25f);
    touch = read("touch", 2500.f);
    place = read("place", 0.2f);
    partials = read("partials", std::vector<std::vector<float>>{});
    for (const auto& partial : partials)
        if (partial.size() != 3) throw std::runtime_error("a partial has three numbers");
    auto overtones = read("overtones", std::vector<float>{1});
    for (size_t k = 0; k < overtones.size(); k++) {
        // Each begins at another moment, so that they don't all peak together.
        float shift = Pi * static_cast<float>(k * k) / static_cast<float>(overtones.size());
        // Runs up to 2048, a full period on, where the first value comes again: Swing also reads
        // the value after its place and needs no wrap.
        for (size_t i = 0; i < wave.size(); i++)
            wave[i] += overtones[k] * std::sin(2 * Pi * static_cast<float>((k + 1) * i) / 2048 + shift);
    }
}

std::vector<float> Instrument::Play(float pitch, float seconds) const {
    std::vector<float> sound(static_cast<size_t>((seconds + Release) * Rate) + 1);
    float frequency = 16.3516f * std::exp2(pitch / 12);
    if (tone == "string") {
        Pluck(sound, frequency);
    } else {
        if (tone == "wave") Swing(sound, frequency, seconds);
        if (tone == "noise" || breath > 0) Hiss(sound, frequency);
        // After `decay` seconds about 37 % is left. A string and the partials are left out, since
        // they fade by themselves.
        float fade = std::exp(-1 / (decay * Rate)), loud = 1;
        for (float& sample : sound) sample *= loud *= fade;
    }
    Strike(sound, frequency);
    // Nothing begins or ends with a click.
    auto bow = [&](float share) { return share * share * (3 - 2 * share); };
    size_t in = std::min(static_cast<size_t>(attack * Rate), sound.size());
    size_t out = std::min(static_cast<size_t>(Release * Rate), sound.size());
    for (size_t i = 0; i < in; i++) sound[i] *= bow(static_cast<float>(i) / static_cast<float>(in));
    for (size_t i = 0; i < out; i++)
        sound[sound.size() - 1 - i] *= bow(static_cast<float>(i) / static_cast<float>(out));
    return sound;
}

// Reeds, flutes, basses and drums: a wave that may lean, tremble, and beat against its neighbours.
void Instrument::Swing(std::vector<float>& sound, float frequency, float seconds) const {
    // Unequal ones never silence each other.
    const std::array<std::pair<float, float>, 3> reeds{{{0, 1}, {detune, 0.4f}, {-0.6f * detune, 0.3f}}};
    for (auto [aside, loud] : reeds) {
        // Without detune the two other reeds would only make the first one louder, 1.7 times.
        if (aside == 0 && loud < 1) break;
        uint32_t phase = 0;
        for (size_t i = 0; i < sound.size();) {
            float now = static_cast<float>(i) / Rate;
            float bend = aside + glide * std::min(now / seconds, 1.f) + drop * std::exp(-now / 0.03f) +
                         vibrato * std::min(now * 2, 1.f) * std::sin(2 * Pi * 5.2f * now);
            auto step = static_cast<uint32_t>(frequency * std::exp2(bend / 12) / Rate * 4294967296.f);
            for (size_t end = std::min(i + 64, sound.size()); i < end; i++, phase += step) {
                // A period is 2^32, so an overflow just begins the next one. The top 11 bits
                // choose one of 2048 places, the lower 21 tell how far it is to the next:
                // 0x80300000 lies halfway between 1025 and 1026.
                const float* at = &wave[phase >> 21];
                sound[i] +=
                    loud * (at[0] + (at[1] - at[0]) * static_cast<float>(phase & 0x1fffff) / 0x200000);
            }
        }
    }
}

// Mallets and bells: sines above the note, each gone after its own time.
void Instrument::Strike(std::vector<float>& sound, float frequency) const {
    for (const auto& partial : partials) {
        float ratio = partial[0], loud = partial[1], seconds = partial[2];
        float angle = 2 * Pi * frequency * ratio / Rate, fade = std::exp(-1 / (seconds * Rate));
        if (angle > 2) continue;  // too high to be heard
        // Each value follows from the two before it: sample n is loud * fade^(n-1) * sin(n *
        // angle), without working out a sine for each.
        float a = 2 * fade * std::cos(angle), b = fade * fade, last = 0, now = loud * std::sin(angle);
        size_t end = std::min(sound.size(), static_cast<size_t>(seconds * 7 * Rate));
        for (size_t i = 0; i < end; i++) {
            sound[i] += last;
            float next = a * now - b * last;
            last = now;
            now = next;
        }
    }
}

// A pluck runs up and down the string, and at every turn a little is lost, of the highs most.
void Instrument::Pluck(std::vector<float>& sound, float frequency) const {
    float turn = Rate / frequency, keep = std::exp(-turn / (decay * Rate));
    // `soft` is the share of the previous sample in the mix below and solves soft * (1 - soft) =
    // lost; the cap at 0.25 keeps the root real and `soft` at one half at most.
    float lost = std::min(1 / (bright * frequency * 0.0912f), 0.25f), soft = 0.5f - std::sqrt(0.25f - lost);
    // The 0.1 keeps `rest` between 0.1 and 1.1, and so `tune` well below 1, where its filter would
    // ring on without end. 100.05 samples become a length of 99 and a rest of 1.05.
    auto length = static_cast<size_t>(turn - soft - 0.1f);
    float rest = turn - soft - static_cast<float>(length), tune = (1 - rest) / (1 + rest);
    // The shape of the string as it leaves the finger; the harder the touch, the sharper its corners.
    std::vector<float> string(length);
    float corner = 1 - std::exp(-2 * Pi * touch / Rate), first = 0, second = 0;
    // Twice around: the second time the filters go on from where the end left them, so the shape
    // closes without a jump.
    for (size_t i = 0; i < 2 * length; i++) {
        // The two heights cancel out over the string, 0.2 * 0.8 against 0.8 * 0.2, so the sound
        // has no constant offset.
        bool before = static_cast<float>(i % length) < place * static_cast<float>(length);
        first += corner * ((before ? 1 - place : -place) - first);
        second += corner * (first - second);
        string[i % length] = second;
    }
    float last = 0, in = 0, out = 0;
    for (size_t i = 0, at = 0; i < sound.size(); i++) {
        float now = string[at], damped = keep * (now + soft * (last - now));
        last = now;
        out = tune * (damped - out) + in;  // the part of a sample that makes it stay in tune
        in = damped;
        // Replaces what is there, so Pluck must run before anything is added.
        sound[i] = now * 2;
        string[at] = out;
        if (++at == length) at = 0;
    }
}

// Brushes, shakers and breath: noise around a pitch.
void Instrument::Hiss(std::vector<float>& sound, float frequency) const {
    float loud = tone == "noise" ? 1 : breath;
    // The cap holds `speed` at about 0.96; nearer to 2, as very high notes would have it, the
    // feedback would grow without end.
    float speed = 2 * std::sin(Pi * std::min(frequency / Rate, 0.16f)), low = 0, band = 0;
    uint32_t random = 1;
    for (float& sample : sound) {
        random = random * 1664525 + 1013904223;
        float high = static_cast<float>(static_cast<int32_t>(random)) / 2147483648.f - low - width * band;
        band += speed * high;
        low += speed * band;
        sample += loud * band;
    }
}
