/*
 * Plays clips through SDL_mixer on 16 channels shared by two sources, Music and Sound. In each
 * source the first channel is kept for a loop and the others play sounds once; both ways go
 * through Start, which also holds on to the clip. Until OpenAudioDevice has succeeded, "open"
 * keeps the sources away from the mixer, while their settings are still remembered. Close empties
 * the channels before it shuts the device.
 */
#include "platform/devices/audio.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <array>
#include <string_view>

namespace {
// The chunk points into the clip's samples without copying them, so Playing must live at least as
// long as Chunk.
struct Channel {
    std::shared_ptr<const Clip> Playing;  // its samples are read while it plays
    Mix_Chunk* Chunk = nullptr;
};
// Where there is no device, ALSA would complain on the error output.
void Ignore(const char*, int, const char*, int, const char*, ...) {}

std::array<Channel, 16> channels;
bool open = false;

// The order matters: halt the channel, free the chunk, and only then let go of the old clip, whose
// samples the mixer might otherwise still read. A null clip just empties the channel, which is how
// Close uses it.
void Start(int number, std::shared_ptr<const Clip> clip, int repeats) {
    Channel& channel = channels[static_cast<size_t>(number)];
    Mix_HaltChannel(number);
    if (channel.Chunk) Mix_FreeChunk(channel.Chunk);
    channel = {std::move(clip), nullptr};
    if (!channel.Playing) return;
    // SDL only reads them.
    auto* samples = reinterpret_cast<Uint8*>(const_cast<int16_t*>(channel.Playing->Samples.data()));
    // The length is in bytes: 1000 samples give 2000.
    channel.Chunk =
        Mix_QuickLoad_RAW(samples, static_cast<Uint32>(channel.Playing->Samples.size() * sizeof(int16_t)));
    // -1 repeats without end, 0 plays once.
    Mix_PlayChannel(number, channel.Chunk, repeats);
}
}  // namespace

// First channel and count: Music has 0 and 1, Sound has 2 to 15. Together they must fit the
// channels array.
AudioSource AudioSource::Music(0, 2), AudioSource::Sound(2, 14);

void AudioSource::SetEnabled(bool on) {
    if (on == enabled) return;
    enabled = on;
    if (!open) return;
    // The loop is only paused and goes on where it stopped; sounds played once are cut off for
    // good.
    on ? Mix_Resume(first) : Mix_Pause(first);
    for (int i = first + 1; i < first + count && !on; i++) Mix_HaltChannel(i);
}

void AudioSource::SetVolume(float value) {
    volume = value > 0 ? std::min(value, 1.f) : 0;  // also for what is no number
    // The value is kept even without a device. On a mixer scale up to 128, 0.5 becomes 64.
    for (int i = first; i < first + count && open; i++)
        Mix_Volume(i, static_cast<int>(volume * static_cast<float>(MIX_MAX_VOLUME)));
}

void AudioSource::SetLoop(std::shared_ptr<const Clip> clip) {
    if (!open) return;
    Start(first, std::move(clip), -1);
    // A loop set while the source is off is loaded all the same, so that SetEnabled can resume it
    // later.
    if (!enabled) Mix_Pause(first);
}

void AudioSource::PlayOnce(std::shared_ptr<const Clip> clip) {
    if (!open || !enabled || !clip) return;
    // Takes the first idle channel after the loop's. If all are busy, the new sound is dropped and
    // the running ones play on.
    for (int i = first + 1; i < first + count; i++)
        if (!Mix_Playing(i)) return Start(i, std::move(clip), 0);
}

bool Audio::IsHeard() {
    // SDL's dummy driver opens like a real one but makes no sound.
    const char* driver = open ? SDL_GetCurrentAudioDriver() : nullptr;
    return driver && std::string_view(driver) != "dummy";
}

void Audio::Close() {
    FinishMaking();
    if (!open) return;
    for (int i = 0; i < static_cast<int>(channels.size()); i++) Start(i, nullptr, 0);
    Mix_CloseAudio();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    open = false;
}

// The other half of Audio::Open, which reads the sounds.
void OpenAudioDevice() {
    // Done before SDL touches the audio system, so that the handler is in place when a device is
    // looked for. Without the library this step is skipped.
    if (void* alsa = SDL_LoadObject("libasound.so.2"))
        if (void* set = SDL_LoadFunction(alsa, "snd_lib_error_set_handler"))
            reinterpret_cast<int (*)(decltype(&Ignore))>(set)(&Ignore);
    if (open || SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) return;
    // Signed 16-bit mono matches the clips, whose raw samples are played unconverted by Start. The
    // final 0 allows no other format in its place.
    if (Mix_OpenAudioDevice(Clip::SamplesPerSecond, AUDIO_S16SYS, 1, 1024, nullptr, 0) != 0)
        return SDL_QuitSubSystem(SDL_INIT_AUDIO);
    Mix_AllocateChannels(static_cast<int>(channels.size()));
    open = true;
    // Applies volumes chosen before the device existed; "open" must already be true, or SetVolume
    // would skip the channels.
    for (AudioSource* source : {&AudioSource::Music, &AudioSource::Sound})
        source->SetVolume(source->Volume());
}
