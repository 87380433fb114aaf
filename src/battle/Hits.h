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

    // `before`: the latest note that began earlier; none if it has left the screen.
    void Step(BoxBase& note, const BoxBase* before);
    void touchedBox(BoxBase& note);
    void longTouchedBox(BoxBase& note, float distance); // distance: units of the note that were held so far
    void touchEnd(BoxBase& note);
    virtual void MissPressButton(int lane, int side = 0);

    // ---- steps of the functions above
    void TruePressButton(bool isOpponent);
    virtual void HandleTouchSuccessNote(const BoxBase& note);
    void CountHit(Judgement judgement, const BoxBase* note = nullptr, const std::string& timing = "");
    virtual void PayHit(const BoxBase& note);
    int GetScoreTouchedBonus(Judgement judgement, int side = 0) const;
    void AddScore(int points, int side = 0);
    void updateScore(int points, int side = 0);
    // `note`: none for a wrong press before the first hit.
    virtual void ApplyMiss(int side, int lane, int points, const BoxBaseData* note);
    virtual void DecreaseHP(float amount, int floor = 0); // does nothing while something protects the player
    void OnUpdateHealthBar() const;                       // tells the stage of the player's health
    void OnUpdateAccuracy() const;

    static constexpr double LONG_AGO = -1000;          // song time before any song
    double undyingEndTime = LONG_AGO;                  // song time until which the player loses no health
    inline static bool notDie = PerRun(notDie, false); // for tests: the player never loses health
    Event<BoxBase*> onTouchBox;                        // a note was hit, by the player or by the opponent
    Event<> onMissOrWrongTapBox;

protected:
    Battle& battle;

private:
    void JudgeTouch(BoxBase& note);
    void MissNote(BoxBase& note);
};
