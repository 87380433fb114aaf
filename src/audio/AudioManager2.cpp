/*
 * Plays one piece of background music on a single looping source, changes between pieces with or
 * without a fade, and applies the stored volumes. Each change goes through nextClip, the piece
 * that is wanted, and `change`, the routine that leads there; a new change stops the old one
 * first. nextClip keeps its value after the change, so it also tells which piece was started last.
 * When a menu scene loads in silence, the remembered menu music starts again.
 */
#include "audio/AudioManager2.h"
#include "core/PlayMode.h"
#include "core/SceneNames.h"
#include "core/SettingController.h"
#include "core/util/SoundEffects.h"
#include "engine/Time.h"
#include "engine/sound/AudioSource.h"
#include "engine/sound/Sound.h"
#include <algorithm>

COMPONENT(AudioManager2, Component);

static constexpr char MUSIC[] = "music";
// The volume falls or rises by 1 a second, so this is both the length of a fade in seconds and the volume from which music fades
// out, and up to which it fades in.
static constexpr float FADE = 0.3f;

// Whether the menus' music plays in this scene.
static bool IsMenu(const std::string& scene) {
    return scene.starts_with("ModeSelect") || scene == SceneNames::SCENE_LEADERBOARD ||
           std::ranges::any_of(PlayMode::All(), [&](auto& mode) { return mode.menuScene && scene == mode.menuScene; });
}

void AudioManager2::Wake() {
    SceneSingleton::Wake();
    // An instance that isn't the singleton stops here, so that it adds no second source and
    // doesn't react to events.
    if (Instance() != this) return;
    bgmSource = object->Add<AudioSource>();
    bgmSource->group = MUSIC;
    ApplyVolumes();
    SettingController::onVolumeChanged.Add(this, &AudioManager2::ApplyVolumes);
    Scenes::onLoaded.Add(this, [this](const std::string& scene) {
        Asset<AudioClip> clip = menuMusicClip.lock();
        // lock() gives null once nobody else holds the clip; then the menu stays silent until
        // PlayBGMusic is called with a clip.
        if (!IsMenu(scene) || !clip || IsPlayingBGM()) return;
        change.Stop();
        nextClip = clip;
        change = StartRoutine(ResumeMenuMusic());
    });
}

// ---- music
void AudioManager2::Begin(const Asset<AudioClip>& clip) {
    bgmSource->Stop();
    bgmSource->clip = clip;
    bgmSource->volume = 1;
    bgmSource->isLooping = true;
    bgmSource->Play();
}

Routine AudioManager2::CrossFadeBGM() {
    // Starts from the current volume if that is below FADE, so an interrupted fade goes on without
    // a jump: from 0.1 it takes 0.1 seconds. From 1, the volume drops to 0.3 at once.
    if (bgmSource->clip)
        for (float left = std::min(FADE, bgmSource->volume); left > 0; left -= Time::realDt) {
            bgmSource->volume = left;
            co_yield NextFrame();
        }
    Begin(nextClip);
    // Begin has set the volume to 1, but the first pass sets it to 0 before the routine yields.
    // After 0.3 seconds it jumps from about 0.3 to 1.
    for (float heard = 0; heard < FADE; heard += Time::realDt) {
        bgmSource->volume = heard;
        co_yield NextFrame();
    }
    bgmSource->volume = 1;
}

Routine AudioManager2::ResumeMenuMusic() {
    // During this second `change` is running, so a call of PlayBGMusic with another clip replaces
    // the waiting one, and a call with the same clip is ignored.
    co_yield Seconds(1);
    Begin(nextClip);
}

void AudioManager2::StartBGMusic(const Asset<AudioClip>& clip, bool fade) {
    // During a change the source may still hold the old piece, so the wanted one is compared
    // instead. A null clip never counts as being there: it leads to silence.
    bool isThere = change.IsRunning() ? clip == nextClip : clip == bgmSource->clip && IsPlayingBGM();
    if (isHeldBack || (clip && isThere)) return;
    change.Stop();
    nextClip = clip;
    if (fade)
        change = StartRoutine(CrossFadeBGM());
    else
        Begin(clip);
}

void AudioManager2::PlayBGMusic(const Asset<AudioClip>& clip, bool fade) {
    StartBGMusic(clip, fade);
    // The clip is remembered even if isHeldBack kept it from starting, so a later menu can play
    // it.
    if (clip) menuMusicClip = clip;
}

void AudioManager2::PlayBGMusicTemp(const Asset<AudioClip>& clip, bool fade) { StartBGMusic(clip, fade); }

void AudioManager2::EndBGMusicTemp() {
    // If the menus' clip has been freed meanwhile, `clip` is null and the temporary music fades to
    // silence.
    if (Asset<AudioClip> clip = menuMusicClip.lock(); nextClip && nextClip != clip) StartBGMusic(clip, true);
}

void AudioManager2::PauseBGM() {
    if (change.IsRunning()) {
        change.Stop();
        // Completes an interrupted change before the pause. Otherwise PlayBGM would resume the old
        // piece, or the new one at a partial volume with no routine left to raise it.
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
    // Clearing nextClip also makes a later EndBGMusicTemp do nothing. menuMusicClip stays, so the
    // next menu can bring its music back.
    bgmSource->clip = nextClip = nullptr;
}

bool AudioManager2::IsPlayingBGM() const { return bgmSource->IsPlaying(); }

// ---- volumes
static void Change(const StoredValue<float>& stored, const char* group, float volume) {
    stored.Set(volume);
    Sound::SetGroupVolume(group, volume);
}

void AudioManager2::ChangeBGMusicVolume(float volume) { Change(musicVolume, MUSIC, volume); }
void AudioManager2::ChangeSFXVolume(float volume) { Change(sfxVolume, SoundEffects::GROUP, volume); }
// Switching off stores 0 over the player's own volume, which is why switching on returns to the
// default.
void AudioManager2::MusicOn(bool on) { ChangeBGMusicVolume(on ? DEFAULT_MUSIC_VALUE : 0); }
void AudioManager2::EffectOn(bool on) { ChangeSFXVolume(on ? DEFAULT_VOLUME_VALUE : 0); }
void AudioManager2::SetGameVolume(float volume) { Sound::SetMasterVolume(volume); }

void AudioManager2::ApplyVolumes() {
    Sound::SetGroupVolume(MUSIC, musicVolume());
    Sound::SetGroupVolume(SoundEffects::GROUP, sfxVolume());
    SetGameVolume(SettingController::CurrentVolume());
}
