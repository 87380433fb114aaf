#include "menus/result/GameResultSceneController.h"
#include "audio/AudioManager2.h"
#include "engine/Scenes.h"
#include "flow/SongExits.h"
#include "match/DataTransaction.h"
#include "songs/LevelController.h"
#include "stage/MapData.h"

COMPONENT(GameResultSceneController, SceneController);

void GameResultSceneController::Describe(Fields& fields) {
    fields(FIELD(gGameResult))(FIELD(gWeekClear))(FIELD(stage));
    fields.Command("OnBtnNextClick", &GameResultSceneController::OnBtnNextClick)
        .Command("OnBtnClearWeekClick", &GameResultSceneController::OnBtnClearWeekClick);
}
void GameResultSceneController::Wake() {
    SceneController::Wake();
    ins = this;
}
void GameResultSceneController::Start() {
    SceneController::Start();
    if (!Scenes::Find<MapData>()) SetShown(stage, true);
    gGameResult->SetActive(true);
}

bool GameResultSceneController::Leave() {
    if (std::exchange(isLeft, true)) return false;
    AudioManager2::Instance()->StopBGM();
    return true;
}
void GameResultSceneController::OnBtnNextClick() {
    if (isLeft) return;
    if (!LevelController::ins->IsClearWeek()) return NextLevel();
    if (!gWeekClear) return OnBtnClearWeekClick();
    gWeekClear->SetActive(true);
    gGameResult->SetActive(false);
}
void GameResultSceneController::OnBtnClearWeekClick() {
    if (isLeft) return;
    LevelController::ins->ClearWeek();
    NextLevel();
}
void GameResultSceneController::NextLevel() {
    if (Leave()) SongExits::GoOn(*this);
}
void GameResultSceneController::ReplayLevel() {
    if (Leave())
        SongExits::OpenAgain(*this, LevelController::ins->ReplaySong(std::exchange(DataTransaction::Instance()->songScore, 0)));
}
void GameResultSceneController::OnBtnHomeClick() {
    if (Leave()) SongExits::OpenMenu(*this);
}
