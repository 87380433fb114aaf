#pragma once
#include "battle/GameController.h"

// A song that one finger plays note by note, and that follows it: it waits for each note, leaps to one that is touched long
// before its time, and leaves out the rests. Nobody can lose it.
class NextNoteBattle : public GameController {
public:
    Ref<SceneObject> firstSteps; // until the player has got the knack
    bool isTempoFree = false;    // each touch is in time, and may be anywhere on the screen

    void Describe(Fields& fields) override;
    void Update() override;
    void OnMapDataReady(MapData& map) override;
    void LoadNoteTimeDelayConfig() override { clock.delay = 0; } // nothing is heard before a touch
    std::unique_ptr<TouchReader> MakeTouchReader() override;
    std::unique_ptr<Hits> MakeHits() override;
    virtual void SingNote(const BoxBase& note); // it has been touched
    int CalculateCoinBonus() const override;
    int GetCoinBonusByDifficulty(DifficultMode) const override { return GameConfig::NUM_COIN_BONUS_EACH_SONG_CHARACTER_TEST; }
    int GetCoinMultiplier() const override { return 1; }

    BoxBase* NextNote() const;        // none: none is on its way
    void Follow(const BoxBase& note); // a finger has meant it

protected:
    // Of the chart only what the player sings from here to there, one note at a time. A second after the last one the song ends.
    void PlayPart(float from, float to);
    const BoxBaseData* NextInChart(double after) const;
    const BoxBaseData& AsSung(const BoxBaseData& note) const; // as it stands in the chart

private:
    void WaitForNote();
    void LeaveOutRest();
    void LeapTo(double time);
    void ShowFirstSteps();

    double lastEnd = 0; // seconds of the song, of the last note
    double leapt = 0;   // seconds that the player hasn't waited for
    float slide = 0;    // units that the notes still have to go after a leap
};
