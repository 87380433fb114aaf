#pragma once
#include "battle/notes/Judgement.h"
#include "engine/Event.h"
#include "engine/PerRun.h"

class BoxBase;
class Battle;
struct BoxBaseData;

// Decides whether notes are hit, held or missed, and what follows for score, health and singers. Modes of play override the
// virtual steps.
class Hits {
public:
    explicit Hits(Battle& battle) : battle(battle) {}
    virtual ~Hits() = default;

    // Moves the note up to the clock's time, and hits or misses it if its moment has come. `before`: the latest note that began
    // earlier; none if it has left the screen.
    void Step(BoxBase& note, const BoxBase* before);
    void touchedBox(BoxBase& note);                     // the note is hit, by a finger or by its singer
    void longTouchedBox(BoxBase& note, float distance); // the note is held; distance: units of its body that have passed the line
    void touchEnd(BoxBase& note);                       // the note is let go, or over; a short one is over at once
    virtual void MissPressButton(int lane, int side = 0); // the player has pressed a lane in which there is nothing to hit

    // ---- what hits and misses lead to
    void TruePressButton(bool isOpponent); // the voice is heard again
    virtual void HandleTouchSuccessNote(const BoxBase& note);
    // `note`: none if no particular note was hit. `timing`: how early or late the hit was, as players read it; empty: not shown.
    void CountHit(Judgement judgement, const BoxBase* note = nullptr, const std::string& timing = "");
    virtual void PayHit(const BoxBase& note); // gives the points for a note that is over
    int GetScoreTouchedBonus(Judgement judgement, int side = 0) const;
    void AddScore(int points, int side = 0);    // multiplies the points by the boost of lucky items
    void updateScore(int points, int side = 0); // sets the score; does nothing in a play that isn't scored
    // `damage`: health that the miss takes. `note`: the missed one, or the latest hit before a wrong press; none: there was no
    // hit.
    virtual void ApplyMiss(int side, int lane, int damage, const BoxBaseData* note);
    virtual void DecreaseHP(float amount, int floor = 0); // does nothing while something protects the player
    void OnUpdateHealthBar() const;                       // tells the stage of the player's health
    void OnUpdateAccuracy() const;                        // tells the stage of the player's accuracy

    static constexpr double LONG_AGO = -1000;          // song time in seconds, before any song
    double undyingEndTime = LONG_AGO;                  // song time until which the player loses no health
    inline static bool notDie = PerRun(notDie, false); // tests set this: the player never loses health
    Event<BoxBase*> onTouchBox;                        // a note was hit, by the player or by the opponent
    Event<> onMissOrWrongTapBox;

protected:
    Battle& battle;

private:
    void JudgeTouch(BoxBase& note);
    void MissNote(BoxBase& note);
};
