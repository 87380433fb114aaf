#pragma once
#include "core/Singleton.h"
#include "core/storage/StoredValue.h"

class AudioClip;
class AudioSource;

// The music of menus and stages, and the volume of all sounds.
class AudioManager2 : public SceneSingleton<AudioManager2> {
public:
    static constexpr float DEFAULT_MUSIC_VALUE = 0.3f, DEFAULT_VOLUME_VALUE = 0.5f; // volumes after sound is switched on again
    // The player's settings for the volume of music and of other sounds, 0 to 1.
    inline static const StoredValue<float> musicVolume{"MUSIC_VOLUME_KEY", DEFAULT_MUSIC_VALUE},
        sfxVolume{"SFX_VOLUME_KEY", DEFAULT_VOLUME_VALUE};

    // ---- Music. One piece plays at a time. Starting the one that is playing changes nothing.
    void PlayBGMusic(const Asset<AudioClip>& clip, bool fade); // makes the clip the menus' music, which comes back in each menu
    void PlayBGMusicTemp(const Asset<AudioClip>& clip, bool fade); // plays the clip until EndBGMusicTemp
    void EndBGMusicTemp();                                         // returns to the menus' music, unless there was none
    void PauseBGM();
    void PlayBGM(); // goes on after PauseBGM
    void StopBGM();
    bool IsPlayingBGM() const;

    // ---- Volumes
    void ChangeBGMusicVolume(float volume);
    void ChangeSFXVolume(float volume);
    void MusicOn(bool on);
    void EffectOn(bool on);
    void SetGameVolume(float volume); // 0 to 1, for all sounds and songs together
    void ApplyVolumes();              // sets all volumes to those of the player's settings

    Ref<AudioSource> bgmSource;
    std::weak_ptr<const AudioClip> menuMusicClip; // weak, so that its memory is free for songs once no menu is open
    bool isHeldBack = false;                      // true: no music starts, since the player is listening to something else

    void Wake() override;

private:
    void StartBGMusic(const Asset<AudioClip>& clip, bool fade);
    void Begin(const Asset<AudioClip>& clip);
    Routine CrossFadeBGM();
    Routine ResumeMenuMusic();

    RoutineHandle change;      // the running change from one piece to another
    Asset<AudioClip> nextClip; // the piece that `change` leads to
};
