#pragma once
#include "engine/Component.h"

class AudioClip;
class AudioSource;

// Plays a song: the instrumental and, for some, a track of voices. Both stay together to the sample.
class MusicPlayer : public Component {
public:
    Ref<AudioSource> instrumentalSource, voiceSource;

    // Each load raises one of these, but never before it returns.
    Event<> onLoadMusicCompleted, onLoadMusicError;

    virtual void LoadSongAudio(Asset<AudioClip> instrumental, Asset<AudioClip> voices = nullptr);
    // Names of MP3 files in "MusicData/", of the player's data or else of the content. No voices: empty.
    virtual void LoadSongFiles(const std::string& instrumental, const std::string& voices = {});
    void Dispose(); // unloads the song

    virtual void Play();
    // Like Play, but the song is heard only after this time. Until then GetTime runs from below 0, and notes arrive.
    virtual void PlayIn(double seconds);
    virtual void Pause(); // works before the song is heard, too
    virtual void ChangeTime(double seconds);
    virtual void ChangePlaybackSpeed(float speed); // changes tempo and pitch together
    void SetVolume(bool vocal, float volume);

    // Seconds into the song, below 0 before its beginning. Moves as evenly as the frames.
    virtual double GetTime() const;
    virtual double GetLength() const; // seconds; 0 if nothing is loaded

    void Wake() override;

protected:
    virtual bool IsSongAudioReady() const;
    void OnSongAudioLoaded(); // a part is loaded; after the last one, raises onLoadMusicCompleted

private:
    Routine LoadClips(Asset<AudioClip> instrumental, Asset<AudioClip> voices);
    Routine LoadFiles(std::string instrumental, std::string voices);
    void Finish(Asset<AudioClip> instrumental, Asset<AudioClip> voices, bool isWhole);
    RoutineHandle loading;
};
