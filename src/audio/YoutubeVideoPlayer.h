#pragma once
#include "audio/MusicVideoPlayer.h"

// Plays a part of the video whose address the VideoPlayer beside it has: either as the song, with its own sound, or together with
// the song's audio.
class YoutubeVideoPlayer : public MusicVideoPlayer {
public:
    int endTime = 0;                // seconds into the video at which the song ends; 0: with the video
    bool isVideoOnly = false;       // the song has its own audio, and the video only shows pictures
    Ref<SceneObject> gLoadingError; // shown if the video can't be loaded
    bool isPlayed = false;          // Play or PlayIn has been called

    void Describe(Fields& fields) override;

    void Preload();                     // begins to load the video, even while the object is inactive
    bool isYoutubeReadyToStart() const; // the video's pictures are there, or won't come

    void LoadSongAudio(Asset<AudioClip> instrumental, Asset<AudioClip> voices = nullptr) override;
    void LoadSongFiles(const std::string& instrumental, const std::string& voices = {}) override;
    void Play() override; // shows the object, and starts with the first picture
    void PlayIn(double seconds) override;
    void Pause() override;
    double GetTime() const override;
    double GetLength() const override; // seconds of the part that is played; below 0: there is no video

protected:
    bool IsSongAudioReady() const override;

private:
    void LoadVideo();
    Routine WaitForVideo();
    void Show();
    void HoldUntilReady();
    Routine PlayWhenReady();

    bool isLoading = false, hasGivenUp = false; // hasGivenUp: the video has failed, or took too long
    RoutineHandle loading, holding;             // holding: waits with the song until the video is ready
};
