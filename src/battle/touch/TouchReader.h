#pragma once
#include "battle/touch/BattleTouch.h"
#include <array>

class BoxBase;
class GameController;

// Turns fingers into presses, holds and releases of notes. It is asked at the very moment of a touch: the notes lie then where
// they lay when the finger came down, however long the frame is. This one reads four lanes on the lower half of the screen; modes
// with other hands bring their own.
class TouchReader {
public:
    explicit TouchReader(GameController& battle);
    virtual ~TouchReader() = default;

    void Handle(const BattleTouch& touch);
    void Hold();  // at the end of a frame: what lies under fingers that rest
    void Clear(); // the song goes on from another place

    virtual Vec PlaceOn(int side, int lane) const; // where a finger comes down that means this lane

protected:
    virtual bool IsPressLine(Vec at) const { return at.y <= 0; } // a finger higher up only holds
    virtual int SideAt(Vec) const { return 0; }
    virtual bool AllowLaneSlide() const { return true; } // a finger that slides into another lane presses it

    GameController& battle;

private:
    struct Finger {
        bool isDown = false;
        bool isKeptAway = false; // by something else that it is on, until it slides off
        Vec at;
        int lane = -1; // that it pressed last
    };
    enum Wanted : int { UNTOUCHED, HELD, LET_GO };
    static bool IsWanted(const BoxBase& note, Wanted wanted);
    int LaneAt(Vec at) const;
    void FindNotes(Vec at, Wanted wanted); // into `reached`
    void Press(Finger& finger, bool isSlide);
    void PressNothing(const Finger& finger, bool isSlide);
    bool CatchItem(const Finger& finger);
    void HoldNotes(Finger& finger);

    std::array<Finger, TouchSource::FINGERS> fingers;
    std::vector<BoxBase*> reached, held, heldBefore;
    double lastHit = -1; // when a note was pressed
};
