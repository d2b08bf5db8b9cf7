#include "app/services/audio_manager.h"

#include "platform/tween.h"
#include "platform/widgets/widget.h"
#include "save/datasave_manager.h"

void AudioManager::OnCreate() {
    const GeneralSave& general = DataManager::Save->General;
    AudioSource::Music.SetVolume(general.Music);
    AudioSource::Sound.SetVolume(general.Sound);
    Button::OnAnyTap = {this, [this] { PlayOneShoot("Btn_Click"); }};
}

void AudioManager::SetMusic(float value) {
    GeneralSave& general = DataManager::Save->General;
    general.Music = value;
    AudioSource::Music.SetVolume(value);
    AudioSource::Music.SetEnabled(value > 0);
    general.Save();
}

void AudioManager::SetSound(float value) {
    GeneralSave& general = DataManager::Save->General;
    general.Sound = value;
    AudioSource::Sound.SetVolume(value);
    AudioSource::Sound.SetEnabled(value > 0);
    general.Save();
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
