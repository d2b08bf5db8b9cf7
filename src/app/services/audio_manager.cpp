#include "app/services/audio_manager.h"

#include <algorithm>
#include <array>

#include "app/screens/main_game_scene.h"
#include "platform/resource_manager.h"
#include "platform/screen/widget.h"
#include "platform/world/engine.h"
#include "platform/world/time.h"
#include "platform/world/tween.h"
#include "save/datasave_manager.h"
#include "save/general_save.h"

namespace {
// A restaurant, not a fairground: what happens on the floor is silent behind a window and while the game is
// away, and each sound waits some seconds for the next one of its kind.
struct OfFloor {
    std::string_view Name;
    double Apart;
};
constexpr std::array Floor{OfFloor{"Pay", 0.2}, OfFloor{"Ready", 0.5}, OfFloor{"Door", 3.},
                           OfFloor{"Happy", 4.}, OfFloor{"Tip", 0.5}};
constexpr double Soon = 1.5;                    // seconds within which a sound climbs
constexpr std::string_view Ends = "Upgrade_A";  // this sound stays on its last step, others begin anew
constexpr std::array Solos{"Renovate", "Card_Legendary", "SoundSpecial"};  // the music makes room for them
}  // namespace

void AudioManager::OnCreate() {
    const GeneralSave& general = DataManager::Save->General;
    MuteMusic(general.Music <= 0);  // a tune that nobody hears is not made
    AudioSource::Music.SetVolume(general.Music);
    AudioSource::Sound.SetVolume(general.Sound);
    Button::OnAnyTap = {this, [this] { PlayOneShoot("Btn_Click"); }};
    Engine::App().Focus.push_back({this, &AudioManager::OnFocus});
    Engine::App().Paused.push_back({this, &AudioManager::OnPause});
}

void AudioManager::SetMusic(float value) {
    GeneralSave& general = DataManager::Save->General;
    general.Music = value;
    AudioSource::Music.SetVolume(value);
    MuteMusic(value <= 0);
    general.Save();
}

void AudioManager::SetSound(float value) {
    GeneralSave& general = DataManager::Save->General;
    general.Sound = value;
    AudioSource::Sound.SetVolume(value);
    MuteSound(value <= 0);
    general.Save();
}

void AudioManager::MuteMusic(bool isMute) {
    AudioSource::Music.SetEnabled(!isMute);
    Begin();  // another tune may have been asked for meanwhile
}

void AudioManager::MuteSound(bool isMute) {
    AudioSource::Sound.SetEnabled(!isMute);
    if (isMute) ResourceManager::ClearSound();
}

// --- Single sounds.

bool AudioManager::MayPlay(const std::string& name) const {
    auto floor = std::ranges::find(Floor, name, &OfFloor::Name);
    if (floor == Floor.end()) return true;
    auto before = heard.find(name);
    MainGameScene* scene = MainGameScene::S();
    return !away && scene && scene->Open().empty() &&
           (before == heard.end() || Time::Real() - before->second.At >= floor->Apart);
}

std::string AudioManager::Climb(const std::string& name) {
    auto step = [&](int number) { return number < 2 ? name : name + "_" + std::to_string(number); };
    Heard& last = heard[name];
    last.Step = Time::Real() - last.At < Soon ? last.Step + 1 : 1;
    if (last.Step > 1 && !ResourceManager::LoadSound(step(last.Step)))
        last.Step = name == Ends ? last.Step - 1 : 1;
    last.At = Time::Real();
    return step(last.Step);
}

void AudioManager::PlayOneShoot(const std::string& name, bool isMusic) {
    if (!AudioSource::Sound.Enabled() || DataManager::Save->General.Sound == 0 || !MayPlay(name)) return;
    std::string step = Climb(name);
    Tune clip = ResourceManager::LoadSound(step);
    if (!clip) return;
    latest = step;
    AudioSource::Sound.PlayOnce(clip);
    if (!AudioSource::Music.Enabled()) return;
    if (!isMusic) {
        MuteMusic(true);
        Routines::StartFor(this, UnMuteMusic(clip->Seconds), Segment::Real);
    } else if (std::ranges::find(Solos, name) != Solos.end()) {
        ducking.Kill();
        ducking = Routines::StartFor(this, Duck(clip->Seconds), Segment::Real);
    }
}

void AudioManager::Play(const std::string& name, bool isMusic) {
    if (AudioManager* audio = S()) audio->PlayOneShoot(name, isMusic);
}

Routine AudioManager::UnMuteMusic(float seconds) {
    co_yield Seconds(seconds);
    MuteMusic(DataManager::Save->General.Music <= 0);
}

// --- Music.

// Music stops while the window is away, since nobody could switch it off then.
void AudioManager::OnPause(bool pause) {
    MuteMusic(pause || DataManager::Save->General.Music <= 0);
}

void AudioManager::Prepare(const std::string& name) {
    if (AudioSource::Music.Enabled() && Audio::IsHeard())
        ResourceManager::LoadMusic(name, {this, [this](const Tune& tune) { prepared = tune; }});
}

void AudioManager::PlayLoop(const std::string& name) {
    wanted = name;
    Begin();
}

// Whoever has switched the music off hears the right tune when it is on again.
void AudioManager::Begin() {
    if (!AudioSource::Music.Enabled() || wanted == playing || !Audio::IsHeard()) return;
    playing = wanted;
    ResourceManager::LoadMusic(playing, {this, [this, name = playing](const Tune& tune) {
                                             if (name == playing)
                                                 Start(tune);  // else another tune is wanted by now
                                         }});
}

void AudioManager::Start(Tune tune) {
    prepared = nullptr;
    changing.Kill();
    changing = Routines::StartFor(this, Change(std::move(tune)), Segment::Real);
}

Routine AudioManager::Change(Tune tune) {
    FadeMusic(0, 0.5f);
    co_yield Seconds(0.5);
    AudioSource::Music.SetLoop(std::move(tune));
    FadeMusic(DataManager::Save->General.Music, 1);
}

Routine AudioManager::Duck(float seconds) {
    FadeMusic(DataManager::Save->General.Music / 2, 0.2f);
    co_yield Seconds(seconds);
    FadeMusic(DataManager::Save->General.Music, 0.5f);
}

void AudioManager::FadeMusic(float value, float duration, Callback<> onStart, Callback<> onEnd) {
    if (!AudioSource::Music.Enabled()) return;
    Tweens::Kill(this);  // the latest wish counts
    Tweens::Value(this, AudioSource::Music.Volume(), value, duration,
                  {this, [](float volume) { AudioSource::Music.SetVolume(volume); }})
        .RealTime()
        .OnStart(std::move(onStart))
        .OnComplete(std::move(onEnd));
}
