/*
 * Checks that sounds and music are made from notes in YAML files. The first test writes small
 * files of its own and measures length, pitch, error messages and the moment at which music is
 * handed over. The second goes through the sounds that the game itself brings along. Both open
 * Audio on a folder before they load and close it at the end.
 */
#include "platform/devices/audio.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "platform/log.h"
#include "platform/resource_manager.h"
#include "platform/world/engine.h"

TEST(Audio, MakesTonesFromNotesAndReportsWhatCannotBeMade) {
    // The process id keeps test runs at the same time out of each other's folder.
    auto folder = std::filesystem::temp_directory_path() / ("sounds" + std::to_string(getpid()));
    std::filesystem::create_directories(folder);
    std::ofstream(folder / "Sound.yaml")
        << "A: {step: 0.1, voices: [{wave: pure, decay: 99, release: 0.1, notes: A4 - . .}]}\n"
           "Higher: {like: Sound/A, key: 12, step: 0.2}\n"
           "Wrong: {voices: [{notes: H4}]}\n";
    std::ofstream(folder / "Music.yaml") << "Loop: {loop: true, step: 0.1, voices: [{notes: C4 . . E4}]}\n";
    Audio::Open(folder);
    // Counts the steps from below zero to zero or above, one for each period of a pure wave. It
    // reads one sample past the range, so that has to exist.
    auto crossings = [](const Clip& clip, size_t from, size_t to) {
        int count = 0;
        for (size_t i = from; i < to; i++) count += clip.Samples[i] < 0 && clip.Samples[i + 1] >= 0;
        return count;
    };
    auto a = ResourceManager::LoadSound("A"), higher = ResourceManager::LoadSound("Higher");
    ASSERT_TRUE(a && higher);
    // Four places of 0.1 seconds and a release of 0.1. At 44100 samples a second, 4410 are 0.1
    // seconds, in which A4 with its 440 Hz swings 44 times; key 12 is an octave higher and gives
    // 88.
    EXPECT_NEAR(a->Seconds, 0.5f, 0.001f);
    EXPECT_NEAR(crossings(*a, 0, 4410), 44, 1);
    EXPECT_NEAR(crossings(*higher, 0, 4410), 88, 1);
    // Compares pointers: the second load hands out the same clip.
    EXPECT_EQ(ResourceManager::LoadSound("A"), a);

    Log::ClearErrors();
    EXPECT_FALSE(ResourceManager::LoadSound("Wrong"));
    EXPECT_NE(Log::Errors().find("\"H4\" is no note"), std::string::npos);
    EXPECT_FALSE(ResourceManager::LoadSound("Missing"));
    Log::ClearErrors();
    // The music is asked for after its file is gone, so its notes must have been read before.
    std::filesystem::remove_all(folder);

    // Beside the game, and told at the start of a frame.
    std::shared_ptr<const Clip> tune;
    int told = 0;
    Owner owner;
    for (const char* name : {"Loop", "Missing"})
        ResourceManager::LoadMusic(name, {&owner, [&](const std::shared_ptr<const Clip>& made) {
                                              // A failure is told too, with null; the tune is kept
                                              // whichever of the two comes first.
                                              told++, tune = made ? made : tune;
                                          }});
    Audio::FinishMaking();
    // The clips are made by now, but the callbacks wait for the next step.
    EXPECT_EQ(told, 0);
    Engine::Step();
    EXPECT_EQ(told, 2);
    ASSERT_TRUE(tune);
    EXPECT_NEAR(tune->Seconds, 0.4f, 0.001f);  // its end rings into its start

    AudioSource::Sound.PlayOnce(a);
    AudioSource::Music.SetLoop(tune);
    AudioSource::Music.SetEnabled(false);
    AudioSource::Music.SetEnabled(true);
    Audio::Close();
}

TEST(Audio, EverySoundOfTheGameCanBeMade) {
    Audio::Open("content/sounds");
    std::ifstream lines("content/sounds/Sound.yaml");
    std::vector<std::string> names;
    for (std::string line; std::getline(lines, line);)
        if (!line.empty() && std::isalpha(line[0])) names.push_back(line.substr(0, line.find(':')));
    // If the file could not be read, the loops would check nothing and pass; this count prevents
    // it.
    EXPECT_GT(names.size(), 15u);
    auto check = [](const std::string& name, const std::shared_ptr<const Clip>& clip) {
        // Inside a lambda this leaves only the lambda: a null clip is not read, and the remaining
        // names are still checked.
        ASSERT_TRUE(clip) << name;
        EXPECT_GT(*std::max_element(clip->Samples.begin(), clip->Samples.end()), 3000) << name;
    };
    for (const std::string& name : names) check(name, ResourceManager::LoadSound(name));
    Owner owner;
    int tunes = 0;
    ResourceManager::LoadMusic("MiniGame", {&owner, [&](const std::shared_ptr<const Clip>& tune) {
                                                check("MiniGame", tune), tunes++;
                                            }});
    Audio::FinishMaking();
    Engine::Step();
    // The check sits in the callback, so a callback that never came would go unnoticed without
    // this count.
    EXPECT_EQ(tunes, 1);
    Audio::Close();
}
