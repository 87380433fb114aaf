#pragma once
#include "battle/GameController.h"
#include "match/GameActivityCenter.h"
#include "progression/challenges/BaseChallenge.h"
#include "songs/CurrentPlay.h"

// Any battle as a challenge: the song ends at once when the challenge is broken, and only a completed challenge pays.
// Mode: the GameController of the game mode that the challenge asks for.
template <class Mode> class ChallengeBattle : public Mode {
public:
    void Start() override {
        Mode::Start();
        GameActivityCenter::Instance()->Register(this, &ChallengeBattle::Handle);
    }
    void Update() override {
        Mode::Update();
        if (!this->gameState.IsOn() || !this->isLevelLoaded || !BaseChallenge::PlayingChallenge) return;
        Figures now{int(this->health.currentHealth), this->matchRecord->CountPressedLanes(), this->Score()};
        if (now == lastReported) return;
        lastReported = now;
        this->flow.handOver.RecordProgress();
    }

    // Reaching the end of the song isn't enough to win the challenge.
    GameResult JudgeResult(GameResult reached) override {
        BaseChallenge::verdict = {};
        return reached == GameResult::WIN && !PassChallenge() ? GameResult::CHALLENGE_BROKEN : reached;
    }

private:
    // Judges the finished song. A met challenge is passed and pays; false: a condition wasn't met.
    bool PassChallenge() const {
        auto& challenge = BaseChallenge::PlayingChallenge;
        return challenge && CurrentPlay::ins->IsPlayCounted() &&
               challenge->IsSatisfiedBy(FinishedSongActivity(this->matchRecord));
    }

    struct Figures { // the values on which conditions of a challenge depend
        int health = -1, pressedLanes = 0;
        PlayScore score;
        bool operator==(const Figures&) const = default;
    };
    void Handle(const BrokeChallengeActivity& activity) {
        auto& broken = std::get<BrokeChallengeActivityData>(activity.GetActivityContext());
        if (broken.Record != this->matchRecord) return; // the message is about an earlier play
        lastReported = {};                              // if the song goes on later, progress is reported again
        this->flow.BreakOff();
    }

    Figures lastReported{};
};
