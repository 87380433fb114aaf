#pragma once
#include "audio/MusicVideoPlayer.h"

// Plays a part of a video that is found by its address: as the song, with its own sound, or beside the song's audio. The address
// stands in the VideoPlayer of the same object.
class YoutubeVideoPlayer : public MusicVideoPlayer {
public:
    int endTime = 0;                // seconds of the video; 0: its end
    bool isVideoOnly = false;       // the song has audio of its own, the video only shows pictures
    Ref<SceneObject> gLoadingError; // shown where the video doesn't come
    bool isPlayed = false;          // it has been started

    void Describe(Fields& fields) override;

    void Preload();                     // also while the object is inactive
    bool isYoutubeReadyToStart() const; // its pictures are there, or won't come

    void LoadSongAudio(Asset<AudioClip> instrumental, Asset<AudioClip> voices = nullptr) override;
    void LoadSongFiles(const std::string& instrumental, const std::string& voices = {}) override;
    void Play() override; // shows the object, and begins with the first picture
    void PlayIn(double seconds) override;
    void Pause() override;
    double GetTime() const override;
    double GetLength() const override; // of the part that is played; below 0 without a video

protected:
    bool IsSongAudioReady() const override;

private:
    void LoadVideo();
    Routine WaitForVideo();
    void Show();
    void HoldUntilReady();
    Routine PlayWhenReady();

    bool isLoading = false, hasGivenUp = false;
    RoutineHandle loading, holding;
};
