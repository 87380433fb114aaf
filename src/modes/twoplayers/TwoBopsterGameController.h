#pragma once
#include "battle/GameController.h"
#include "modes/twoplayers/BopsterNoteBalance.h"

class TwoBopsterHealthBar;

// Two players face one another over one screen, each with the notes of one singer. Nobody loses health: the higher score wins.
class TwoBopsterGameController : public GameController {
public:
    // Of the player at the upper edge, whose notes rise.
    std::vector<Ref<SceneObject>> defaulBoxPos2;
    Ref<SceneObject> boxsContainer2, word2;
    std::vector<Ref<SceneObject>> turnedWords; // his too; at a keyboard both look from the same side

    void Describe(Fields& fields) override;
    void Start() override;
    void SetUpSides() override;
    int SideOf(const BoxBaseData& note) const override { return !notes.IsPlayerNote(note); }
    bool IsOpponentNote(const BoxBaseData&) const override { return false; }
    bool IsUnDying() const override { return true; }
    float GetBaseSpeed() const override { return GameConfig::TWO_BOPSTER_DEFAULT_BOX_SPEED; }
    float GetHighestSpeed() const override;
    std::unique_ptr<TouchReader> MakeTouchReader() override;
    void FitCamerasToScreen() override;
    void OnCameraSizeChanged(float from, float to) override;
    void AdjustChartEventsForMode() override;
    void PayHit(const BoxBase& note) override;
    void MissPressButton(int lane, int side) override;
    void PrepareGameResult(GameResult result) override;

    BopsterNoteBalance balance;

private:
    void BalanceNotes();
    TwoBopsterHealthBar& Bar() const;

    std::array<double, 2> points{}; // rounded only where they are shown
    std::array<int, 2> inARow{};    // notes hit since the last mistake, a held one as many as it counts
};
