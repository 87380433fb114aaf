#pragma once
#include "core/GameMode.h"
#include "engine/Asset.h"
#include "songs/chart/Chart.h"
#include <span>

struct NoteMappingData;

// The choices for a play that change the notes of its song.
struct ChartPlay {
    DifficultMode difficulty = DifficultMode::normal;
    GameMode gameMode = GameMode::FreePlay;
    bool isSwapCharacter = false; // the player sings the opponent's notes
};

// The chart of a song in a play: its notes as the stage, the difficulty and the player's settings change them.
class LevelData {
public:
    std::vector<BoxBaseData> boxes;         // the notes to play, ordered by start time
    std::vector<BoxBaseData> boxesOriginal; // for each of `boxes`, the note as the chart has it
    TempoMap tempo;
    float offsetSpeed = 0; // added to the usual speed of notes
    int numNote = 0;       // no more notes than this appear in a play

    // Reads the chart. The first place that has one counts: `noteDatas`, the stage's charts by difficulty; the bundle of the
    // stage; the data folder; the built-in charts; for built-in songs, the tutorial's chart. False if no chart can be read: then
    // there are no notes, and the log names the missing file.
    bool Init(const std::string& file, const ChartPlay& play, const std::vector<Asset<Chart>>& noteDatas = {},
              const NoteMappingData* noteMapping = nullptr);
    void Init(const Chart& chart, const ChartPlay& play = {}, const NoteMappingData* noteMapping = nullptr);

    // Applies the stage's mapping and the player's settings to the notes. Is called again when a stage changes its mapping during
    // a play; notes that are on the screen or have been played stay as they are.
    void ProcessData(const NoteMappingData* noteMapping);
    void SetupNoteMainOrSub(); // call when the player has changed the setting for effects of simultaneous notes

    float TimePerBeat() const { return 60.f / float(tempo.BpmByTime(0)); } // seconds, by the tempo at the song's start

    // ---- For voice charts: a second chart of a song, with the pitches that characters with voices of their own sing
    int averageBfMidi = 0, averageOpMidi = 0; // mean pitch of the player's and of the opponent's character

    // Decides for each voice note who sings it: the characters that have notes in the song's own chart, `song`, around that time.
    void PrepareVoiceData(const LevelData& song, float beatsBefore, float beatsAfter);
    std::span<BoxBaseData> GetNextNote(float time); // voice notes that have become due since the last call
    void SkipNoteToTime(float time);                // the next call of GetNextNote begins with notes from `time` on
    void CaculateMidi();                            // sets lanes by pitch, for screens in which characters are tried out

private:
    ChartPlay play;
    std::size_t playCursor = 0; // index of the first note that GetNextNote hasn't returned yet
};
