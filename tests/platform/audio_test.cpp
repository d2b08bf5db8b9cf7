#include "platform/devices/audio.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "platform/log.h"
#include "platform/world/engine.h"

TEST(Audio, MakesTonesFromNotesAndReportsWhatCannotBeMade) {
    auto folder = std::filesystem::temp_directory_path() / ("sounds" + std::to_string(getpid()));
    std::filesystem::create_directories(folder);
    std::ofstream(folder / "Test.yaml")
        << "A: {step: 0.1, voices: [{wave: pure, decay: 99, release: 0.1, notes: A4 - . .}]}\n"
           "Higher: {like: Test/A, key: 12, step: 0.2}\n"
           "Loop: {loop: true, step: 0.1, voices: [{notes: C4 . . E4}]}\n"
           "Wrong: {voices: [{notes: H4}]}\n";
    Audio::Open(folder);
    auto crossings = [](const Clip& clip, size_t from, size_t to) {
        int count = 0;
        for (size_t i = from; i < to; i++) count += clip.Samples[i] < 0 && clip.Samples[i + 1] >= 0;
        return count;
    };
    auto a = Clip::Find("Test/A"), higher = Clip::Find("Test/Higher"), loop = Clip::Find("Test/Loop");
    ASSERT_TRUE(a && higher && loop);
    EXPECT_NEAR(a->Seconds, 0.5f, 0.001f);
    EXPECT_NEAR(crossings(*a, 0, 4410), 44, 1);
    EXPECT_NEAR(crossings(*higher, 0, 4410), 88, 1);
    EXPECT_NEAR(loop->Seconds, 0.4f, 0.001f);  // its end rings into its start
    EXPECT_EQ(Clip::Find("Test/A"), a);

    Log::ClearErrors();
    EXPECT_FALSE(Clip::Find("Test/Wrong"));
    EXPECT_NE(Log::Errors().find("\"H4\" is no note"), std::string::npos);
    EXPECT_FALSE(Clip::Find("Test/Missing"));
    Log::ClearErrors();
    std::filesystem::remove_all(folder);

    // Beside the game, and told at the start of a frame.
    std::shared_ptr<const Clip> tune;
    int told = 0;
    Owner owner;
    for (const char* path : {"Test/Loop", "Test/Missing"})
        Clip::Prepare(path, {&owner, [&](const std::shared_ptr<const Clip>& made) {
                                 told++, tune = made ? made : tune;
                             }});
    Audio::FinishMaking();
    EXPECT_EQ(told, 0);
    Engine::Step();
    EXPECT_EQ(told, 2);
    EXPECT_EQ(tune, loop);

    AudioSource::Sound.PlayOnce(a);
    AudioSource::Music.SetLoop(loop);
    AudioSource::Music.SetEnabled(false);
    AudioSource::Music.SetEnabled(true);
    Audio::Close();
}

TEST(Audio, EverySoundOfTheGameCanBeMade) {
    Audio::Open("content/sounds");
    std::ifstream lines("content/sounds/Sound.yaml");
    std::vector<std::string> paths{"Music/MiniGame"};
    for (std::string line; std::getline(lines, line);)
        if (!line.empty() && std::isalpha(line[0]))
            paths.push_back("Sound/" + line.substr(0, line.find(':')));
    EXPECT_GT(paths.size(), 15u);
    for (const std::string& path : paths) {
        auto clip = Clip::Find(path);
        ASSERT_TRUE(clip) << path;
        EXPECT_GT(*std::max_element(clip->Samples.begin(), clip->Samples.end()), 3000) << path;
    }
    Audio::Close();
}
