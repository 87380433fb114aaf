#pragma once
#include "audio/MusicPlayer.h"

class VideoPlayer;

// A song player beside which a video of the stage runs, in step with the song.
class MusicVideoPlayer : public MusicPlayer {
public:
    Ref<VideoPlayer> videoPlayer;
    int startTime = 0; // seconds of the video at which the song begins

    void Play() override;
    void PlayIn(double seconds) override;
    void Pause() override;
    void ChangeTime(double seconds) override;
    void ChangePlaybackSpeed(float speed) override;
};
