#pragma once
#include "battle/GameController.h"
#include "modes/shooting/GunController.h"

// The player's notes are targets, and a finger aims at them: a sight slides along their line, and a toy shoots whatever it
// covers.
class ShottingGameController : public GameController {
public:
    Ref<SceneObject> gunContainerTrans; // it slides in and is hidden together with this
    Ref<SceneObject> firstSteps;        // until the player has got the knack
    Ref<GunController> gun;             // none where there is no toy at all

    void Describe(Fields& fields) override;
    void Update() override;
    void SetUpSides() override;
    void OnMapDataReady(MapData& map) override;
    void AdjustChartEventsForMode() override;
    std::unique_ptr<TouchReader> MakeTouchReader() override;
    int GetCoinBonusByDifficulty(DifficultMode difficulty) const override;

    float SightReach() const; // units to either side of the middle

private:
    void ShowFirstSteps();
};
