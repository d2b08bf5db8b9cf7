// Makes clips out of notes, as content/sounds/*.yaml has them.
#include <yaml-cpp/yaml.h>

#include <array>
#include <cmath>
#include <map>
#include <random>
#include <sstream>
#include <stdexcept>

#include "platform/devices/audio.h"
#include "platform/devices/documents.h"
#include "platform/geometry.h"
#include "platform/log.h"

void OpenAudioDevice();

namespace {
constexpr float SamplesPerSecond = Clip::SamplesPerSecond;

std::map<std::string, YAML::Node> written;
std::map<std::string, std::weak_ptr<const Clip>> made;

// One swing of a tone, made of its overtones; or noise.
using Wave = std::array<float, 2048>;
const Wave& WaveOf(const std::string& name) {
    static const std::map<std::string, std::vector<float>> overtones = {
        {"pure", {1}},
        {"soft", {1, 0.28f, 0.1f, 0.03f}},
        {"hollow", {1, 0, 0.3f, 0, 0.12f, 0, 0.05f}},
        {"reed", {1, 0.55f, 0.35f, 0.2f, 0.12f, 0.08f}},
        {"bell", {1, 0, 0.12f, 0.35f, 0, 0, 0.12f}},
        {"noise", {}},
    };
    static std::map<std::string, Wave> waves;
    auto known = overtones.find(name);
    if (known == overtones.end()) throw std::runtime_error("unknown wave \"" + name + "\"");
    auto [found, fresh] = waves.try_emplace(name);
    if (fresh) {
        std::minstd_rand random;
        for (size_t i = 0; i < found->second.size(); i++) {
            float& value = found->second[i];
            value = known->second.empty() ? static_cast<float>(random()) / 1073741824.f - 1 : 0;
            for (size_t tone = 0; tone < known->second.size(); tone++)
                value += known->second[tone] * std::sin(2 * Pi * static_cast<float>((tone + 1) * i) / 2048.f);
        }
    }
    return found->second;
}

// "C4", "F#5", "Bb3": half tones above C0.
float PitchOf(const std::string& note) {
    constexpr std::string_view letters = "C D EF G A B";
    size_t step = note.empty() ? letters.npos : letters.find(note[0]);
    size_t octave = note.find_first_of("0123456789");
    if (step == letters.npos || octave == note.npos) throw std::runtime_error("\"" + note + "\" is no note");
    float pitch = static_cast<float>(step) + 12 * std::stof(note.substr(octave));
    return pitch + (note[1] == '#' ? 1.f : note[1] == 'b' ? -1.f : 0.f);
}

template <class T>
T Value(const YAML::Node& node, const char* name, T otherwise) {
    return node[name] ? node[name].as<T>() : otherwise;
}

struct Voice {
    const Wave* Shape;
    float Volume, Attack, Decay, Release, Glide, Echo;

    explicit Voice(const YAML::Node& node)
        : Shape(&WaveOf(Value<std::string>(node, "wave", "soft"))),
          Volume(Value(node, "volume", 0.5f)),
          Attack(Value(node, "attack", 0.005f)),
          Decay(Value(node, "decay", 0.3f)),
          Release(Value(node, "release", 0.08f)),
          Glide(Value(node, "glide", 0.f)),
          Echo(Value(node, "echo", 0.f)) {}

    // What does not fit comes back at the start: loops have no seam.
    void Play(std::vector<float>& samples, float start, float seconds, float pitch) const {
        auto count = static_cast<size_t>((seconds + Release) * SamplesPerSecond);
        auto at = static_cast<size_t>(start * SamplesPerSecond);
        float step = 16.3516f * std::exp2(pitch / 12) / SamplesPerSecond * 2048;
        float bend = std::exp2(Glide / 12 / (seconds * SamplesPerSecond));
        float fade = std::exp(-1 / (Decay * SamplesPerSecond)), loud = Volume, phase = 0;
        float attack = Attack * SamplesPerSecond, release = Release * SamplesPerSecond;
        for (size_t i = 0; i < count; i++) {
            auto now = static_cast<float>(i);
            float edge = std::min({now / attack, static_cast<float>(count - i) / release, 1.f});
            samples[(at + i) % samples.size()] += (*Shape)[static_cast<size_t>(phase) % 2048] * loud * edge;
            phase += step;
            if (phase >= 2048 * 1024) phase -= 2048 * 1024;
            step *= bend;
            loud *= fade;
        }
    }
};

// A note a step; "-" holds the last one, "." is silence, "C4+E4" sounds together, "|" only helps reading.
struct Note {
    std::string Names;
    int From = 0, Steps = 1;
};
std::vector<Note> NotesOf(const std::string& text, int& steps) {
    std::vector<Note> notes;
    std::istringstream words(text);
    steps = 0;
    for (std::string word; words >> word;) {
        if (word == "|") continue;
        if (word == "-" && !notes.empty())
            notes.back().Steps = steps - notes.back().From + 1;
        else if (word != "." && word != "-")
            notes.push_back({word, steps, 1});
        steps++;
    }
    return notes;
}

Clip Make(const YAML::Node& sound, const YAML::Node& changes) {
    if (sound["like"]) {
        // The same tune in another key or pace.
        auto original = written.find(sound["like"].as<std::string>());
        if (original == written.end()) throw std::runtime_error("there is nothing like that");
        return Make(original->second, sound);
    }
    float step = Value(changes, "step", Value(sound, "step", 0.1f)), key = Value(changes, "key", 0.f);
    bool loop = Value(sound, "loop", false);
    std::vector<float> samples;
    auto reserve = [&](float seconds) {
        samples.resize(std::max(samples.size(), static_cast<size_t>(seconds * SamplesPerSecond) + 1));
    };
    // The length first, since the voices may wrap around it.
    std::vector<std::pair<Voice, std::vector<Note>>> voices;
    for (const auto& node : sound["voices"]) {
        int steps = 0;
        voices.emplace_back(Voice(node), NotesOf(node["notes"].as<std::string>(), steps));
        const Voice& voice = voices.back().first;
        reserve(static_cast<float>(steps) * step + (loop ? 0 : voice.Release + (voice.Echo > 0 ? 0.6f : 0)));
    }
    if (samples.empty()) throw std::runtime_error("it has no voices");
    for (const auto& [voice, notes] : voices) {
        std::vector<float> alone(samples.size());
        for (const Note& note : notes) {
            std::istringstream names(note.Names);
            for (std::string name; std::getline(names, name, '+');)
                voice.Play(alone, static_cast<float>(note.From) * step, static_cast<float>(note.Steps) * step,
                           PitchOf(name) + key);
        }
        auto delay = static_cast<size_t>(0.19f * SamplesPerSecond);
        for (size_t i = 0; i < samples.size(); i++) {
            samples[i] += alone[i];
            if (voice.Echo > 0 && (loop || i >= delay))
                samples[i] +=
                    voice.Echo * alone[(i + samples.size() - delay % samples.size()) % samples.size()];
        }
    }
    Clip clip{static_cast<float>(samples.size()) / SamplesPerSecond, std::vector<int16_t>(samples.size())};
    // Loud places are rounded off instead of cut.
    for (size_t i = 0; i < samples.size(); i++)
        clip.Samples[i] = static_cast<int16_t>(std::tanh(samples[i] * 0.8f) * 30000);
    return clip;
}
}  // namespace

void Audio::Open(const std::string& folder) {
    ReadFolder(folder, "sounds", [](const std::string& name, const YAML::Node& document) {
        for (const auto& line : document) written[name + "/" + line.first.as<std::string>()] = line.second;
    });
    OpenAudioDevice();
}

std::shared_ptr<const Clip> Clip::Find(const std::string& path) {
    if (auto clip = made[path].lock()) return clip;
    auto found = written.find(path);
    if (found == written.end()) return nullptr;
    try {
        auto clip = std::make_shared<const Clip>(Make(found->second, {}));
        made[path] = clip;
        return clip;
    } catch (const std::exception& error) {
        Log::Error("The sound " + path + " can't be made: " + error.what());
        written.erase(found);
        return nullptr;
    }
}
