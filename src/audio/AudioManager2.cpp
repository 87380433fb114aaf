#include "audio/AudioManager2.h"
#include "core/PlayMode.h"
#include "core/SceneNames.h"
#include "core/util/AudioKeys.h"
#include "core/util/SoundEffects.h"
#include "core/util/SoundPool.h"
#include "engine/Resources.h"
#include "engine/Time.h"
#include "engine/sound/Sound.h"
#include <algorithm>

COMPONENT(AudioManager2, Component);

static constexpr char MUSIC[] = "music", VOICES[] = "voices";
static constexpr float FADE = 0.3f; // seconds, and the volume from which music fades out and up to which it fades in

// Scenes in which the menus' music comes back.
static bool IsMenu(const std::string& scene) {
    return scene.starts_with("ModeSelect") || scene == SceneNames::SCENE_LEADERBOARD ||
           std::ranges::any_of(PlayMode::All(), [&](auto& mode) { return mode.menuScene && scene == mode.menuScene; });
}

void AudioManager2::Wake() {
    SceneSingleton::Wake();
    if (Instance() != this) return;
    bgmSource = object->Add<AudioSource>();
    bgmSource->group = MUSIC;
    voices = object->Add<SoundPool>();
    voices->group = VOICES;
    ApplyVolumes();
    Scenes::onLoaded.Add(this, [this](const std::string& scene) {
        if (!IsMenu(scene) || !menuMusicClip || IsPlayingBGM()) return;
        change.Stop();
        nextClip = menuMusicClip;
        change = Run(ResumeMenuMusic());
    });
}

// ---- music
void AudioManager2::Begin(const Asset<AudioClip>& clip) {
    bgmSource->Stop();
    bgmSource->clip = clip;
    bgmSource->volume = 1;
    bgmSource->isLooping = bgmISLOOP();
    bgmSource->Play();
}

Routine AudioManager2::CrossFadeBGM() {
    if (bgmSource->clip)
        for (float left = std::min(FADE, bgmSource->volume); left > 0; left -= Time::realDt) {
            bgmSource->volume = left;
            co_yield NextFrame();
        }
    Begin(nextClip);
    for (float heard = 0; heard < FADE; heard += Time::realDt) {
        bgmSource->volume = heard;
        co_yield NextFrame();
    }
    bgmSource->volume = 1;
}
Routine AudioManager2::ResumeMenuMusic() {
    co_yield Seconds(1);
    Begin(nextClip);
}

void AudioManager2::StartBGMusic(const Asset<AudioClip>& clip, bool fade) {
    bool isThere = change.IsRunning() ? clip == nextClip : clip == bgmSource->clip && IsPlayingBGM();
    if (isHeldBack || (clip && isThere)) return;
    change.Stop();
    nextClip = clip;
    if (fade)
        change = Run(CrossFadeBGM());
    else
        Begin(clip);
}
void AudioManager2::PlayBGMusic(const Asset<AudioClip>& clip, bool fade) {
    StartBGMusic(clip, fade);
    if (clip) menuMusicClip = clip;
}
void AudioManager2::PlayBGMusic(const std::string& name) {
    auto clip = Resources::Load<AudioClip>(AudioKeys::PathOf(SoundKind::Background, name));
    clip ? PlayBGMusic(clip, true) : LogError("Not found BGMusic: ", name);
}
void AudioManager2::PlayBGMusicTemp(const Asset<AudioClip>& clip, bool fade) { StartBGMusic(clip, fade); }

void AudioManager2::EndBGMusicTemp() {
    if (nextClip && nextClip != menuMusicClip) StartBGMusic(menuMusicClip, true);
}

void AudioManager2::PauseBGM() {
    if (change.IsRunning()) {
        change.Stop();
        if (bgmSource->clip != nextClip) Begin(nextClip);
        bgmSource->volume = 1;
    }
    bgmSource->Pause();
}
void AudioManager2::PlayBGM() {
    if (!IsPlayingBGM()) bgmSource->Play();
}
void AudioManager2::StopBGM() {
    change.Stop();
    bgmSource->Stop();
    bgmSource->clip = nextClip = nullptr;
}
bool AudioManager2::IsPlayingBGM() const { return bgmSource->IsPlaying(); }
void AudioManager2::SetBGMLoop(bool loop) {
    bgmISLOOP.Set(loop);
    bgmSource->isLooping = loop;
}

Routine AudioManager2::SetRangeBGMMusic(bool loop, float start, float end) {
    if (!IsPlayingBGM()) co_return;
    if (start == 0 && end == 0) {
        bgmSource->SetTime(0);
        co_return;
    }
    SetBGMLoop(loop);
    Asset<AudioClip> clip = bgmSource->clip;
    do {
        bgmSource->SetTime(start);
        co_yield Seconds(end - start);
        if (bgmSource->clip != clip) co_return; // another one plays by now, or none
    } while (bgmISLOOP());
    StopBGM();
}

// ---- short sounds
void AudioManager2::PlayVoiceClip(const std::string& name) {
    voices->Play(Resources::Load<AudioClip>(AudioKeys::PathOf(SoundKind::Voice, name)));
}
void AudioManager2::SetAudioSourceSFXMax(int count) { SoundEffects::Pool().maxSources = std::size_t(std::max(1, count)); }
void AudioManager2::SetAudioSourceVoiceMax(int count) { voices->maxSources = std::size_t(std::max(1, count)); }

// ---- volumes
static void Change(const StoredValue<float>& stored, const char* group, float volume) {
    stored.Set(volume);
    Sound::SetGroupVolume(group, volume);
}
void AudioManager2::ChangeBGMusicVolume(float volume) { Change(musicVolume, MUSIC, volume); }
void AudioManager2::ChangeSFXVolume(float volume) { Change(sfxVolume, SoundEffects::GROUP, volume); }
void AudioManager2::ChangeVoiceVolume(float volume) { Change(voiceVolume, VOICES, volume); }
void AudioManager2::ChangeMasterVolume(float volume) {
    ChangeBGMusicVolume(volume);
    ChangeSFXVolume(volume);
    ChangeVoiceVolume(volume);
}
void AudioManager2::MusicOn(bool on) { ChangeBGMusicVolume(on ? DEFAULT_MUSIC_VALUE : 0); }
void AudioManager2::EffectOn(bool on) { ChangeSFXVolume(on ? DEFAULT_VOLUME_VALUE : 0); }
bool AudioManager2::IsMute() const { return musicVolume() == 0 && sfxVolume() == 0 && voiceVolume() == 0; }
void AudioManager2::SetGameVolume(float volume) { Sound::SetMasterVolume(volume); }
void AudioManager2::ApplyVolumes() {
    Sound::SetGroupVolume(MUSIC, musicVolume());
    Sound::SetGroupVolume(SoundEffects::GROUP, sfxVolume());
    Sound::SetGroupVolume(VOICES, voiceVolume());
}
