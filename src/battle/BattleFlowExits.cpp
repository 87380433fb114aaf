/*
 * Each exit calls Leave first, which shuts the battle down and returns true just once; a second
 * press or another exit then does nothing. Only after that does the exit let SongExits open a song
 * or the menu.
 */
#include "audio/AudioManager2.h"
#include "battle/BattleFlow.h"
#include "battle/GameController.h"
#include "battle/MusicController.h"
#include "engine/Time.h"
#include "flow/SongExits.h"
#include "match/ActiveBoostState.h"
#include "songs/LevelController.h"
#include "songs/SongSeries.h"

// The player's ways out of a battle.

bool BattleFlow::Leave() {
    if (std::exchange(isLeft, true)) return false;
    if (battle.gameState == GAME_OVER)
        handOver.PrepareGameResult(GameResult::LOSE); // a defeat counts even if its result is never shown
    Enter(PRE_GAME_OVER);
    countdown.Stop();
    AudioManager2::Instance()->StopBGM();
    Time::scale = 1;
    ActiveBoostState::ResetBoosts();
    PassFirstSong();
    return true;
}

// ---- to a song
void BattleFlow::ReplayLevel() {
    if (!Leave()) return;
    // Reads the score and sets it to 0 in one step, so the replay starts from zero and ReplaySong
    // gets the lost points once.
    int lostScore = std::exchange(DataTransaction::Instance()->songScore, 0);
    SongExits::OpenAgain(battle, SongSeries::ins->ReplaySong(lostScore));
}

void BattleFlow::PreviousLevel() {
    if (Leave()) SongExits::OpenAgain(battle, SongSeries::ins->PreviousSong());
}

void BattleFlow::NextLevel() {
    if (Leave()) SongExits::OpenNext(battle);
}

void BattleFlow::DebugNextGame(int place) {
    if (Leave()) SongExits::OpenSong(battle, LevelController::ins->GetSongByIndex(place));
}

// ---- to a menu
void BattleFlow::GoToHome() {
    if (Leave()) SongExits::OpenMenu(battle);
}
