#pragma once
#include "battle/GameController.h"
#include "stage/Food.h"

class AudioClip;
class Character;
class Disk;
class SpriteRenderer;

// A run of short battles for one's supper. Under each covered plate hides an opponent with half a minute of a song; whoever holds
// out gets a dish. Hits heal nothing here, only eating does, and the run lasts as long as there is strength.
class FoodGameController : public GameController {
public:
    std::vector<Ref<Disk>> disks;        // in the order in which they are dealt
    Ref<Character> defaultPlayer;        // the guest, who sings and eats
    Ref<SceneObject> opponentPlace;      // where whoever was under a cover sings
    Ref<SpriteRenderer> bite;            // a dish on its way to the guest
    Ref<SceneObject> waiting;            // stands in the guest's place between the songs
    Ref<SceneObject> videoPlayerEat;     // a short scene in the guest's place
    Ref<SceneObject> videoPlayerEndGame; // the same, when his strength is gone
    std::vector<Asset<Food>> listFoodDefault;
    Asset<AudioClip> music;             // between the songs
    Ref<SceneObject> liftHint, eatHint; // what to do first, and then

    void Describe(Fields& fields) override;
    void DebugNextGame(int place) override; // under the next cover that is lifted

    // The food whose colour is the nearest to the opponent's; any of them if he has none.
    static Asset<Food> GetFood(const std::vector<Asset<Food>>& foods, const Character& opponent);

protected:
    void initGame() override;
    void OnMapDataReady(MapData& map) override;
    DamageRules UsualDamage() const override;
    void ResetHealth() override;
    void PreGameOver() override;
    void PrepareGameResult(GameResult result) override;
    void OnSongWon() override;

private:
    Routine PlayStartAnimationsRoutine();
    void DealDisk(Disk& disk);
    SongRef PickSongForDisk();
    void OnDiskClick(Disk& disk);
    void OpenDisk(Disk& disk);
    Routine EnsureSongMapRoutine(SongRef next);
    void CloseEmptyDisk(const std::string& reason);
    Routine ServeRoutine();
    void EatFood(Disk& disk);
    Routine PlayEatRoutine(Ref<Disk> disk);
    int GetFoodHealth() const;
    void Rest();
    void ShowGuest(const Ref<SceneObject>& pose);

    SongList songPool; // not dealt yet
    int dealtSongCount = 0;
    Ref<Disk> currentDisk; // whose song is loaded or played
    Ref<Character> opponent;
    bool isTableReady = false; // no short scene is shown there
};
