#pragma once
#include "battle/touch/BattleTouch.h"
#include <array>

class BoxBase;
class Battle;

// Turns touches into presses, holds and releases of notes. Each touch is handled at its own song time, however long the frame is.
// This class reads four lanes; modes of play override how fingers find lanes and notes.
class TouchReader {
public:
    explicit TouchReader(Battle& battle);
    virtual ~TouchReader() = default;

    virtual void Handle(const BattleTouch& touch);
    virtual void Hold();  // holds notes under the fingers up to the clock's time; called at each touch and at the end of a frame
    virtual void Clear(); // called when the song jumps to another time

    virtual Vec PlaceOn(int side, int lane) const;    // where a finger would touch this lane
    virtual int SideOfArrowKeys() const { return 0; } // keys D, F, J and K always belong to side 0

protected:
    virtual Vec PlaceMeantBy(Vec at) const { return at; } // the place on the lanes that a finger at `at` means
    virtual bool IsPressLine(Vec at) const;               // false: a finger there can hold notes, but not press them
    virtual int SideAt(Vec) const { return 0; }           // index in Battle::sides
    virtual bool AllowLaneSlide() const { return true; }  // true: a finger that slides into another lane presses it

    enum Wanted : int {
        UNTOUCHED,
        HELD,
        PLAYED // long notes that were hit, also after they were let go, and all notes that have played themselves
    };
    static bool IsWanted(const BoxBase& note, Wanted wanted);
    // Fills `reached` with the wanted notes of the player exactly under a finger, or else with the first one close to it.
    virtual void FindNotes(Vec at, Wanted wanted);

    Battle& battle;
    std::vector<BoxBase*> reached; // the result of FindNotes

private:
    struct Finger {
        bool isDown = false;
        bool isKeptAway = false; // an object like an OnTapSprite keeps the finger from notes, until it slides off that object
        Vec at;
        int lastLane = -1; // the lane that the finger has pressed last; -1: none
    };
    int LaneAt(Vec at) const;
    void Press(Finger& finger, bool isSlide);
    void PressNothing(const Finger& finger, bool isSlide);
    bool CatchItem(const Finger& finger); // true: the finger has caught a lucky item
    void HoldNotes(Finger& finger);
    bool HasSlidIntoLane(const Finger& finger) const;

    std::array<Finger, TouchSource::FINGERS> fingers;
    std::vector<BoxBase*> held, heldBefore; // notes under fingers in the present and in the last call of Hold
    struct Hand {                           // all fingers that play one side's notes
        double lastHit = -1;                // song time at which a note was last pressed
        int crossed = 0;                    // lanes into which fingers have slid since the last hit
    };
    std::array<Hand, 2> hands; // by side
};
