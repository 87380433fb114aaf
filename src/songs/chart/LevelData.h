#pragma once
#include "core/GameMode.h"
#include "engine/Asset.h"
#include "songs/chart/Chart.h"
#include <span>

struct NoteMappingData;

// How a song is played, as far as its notes depend on it.
struct ChartPlay {
    DifficultMode difficulty = DifficultMode::normal;
    GameMode gameMode = GameMode::FreePlay;
    bool isSwapCharacter = false; // the player sings what the chart gives to the opponent
};

// The chart of a song in a play: its notes as the stage, the difficulty and the player's settings change them.
class LevelData {
public:
    std::vector<BoxBaseData> boxes;         // what is played, in order of the start
    std::vector<BoxBaseData> boxesOriginal; // the same notes at the same places, as they stand in the chart
    TempoMap tempo;
    float offsetSpeed = 0; // of the notes, on top of the usual speed
    int numNote = 0;       // as many come into play

    // Takes the stage's own chart of this difficulty, or of the highest that it has; else that beside it, a downloaded one or the
    // game's. Without any, the tutorial's serves for our own songs. False, and no notes, when none can be read; the log names it.
    bool Init(const std::string& file, const ChartPlay& play, const std::vector<Asset<Chart>>& noteDatas = {},
              const NoteMappingData* noteMapping = nullptr);
    void Init(const Chart& chart, const ChartPlay& play = {}, const NoteMappingData* noteMapping = nullptr);

    // Again when the stage has changed its mapping in the play, so each step has to bear that. Notes that have come stay as they
    // are.
    void ProcessData(const NoteMappingData* noteMapping);
    void SetupNoteMainOrSub(); // again when the player has changed the setting

    float TimePerBeat() const { return 60.f / float(tempo.BpmByTime(0)); } // seconds, at the song's start

    // ---- What characters with voices of their own sing stands in a chart beside the song's.
    int averageBfMidi = 0, averageOpMidi = 0; // the mean pitches of the player's and the opponent's character

    // Whoever has a note in the song's chart sings what lies around it, so many of its beats before to so many after.
    void PrepareVoiceData(const LevelData& song, float beatsBefore, float beatsAfter);
    std::span<BoxBaseData> GetNextNote(float time); // those due by then that it has not given yet
    void SkipNoteToTime(float time);                // it goes on with those from there on
    void CaculateMidi();                            // where characters are tried out, the pitch chooses the lane

private:
    ChartPlay play;
    std::size_t playCursor = 0; // the next note to give
};
