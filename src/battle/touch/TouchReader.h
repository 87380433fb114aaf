#pragma once
#include "battle/touch/BattleTouch.h"
#include <array>

class BoxBase;
class GameController;

// Turns fingers into presses, holds and releases of notes. It is asked at the very moment of a touch: the notes lie then where
// they lay when the finger came down, however long the frame is. This one reads four lanes on the lower half of the screen, or on
// all of it. Other hands say which lane a finger means, which notes it reaches, or read touches in a way of their own.
class TouchReader {
public:
    explicit TouchReader(GameController& battle);
    virtual ~TouchReader() = default;

    virtual void Handle(const BattleTouch& touch);
    virtual void Hold();  // at the end of a frame: what lies under fingers that rest
    virtual void Clear(); // the song goes on from another place

    virtual Vec PlaceOn(int side, int lane) const;    // where a finger comes down that means this lane
    virtual int SideOfArrowKeys() const { return 0; } // D, F, J and K are always the first side's

protected:
    virtual Vec Meant(Vec at) const { return at; } // where on the lanes a finger counts that is there
    virtual bool IsPressLine(Vec at) const;        // a finger on the upper half only holds, unless the notes arrive there
    virtual int SideAt(Vec) const { return 0; }
    virtual bool AllowLaneSlide() const { return true; } // a finger that slides into another lane presses it

    enum Wanted : int { UNTOUCHED, HELD, LET_GO };
    static bool IsWanted(const BoxBase& note, Wanted wanted);
    virtual void FindNotes(Vec at, Wanted wanted); // those of the player that a finger reaches, into `reached`

    GameController& battle;
    std::vector<BoxBase*> reached;

private:
    struct Finger {
        bool isDown = false;
        bool isKeptAway = false; // by something else that it is on, until it slides off
        Vec at;
        int lane = -1; // that it pressed last
    };
    int LaneAt(Vec at) const;
    void Press(Finger& finger, bool isSlide);
    void PressNothing(const Finger& finger, bool isSlide);
    bool CatchItem(const Finger& finger);
    void HoldNotes(Finger& finger);
    bool HasSlid(const Finger& finger) const; // into another lane

    std::array<Finger, TouchSource::FINGERS> fingers;
    std::vector<BoxBase*> held, heldBefore;
    struct Hand {            // of a side's player
        double lastHit = -1; // when a note was pressed
        int crossed = 0;     // lanes that fingers have slid into since then, without another hit
    };
    std::array<Hand, 2> hands; // by side
};
