#pragma once
#include "battle/GameController.h"

// A song that one finger plays note by note. The song waits for each note, jumps ahead if a note is touched long before its time,
// and leaves out rests. It can't be lost.
class NextNoteBattle : public GameController {
public:
    Ref<SceneObject> firstSteps; // instructions for new players
    bool isTempoFree = false;    // each touch is in time, and may be anywhere on the screen

    void Describe(Fields& fields) override;
    void Update() override;
    void OnMapDataReady(MapData& map) override;
    void LoadNoteTimeDelayConfig() override { clock.delay = 0; } // no sound comes before a touch, so there is no delay
    std::unique_ptr<TouchReader> MakeTouchReader() override;
    std::unique_ptr<Hits> MakeHits() override;
    virtual void SingNote(const BoxBase& note); // called when the player has touched a note
    bool HasEarnedCoins() const override;       // false: the player has only drummed through the song, far ahead of its time

    BoxBase* NextNote() const;        // none: no note is on its way
    void Follow(const BoxBase& note); // goes on to the note that a finger meant

protected:
    // Keeps only the player's notes between these times, one at a time. The song ends a second after the last one.
    void PlayPart(float from, float to);
    const BoxBaseData* NextInChart(double after) const;
    const BoxBaseData& AsSung(const BoxBaseData& note) const; // the note as it stands in the chart, with its full length

private:
    void WaitForNote();
    void LeaveOutRest();
    void LeapTo(double time);
    void ShowFirstSteps();

    double lastNoteEnd = 0; // song time in seconds
    double skippedSeconds = 0;
    float slide = 0; // units that notes still have to glide after a jump
};
