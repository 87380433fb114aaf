/*
 * Picks the first video not seen yet, shows it over the start screen and brings that screen back
 * afterwards. PreloadGameIntro comes first, and PlayGameIntro follows once IsPreloaded is true.
 * The end of the video, a failure and the skip button all lead to SkipGameIntro.
 */
#include "menus/home/GameIntroController.h"
#include "audio/AudioManager2.h"
#include "audio/YoutubeVideoPlayer.h"
#include "core/storage/GameIntroStorage.h"
#include "engine/video/VideoPlayer.h"
#include <algorithm>

COMPONENT(GameIntroController, Component);

void GameIntroController::Describe(Fields& fields) {
    fields(FIELD(gameIntroDataConfig))(FIELD(youtubeVideoPlayer))(FIELD(gameIntroContainer))(FIELD(objectsDisableWhenPlay))(
        FIELD(music));
    fields.Command("SkipGameIntro", &GameIntroController::SkipGameIntro);
}

void GameIntroController::ShowVideo(bool isShown) {
    SetShown(gameIntroContainer, isShown);
    for (auto& covered : objectsDisableWhenPlay) SetShown(covered, !isShown);
}

void GameIntroController::PreloadGameIntro() {
    if (!gameIntroDataConfig || !youtubeVideoPlayer) return;
    auto& all = gameIntroDataConfig->listGameIntroData;
    auto due = std::ranges::find_if(all, [](auto& data) { return !GameIntroStorage::IsIntroSeen(data.url); });
    if (due == all.end()) return;
    intro = *due;
    // The container is shown during loading already, so the player can skip before the video
    // plays.
    ShowVideo(true);
    if (music) AudioManager2::Instance()->PauseBGM();
    youtubeVideoPlayer->Get<VideoPlayer>()->url = intro->url;
    youtubeVideoPlayer->startTime = intro->startTime;
    youtubeVideoPlayer->endTime = intro->endTime;
    youtubeVideoPlayer->Preload();
}

bool GameIntroController::HasFailed() const { return youtubeVideoPlayer->Get<VideoPlayer>()->HasFailed(); }
// Without a video there is nothing to wait for.
bool GameIntroController::IsPreloaded() const { return !intro || youtubeVideoPlayer->isYoutubeReadyToStart(); }

void GameIntroController::PlayGameIntro() {
    if (!intro) return;
    // A failed video stays unseen and is tried again another time. One that was skipped while
    // loading counts as seen, because this comes before the test of the container.
    if (!HasFailed()) GameIntroStorage::MarkIntroSeen(intro->url);
    if (!gameIntroContainer->IsActive()) return; // the player has skipped the video
    if (HasFailed()) return SkipGameIntro();
    isPlaying = true;
    youtubeVideoPlayer->Play();
    if (music) AudioManager2::Instance()->PlayBGMusicTemp(music, false);
    finishing = StartRoutine(FinishGameIntro());
}

Routine GameIntroController::FinishGameIntro() {
    co_yield Until([this] { return HasFailed() || youtubeVideoPlayer->GetTime() >= youtubeVideoPlayer->GetLength(); });
    SkipGameIntro();
}

void GameIntroController::SkipGameIntro() {
    // Stops the waiting routine, so that it can't end the intro a second time.
    finishing.Stop();
    isPlaying = false;
    youtubeVideoPlayer->Pause();
    ShowVideo(false);
    AudioManager2& audio = *AudioManager2::Instance();
    // The menu music was only interrupted if the intro has its own.
    if (music) audio.PlayBGMusic(audio.menuMusicClip.lock(), false);
}

void GameIntroController::OnPaused(bool isAway) {
    // Coming back to the game must not start a video that is still loading or has been skipped.
    if (!isPlaying) return;
    if (isAway)
        youtubeVideoPlayer->Pause();
    else
        youtubeVideoPlayer->Play();
}
