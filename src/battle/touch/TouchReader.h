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
    virtual void Hold();  // called at the end of a frame: holds notes under resting fingers
    virtual void Clear(); // called when the song jumps to another time

    virtual Vec PlaceOn(int side, int lane) const;    // where a finger would touch this lane
    virtual int SideOfArrowKeys() const { return 0; } // keys D, F, J and K always belong to side 0

protected:
    virtual Vec Meant(Vec at) const { return at; } // the place on the lanes that a finger at `at` means
    virtual bool IsPressLine(Vec at) const;        // false: the finger only holds notes
    virtual int SideAt(Vec) const { return 0; }
    virtual bool AllowLaneSlide() const { return true; } // true: a finger that slides into another lane presses it

    enum Wanted : int { UNTOUCHED, HELD, LET_GO };
    static bool IsWanted(const BoxBase& note, Wanted wanted);
    virtual void FindNotes(Vec at, Wanted wanted); // puts the player's notes that a finger reaches into `reached`

    Battle& battle;
    std::vector<BoxBase*> reached;

private:
    struct Finger {
        bool isDown = false;
        bool isKeptAway = false; // the finger is on an object that keeps it from notes, until it slides off
        Vec at;
        int lastLane = -1;
    };
    int LaneAt(Vec at) const;
    void Press(Finger& finger, bool isSlide);
    void PressNothing(const Finger& finger, bool isSlide);
    bool CatchItem(const Finger& finger);
    void HoldNotes(Finger& finger);
    bool HasSlid(const Finger& finger) const; // true: into another lane

    std::array<Finger, TouchSource::FINGERS> fingers;
    std::vector<BoxBase*> held, heldBefore;
    struct Hand {            // of one side's player
        double lastHit = -1; // song time at which a note was last pressed
        int crossed = 0;     // lanes into which fingers have slid since then without a hit
    };
    std::array<Hand, 2> hands; // by side
};
