#pragma once
#include "engine/Component.h"

class AudioClip;
class AudioSource;

// Plays a song: the instrumental and, for songs that have one, the voices beside it. Both stay together to the sample, whatever
// is done here in one frame.
class MusicPlayer : public Component {
public:
    Ref<AudioSource> instrumentalSource, voiceSource;

    // One of the two follows each load, never within the call.
    Event<> onLoadMusicCompleted, onLoadMusicError;

    virtual void LoadSongAudio(Asset<AudioClip> instrumental, Asset<AudioClip> voices = nullptr);
    // By the names of the files, which lie in "MusicData/": in the player's data, else in the content. Without voices: no name.
    virtual void LoadSongFiles(const std::string& instrumental, const std::string& voices = {});
    void Dispose(); // lets go of the song

    virtual void Play();
    virtual void PlayIn(double seconds); // it is heard only then; its time runs meanwhile, and notes are on their way
    virtual void Pause();                // also before it is heard
    virtual void ChangeTime(double seconds);
    virtual void ChangePlaybackSpeed(float speed); // tempo and pitch together
    void SetVolume(bool vocal, float volume);

    // Seconds into the song, below 0 before it begins. They pass as evenly as the frames do.
    virtual double GetTime() const;
    virtual double GetLength() const; // 0 while nothing is loaded

    void Wake() override;

protected:
    virtual bool IsSongAudioReady() const;
    void OnSongAudioLoaded(); // some of it: tells once all is ready

private:
    Routine LoadClips(Asset<AudioClip> instrumental, Asset<AudioClip> voices);
    Routine LoadFiles(std::string instrumental, std::string voices);
    void Finish(Asset<AudioClip> instrumental, Asset<AudioClip> voices, bool isWhole);
    RoutineHandle loading;
};
