// Makes clips out of notes, as content/sounds/*.yaml has them.
#include <yaml-cpp/yaml.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <map>
#include <sstream>
#include <stdexcept>
#include <thread>

#include "platform/devices/audio.h"
#include "platform/devices/documents.h"
#include "platform/devices/instrument.h"
#include "platform/log.h"
#include "platform/resource_manager.h"
#include "platform/world/engine.h"

// Turns written notes into 16-bit clips. Audio::Open files each entry in `written` under its
// document's name and its own, and Make takes one from there: Piece settles its settings, Read
// turns its text into notes, Play mixes them voice by voice, and AddRoom lays the echo over the
// sum. Sounds are made while the caller waits and kept until ClearSound; each tune gets a thread
// of its own, whose result comes back through Engine::Post. Those threads read `written`, so it
// may change only while none of them runs.
void OpenAudioDevice();

namespace {
constexpr float Rate = Clip::SamplesPerSecond;

std::map<std::string, YAML::Node> written;
// Holds null for a sound that failed, so its error is logged once and not at each request.
std::map<std::string, std::shared_ptr<const Clip>> sounds;
std::map<std::string, std::weak_ptr<const Clip>> tunes;  // as long as somebody holds them
// Making only reads what is written. These lists and the log belong to the game's thread.
std::map<std::string, std::jthread> making;

// A missing name gives the default, but a value of the wrong kind throws, and Try turns that into
// a line for the log.
template <class T>
T Value(const YAML::Node& node, const char* name, T otherwise) {
    return node[name] ? node[name].as<T>() : otherwise;
}

// Blanks in a row count as one, while any other separator keeps what is empty between two: "/3"
// gives "" and "3", so the first half of that step is silent. A "|" is dropped and takes no time.
std::vector<std::string> Words(const std::string& text, char between = ' ') {
    std::vector<std::string> words;
    std::istringstream stream(text);
    for (std::string word; between == ' ' ? !!(stream >> word) : !!std::getline(stream, word, between);)
        if (word != "|") words.push_back(word);
    return words;
}

// The tones of "F#m7" from a pitch upwards: 1, 2, 3 ... count them, "r" is its root, "f" its fifth.
struct Chord {
    // Only its remainder by 12 counts, so the octave it is read in makes no difference.
    int Root = 0;
    std::vector<int> Steps;

    explicit Chord(const std::string& name) {
        static const std::map<std::string, std::vector<int>> kinds = {
            {"", {0, 4, 7}},         {"m", {0, 3, 7}},      {"7", {0, 4, 7, 10}}, {"maj7", {0, 4, 7, 11}},
            {"m7", {0, 3, 7, 10}},   {"6", {0, 4, 7, 9}},   {"m6", {0, 3, 7, 9}}, {"9", {0, 2, 4, 10}},
            {"add9", {0, 2, 4, 7}},  {"sus2", {0, 2, 7}},   {"sus4", {0, 5, 7}},  {"7sus", {0, 5, 7, 10}},
            {"m7b5", {0, 3, 6, 10}}, {"dim", {0, 3, 6, 9}}, {"5", {0, 7}},        {"aug", {0, 4, 8}},
        };
        // Only the second character can belong to the root: "F#m7" is "F#" and "m7", and the "b"
        // in "Cm7b5" stays with the kind.
        size_t letters = name.size() > 1 && (name[1] == '#' || name[1] == 'b') ? 2 : 1;
        auto kind = kinds.find(name.substr(letters));
        if (kind == kinds.end()) throw std::runtime_error("\"" + name + "\" is no chord");
        Root = static_cast<int>(Instrument::PitchOf(name.substr(0, letters) + "1"));
        Steps = kind->second;
    }
    float Tone(const std::string& name, float from) const {
        if (name.find_first_not_of("123456789rf") == 0)
            throw std::runtime_error("\"" + name + "\" is no note");
        // Starts one below `from`, so that `from` itself can count. With a root at a multiple of
        // 12, a major chord and `from` 50, "1" is 52, "2" is 55 and "3" is 60: "1" is the lowest
        // tone in reach, not the root.
        int count = name == "r" || name == "f" ? 1 : name[0] - '0', pitch = static_cast<int>(from) - 1;
        // "r" and "f" go by the distance from the root alone, so "f" also finds its tone in a
        // chord without one, say "dim". The 120 keeps the remainder from being negative for
        // pitches below the root.
        auto fits = [&](int step) {
            return name == "r" ? step == 0 : name == "f" ? step == 7 : std::ranges::count(Steps, step) > 0;
        };
        while (count > 0) count -= fits((++pitch - Root + 120) % 12);
        return static_cast<float>(pitch);
    }
    // What a second voice sings under a note.
    float Below(float pitch) const {
        // At least three semitones lower, then down to the next tone of the chord: under 60 in a
        // major chord with its root at 60 that is 55, as 57 and 56 don't belong to it.
        int below = static_cast<int>(pitch) - 3;
        while (!std::ranges::count(Steps, (below - Root + 120) % 12)) below--;
        return static_cast<float>(below);
    }
};

// From and Steps count steps of the piece, not seconds; Play multiplies them by the length of a
// step. Loud is a factor, 1 for a plain note.
struct Note {
    float Pitch, From, Steps, Loud;
};

// What a voice plays in one part of a piece, over and over until the part is full.
void Read(const std::string& text, const std::vector<std::string>& chords, size_t chordSteps, size_t steps,
          size_t start, const Instrument& player, std::vector<Note>& notes) {
    // "_" becomes a whole chord of rests before anything is counted, so that from here on one word
    // is one step.
    std::vector<std::string> words;
    for (const std::string& word : Words(text))
        words.insert(words.end(), word == "_" ? chordSteps : 1, word == "_" ? "." : word);
    size_t held = notes.size();  // the first of the notes that "-" holds
    for (size_t i = 0; i < steps && !words.empty(); i++) {
        const std::string& word = words[i % words.size()];
        // "1 - -" is one note of three steps. After "1/3" only the "3" is held, and after a rest
        // nothing is. At the very start of a part nothing is held either: notes of the part before
        // are out of reach.
        if (word == "-") {
            for (size_t k = held; k < notes.size(); k++) notes[k].Steps++;
            continue;
        }
        // Looked up only when a note needs it, so "x" and notes with a full name work without
        // chords. With 8 steps to a chord, step 17 has the third one.
        auto chord = [&] {
            if (chords.empty()) throw std::runtime_error("\"" + word + "\" has no chord");
            return Chord(chords[i / chordSteps]);
        };
        auto shares = Words(word, '/');
        float length = 1 / static_cast<float>(shares.size());
        for (size_t share = 0; share < shares.size(); share++) {
            held = notes.size();
            // A copy, because the mark for loud or soft is cut off before the name is read.
            for (std::string name : Words(shares[share], '+')) {
                if (name == ".") continue;
                float loud = name.back() == '!' ? 1.4f : name.back() == ',' ? 0.55f : 1;
                if (loud != 1) name.pop_back();
                // The first step of each chord is stressed, on top of the note's own mark: "1!"
                // there has 1.4 * 1.15 = 1.61.
                if (!chords.empty() && i % chordSteps == 0) loud *= 1.15f;  // one, two, three, four
                float pitch = name == "x"       ? player.From
                              : name.size() > 1 ? Instrument::PitchOf(name)
                                                : chord().Tone(name, player.From);
                // This moves every note of such a voice, even "x" or one with a full name, so it
                // can't play without chords.
                if (player.Below) pitch = chord().Below(pitch);
                notes.push_back({pitch, static_cast<float>(start + i) + static_cast<float>(share) * length,
                                 length, loud});
            }
        }
    }
}

// A ring: Late tells what was taken as many samples ago as the ring is long. Late has to be asked
// before Take, which overwrites that place.
struct Delay {
    std::vector<float> Way;
    size_t At = 0;

    explicit Delay(size_t length) : Way(length) {}
    float Late() const { return Way[At]; }
    void Take(float sample) {
        Way[At] = sample;
        if (++At == Way.size()) At = 0;
    }
};

// A small room: two delays blur what sounds, and four walls throw it to each other, duller every time.
void AddRoom(std::vector<float>& samples, float share, bool loop) {
    // The lengths are primes, so the echoes seldom meet on the same sample.
    Delay blurs[] = {Delay(241), Delay(353)}, walls[] = {Delay(1237), Delay(1601), Delay(1933), Delay(2287)};
    float dull[4] = {}, low = 0;
    // A loop has always been playing: its last second still hangs in the air when it begins.
    size_t before = loop ? std::min<size_t>(samples.size(), 44100) : 0;
    // A loop of 100000 samples starts at 55900 and only fills the delays for 44100 turns; then it
    // is at 0 and goes round once more, now adding what is heard. So each sample is changed once,
    // after its last use as dry input. `samples` must not be empty.
    for (size_t i = (samples.size() - before) % samples.size(), n = 0; n < before + samples.size(); n++) {
        low += 0.03f * (samples[i] - low);  // basses stay out of it
        float in = samples[i] - low, heard = 0;
        for (Delay& blur : blurs) {
            // What goes in and what comes out are mixed so that every pitch passes equally strong,
            // only smeared in time.
            float late = blur.Late(), now = in + 0.6f * late;
            blur.Take(now);
            in = late - 0.6f * now;
        }
        for (size_t k = 0; k < 4; k++) heard += dull[k] += 0.45f * (walls[k].Late() - dull[k]);
        // Needs the finished sum, hence a loop of its own. Taking off half of it spreads the sound
        // without making it stronger: 1, 0, 0, 0 becomes 0.5, -0.5, -0.5, -0.5, with the same sum
        // of squares. So 0.84 alone, being below 1, makes sure that the echo dies away.
        for (size_t k = 0; k < 4; k++) walls[k].Take(in + 0.84f * (dull[k] - heard / 2));
        if (n >= before) samples[i] += share * heard;
        if (++i == samples.size()) i = 0;
    }
}

// What is written, and what a sound "like" it says differently.
struct Piece {
    // Only references: both nodes must outlive the piece.
    const YAML::Node &Written, &Changes;

    template <class T>
    T Get(const char* name, T otherwise) const {
        return Value(Changes, name, Value(Written, name, otherwise));
    }
    // What a part does not say itself, the part says that it is like.
    std::string Row(const std::string& part, const std::string& name, const std::string& otherwise) const {
        const YAML::Node& parts = Written["parts"];
        // Ends at the first part that has the row, or where "like" is missing or names no part.
        // Without any "parts" the default is the answer, which lets a short sound do with the
        // notes of its voices.
        for (std::string now = part; parts && parts[now]; now = parts[now]["like"].as<std::string>()) {
            if (parts[now][name]) return parts[now][name].as<std::string>();
            if (!parts[now]["like"]) break;
        }
        return otherwise;
    }
    // All notes of one voice, from the first part to the last. Tells how many steps they take.
    size_t NotesOf(const std::string& name, const YAML::Node& voice, const Instrument& player,
                   std::vector<Note>& notes) const {
        auto chordSteps = Get<size_t>("chord", 8);
        size_t start = 0;
        for (const std::string& part : Words(Get<std::string>("form", "all"))) {
            auto chords = Words(Row(part, "chords", ""));
            auto otherwise = Value(Changes, "notes", Value<std::string>(voice, "notes", ""));
            // The part's row for this voice goes first, then its row for the others, then the
            // notes of the sound that is "like" this one, and last the voice's own.
            std::string text = Row(part, name, Row(part, "others", otherwise));
            // Chords set the length, 4 of 8 steps make 32, and the text repeats to fill it.
            // Without chords the part has as many steps as its text has words.
            size_t steps = chords.empty() ? Words(text).size() : chords.size() * chordSteps;
            Read(text, chords, chordSteps, steps, start, player, notes);
            start += steps;
        }
        return start;
    }
};

// Lays a voice over the others.
void Play(const Instrument& player, const std::vector<Note>& notes, const Piece& piece,
          std::vector<float>& samples) {
    float step = piece.Get("step", 0.1f), key = piece.Get("key", 0.f), swing = piece.Get("swing", 0.f);
    bool loop = piece.Get("loop", false);
    std::map<std::pair<float, float>, std::vector<float>> known;  // most notes come more than once
    // Always the same start, so a piece sounds the same each time it is made.
    uint32_t random = 1;
    float strum = 0;
    for (size_t i = 0; i < notes.size(); i++) {
        const Note& note = notes[i];
        auto [found, fresh] = known.try_emplace({note.Pitch, note.Steps});
        if (fresh) found->second = player.Play(note.Pitch + key, note.Steps * step);
        const std::vector<float>& tone = found->second;
        // Nobody plays like a clock.
        random = random * 1664525 + 1013904223;
        // The upper 24 bits, which a float holds exactly, give 0 up to just below 1. Only loops
        // vary; a single sound is played as written.
        float chance = loop ? static_cast<float>(random >> 8) / 16777216 : 0;
        float loud = player.Volume * note.Loud * (1 - 0.2f * chance);
        // Notes joined by "+" follow each other in the list with the same From, so each comes one
        // Strum later than the one before.
        strum = i > 0 && notes[i - 1].From == note.From ? strum + player.Strum : 0;
        // Swing is a share of a step and delays every second one, with all that lies in it: at 0.1
        // seconds a step and a swing of 0.3, a note at 3 or 3.5 comes 0.03 seconds later.
        float late = strum + 0.008f * chance + (std::fmod(note.From, 2.f) >= 1 ? swing * step : 0);
        auto at = static_cast<size_t>((note.From * step + late) * Rate);
        // What does not fit comes back at the start: loops have no seam.
        for (size_t from = 0; from < tone.size() && (loop || at + from < samples.size());) {
            size_t to = (at + from) % samples.size();
            // In a loop of 1000 samples a tone of 300 at 900 puts 100 at the end and 200 at the
            // start; one longer than the loop goes round again. For a single sound this cuts the
            // tone off at the end.
            size_t count = std::min(tone.size() - from, samples.size() - to);
            for (size_t k = 0; k < count; k++) samples[to + k] += loud * tone[from + k];
            from += count;
        }
    }
}

Clip Make(const YAML::Node& sound, const YAML::Node& changes) {
    // The notes and voices come from the other one, named in full as in "Sound/...", and this one
    // only serves as changes to it.
    if (sound["like"]) {
        auto original = written.find(sound["like"].as<std::string>());
        if (original == written.end()) throw std::runtime_error("there is nothing like that");
        return Make(original->second, sound);
    }
    Piece piece{sound, changes};
    // Collected first, because the length of the clip is known only when every voice has been
    // read.
    std::vector<std::pair<Instrument, std::vector<Note>>> players;
    size_t steps = 0;
    float release = 0;
    const YAML::Node& voices = sound["voices"];
    for (const auto& line : voices) {
        // In a map each voice has a name, under which a part can give it a row; in a list they
        // have none.
        const YAML::Node& voice = voices.IsMap() ? line.second : line;
        auto instrument = written.find("Instruments/" + Value<std::string>(voice, "plays", ""));
        if (voice["plays"] && instrument == written.end())
            throw std::runtime_error("nobody has such an instrument");
        Instrument player(voice, voice["plays"] ? instrument->second : voice);
        std::vector<Note> notes;
        std::string name = voices.IsMap() ? line.first.as<std::string>() : "";
        steps = std::max(steps, piece.NotesOf(name, voice, player, notes));
        release = std::max(release, player.Release);
        players.emplace_back(std::move(player), std::move(notes));
    }
    if (steps == 0) throw std::runtime_error("it has no notes");

    bool loop = piece.Get("loop", false);
    float room = piece.Get("room", 0.f), volume = piece.Get("volume", 1.f);
    float seconds = static_cast<float>(steps) * piece.Get("step", 0.1f);
    // A loop must be just as long as its steps, or it would stumble at the seam. A single sound
    // gets time to fade: 32 steps of 0.1 seconds, a release of 0.5 and a room make 4 seconds.
    if (!loop) seconds += release + (room > 0 ? 0.3f : 0);
    std::vector<float> samples(static_cast<size_t>(seconds * Rate) + 1);
    for (const auto& [player, notes] : players) Play(player, notes, piece, samples);
    if (room > 0) AddRoom(samples, room, loop);

    Clip clip{static_cast<float>(samples.size()) / Rate, std::vector<int16_t>(samples.size())};
    for (size_t i = 0; i < samples.size(); i++) {
        float value = samples[i] * volume, size = std::abs(value);
        // Loud places are rounded off: a tune and a sound together stay whole. A single sound lets its room
        // go.
        if (size > 0.4f) value = std::copysign(0.4f + 0.2f * std::tanh((size - 0.4f) / 0.2f), value);
        // The last 11025 samples go down to nearly nothing in a straight line, so that the echo
        // isn't cut off with a click.
        if (!loop && room > 0) value *= std::min(static_cast<float>(samples.size() - i) / 11025, 1.f);
        // Fits without a check, as the rounding above keeps every value below 0.6.
        clip.Samples[i] = static_cast<int16_t>(value * 32767);
    }
    return clip;
}
}  // namespace

void Audio::Open(const std::string& folder) {
    // Waits for every thread that still makes a tune, since they read the list that is filled
    // next.
    making.clear();
    ReadFolder(folder, "sounds", [](const std::string& name, const YAML::Node& document) {
        for (const auto& line : document) written[name + "/" + line.first.as<std::string>()] = line.second;
    });
    OpenAudioDevice();
}

namespace {
// What goes wrong is told instead.
std::pair<std::shared_ptr<const Clip>, std::string> Try(const YAML::Node& sound) {
    // An exception that leaves a thread ends the program. The reason is handed back as text
    // because this may run beside the game's thread, where nothing may be logged.
    try {
        return {std::make_shared<const Clip>(Make(sound, {})), ""};
    } catch (const std::exception& error) {
        return {nullptr, error.what()};
    }
}

void Report(const std::string& path, const std::string& why) {
    if (!why.empty()) Log::Error("The sound " + path + " can't be made: " + why);
}
}  // namespace

std::shared_ptr<const Clip> ResourceManager::LoadSound(const std::string& name) {
    if (auto known = sounds.find(name); known != sounds.end()) return known->second;
    auto sound = written.find("Sound/" + name);
    // A name that nobody has written is no error: it gives null, without a line in the log.
    if (sound == written.end()) return nullptr;
    auto [clip, why] = Try(sound->second);
    Report(sound->first, why);
    return sounds[name] = clip;
}

void ResourceManager::ClearSound() {
    // Whoever still holds a clip keeps it; the next request makes a new one.
    sounds.clear();
}

void ResourceManager::LoadMusic(const std::string& name, Callback<std::shared_ptr<const Clip>> told) {
    std::string path = "Music/" + name;
    auto known = tunes[name].lock();
    // The answer takes the same way as for a tune that has to be made. An unknown name is answered
    // with null.
    if (known || !written.contains(path)) return Engine::Post([known, told] { told(known); });
    // One that is being made already is made again: it happens too seldom to keep a list of who waits.
    making[name] = std::jthread([name, path, told, sound = written.at(path)] {
        auto [clip, why] = Try(sound);
        // The log and `tunes` are touched only in here, not on the thread that made the clip.
        Engine::Post([name, path, told, clip, why] {
            Report(path, why);
            tunes[name] = clip;
            told(clip);
        });
    });
}

void Audio::FinishMaking() {
    // The threads don't look for a request to stop, so this lasts until each has finished its tune
    // and posted it.
    making.clear();
}
