/*
 * Stages the closing show and makes the result wait for it. One of two battle events calls
 * Celebrate, which sorts the singers into those who cheer and those who have lost, and starts the
 * countdown behind IsOn. Update repeats the cheering and runs the countdown. The list of cheering
 * singers also serves as the mark that the show has begun.
 */
#include "battle/display/SongFinale.h"
#include "audio/AudioManager2.h"
#include "audio/MusicPlayer.h"
#include "battle/GameController.h"
#include "battle/MusicController.h"
#include "battle/ground/StageCamera.h"
#include "core/util/SoundEffects.h"
#include "engine/Scenes.h"
#include "engine/Time.h"
#include "engine/platform/Input.h"
#include "engine/sound/AudioSource.h"
#include "match/BopsterMatch.h"
#include "match/DataTransaction.h"
#include "songs/LevelController.h"
#include "songs/SongSeries.h"
#include "stage/MapData.h"
#include "stage/cast/Character.h"

COMPONENT(SongFinale, Component);

void SongFinale::Describe(Fields& fields) { fields(FIELD(spotlight))(FIELD(confetti))(FIELD(secondsToResult)); }

void SongFinale::Start() {
    GameController& battle = *GameController::THIS;
    // After a victory the show starts with the stage's closing scenes. After a defeat it waits for the result, since the player
    // may still go on.
    battle.animations.onStarted.Add(this, [this, &battle] {
        if (battle.gameState == GameController::PRE_GAME_OVER) Celebrate(true);
    });
    battle.flow.onSongEnded.Add(this, [this, &battle] {
        Celebrate(DataTransaction::Instance()->IsWin());
        const Ref<AudioSource>& song = battle.musicController->musicPlayer->instrumentalSource;
        // The instrumental goes on as temporary music, even if Celebrate had already run and
        // returned at once.
        if (song && song->clip) AudioManager2::Instance()->PlayBGMusicTemp(song->clip, true);
    });
}

void SongFinale::Update() {
    // This comes before the test of IsOn, so the singers go on cheering after the countdown is
    // over.
    for (auto& singer : cheering)
        if (singer && singer->IsIdle()) singer->PlayAnimationByName("Hey");
    if (!IsOn()) return;
    secondsLeft -= Time::dt;
    // With 2.4 seconds in total, a press counts once less than 2.1 are left.
    bool isLastNoteOver = secondsLeft < secondsToResult - 0.3f; // touches may still be meant for the last note
    if (isLastNoteOver && Input::IsContinuePressed()) secondsLeft = 0;
}

void SongFinale::Celebrate(bool isWon) {
    // A show that began with the closing scenes isn't started again when the song ends.
    if (!cheering.empty()) return;
    MapData& map = *GameController::THIS->mapData;
    bool isOpponentsWin = !isWon;
    auto& match = DataTransaction::Instance()->twoBopsterGamePlay;
    // In a match the result replaces the argument: the first player's win gives true and false,
    // the second's false and true.
    if (match) { // after a draw, both have won
        isWon = match->Result() != TwoPlayerResult::SecondPlayerWin;
        isOpponentsWin = match->Result() != TwoPlayerResult::FirstPlayerWin;
    }
    bool areFriends = isWon && SongSeries::ins->IsClearWeek(); // with the week cleared, the opponent joins the band
    secondsLeft = secondsToResult;
    SoundEffects::Play("applause");
    GameController::THIS->stageCamera->SetCameraZoom(1, 0.6f); // both singers are in view
    for (auto& [singer, isWinner] : {std::pair(map.CurrentMyPlayer(), isWon), std::pair(map.CurrentOpPlayer(), isOpponentsWin)}) {
        if (!singer) continue;
        if (isWinner) PutLightOn(*singer, isWon != isOpponentsWin);
        if (isWinner || areFriends) {
            cheering.push_back(singer);
            continue;
        }
        GameController::THIS->musicController->Remove(singer->object); // otherwise the loser would dance on
        singer->PlayAnimationByName("Lose");
        singer->SetColor({0.75f, 0.75f, 0.9f, 1, 0.4f});
    }
    // Added even if there is no such singer, so the list isn't empty after a victory. That is why
    // the loops test each entry.
    if (isWon) cheering.push_back(map.CurrentGirlFriendPlayer());
    for (auto& singer : cheering)
        if (singer) singer->PlayAnimationByName("Hey"); // even if the last note still sounds
    // A match gets confetti whoever has won.
    if ((isWon || match) && confetti) {
        SceneObject* falling = confetti->Clone(object);
        falling->at.y = GameController::THIS->baseMainCameraSize + 0.4f; // from above the screen
        falling->SetActive(true);
    }
}

void SongFinale::PutLightOn(Character& winner, bool isAlone) {
    if (!spotlight) return;
    SceneObject* light = spotlight->Clone(winner.object->Parent());
    if (SceneObject* dark = light->Find("Dark")) dark->SetActive(isAlone);
    StageLoader::SetLayerExceptSkipped(*light, "Map");
    // Taking the winner's own index puts the light directly behind them.
    light->SetSiblingIndex(winner.object->SiblingIndex());
    light->SetWorldAt(winner.GetFootPosition());
}

void SongFinale::TakeStageAlong() {
    std::vector<Ref<SceneObject>> taken{GameController::THIS->background, object};
    for (auto& thing : taken) Scenes::Keep(thing.Get());
    // The handler needs its own copy of the list, as it runs after this method has returned. By
    // then a thing may be gone, hence the test.
    Scenes::onLoaded.Add(this, [taken](const std::string&) {
        for (auto& thing : taken)
            if (thing) thing->SetParent(Scenes::Root());
    });
}
