/*
 * Loads a video and keeps the song waiting until the video is ready or given up. Preload fetches
 * the `videoPlayer` that the other methods use without a check, so it has to come first. LoadVideo
 * then starts a routine that reports the song as loaded, while Play and PlayIn start the song and
 * halt it again if the video isn't ready yet.
 */
#include "audio/YoutubeVideoPlayer.h"
#include "core/GameLog.h"
#include "core/config/GameConfig.h"
#include "engine/Time.h"
#include "engine/sound/AudioSource.h"
#include "engine/video/VideoPlayer.h"

COMPONENT(YoutubeVideoPlayer, MusicVideoPlayer);

void YoutubeVideoPlayer::Describe(Fields& fields) { fields(FIELD(startTime))(FIELD(endTime))(FIELD(gLoadingError)); }

// ---- loading
void YoutubeVideoPlayer::Preload() {
    videoPlayer = Get<VideoPlayer>();
    hasGivenUp = false;
    videoPlayer->Prepare();
    if (videoPlayer->sound) videoPlayer->sound->SetTime(startTime);
}

bool YoutubeVideoPlayer::isYoutubeReadyToStart() const {
    return hasGivenUp || videoPlayer->CheckPrepared() || videoPlayer->HasFailed();
}

void YoutubeVideoPlayer::LoadSongAudio(Asset<AudioClip> instrumental, Asset<AudioClip> voices) {
    LoadVideo();
    if (isVideoOnly) MusicVideoPlayer::LoadSongAudio(std::move(instrumental), std::move(voices));
}

void YoutubeVideoPlayer::LoadSongFiles(const std::string& instrumental, const std::string& voices) {
    LoadVideo();
    if (isVideoOnly) MusicVideoPlayer::LoadSongFiles(instrumental, voices);
}

void YoutubeVideoPlayer::LoadVideo() {
    Preload();
    // With isVideoOnly the song's own audio is heard, so the video is muted. The flag has to be
    // set before loading.
    videoPlayer->sound->volume = isVideoOnly ? 0 : 1;
    isLoading = true;
    // An earlier wait must not go on, or it would report the new song as loaded too soon.
    loading.Stop();
    loading = StartRoutine(WaitForVideo());
}

Routine YoutubeVideoPlayer::WaitForVideo() {
    double latest = Time::real + GameConfig::TIME_WAIT_YOUTUBE_LOAD;
    co_yield Until([this, latest] { return isYoutubeReadyToStart() || Time::real >= latest; });
    hasGivenUp = !videoPlayer->CheckPrepared();
    if (!hasGivenUp) GameLog::Log("OnVideoReadyToStart");
    SetShown(gLoadingError, hasGivenUp);
    // Cleared before the report, since IsSongAudioReady is false as long as this is set.
    isLoading = false;
    OnSongAudioLoaded();
}

bool YoutubeVideoPlayer::IsSongAudioReady() const { return !isLoading && (!isVideoOnly || MusicVideoPlayer::IsSongAudioReady()); }

// ---- playing
void YoutubeVideoPlayer::Show() {
    object->SetActive(true);
    isPlayed = true;
    if (videoPlayer->sound->GetTime() < startTime) ChangeTime(0);
}

void YoutubeVideoPlayer::Play() {
    Show();
    MusicVideoPlayer::Play();
    HoldUntilReady();
}

void YoutubeVideoPlayer::PlayIn(double seconds) {
    Show();
    MusicVideoPlayer::PlayIn(seconds);
    HoldUntilReady();
}

void YoutubeVideoPlayer::HoldUntilReady() {
    if (isYoutubeReadyToStart()) return;
    MusicVideoPlayer::Pause();
    holding.Stop();
    holding = StartRoutine(PlayWhenReady());
}

Routine YoutubeVideoPlayer::PlayWhenReady() {
    // Needs no time limit of its own: when WaitForVideo gives up, hasGivenUp ends this wait, too.
    co_yield Until([this] { return isYoutubeReadyToStart(); });
    GameLog::Log("OnSeekComplete");
    SetShown(gLoadingError, !videoPlayer->CheckPrepared());
    MusicVideoPlayer::Play();
}

void YoutubeVideoPlayer::Pause() {
    // Without this, PlayWhenReady would start the paused song as soon as the video is ready.
    holding.Stop();
    MusicVideoPlayer::Pause();
}

double YoutubeVideoPlayer::GetTime() const {
    return isVideoOnly ? MusicVideoPlayer::GetTime() : videoPlayer->sound->GetTime() - startTime;
}

double YoutubeVideoPlayer::GetLength() const {
    if (isVideoOnly) return MusicVideoPlayer::GetLength();
    double length = videoPlayer->GetLength();
    // With startTime 30 and endTime 90, a video of 200 seconds gives 60, and one of 80 seconds
    // gives 50.
    return (endTime > 0 && length > endTime ? endTime : length) - startTime;
}
