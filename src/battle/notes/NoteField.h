#pragma once
#include "battle/notes/BoxBase.h"
#include "battle/notes/NoteFilter.h"

class Battle;
struct NoteMappingTemplate;

// The notes of the chart that are on their way, and the objects that show them.
class NoteField {
public:
    explicit NoteField(Battle& battle) : battle(battle) {}

    void Generate(); // sends out the notes of the chart that are due
    void Step();     // moves notes up to the clock's time, and hits or misses those whose moment has come
    void Place();    // puts the notes' objects where their notes are
    // Removes all notes and goes on after this time of the chart. isReplay: notes that were already played come again.
    void SeekTo(double time, bool isReplay);
    void PrewarmPools(); // makes all objects before the song starts
    void Clear();        // called before the next song

    bool HasPlayerNoteOnScreen(int side) const;
    bool HasMissedPlayerNote(int side) const; // a missed note of the player is still on its way

    bool IsPlayerNote(const BoxBaseData& note) const;   // respects sides that were swapped for this play
    bool IsOpponentNote(const BoxBaseData& note) const; // the note sings itself; false for all notes if two people play
    int SideOf(const BoxBaseData& note) const;          // index in Battle::sides: where the note travels
    bool IsMustTouch(const BoxBaseData& note) const;    // false: the note may pass without being missed
    bool IsToBeHit(const BoxBaseData& note) const;      // the player has to hit this note

    std::vector<BoxBase*> live;        // notes on their way, in the order in which they appeared
    std::array<NoteFilter, 2> filters; // by side

private:
    // Notes of one kind on one side of the battle are copies of the same template, and share a pool of objects.
    struct NoteKind {
        SceneObject* original; // the template
        int side = 0;
        auto operator<=>(const NoteKind&) const = default;
    };
    struct Pool {
        NoteKind kind;
        std::vector<BoxBase*> free; // objects that wait to be used again
    };
    SceneObject* PlainOf(const BoxBaseData& note) const;                 // the battle's template for usual notes
    const NoteMappingTemplate* SpecialOf(const BoxBaseData& note) const; // the stage's own templates; none: the note is usual
    SceneObject* OriginalOf(const BoxBaseData& note) const;              // the template that the note is made from
    bool IsOpponentShown(const BoxBaseData& note) const;
    bool IsSpecial(const BoxBaseData& note) const { return OriginalOf(note) != PlainOf(note); }
    void CutLastHold(const BoxBaseData& note, int side); // ends the last held note of the lane where this held note begins
    NoteKind KindOf(const BoxBaseData& note) const;
    Pool& PoolOf(const NoteKind& kind);
    BoxBase* Take(Pool& pool);
    void Grow(Pool& pool);
    void Release(BoxBase* note);

    Battle& battle;
    std::vector<Pool> pools;
    std::size_t nextInChart = 0;    // index of the next note to appear
    int generatedNoteCount = 0;     // notes of the chart that have appeared or were left out
    BoxBase* lastOfLane[2][4] = {}; // the player's latest notes, by side and lane
};
