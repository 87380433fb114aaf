#pragma once
#include "battle/GameController.h"
#include "modes/shooting/GunController.h"

// The player's notes are targets. A finger moves a sight along their line, and a toy shoots all notes that the sight covers.
class ShottingGameController : public GameController {
public:
    Ref<SceneObject> gunContainerTrans; // parent of the toy, which is hidden with it
    Ref<SceneObject> firstSteps;        // instructions for new players
    Ref<GunController> gun;             // the toy; may be missing

    void Describe(Fields& fields) override;
    void Update() override;
    void SetUpSides() override;
    Routine LoadSongMap() override;
    void OnMapDataReady(MapData& map) override;
    void AdjustChartEventsForMode() override;
    std::unique_ptr<TouchReader> MakeTouchReader() override;

    float SightReach() const; // units that the sight can move from the middle to either side

private:
    void ShowFirstSteps();
};
