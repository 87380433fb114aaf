#pragma once
#include "core/Singleton.h"
#include "core/storage/StoredValue.h"

class AudioClip;
class AudioSource;
class SoundPool;

// The music of menus and stages, and how loud all that sounds is. Short sounds are played by SoundEffects, the song of a battle
// by a MusicPlayer.
class AudioManager2 : public SceneSingleton<AudioManager2> {
public:
    // The player's choice, from 0 to 1. Who switches something on again gets the usual volume.
    static constexpr float DEFAULT_MUSIC_VALUE = 0.3f, DEFAULT_VOLUME_VALUE = 0.5f;
    inline static const StoredValue<float> musicVolume{"MUSIC_VOLUME_KEY", DEFAULT_MUSIC_VALUE},
        sfxVolume{"SFX_VOLUME_KEY", DEFAULT_VOLUME_VALUE}, voiceVolume{"VOICES_VOLUME_KEY", DEFAULT_VOLUME_VALUE};
    inline static const StoredValue<float> AllSoundValue{"ALL_SOUND_KEY", 1}; // kept for the player, changes nothing by itself
    inline static const StoredValue<bool> bgmISLOOP{"BGM_ISLOOP_KEY", true};

    // ---- Music. One piece at a time: a new one takes the place of the old, and what plays already plays on.
    void PlayBGMusic(const Asset<AudioClip>& clip, bool fade); // it comes back whenever the menus do
    void PlayBGMusic(const std::string& name);                 // of the content's "Audio/"
    void PlayBGMusicTemp(const Asset<AudioClip>& clip, bool fade);
    void EndBGMusicTemp(); // that of the menus comes back, unless all is silent
    void PauseBGM();
    void PlayBGM(); // on after a pause
    void StopBGM();
    bool IsPlayingBGM() const;
    void SetBGMLoop(bool loop);
    Routine SetRangeBGMMusic(bool loop, float start, float end); // plays only this part, in seconds; both 0: all of it

    // ---- Short sounds. Only so many are heard at once, six of each kind unless it is changed.
    void PlayVoiceClip(const std::string& name); // of the content's "Audio/"
    void SetAudioSourceSFXMax(int count);
    void SetAudioSourceVoiceMax(int count);

    // ---- Volumes
    void ChangeBGMusicVolume(float volume);
    void ChangeSFXVolume(float volume);
    void ChangeVoiceVolume(float volume);
    void ChangeMasterVolume(float volume); // all three
    void MusicOn(bool on);
    void EffectOn(bool on);
    void Mute() { ChangeMasterVolume(0); }
    bool IsMute() const;
    void SetGameVolume(float volume); // of everything, songs too
    void ApplyVolumes();              // of the three, as they are stored

    Ref<AudioSource> bgmSource;
    Asset<AudioClip> menuMusicClip;
    bool isHeldBack = false; // while the player listens to something else no music starts

    void Wake() override;

private:
    void StartBGMusic(const Asset<AudioClip>& clip, bool fade);
    void Begin(const Asset<AudioClip>& clip);
    Routine CrossFadeBGM();
    Routine ResumeMenuMusic();

    Ref<SoundPool> voices;
    RoutineHandle change;      // of the music, on its way
    Asset<AudioClip> nextClip; // what it leads to
};
