#include "flow/SongExits.h"
#include "ads/Banner.h"
#include "core/PlayMode.h"
#include "core/config/GameConfig.h"
#include "core/util/SoundEffects.h"
#include "engine/Scenes.h"
#include "flow/Interstitial.h"
#include "flow/SceneController.h"
#include "flow/SongLaunch.h"
#include "flow/loading/SceneLoading.h"
#include "songs/LevelController.h"
#include "songs/SongSeries.h"

static Routine ReloadLevelRoutine(SongRef song, std::function<Routine()> beforehand) {
    auto next = Scenes::LoadInBackground(CurrentPlay::ins->GetSceneGameName());
    co_await Interstitial::Show(true);
    if (beforehand) co_await beforehand();
    SceneLoading::Instance()->StartLoading(SceneLoading::TextForStage(song->songName));
    co_yield RealSeconds(GameConfig::ANIM_TIME);
    next->mayActivate = true;
}

void SongExits::OpenAgain(SceneController& from, const SongRef& song, std::function<Routine()> beforehand) {
    if (!song || !Scenes::Exists(CurrentPlay::ins->GetSceneGameName())) return OpenMenu(from);
    from.StartRoutine(ReloadLevelRoutine(song, std::move(beforehand)));
}

void SongExits::OpenNext(SceneController& from) {
    SongRef played = LevelController::ins->GetCurrentSong(), next = SongSeries::ins->NextSong();
    OpenSong(from, next == played ? SongRef() : next); // after the last song of all, NextSong() returns that song again
}

// The mode in which the next song opens: that of the song list or, if the last song had rising notes and this one has them, too,
// the one with rising notes.
static GameMode ModeFor(const Song& song) {
    GameMode listMode = LevelController::ins->listMode(), lastMode = CurrentPlay::ins->gameMode();
    bool isRising = PlayMode::Of(listMode).rising == lastMode && song.hasNoteUpMode && song.IsNoteUpUnlocked(listMode);
    return isRising ? lastMode : listMode;
}

void SongExits::OpenSong(SceneController& from, const SongRef& song) {
    const CurrentPlay& play = *CurrentPlay::ins;
    SoundEffects::Play("confirmMenu");
    if (!song) return OpenMenu(from);
    SongLaunch launch{.song = song, .choices = {.mode = ModeFor(*song)}, .isShowShortAds = true};
    // Event weeks ask for a certain difficulty.
    if (play.gameMode() == GameMode::EventMode) launch.choices.difficulty = play.gameDifficultMode();
    launch.isContinueGame = play.IsStoryMode();
    launch.isTryWeek = launch.isContinueGame && SongSeries::ins->isTryWeek;
    from.StartRoutine(from.LoadSongGameScene(launch));
}

void SongExits::OpenMenu(SceneController& from) {
    Banner::Show();
    from.StartRoutine(from.GoToHomeRoutine());
}
