#pragma once
#include "engine/Ref.h"

class Battle;

// Changes how fast the notes of a play travel, which is BattleClock::boxSpeed. The start speed depends on the song, its
// difficulty and the player's boosts; events of the song and commands of the stage change it. Speeds are in units a second.
class NoteSpeed : public Entity { // an Entity, since its tweens need a target
public:
    explicit NoteSpeed(Battle& battle) : battle(battle) {}

    float highest = 1000; // the highest speed to which notes can be set

    float GetStartSpeed() const;
    void resetSpeed();                                       // sets the start speed, as at the beginning of a song
    void ChangeSpeed(float speed);                           // sets the speed at once; ignored if it isn't above 0
    void ChangeScrollSpeed(float multiplier, float seconds); // glides to `multiplier` times the start speed
    void AddScrollSpeed(float speed, float seconds);         // glides to a speed that is higher by `speed`
    float GetSpeedRate() const;                              // factor on the mode's usual speed, cut off after one decimal

private:
    void Glide(float speed, float seconds);

    Battle& battle;
};
