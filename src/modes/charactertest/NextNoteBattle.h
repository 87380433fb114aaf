#pragma once
#include "battle/GameController.h"

// A song that one finger plays note by note. The song waits for each note, jumps ahead if a note is touched long before its time,
// and leaves out rests. It can't be lost.
class NextNoteBattle : public GameController {
public:
    Ref<SceneObject> firstSteps; // instructions for new players
    bool isTempoFree = false;    // true: a touch anywhere on the screen hits the next note, and is never early or late

    void Describe(Fields& fields) override;
    void Update() override;
    void OnMapDataReady(MapData& map) override;
    void LoadNoteTimeDelayConfig() override { clock.delay = 0; } // no sound comes before a touch, so there is no delay
    std::unique_ptr<TouchReader> MakeTouchReader() override;
    std::unique_ptr<Hits> MakeHits() override;
    virtual void SingNote(const BoxBase& note); // called when the player has touched a note
    bool HasEarnedCoins() const override;       // false: the player has only drummed through the song, far ahead of its time

    BoxBase* NextNote() const;        // the note that the player has to touch next; none: no note is on its way
    void GoOnTo(const BoxBase& note); // moves the song on to a note that was touched

protected:
    // Keeps only the player's notes between these song times, one at a time. The song ends a second after the last one.
    void PlayPart(float from, float to);
    const BoxBaseData* NextInChart(double after) const;       // the player's first note after this song time; null: none is left
    const BoxBaseData& AsSung(const BoxBaseData& note) const; // the note as it stands in the chart, with its full length

private:
    void WaitForNote();
    void LeaveOutRest();
    void LeapTo(double time);
    void ShowFirstSteps();

    double lastNoteEnd = 0;    // song time in seconds at which the latest touched note ends
    double skippedSeconds = 0; // song time that early touches have left out
    float slide = 0;           // units that notes still have to glide after a jump
};
