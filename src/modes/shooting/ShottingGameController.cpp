/*
 * Adapts the usual game to aiming with a toy. MakeTouchReader supplies a Sight, whose x Update
 * passes on to the toy in each frame. The toy is made anew when a song's stage is ready, and gun
 * stays null if that fails, so its uses are guarded.
 */
#include "modes/shooting/ShottingGameController.h"
#include "battle/MusicController.h"
#include "core/storage/StoredValue.h"
#include "engine/Resources.h"
#include "modes/shooting/Sight.h"
#include "modes/shooting/Targets.h"
#include "songs/CurrentPlay.h"
#include "stage/MapData.h"

COMPONENT(ShottingGameController, GameController);

void ShottingGameController::Describe(Fields& fields) {
    GameController::Describe(fields);
    fields(FIELD(gunContainerTrans))(FIELD(firstSteps));
}

void ShottingGameController::SetUpSides() {
    GameController::SetUpSides();
    // The base class has to fill sides first.
    sides[0].rowHeight = GameConfig::SHOTTING_GAME_LINE_POS_Y;
}

std::unique_ptr<TouchReader> ShottingGameController::MakeTouchReader() { return std::make_unique<Sight>(*this); }

Routine ShottingGameController::LoadSongMap() {
    auto toy = Resources::PrepareTemplate(GunController::Chosen()); // reads it in the background, while the stage comes
    co_await GameController::LoadSongMap();
}

// Called before the stage's and the player's own splashes replace the toy's.
void ShottingGameController::OnMapDataReady(MapData&) {
    if (gun) gun->object->DestroyNow(); // toy of the last song in this scene
    gun = GunController::Place(gunContainerTrans.Get());
    if (gun) touchEffectPrefab = gun->splash;
}

void ShottingGameController::AdjustChartEventsForMode() {
    LeaveOutOfReach(musicController->levelData.boxes, [this](const BoxBaseData& note) { return notes.IsToBeHit(note); });
}

float ShottingGameController::SightReach() const {
    const std::vector<float>& lanes = sides[0].laneX;
    // Covers at least half the camera size, and more if the last lane lies further out: a size of
    // 5 with a last lane at 3 gives 3, not 2.5.
    return std::max(baseMainCameraSize / 2, lanes.empty() ? 0 : lanes.back());
}

void ShottingGameController::Update() {
    GameController::Update();
    // The cast holds because MakeTouchReader creates nothing but a Sight.
    if (gun && song) gun->Aim(static_cast<Sight&>(*touchReader).x, CameraScaleRatio());
    ShowFirstSteps();
}

void ShottingGameController::ShowFirstSteps() {
    constexpr int ENOUGH = 4; // hits in a row after which the instructions don't return
    static const StoredValue<bool> isKnown{"shooting_is_known", false};
    if (!firstSteps || isKnown()) return SetShown(firstSteps, false);
    firstSteps->SetActive(gameState == PREPARING || gameState == PLAYING);
    // Hits by the bot don't count, since they don't show that the player has understood.
    if (Score().longestCombo >= ENOUGH && !CurrentPlay::ins->choices().isBotPlay) isKnown.Set(true);
}
