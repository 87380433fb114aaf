/*
 * Judges the player's touches, keeps counts, combo and points for each side, and works out the
 * coins a song pays. PlayBoxTouchedEffectText judges a note and passes the result on to be counted
 * and shown. Points travel from PayHit through AddScore, which applies the boost, to updateScore,
 * which stores them only in scored plays.
 */
#include "battle/GameController.h"
#include "battle/display/hits/TextScoreBonusEffect.h"
#include "battle/lucky/LuckyItemManager.h"
#include "core/util/TextUtility.h"
#include "songs/LevelController.h"
#include "stage/MapData.h"
#include "stage/cast/Character.h"
#include "stage/cosmetics/CharacterResource.h"

// What the player's touches are worth, and the whole song.

Judgement GameController::PlayBoxTouchedEffectText(BoxBase& note) {
    Judgement judgement = Judge(note.ahead, clock.TouchAreaScale());
    // What the stage adds to the time of all its notes is no delay of the player's.
    double late = -note.ahead / clock.boxSpeed + mapData->noteMappingData.dataOffsetTime / 1000; // seconds
    bool isTimingShown = rules.isTimingJudged && rules.isTimingShown;
    // The cast cuts to hundredths of a millisecond: 0.0123456 seconds becomes 1234 and then 12.34.
    PlayBoxTouchedEffectTextByState(judgement, &note,
                                    isTimingShown ? TextUtility::FormatDecimal(int(late * 100000) / 100.) + "ms" : "");
    OnUpdateAccuracy();
    return judgement;
}
void GameController::PlayBoxTouchedEffectTextByState(Judgement judgement, const BoxBase* note, const std::string& timing) {
    // Indexed by the judgement's number, so the order must match Judgement.
    static constexpr int PlayCounts::*COUNTS[] = {&PlayCounts::perfectCount, &PlayCounts::goodCount, &PlayCounts::coolCount,
                                                  &PlayCounts::badCount};
    // Without a note the hit is credited to side 0.
    PlayScore& own = Score(note ? note->side : 0);
    (own.*COUNTS[int(judgement)])++;
    // The combo grows inside this expression, before the comparison, and a bad hit counts towards
    // it too.
    own.longestCombo = std::max(own.longestCombo, ++own.combo);
    if (auto* text = touchEffects.SpawnTextEffect(note)) text->PlayEffectByState(judgement, own.combo, timing);
}
int GameController::GetScoreTouchedBonus(Judgement judgement, int side) const {
    switch (judgement) {
    case Judgement::PERFECT: return Score(side).combo + 2;
    case Judgement::GOOD: return 2;
    case Judgement::COOL: return 1;
    default: return 0;
    }
}
void GameController::PayHit(const BoxBase& note) { AddScore(note.calculateScore(), note.side); }
void GameController::AddScore(int points, int side) {
    // The boosted points are cut to a whole number: 5 at 1.5 gives 7.
    if (auto items = LuckyItemManager::ins) points = int(float(points) * items->GetScoreBoost());
    updateScore(Score(side).points + points, side);
}
void GameController::updateScore(int points, int side) {
    if (!LevelController::ins->IsPlayScored()) return;
    Score(side).points = points;
}

// ---- what it pays
int GameController::CalculateCoinBonus() const {
    DifficultMode difficulty = LevelController::ins->gameDifficultMode();
    int own = song->GetCoinBonus(difficulty);
    // -1 means that the song sets no bonus of its own. A 0 is a bonus of its own and pays nothing.
    return own != -1 ? own : GetCoinBonusByDifficulty(difficulty);
}
int GameController::GetCoinMultiplier() const {
    const Ref<Character>& singer = mapData->myPlayer;
    // Without a singer or its resource the coins stay as they are.
    return singer && singer->characterResource ? singer->characterResource->GetCoinMultiplier() : 1;
}
int GameController::GetCoinBonusByDifficulty(DifficultMode difficulty) const {
    switch (difficulty) {
    case DifficultMode::easy: return GameConfig::NUM_COIN_BONUS_EACH_SONG_EASY;
    case DifficultMode::hard: return GameConfig::NUM_COIN_BONUS_EACH_SONG_HARD;
    case DifficultMode::hell: return GameConfig::NUM_COIN_BONUS_EACH_SONG_HELL;
    default: return GameConfig::NUM_COIN_BONUS_EACH_SONG;
    }
}
