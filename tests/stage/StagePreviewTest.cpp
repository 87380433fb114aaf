/*
 * Opens the stage preview directly, with no battle behind it, for each song of the catalogue and
 * checks that its map, charts, camera, clock and singers are in place. Each song runs for three
 * seconds of game time before anything is looked at. A second test checks that scenery is fitted
 * to the left edge of the screen.
 */
#include "stage/StagePreview.h"
#include "battle/SongTest.h"
#include "engine/Time.h"
#include "engine/draw/Animator.h"
#include "engine/draw/Camera.h"
#include "songs/Catalogue.h"
#include "stage/BPMTick.h"
#include "stage/MapData.h"
#include "stage/cast/Character.h"
#include "stage/scenery/SceneryPlace.h"

TEST_F(SongTest, AStageIsShownWithoutABattle) {
    for (const SongRef& song : SongList(Catalogue::ins->listAllSong)) { // copied, since a new day makes the list anew
        SCOPED_TRACE(song->id);
        ASSERT_TRUE(DirectPlay::Open(song->id, "normal", "StagePreview"));
        double opened = Time::game;
        for (int frame = 0; frame < 180; frame++) Engine::Step(1. / 60);
        auto* preview = Scenes::Find<StagePreview>();
        ASSERT_TRUE(preview && preview->mapData);
        EXPECT_FALSE(GameController::THIS);
        EXPECT_EQ(preview->mapData->noteDatas, Resources::Template("maps/" + song->id)->Get<MapData>()->noteDatas);
        EXPECT_NO_THROW(Camera::Of(*preview->mapData->object));
        // Three seconds at 120 bpm are 6 beats, so beatIndex should be near 7. The tolerance lets
        // it be one beat off.
        EXPECT_NEAR(preview->clock->beatIndex, 1 + (Time::game - opened) * song->bpm / 60, 1.1);
        for (auto& singer : {preview->mapData->myPlayer, preview->mapData->opPlayer})
            EXPECT_NE(singer->animator->GetFloat("IdleSpeed"), 1) << "a singer has not been told of the tempo";
    }
}

TEST_F(SongTest, SceneryFitsTheScreensLeftEdge) {
    ASSERT_TRUE(DirectPlay::Open("tutorial", "normal", "StagePreview"));
    Engine::Step(0.01);
    auto* curtain = new SceneObject("Curtain", Scenes::Root());
    auto* edge = new SceneObject("Edge", curtain);
    edge->at.x = -2;
    auto* fit = curtain->Add<FitLeftPointToScreen>();
    fit->leftPoint = edge;
    Engine::Step(0.01);
    // The edge starts at x -2 and has to end at -2.8125 in the world.
    EXPECT_NEAR(edge->WorldAt().x, -5.625f / 2, 1e-4);
}
