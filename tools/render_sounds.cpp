// Makes every tune and sound of a folder, tells how long and how loud each is, and writes it as a .wav file.
//   render_sounds FOLDER [OUT [NAME]]     NAME: only those that have it in their name, as "Music/0" or "Card"
#include <yaml-cpp/yaml.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <vector>

#include "platform/devices/audio.h"
#include "platform/log.h"
#include "platform/resource_manager.h"
#include "platform/world/engine.h"

namespace {
// Loudness as the ear weighs it (ITU-R BS.1770): highs count more, the deepest basses hardly.
std::vector<double> Heard(const Clip& clip) {
    constexpr double filters[2][5] = {{1.53084, -2.65098, 1.16907, -1.66365, 0.71260},
                                      {1, -2, 1, -1.98917, 0.98920}};
    std::vector<double> heard(clip.Samples.size());
    for (size_t i = 0; i < heard.size(); i++) heard[i] = clip.Samples[i] / 32768.;
    for (const auto& [b0, b1, b2, a1, a2] : filters) {
        double in1 = 0, in2 = 0, out1 = 0, out2 = 0;
        for (double& sample : heard) {
            double out = b0 * sample + b1 * in1 + b2 * in2 - a1 * out1 - a2 * out2;
            in2 = std::exchange(in1, sample);
            out2 = std::exchange(out1, out);
            sample = out;
        }
    }
    return heard;
}

// A tune: the mean of all that is not silence (LUFS). A single sound: its loudest tenth of a second.
double Loudness(const Clip& clip, bool tune) {
    auto heard = Heard(clip);
    size_t window = tune ? 17640 : 4410;
    heard.resize(std::max(heard.size(), window));
    std::vector<double> powers;
    for (size_t at = 0; at + window <= heard.size(); at += window / 4) {
        double power = 0;
        for (size_t i = at; i < at + window; i++) power += heard[i] * heard[i];
        powers.push_back(power / static_cast<double>(window));
    }
    auto decibels = [](double power) { return 10 * std::log10(power + 1e-12) - 0.691; };
    if (!tune) return decibels(*std::ranges::max_element(powers));
    auto mean = [&](double above) {
        double sum = 0, count = 0;
        for (double power : powers)
            if (decibels(power) > above) sum += power, count++;
        return decibels(sum / std::max(count, 1.));
    };
    return mean(mean(-70) - 10);
}

void Write(const Clip& clip, const std::filesystem::path& path) {
    std::ofstream file(path, std::ios::binary);
    auto bytes = static_cast<uint32_t>(clip.Samples.size() * 2);
    auto number = [&](uint32_t value) { file.write(reinterpret_cast<const char*>(&value), 4); };
    file << "RIFF", number(36 + bytes), file << "WAVEfmt ", number(16), number(0x10001);
    number(Clip::SamplesPerSecond), number(2 * Clip::SamplesPerSecond), number(0x100002);
    file << "data", number(bytes);
    file.write(reinterpret_cast<const char*>(clip.Samples.data()), bytes);
}
// Waits for a tune, which is made beside the game.
std::shared_ptr<const Clip> Load(const std::string& file, const std::string& name) {
    if (file == "Sound") return ResourceManager::LoadSound(name);
    std::shared_ptr<const Clip> tune;
    Owner owner;
    ResourceManager::LoadMusic(name, {&owner, [&](const std::shared_ptr<const Clip>& made) { tune = made; }});
    Audio::FinishMaking();
    Engine::Step();
    return tune;
}
}  // namespace

int main(int count, char** words) {
    if (count < 2) return std::puts("render_sounds FOLDER [OUT [NAME]]"), 1;
    std::string folder = words[1], out = count > 2 ? words[2] : "", wanted = count > 3 ? words[3] : "";
    Audio::Open(folder);
    for (std::string file : {"Music", "Sound"}) {
        for (const auto& line : YAML::LoadFile(folder + "/" + file + ".yaml")) {
            const auto name = line.first.as<std::string>();
            std::string path = file + "/" + name;
            if (path.find(wanted) == path.npos) continue;
            auto begun = std::chrono::steady_clock::now();
            auto clip = Load(file, name);
            std::chrono::duration<double, std::milli> took = std::chrono::steady_clock::now() - begun;
            if (!clip) return std::puts(std::string(Log::Errors()).c_str()), 1;
            int peak = 0;
            for (int16_t sample : clip->Samples) peak = std::max(peak, std::abs(sample));
            std::printf("%-24s %6.2f s  %6.1f dB  peak %5.1f dB  made in %5.1f ms\n", path.c_str(),
                        clip->Seconds, Loudness(*clip, file == "Music"), 20 * std::log10(peak / 32768.),
                        took.count());
            std::ranges::replace(path, '/', '_');
            if (!out.empty()) Write(*clip, std::filesystem::path(out) / (path + ".wav"));
        }
    }
}
