#pragma once
#include "audio/MusicPlayer.h"

class VideoPlayer;

// Plays a song together with a video of the stage.
class MusicVideoPlayer : public MusicPlayer {
public:
    Ref<VideoPlayer> videoPlayer;
    int startTime = 0; // seconds into the video at which the song begins

    void Play() override;
    void PlayIn(double seconds) override;
    void Pause() override;
    void ChangeTime(double seconds) override;
    void ChangePlaybackSpeed(float speed) override;
};
