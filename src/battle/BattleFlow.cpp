#include "battle/BattleFlow.h"
#include "audio/AudioManager2.h"
#include "battle/GameController.h"
#include "battle/HealthBar.h"
#include "battle/MusicController.h"
#include "battle/PlayerHealth2.h"
#include "battle/PreGameOverController.h"
#include "battle/StageCamera.h"
#include "battle/StageVideos.h"
#include "core/GameLog.h"
#include "core/text/TextTranslator.h"
#include "core/ui/CommonPopup.h"
#include "engine/Resources.h"
#include "engine/Time.h"
#include "engine/draw/Animator.h"
#include "engine/sound/Sound.h"
#include "songs/LevelController.h"
#include "stage/MapData.h"

using State = GameController::GameState;

bool BattleFlow::IsOn() const { return battle.gameState == State::PREPARING || battle.gameState == State::PLAYING; }

// ---- the music starts
void BattleFlow::Watch() {
    Sound::onDeviceChanged.Add(&battle, [this] { OnAudioOutputChanged(); });
}
void BattleFlow::StartFrom(double time) {
    battle.musicController->PauseMusic();
    battle.SeekToTime(time, false);
    lead = battle.clock.TimeMoving();
    battle.clock.songTime = time - lead;
    isGameStarted = true;
    if (battle.gameState != State::PAUSE) CountIn();
}
void BattleFlow::Rewind(double seconds) {
    double to = std::max(double(battle.musicController->currentSong.startTime), battle.clock.songTime - seconds);
    StageVideos::Move(*battle.mapData, to - battle.clock.songTime);
    battle.undyingEndTime = to + GameConfig::TIME_UNDYING_AFTER_REVIVAL;
    battle.gameState = State::PREPARING;
    StartFrom(to);
}
void BattleFlow::CountIn() {
    battle.gameState = State::PREPARING;
    countdown.Stop();
    countdown = battle.Run(StartCountdownRoutine());
}
Routine BattleFlow::StartCountdownRoutine() {
    onCountIn.Raise();
    co_yield Seconds(std::max(0., 2 - lead));
    battle.gameState = State::PLAYING;
    battle.musicController->PlayMusic(std::exchange(lead, 0));
    ResumeStageMedia();
}

// ---- interruptions
void BattleFlow::PauseGame() {
    pausedBy = PLAYER;
    if (!IsOn()) return;
    battle.gameState = State::PAUSE;
    countdown.Stop();
    battle.musicController->PauseMusic();
    HoldStage();
}
void BattleFlow::ResumeGame() {
    if (battle.gameState != State::PAUSE) return;
    battle.gameState = State::PREPARING;
    if (isGameStarted) CountIn(); // else it begins once all is loaded
}
void BattleFlow::Interrupt(Cause cause) {
    if (!IsOn()) return;
    battle.PauseGame();
    pausedBy = cause;
}
void BattleFlow::OnPaused(bool isAway) {
    if (isAway) return Interrupt(APPLICATION);
    if (pausedBy == APPLICATION) battle.ResumeGame();
}
void BattleFlow::OnAudioOutputChanged() {
    if (!isGameStarted || !IsOn()) return;
    Interrupt(OUTPUT);
    auto goOn = [this, game = Ref<GameController>(&battle)] {
        CommonPopup::ins()->Hide();
        if (game && game->gameState == State::PAUSE && pausedBy == OUTPUT) Rewind(GameConfig::TIME_MUSIC_ROLLBACK_AFTER_REVIVAL);
    };
    CommonPopup::ins()->Show("", Translated("You have just changed audio device output, please wait a moment to continue"),
                             {{Translated("OK"), goOn}}, false);
}

void BattleFlow::HoldStage() {
    if (!battle.mapData || !held.empty()) return;
    StageVideos::Hold(*battle.mapData);
    for (Animator* animator : battle.mapData->object->GetAllBelow<Animator>())
        held.emplace_back(animator, std::exchange(animator->speed, 0.f));
}
void BattleFlow::ResumeStageMedia() {
    for (auto& [animator, speed] : std::exchange(held, {}))
        if (animator) animator->speed = speed;
    if (battle.mapData) StageVideos::GoOn(*battle.mapData);
}

// ---- the end
void BattleFlow::ShowScenes(bool isWon, void (BattleFlow::*next)()) {
    battle.animations.PlayAfterSong(isWon, [this, next] {
        AudioManager2::Instance()->StopBGM();
        (this->*next)();
    });
}
void BattleFlow::EndSong() {
    if (battle.gameState != State::PLAYING) return;
    GameLog::Log("Song end. Start bonus time");
    battle.gameState = State::PRE_GAME_OVER;
    battle.musicController->PauseMusic();
    battle.stageCamera->FocusCharacter({});
    handOver.AddScore();
    ShowScenes(true, &BattleFlow::FinishSong);
}
void BattleFlow::FinishSong() {
    if (battle.mapData->musicInst) AudioManager2::Instance()->PlayBGMusicTemp(battle.mapData->musicInst, true);
    battle.OnSongWon();
}
void BattleFlow::PreGameOver() {
    bool isTutorial = battle.song->id == Song::TutorialId && LevelController::ins->IsStoryMode();
    if (isTutorial || !IsOn()) return;
    GameLog::Log("PreGameOver");
    battle.gameState = State::GAME_OVER;
    countdown.Stop();
    battle.musicController->PauseMusic();
    StageVideos::Hold(*battle.mapData);
    battle.stageCamera->FocusCharacter({});
    battle.Run(PlayLoseSequence());
}
Routine BattleFlow::PlayLoseSequence() {
    co_yield NextFrame(); // what else happens in this one still counts
    if (auto cause = PreGameOverController::Instance) co_await cause->PreGameOver();
    if (battle.gameState != State::GAME_OVER) co_return; // it has been left meanwhile
    battle.healthBar->UpdateBar();
    ShowScenes(false, &BattleFlow::CheckAndShowRevivalPopup);
}
void BattleFlow::CheckAndShowRevivalPopup() {
    const LevelController& level = *LevelController::ins;
    bool mayRevive = level.IsPracticeMode() || level.numRevival < GameConfig::NUMBER_REVIVAL_TIME;
    if (mayRevive && onRevivalOffer.HasListeners()) return onRevivalOffer.Raise();
    gameOver();
}
void BattleFlow::Revival(bool isFreeRevival) {
    if (battle.gameState != State::GAME_OVER || handOver.IsDone()) return;
    LevelController::ins->numRevival++;
    battle.healthBar->SetPlayerHealth(battle.healthBar->MAX_HEALTH / (isFreeRevival ? 2 : 1));
    if (PlayerHealth2::ins) PlayerHealth2::ins->RecoverFull();
    Rewind(GameConfig::TIME_MUSIC_ROLLBACK_AFTER_REVIVAL);
}
void BattleFlow::gameOver() {
    if (battle.gameState != State::GAME_OVER || handOver.IsDone()) return;
    DataTransaction::Instance()->songScore = battle.score;
    handOver.AddScore();
    GoToResultScreen(GameResult::LOSE);
}
void BattleFlow::GoToResultScreen(GameResult result) {
    if (!handOver.PrepareGameResult(result)) return;
    battle.onSongEnded.Raise();
    Resources::Spawn("SongRecord");
}

// ---- ways out
void BattleFlow::Leave(const std::string& scene) {
    battle.gameState = State::PRE_GAME_OVER;
    countdown.Stop();
    battle.musicController->PauseMusic();
    AudioManager2::Instance()->StopBGM();
    Time::scale = 1;
    battle.LoadScene(scene);
}
void BattleFlow::ReplayLevel() {
    LevelController& level = *LevelController::ins;
    level.ReplaySong(std::exchange(DataTransaction::Instance()->songScore, 0)) ? Leave(level.GetSceneGameName()) : GoToHome();
}
void BattleFlow::GoToHome() {
    LevelController::ins->ResetCustomSong();
    Leave(SceneController::SCENE_HOME);
}
