#pragma once
#include "battle/GameController.h"
#include "modes/tilehop/HopRoad.h"

class HopBall;

// A song as a road. The player steers a ball that has to land on platforms, which are the player's notes. The opponent's notes
// are sung without the player.
class PebblehopGameController : public GameController {
public:
    Ref<HopRoad> road;
    Ref<SceneObject> firstSteps; // instructions for new players

    void Describe(Fields& fields) override;
    void Update() override;
    void OnMapDataReady(MapData& map) override;
    void AdjustChartEventsForMode() override;
    std::unique_ptr<TouchReader> MakeTouchReader() override;
    void PlayTo(double time) override;
    void PauseGame() override;

    void BeginAt(double time); // the ball starts at this song time; until then it waits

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

    std::vector<const BoxBaseData*> opponentNotes, heldOpponentNotes;
    std::size_t nextPlatform = 0, nextOpponentNote = 0; // indices in road->platforms and opponentNotes
    std::optional<double> begin;                        // song time at which the ball starts; none: the song hasn't started
    float sinceEnd = 0;                                 // seconds since the end of the song or a defeat
};
