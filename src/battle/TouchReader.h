#pragma once
#include "battle/BattleTouch.h"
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

protected:
    virtual bool IsPressLine(Vec at) const { return at.y <= 0; } // a finger higher up only holds
    virtual int SideAt(Vec) const { return 0; }

    GameController& battle;

private:
    struct Finger {
        bool isDown = false;
        bool isKeptAway = false; // by something else that it came down on, until it slides off
        Vec at;
        int lane = -1; // that it pressed last
    };
    enum Wanted : int { UNTOUCHED, HELD, LET_GO };
    static bool IsWanted(const BoxBase& note, Wanted wanted);
    int LaneAt(Vec at) const;
    void FindNotes(Vec at, Wanted wanted); // into `reached`
    void Press(Finger& finger, bool isSlide);
    void PressNothing(const Finger& finger, bool isSlide);
    void HoldNotes(Finger& finger);

    std::array<Finger, TouchSource::FINGERS> fingers;
    std::vector<BoxBase*> reached, held, heldBefore;
    double lastHit = -1; // when a note was pressed
};
