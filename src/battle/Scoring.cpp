/*
 * Judges a touched note, counts it and raises the combo, then tells what the touch is worth and
 * adds points. The match record is kept in step with the counts.
 */
#include "battle/GameController.h"
#include "battle/TextScoreBonusEffect.h"
#include "engine/Log.h"
#include "songs/LevelController.h"

// What the player's touches are worth.

Judgement GameController::PlayBoxTouchedEffectText(BoxBase& note) {
    Judgement judgement = Judge(note.ahead, clock.TouchAreaScale());
    // Indexed by the judgement's number, so the order must be that of Judgement.
    static constexpr int PlayCounts::*COUNTS[] = {&PlayCounts::perfectCount, &PlayCounts::goodCount, &PlayCounts::coolCount,
                                                  &PlayCounts::badCount};
    (this->*COUNTS[int(judgement)])++;
    longestCombo = std::max(longestCombo, ++combo);
    matchRecord->PerfectCount = perfectCount;
    matchRecord->GoodCount = goodCount;
    matchRecord->CoolCount = coolCount;
    OnUpdateAccuracy();
    // Negative when the touch came early: 0.5 ahead at speed 10 is -0.05 seconds, shown as -50ms
    // with at most two decimals.
    double late = -note.ahead / clock.boxSpeed; // seconds
    if (defaultTextScoreBonusEffect)
        defaultTextScoreBonusEffect->PlayEffectByState(judgement, combo, Join(int(late * 100000) / 100., "ms"));
    return judgement;
}
int GameController::GetScoreTouchedBonus(Judgement judgement) const {
    // Only a perfect touch grows with the combo: at 10 it gives 12.
    return judgement == Judgement::PERFECT ? combo + 2 : judgement == Judgement::GOOD ? 2 : judgement == Judgement::COOL ? 1 : 0;
}
void GameController::AddScore(int points) {
    if (!LevelController::ins->isBotPlay && !LevelController::ins->IsPracticeMode()) matchRecord->Score = score += points;
}
