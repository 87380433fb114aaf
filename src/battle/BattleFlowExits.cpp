#include "ads/Banner.h"
#include "audio/AudioManager2.h"
#include "battle/BattleFlow.h"
#include "battle/GameController.h"
#include "battle/MusicController.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/util/SoundEffects.h"
#include "engine/Scenes.h"
#include "engine/Time.h"
#include "flow/Interstitial.h"
#include "flow/SongLaunch.h"
#include "flow/loading/SceneLoading.h"
#include "flow/loading/SceneLoadingIcon.h"
#include "match/ActiveBoostState.h"

// The ways out of a battle.

bool BattleFlow::Leave() {
    if (std::exchange(isLeft, true)) return false;
    battle.gameState = GameController::PRE_GAME_OVER;
    countdown.Stop();
    battle.musicController->PauseMusic();
    AudioManager2::Instance()->StopBGM();
    Time::scale = 1;
    ActiveBoostState::ResetBoosts();
    PlayerDataKeys::isPlayingTutorial = false;
    return true;
}

// ---- to a song
void BattleFlow::ReplayLevel() {
    if (Leave()) OpenSong(LevelController::ins->ReplaySong(std::exchange(DataTransaction::Instance()->songScore, 0)));
}
void BattleFlow::PreviousLevel() {
    if (Leave()) OpenSong(LevelController::ins->PreviousSong());
}
void BattleFlow::OpenSong(SongRef song) {
    if (!song || !Scenes::Exists(LevelController::ins->GetSceneGameName())) return OpenMenu();
    battle.Run(ReloadLevelRoutine());
}
Routine BattleFlow::ReloadLevelRoutine() {
    auto next = Scenes::LoadInBackground(LevelController::ins->GetSceneGameName());
    SceneLoading::Instance()->StartLoading();
    co_yield RealSeconds(GameConfig::ANIM_TIME);
    co_await Interstitial::ShowAdsAndLoading(true);
    next->mayActivate = true;
}

void BattleFlow::NextLevel() {
    if (!Leave()) return;
    handOver.LogSongScoreEvent();
    GoOnTo(LevelController::ins->NextSong());
}
void BattleFlow::DebugNextGame(int place) {
    if (Leave()) GoOnTo(LevelController::ins->GetSongByIndex(place));
}
void BattleFlow::GoOnTo(SongRef song) {
    LevelController& level = *LevelController::ins;
    SoundEffects::Play("confirmMenu");
    if (!song) return OpenMenu();
    SongLaunch launch{.song = song, .gameMode = level.GetOpenMode(*song), .isShowShortAds = true};
    launch.isContinueGame = level.IsStoryMode();
    launch.isTryWeek = launch.isContinueGame && level.isTryWeek;
    if (level.CanUnlockSong()) PlayerDataKeys::SetSongUnlocked(launch.gameMode, song->id, true);
    battle.Run(battle.LoadSongGameScene(launch));
}
void BattleFlow::OnBtnNextClick() {
    if (!LevelController::ins->IsClearWeek()) return NextLevel();
    onWeekClear.HasListeners() ? onWeekClear.Raise() : OnBtnClearWeekClick();
}
void BattleFlow::OnBtnClearWeekClick() {
    if (isLeft) return;
    LevelController::ins->ClearWeek();
    NextLevel();
}

// ---- to a menu
void BattleFlow::GoToHome() {
    if (Leave()) OpenMenu();
}
void BattleFlow::OpenMenu() {
    LevelController::ins->ResetCustomSong();
    Banner::Show();
    battle.Run(battle.GoToHomeRoutine());
}
Routine BattleFlow::GoToHomeRoutine() {
    SceneLoadingIcon* loading = SceneLoadingIcon::Instance();
    loading->StartLoading();
    co_yield RealSeconds(loading->AnimTime());
    co_await Interstitial::ShowAdsAndLoading(true);
    std::string menu = LevelController::ins->GetSceneMenuName();
    battle.ChangeScene(Scenes::Exists(menu) ? menu : SceneController::SCENE_HOME);
}
