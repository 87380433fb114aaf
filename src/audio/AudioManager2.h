#pragma once
#include "core/Singleton.h"
#include "core/storage/StoredValue.h"

class AudioClip;
class AudioSource;

// The music of menus and stages, and how loud all that sounds is. Short sounds are played by SoundEffects, the song of a battle
// by a MusicPlayer.
class AudioManager2 : public SceneSingleton<AudioManager2> {
public:
    // The player's choice, from 0 to 1. Who switches something on again gets the usual volume.
    static constexpr float DEFAULT_MUSIC_VALUE = 0.3f, DEFAULT_VOLUME_VALUE = 0.5f;
    inline static const StoredValue<float> musicVolume{"MUSIC_VOLUME_KEY", DEFAULT_MUSIC_VALUE},
        sfxVolume{"SFX_VOLUME_KEY", DEFAULT_VOLUME_VALUE};

    // ---- Music. One piece at a time: a new one takes the place of the old, and what plays already plays on.
    void PlayBGMusic(const Asset<AudioClip>& clip, bool fade); // it comes back whenever the menus do
    void PlayBGMusicTemp(const Asset<AudioClip>& clip, bool fade);
    void EndBGMusicTemp(); // that of the menus comes back, unless all is silent
    void PauseBGM();
    void PlayBGM(); // on after a pause
    void StopBGM();
    bool IsPlayingBGM() const;

    // ---- Volumes
    void ChangeBGMusicVolume(float volume);
    void ChangeSFXVolume(float volume);
    void MusicOn(bool on);
    void EffectOn(bool on);
    void SetGameVolume(float volume); // of everything, songs too
    void ApplyVolumes();              // all of them, as they are stored

    Ref<AudioSource> bgmSource;
    std::weak_ptr<const AudioClip> menuMusicClip; // that of the menus, as long as one of them is there: songs need its memory
    bool isHeldBack = false;                      // while the player listens to something else no music starts

    void Wake() override;

private:
    void StartBGMusic(const Asset<AudioClip>& clip, bool fade);
    void Begin(const Asset<AudioClip>& clip);
    Routine CrossFadeBGM();
    Routine ResumeMenuMusic();

    RoutineHandle change;      // of the music, on its way
    Asset<AudioClip> nextClip; // what it leads to
};
