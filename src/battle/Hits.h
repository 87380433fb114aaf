#pragma once
#include "battle/notes/Judgement.h"
#include "engine/Event.h"
#include "engine/PerRun.h"

class BoxBase;
class GameController;
struct BoxBaseData;

// What becomes of the notes, and all that follows from it. Hits.cpp tells it in its order: a note on its way, a hit, a hold and
// its end, a miss, a wrong press. A mode of play changes the steps that are virtual.
class Hits {
public:
    explicit Hits(GameController& battle) : battle(battle) {}
    virtual ~Hits() = default;

    // `before` is the last note that began earlier, if it is still there.
    void Step(BoxBase& note, const BoxBase* before);
    void touchedBox(BoxBase& note);
    void longTouchedBox(BoxBase& note, float distance); // units of it that have been held
    void touchEnd(BoxBase& note);
    virtual void MissPressButton(int lane, int side = 0);

    // ---- the steps of these
    void TruePressButton(bool isOpponent);
    virtual void HandleTouchSuccessNote(const BoxBase& note);
    void CountHit(Judgement judgement, const BoxBase* note = nullptr, const std::string& timing = "");
    virtual void PayHit(const BoxBase& note);
    int GetScoreTouchedBonus(Judgement judgement, int side = 0) const;
    void AddScore(int points, int side = 0);
    void updateScore(int points, int side = 0);
    virtual void ApplyMiss(int side, int lane, int points, const BoxBaseData* note); // no note: none was there
    virtual void DecreaseHP(float amount, int floor = 0);                            // unless something protects the player
    void OnUpdateHealthBar() const;                                                  // tells the stage
    void OnUpdateAccuracy() const;

    static constexpr double LONG_AGO = -1000;          // before any song
    double undyingEndTime = LONG_AGO;                  // of the song; until then no health is lost
    inline static bool notDie = PerRun(notDie, false); // for trying things out: none is lost at all
    Event<BoxBase*> onTouchBox;                        // of either side
    Event<> onMissOrWrongTapBox;

protected:
    GameController& battle;

private:
    void JudgeTouch(BoxBase& note);
    void MissNote(BoxBase& note);
};
