#include "battle/GameController.h"
#include "battle/LuckyItemManager.h"
#include "battle/display/TextScoreBonusEffect.h"
#include "engine/Log.h"
#include "songs/LevelController.h"
#include "stage/MapData.h"

// What the player's touches are worth.

Judgement GameController::PlayBoxTouchedEffectText(BoxBase& note) {
    Judgement judgement = Judge(note.ahead, clock.TouchAreaScale());
    // What the stage adds to the time of all its notes is no delay of the player's.
    double late = -note.ahead / clock.boxSpeed + mapData->noteMappingData.dataOffsetTime / 1000; // seconds
    PlayBoxTouchedEffectTextByState(judgement, &note, Join(int(late * 100000) / 100., "ms"));
    matchRecord->PerfectCount = perfectCount;
    matchRecord->GoodCount = goodCount;
    matchRecord->CoolCount = coolCount;
    OnUpdateAccuracy();
    return judgement;
}
void GameController::PlayBoxTouchedEffectTextByState(Judgement judgement, const BoxBase* note, const std::string& timing) {
    static constexpr int PlayCounts::*COUNTS[] = {&PlayCounts::perfectCount, &PlayCounts::goodCount, &PlayCounts::coolCount,
                                                  &PlayCounts::badCount};
    (this->*COUNTS[int(judgement)])++;
    longestCombo = std::max(longestCombo, ++combo);
    if (auto* text = touchEffects.SpawnTextEffect(note)) text->PlayEffectByState(judgement, combo, timing);
}
int GameController::GetScoreTouchedBonus(Judgement judgement) const {
    return judgement == Judgement::PERFECT ? combo + 2 : judgement == Judgement::GOOD ? 2 : judgement == Judgement::COOL ? 1 : 0;
}
void GameController::AddScore(int points) {
    if (auto items = LuckyItemManager::ins) points = int(float(points) * items->GetScoreBoost());
    updateScore(score + points);
}
void GameController::updateScore(int points) {
    if (!LevelController::ins->isBotPlay && !LevelController::ins->IsPracticeMode()) matchRecord->Score = score = points;
}
