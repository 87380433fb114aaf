#pragma once
#include "battle/notes/BoxBase.h"
#include "battle/notes/NoteFilter.h"

class GameController;
struct NoteMappingTemplate;

// The notes of a play: which of the chart's are on their way, and the objects that wait to be used again.
class NoteField {
public:
    explicit NoteField(GameController& battle) : battle(battle) {}

    void Generate(); // whatever of the chart is due
    void Step();     // what becomes of them at the clock's moment
    void Place();    // where they are seen
    // All go; the next ones are those that begin after this time of the chart, in a replay also those that have been played.
    void SeekTo(double time, bool isReplay);
    void PrewarmPools(); // so that nothing has to be made in the play
    void Clear();        // another song follows

    bool HasPlayerNoteOnScreen(int side) const;
    bool HasMissedPlayerNote(int side) const; // it is too late for one that will count as missed

    bool IsPlayerNote(const BoxBaseData& note) const; // in this play, in which the sides may be swapped
    bool IsMustTouch(const BoxBaseData& note) const;  // else it may pass

    std::vector<BoxBase*> live;        // in the order in which they came
    std::array<NoteFilter, 2> filters; // by side

private:
    struct NoteSource {
        SceneObject* original;
        int side = 0;
        auto operator<=>(const NoteSource&) const = default;
    };
    struct Pool {
        NoteSource source;
        std::vector<BoxBase*> free;
    };
    SceneObject* PlainOf(const BoxBaseData& note) const;
    const NoteMappingTemplate* SpecialOf(const BoxBaseData& note) const; // one of the stage's own, for a special note
    SceneObject* OriginalOf(const BoxBaseData& note) const;
    bool IsOpponentShown(const BoxBaseData& note) const;
    bool IsSpecial(const BoxBaseData& note) const { return OriginalOf(note) != PlainOf(note); }
    void CutLastHold(const BoxBaseData& note, int side);
    NoteSource SourceOf(const BoxBaseData& note) const;
    Pool& PoolOf(const NoteSource& source);
    BoxBase* Take(Pool& pool);
    void Grow(Pool& pool);
    void Release(BoxBase* note);

    // By what the notes need of these: how many there are at once, if each stays for so many seconds after its end.
    using Need = std::function<NoteSource(const BoxBaseData&)>;
    std::map<NoteSource, std::size_t> MostAtOnce(float seconds, const Need& need) const;

    GameController& battle;
    std::vector<Pool> pools;
    std::size_t next = 0;           // of the chart
    int generatedNoteCount = 0;     // that have come so far, with those that were left out
    BoxBase* lastOfLane[2][4] = {}; // by side, of those that are played
};
