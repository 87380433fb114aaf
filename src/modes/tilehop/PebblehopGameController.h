#pragma once
#include "battle/GameController.h"
#include "modes/tilehop/HopRoad.h"

class HopBall;

// A song as a road. The player's notes are platforms, on which his ball lands to the beat if he steers it there; the opponent
// sings his own by himself.
class PebblehopGameController : public GameController {
public:
    Ref<HopRoad> road;
    Ref<SceneObject> firstSteps; // until the player has got the knack

    void Describe(Fields& fields) override;
    void Update() override;
    void OnMapDataReady(MapData& map) override;
    void AdjustChartEventsForMode() override;
    std::unique_ptr<TouchReader> MakeTouchReader() override;
    void PlayTo(double time) override;
    void PauseGame() override;
    int GetCoinMultiplier() const override { return 1; }
    int GetCoinBonusByDifficulty(DifficultMode) const override { return GameConfig::NUM_COIN_BONUS_EACH_SONG_PEBBLEHOP; }

    void BeginAt(double time); // of the song; until then the ball waits where it is

private:
    HopBall& Ball() const;
    bool IsPlayingItself() const;
    void LoadNoteTheme();
    void SingOpponent();
    void MoveBall(double time);
    void Land(Platform& platform);
    void SingPlatform(const Platform& platform);
    void ShowBall();
    void ShowFirstSteps();

    std::vector<const BoxBaseData*> others, held; // the opponent's notes, and those that he is singing
    std::size_t next = 0, heard = 0;              // platform, and note of the opponent's
    std::optional<double> begin;                  // none: the song hasn't been started yet
    float sinceEnd = 0;                           // seconds, in which the ball goes its own way
};
