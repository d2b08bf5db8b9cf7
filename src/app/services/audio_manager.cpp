#include "app/services/audio_manager.h"

#include "platform/screen/widget.h"
#include "platform/world/tween.h"
#include "save/datasave_manager.h"

namespace {
void Set(AudioSource& source, float& kept, float value) {
    kept = value;
    source.SetVolume(value);
    source.SetEnabled(value > 0);
    DataManager::Save->General.Save();
}
}  // namespace

void AudioManager::OnCreate() {
    const GeneralSave& general = DataManager::Save->General;
    AudioSource::Music.SetVolume(general.Music);
    AudioSource::Sound.SetVolume(general.Sound);
    Button::OnAnyTap = {this, [this] { PlayOneShoot("Btn_Click"); }};
}

void AudioManager::SetMusic(float value) {
    Set(AudioSource::Music, DataManager::Save->General.Music, value);
}

void AudioManager::SetSound(float value) {
    Set(AudioSource::Sound, DataManager::Save->General.Sound, value);
}

void AudioManager::PlayOneShoot(const std::string& name, bool isMusic) {
    if (!AudioSource::Sound.Enabled() || DataManager::Save->General.Sound == 0) return;
    auto clip = Clip::Find("Sound/" + name);
    if (!clip) return;
    AudioSource::Sound.PlayOnce(clip);
    if (isMusic || !AudioSource::Music.Enabled()) return;
    AudioSource::Music.SetEnabled(false);
    Routines::StartFor(this, UnMuteMusic(clip->Seconds));
}

void AudioManager::Play(const std::string& name) {
    if (AudioManager* audio = S()) audio->PlayOneShoot(name);
}

Routine AudioManager::UnMuteMusic(float seconds) {
    co_yield Seconds(seconds);
    AudioSource::Music.SetEnabled(DataManager::Save->General.Music > 0);
}

void AudioManager::PlayLoop(const std::string& name) {
    if (AudioSource::Music.Enabled()) AudioSource::Music.SetLoop(Clip::Find("Music/" + name));
}

void AudioManager::FadeMusic(float value, float duration, Callback<> onStart, Callback<> onEnd) {
    if (!AudioSource::Music.Enabled()) return;
    Tweens::Value(this, AudioSource::Music.Volume(), value, duration,
                  {this, [](float volume) { AudioSource::Music.SetVolume(volume); }})
        .OnStart(std::move(onStart))
        .OnComplete(std::move(onEnd));
}
