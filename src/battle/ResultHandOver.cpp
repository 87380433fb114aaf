#include "battle/ResultHandOver.h"
#include "battle/GameController.h"
#include "core/storage/PlayerDataKeys.h"
#include "songs/LevelController.h"

// A play that the player has no part in, or that is only for practice, earns nothing.
static bool Counts() { return !LevelController::ins->isBotPlay && !LevelController::ins->IsPracticeMode(); }

void ResultHandOver::CreateMatchRecord() {
    const LevelController& level = *LevelController::ins;
    auto record = std::make_shared<MatchRecord>();
    record->SongId = battle.song->id;
    record->Week = battle.song->week;
    record->WeekId = battle.song->weekId;
    record->Difficulty = level.gameDifficultMode;
    battle.matchRecord = record;
    DataTransaction& last = *DataTransaction::Instance();
    last.songScore = 0;
    last.hasCustomSong = level.startTimeCustom > 0 || level.endTimeCustom > 0 || level.customAudioClip;
}

void ResultHandOver::AddScore() {
    if (std::exchange(isScoreAdded, true)) return;
    LevelController& level = *LevelController::ins;
    int before = level.GetHighScore(0, battle.song->id);
    level.AddScore(battle.score, DataTransaction::Instance()->hasCustomSong);
    isNewBest = level.GetHighScore(0, battle.song->id) > before;
}

bool ResultHandOver::PrepareGameResult(GameResult result) {
    if (std::exchange(isPrepared, true)) return false;
    bool isWin = result == GameResult::WIN;
    FillMatchRecord(isWin);
    DataTransaction& last = *DataTransaction::Instance();
    static_cast<PlayCounts&>(last) = battle;
    last.matchRecorder = battle.matchRecord;
    last.gameAccuracy = battle.matchRecord->Accuracy;
    last.topPercent = battle.matchRecord->TopPercent;
    last.ratingFC = battle.GetRatingFC();
    last.gameResult = result;
    last.playerPP = 0;
    SaveRating(isWin);
    GrantCoinBonus(isWin);
    return true;
}

void ResultHandOver::FillMatchRecord(bool isWin) {
    const LevelController& level = *LevelController::ins;
    MatchRecord& record = *battle.matchRecord;
    record.AssignGameMode(level.gameMode);
    record.IsClearWeek = level.IsClearWeek();
    record.IsTryWeek = level.isTryWeek;
    record.MissCount = battle.missCount;
    record.PerfectCount = battle.perfectCount;
    record.GoodCount = battle.goodCount;
    record.CoolCount = battle.coolCount;
    record.Score = battle.score;
    record.Accuracy = battle.GetAccuracy();
    record.TopPercent = GetTopPercent(record.Accuracy, battle.GetPerfectPercent(battle.passedPlayerNoteCount));
    record.Date = DateTime::Now();
    record.IsWin = isWin;
}

void ResultHandOver::SaveRating(bool isWin) {
    const LevelController& level = *LevelController::ins;
    DataTransaction& last = *DataTransaction::Instance();
    const std::string& song = battle.song->id;
    last.ratingLevel = Counts() ? GetRatingLevel(last.ClearPercent(), last.ratingFC, isWin) : RatingLevel::None;
    int before = PlayerDataKeys::GetSongRating(song, level.gameDifficultMode, level.gameMode);
    if (!PlayerDataKeys::SaveSongRating(song, level.gameDifficultMode, int(last.ratingLevel), level.gameMode)) return;
    if (last.hasCustomSong) return;
    last.ratingLevelFreePlay = last.ratingLevel;
    last.ratingLevelFreeplayBefore = RatingLevel(before);
    last.difficultModeFreePlay = level.gameDifficultMode;
    last.songIdNewRatingFreePlay = song;
}

void ResultHandOver::GrantCoinBonus(bool isWin) {
    if (GameConfig::IS_COIN_SYSTEM_ENABLED == 0) return;
    DataTransaction& last = *DataTransaction::Instance();
    last.xCoinTimes = 1;
    last.coinBonus = isWin && Counts() ? CalculateCoinBonus() : 0;
    if (last.coinBonus != 0) PlayerDataKeys::AddPlayerCoin(last.coinBonus);
}
int ResultHandOver::CalculateCoinBonus() const {
    DifficultMode difficulty = LevelController::ins->gameDifficultMode;
    if (int own = battle.song->GetCoinBonus(difficulty); own != -1) return own;
    switch (difficulty) {
    case DifficultMode::easy: return GameConfig::NUM_COIN_BONUS_EACH_SONG_EASY;
    case DifficultMode::hard: return GameConfig::NUM_COIN_BONUS_EACH_SONG_HARD;
    case DifficultMode::hell: return GameConfig::NUM_COIN_BONUS_EACH_SONG_HELL;
    default: return GameConfig::NUM_COIN_BONUS_EACH_SONG;
    }
}
