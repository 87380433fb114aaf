/*
 * Extends the song's controls to the sound of a video, which runs along with it. Each method first
 * acts on the song through MusicPlayer, then on the video.
 */
#include "audio/MusicVideoPlayer.h"
#include "engine/sound/AudioSource.h"
#include "engine/video/VideoPlayer.h"

COMPONENT(MusicVideoPlayer, MusicPlayer);

void MusicVideoPlayer::Play() {
    MusicPlayer::Play();
    // A video shorter than the song has ended by now and must not start over.
    if (!videoPlayer->HasEnded()) videoPlayer->sound->Play();
}

void MusicVideoPlayer::PlayIn(double seconds) {
    MusicPlayer::PlayIn(seconds);
    if (!videoPlayer->HasEnded()) videoPlayer->sound->PlayIn(seconds);
}

void MusicVideoPlayer::Pause() {
    MusicPlayer::Pause();
    videoPlayer->sound->Pause();
}

void MusicVideoPlayer::ChangeTime(double seconds) {
    MusicPlayer::ChangeTime(seconds);
    // With startTime 12, moving to second 30 of the song moves the video to second 42.
    videoPlayer->sound->SetTime(startTime + seconds);
    // The video may have ended before.
    if (instrumentalSource->IsPlaying() && !videoPlayer->HasEnded()) videoPlayer->sound->Play();
}

void MusicVideoPlayer::ChangePlaybackSpeed(float speed) {
    MusicPlayer::ChangePlaybackSpeed(speed);
    videoPlayer->sound->pitch = speed;
}
