#pragma once
#include "battle/notes/BoxBase.h"
#include "battle/notes/NoteFilter.h"

class Battle;
struct NoteMappingTemplate;

// The notes of a play: those of the chart that are on their way, and objects that wait to be used again.
class NoteField {
public:
    explicit NoteField(Battle& battle) : battle(battle) {}

    void Generate(); // sends out the notes of the chart that are due
    void Step();     // moves, hits and misses notes, up to the clock's time
    void Place();    // puts the objects where their notes are
    // Removes all notes and goes on after this time of the chart. isReplay: notes that were already played come again.
    void SeekTo(double time, bool isReplay);
    void PrewarmPools(); // makes all objects before the song starts
    void Clear();        // called before the next song

    bool HasPlayerNoteOnScreen(int side) const;
    bool HasMissedPlayerNote(int side) const; // a note will count as missed, since it can no longer be touched

    bool IsPlayerNote(const BoxBaseData& note) const;   // respects sides that were swapped for this play
    bool IsOpponentNote(const BoxBaseData& note) const; // the note sings itself; false for both of two players
    int SideOf(const BoxBaseData& note) const;          // index in Battle::sides: where the note travels
    bool IsMustTouch(const BoxBaseData& note) const;    // false: the note may pass without being missed
    bool IsToBeHit(const BoxBaseData& note) const;      // the player has to hit this note

    std::vector<BoxBase*> live;        // in the order in which they appeared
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
    const NoteMappingTemplate* SpecialOf(const BoxBaseData& note) const; // the stage's own template for a special note, or none
    SceneObject* OriginalOf(const BoxBaseData& note) const;
    bool IsOpponentShown(const BoxBaseData& note) const;
    bool IsSpecial(const BoxBaseData& note) const { return OriginalOf(note) != PlainOf(note); }
    void CutLastHold(const BoxBaseData& note, int side);
    NoteSource SourceOf(const BoxBaseData& note) const;
    Pool& PoolOf(const NoteSource& source);
    BoxBase* Take(Pool& pool);
    void Grow(Pool& pool);
    void Release(BoxBase* note);

    // For each source, the largest number of its notes at a time, if each stays for so many seconds after its end.
    using Need = std::function<NoteSource(const BoxBaseData&)>;
    std::map<NoteSource, std::size_t> MostAtOnce(float seconds, const Need& need) const;

    Battle& battle;
    std::vector<Pool> pools;
    std::size_t nextInChart = 0;
    int generatedNoteCount = 0;     // notes of the chart that have appeared or were left out
    BoxBase* lastOfLane[2][4] = {}; // the player's latest notes, by side and lane
};
