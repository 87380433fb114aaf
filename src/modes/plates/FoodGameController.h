#pragma once
#include "battle/GameController.h"
#include "stage/Food.h"

class AudioClip;
class Character;
class Disk;
class SpriteRenderer;

// A series of short battles at a table. Under each covered plate hides an opponent with half a minute of a song. Players who hold
// out get a dish. Only eating restores health, and the series ends when none is left.
class FoodGameController : public GameController {
public:
    std::vector<Ref<Disk>> disks; // plates on the table, in the order in which they get their first songs
    Ref<Character> defaultPlayer; // the guest at the table, who sings and eats
    Ref<SceneObject> opponentPlace;
    Ref<SpriteRenderer> bite;                 // a dish that flies to the guest
    Ref<SceneObject> waiting;                 // shown at the guest's place between songs
    Ref<SceneObject> videoPlayerEat;          // animation of the guest eating
    Ref<SceneObject> videoPlayerEndGame;      // animation of the guest who has no health left
    std::vector<Asset<Food>> listFoodDefault; // dishes for opponents whose stage names none
    Asset<AudioClip> music;                   // played between songs
    Ref<SceneObject> liftHint, eatHint;

    void Describe(Fields& fields) override;
    void DebugNextGame(int place) override; // plays the song at this place of the list under the next covered plate

    // The food whose colour is closest to the opponent's; a random one if the opponent has no colour.
    static Asset<Food> GetFood(const std::vector<Asset<Food>>& foods, const Character& opponent);

protected:
    void initGame() override;
    void OnMapDataReady(MapData& map) override;
    DamageRules UsualDamage() const override;
    void ResetHealth() override;
    void PreGameOver() override;
    // A song of the meal always counts as won, so that menus don't offer help after a defeat, and earns nothing by itself.
    GameResult JudgeResult(GameResult) override { return GameResult::WIN; }
    void GrantResult() override {}
    void OnSongWon() override;

private:
    Routine PlayStartAnimationsRoutine();
    void DealDisk(Disk& disk);
    SongRef PickSongForDisk();
    void OnDiskClick(Disk& disk);
    void OpenDisk(Disk& disk);
    Routine EnsureSongMapRoutine(SongRef next);
    void CloseEmptyDisk(const std::string& reason);
    void BringOpponent();
    Routine ServeRoutine();
    void EatFood(Disk& disk);
    Routine PlayEatRoutine(Ref<Disk> disk);
    int GetFoodHealth() const;
    void Rest();
    void ShowGuest(const Ref<SceneObject>& pose);

    SongList songPool;      // songs that no plate has had yet; once it is empty, all songs return
    int dealtSongCount = 0; // songs that plates have been given
    Ref<Disk> currentDisk;  // the plate whose song is being loaded or played
    Ref<Character> opponent;
    bool isTableReady = false; // false: plates ignore touches while something moves at the table
};
