#pragma once
#include "core/Singleton.h"
#include "core/storage/StoredValue.h"

class AudioClip;
class AudioSource;

// The music of menus and stages, and the volume of all sounds.
class AudioManager2 : public SceneSingleton<AudioManager2> {
public:
    // Set by the player, 0 to 1. Switching sound on again sets these default values.
    static constexpr float DEFAULT_MUSIC_VALUE = 0.3f, DEFAULT_VOLUME_VALUE = 0.5f;
    inline static const StoredValue<float> musicVolume{"MUSIC_VOLUME_KEY", DEFAULT_MUSIC_VALUE},
        sfxVolume{"SFX_VOLUME_KEY", DEFAULT_VOLUME_VALUE};

    // ---- Music. There is one piece at a time. Starting the one that is playing changes nothing.
    void PlayBGMusic(const Asset<AudioClip>& clip, bool fade); // the menus' music, which comes back in each menu
    void PlayBGMusicTemp(const Asset<AudioClip>& clip, bool fade);
    void EndBGMusicTemp(); // returns to the menus' music, unless there was none
    void PauseBGM();
    void PlayBGM(); // continues after PauseBGM
    void StopBGM();
    bool IsPlayingBGM() const;

    // ---- Volumes
    void ChangeBGMusicVolume(float volume);
    void ChangeSFXVolume(float volume);
    void MusicOn(bool on);
    void EffectOn(bool on);
    void SetGameVolume(float volume); // 0 to 1; of everything, including songs
    void ApplyVolumes();              // from the settings

    Ref<AudioSource> bgmSource;
    std::weak_ptr<const AudioClip> menuMusicClip; // weak, so that songs can have its memory once no menu is open
    bool isHeldBack = false;                      // no music starts while the player listens to something else

    void Wake() override;

private:
    void StartBGMusic(const Asset<AudioClip>& clip, bool fade);
    void Begin(const Asset<AudioClip>& clip);
    Routine CrossFadeBGM();
    Routine ResumeMenuMusic();

    RoutineHandle change;      // the running change from one piece to another
    Asset<AudioClip> nextClip; // the piece that `change` leads to
};
