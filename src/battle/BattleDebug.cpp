/*
 * Adds console commands for testers and chooses where a battle's touches come from. The commands
 * look up THIS when they run, so they act on the battle of that moment. AutoPlay and StopAutoPlay
 * set the shared flag first, since TakeTouches reads it to choose the source.
 */
#include "battle/BotTouches.h"
#include "battle/FingerTouches.h"
#include "battle/GameController.h"
#include "battle/HealthBar.h"
#include "battle/MusicController.h"
#include "core/GameLog.h"
#include "engine/debug/Console.h"
#include "songs/LevelController.h"

// What those who test the game can do to a running battle.

void GameController::AddDebugCommands() {
    Console::Add("dst", "Debug Skip Time", [](float seconds) { THIS->SkipTime(seconds); });
    Console::Add("DebugGameOver", "Lose all health", [] { THIS->healthBar->Decrease(999); });
    Console::Add("AutoPlay", "Let the song play itself", [] { THIS->AutoPlay(); });
    Console::Add("StopAutoPlay", "Play it yourself again", [] { THIS->StopAutoPlay(); });
}
void GameController::SkipTime(float seconds) { SeekToTime(musicController->GetCurrentTimePlay() + seconds); }

void GameController::AutoPlay() {
    GameLog::Log("AUTO PLAY");
    GameConfig::AUTO_PLAY = true;
    TakeTouches();
}
void GameController::StopAutoPlay() {
    GameConfig::AUTO_PLAY = false;
    TakeTouches();
}
// Replaces the present source. A bot play keeps its BotTouches even after StopAutoPlay; otherwise
// makeTouchSource, if set, takes precedence over fingers.
void GameController::TakeTouches() {
    if (GameConfig::AUTO_PLAY || LevelController::ins->isBotPlay)
        touchSource = std::make_unique<BotTouches>();
    else
        touchSource = makeTouchSource ? makeTouchSource() : std::make_unique<FingerTouches>();
}
