#pragma once
#include "engine/Ref.h"

class Battle;

// How fast the notes of a play travel. The speed at the start depends on the song, its difficulty and the player's boosts; events
// of the song and commands of the stage change it. BattleClock has the present speed.
class NoteSpeed : public Entity { // changes over time need an Entity
public:
    explicit NoteSpeed(Battle& battle) : battle(battle) {}

    float highest = 1000; // units a second; no change leads beyond it

    float GetStartSpeed() const;
    void resetSpeed();                                       // back to the start speed
    void ChangeSpeed(float speed);                           // units a second
    void ChangeScrollSpeed(float multiplier, float seconds); // moves to `multiplier` times the start speed
    void AddScrollSpeed(float speed, float seconds);
    float GetSpeedRate() const; // relative to the usual speed, with one decimal

private:
    void Move(float speed, float seconds);

    Battle& battle;
};
