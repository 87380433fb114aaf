#pragma once
#include "battle/GameController.h"

// Two players face one another over one screen, each with the notes of one singer. Nobody loses health: the higher score wins.
class TwoBopsterGameController : public GameController {
public:
    std::vector<Ref<SceneObject>> defaulBoxPos2; // where notes of the player at the upper edge appear, by lane
    Ref<SceneObject> boxsContainer2;             // parent of the upper player's notes
    Ref<SceneObject> word2;                      // where the upper player's hits are judged in words
    std::vector<Ref<SceneObject>> turnedWords; // texts for the upper player; upright at a keyboard, where both look from one side

    void Describe(Fields& fields) override;
    void Start() override;
    void SetUpSides() override;
    std::unique_ptr<TouchReader> MakeTouchReader() override;
    void FitCamerasToScreen() override;
    void OnCameraSizeChanged(float from, float to) override;
    void AdjustChartEventsForMode() override;
    std::unique_ptr<Hits> MakeHits() override;
    void GrantResult() override;
};
