#pragma once
#include "battle/GameController.h"

// Two players face one another over one screen, each with the notes of one singer. Nobody loses health: the higher score wins.
class TwoBopsterGameController : public GameController {
public:
    // These belong to the player at the upper edge, whose notes rise.
    std::vector<Ref<SceneObject>> defaulBoxPos2;
    Ref<SceneObject> boxsContainer2, word2;
    std::vector<Ref<SceneObject>> turnedWords; // upright at a keyboard, where both players look from the same side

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
