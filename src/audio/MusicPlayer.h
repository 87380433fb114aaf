#pragma once
#include "engine/Component.h"

class AudioClip;
class AudioSource;

// Plays a song: its instrumental and, if there is one, a track of voices. Both stay together to the sample.
class MusicPlayer : public Component {
public:
    Ref<AudioSource> instrumentalSource, voiceSource;

    // One of these two events follows each call of LoadSongAudio or LoadSongFiles, always after the call has returned.
    Event<> onLoadMusicCompleted, onLoadMusicError;

    virtual void LoadSongAudio(Asset<AudioClip> instrumental, Asset<AudioClip> voices = nullptr);
    // Takes names of MP3 files in "MusicData", a folder of the player's data or else of the content. voices: may be empty.
    virtual void LoadSongFiles(const std::string& instrumental, const std::string& voices = {});
    void Dispose(); // unloads the song

    virtual void Play();
    // Like Play, but the song is heard only after this time. Until then GetTime runs from below 0, and notes arrive.
    virtual void PlayIn(double seconds);
    virtual void Pause(); // even before the song is heard
    virtual void ChangeTime(double seconds);
    virtual void ChangePlaybackSpeed(float speed); // changes tempo and pitch together
    void SetVolume(bool vocal, float volume);

    virtual double GetTime() const;   // seconds into the song; below 0 before its beginning
    virtual double GetLength() const; // seconds; 0 if no song is loaded

    void Wake() override;

protected:
    virtual bool IsSongAudioReady() const;
    void OnSongAudioLoaded(); // called for each loaded part of the song; the last one raises onLoadMusicCompleted

private:
    Routine LoadClips(Asset<AudioClip> instrumental, Asset<AudioClip> voices);
    Routine LoadFiles(std::string instrumental, std::string voices);
    void Finish(Asset<AudioClip> instrumental, Asset<AudioClip> voices, bool isWhole);
    RoutineHandle loading;
};
