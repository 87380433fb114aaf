#pragma once
#include "battle/GameController.h"
#include "match/GameActivityCenter.h"
#include "progression/challenges/BaseChallenge.h"
#include "songs/LevelController.h"

// Any battle as a challenge: it ends at once when the challenge is broken, and pays only for one that is won.
template <class Battle> class ChallengeBattle : public Battle {
public:
    void Start() override {
        Battle::Start();
        GameActivityCenter::Instance()->Register(this, &ChallengeBattle::Handle);
    }
    void Update() override {
        Battle::Update();
        bool isOn = this->gameState == GameController::PLAYING || this->gameState == GameController::PREPARING;
        if (!isOn || !this->isLevelLoaded || !BaseChallenge::PlayingChallenge) return;
        Figures now{int(this->health.currentHealth), this->matchRecord->CountPressedLanes(), this->Score()};
        if (std::exchange(told, now) != now) this->flow.handOver.RecordProgress();
    }

    // The verdict falls once, before anything is paid for, and holds for all that follows: a won song that doesn't meet the
    // conditions is no victory.
    void PrepareGameResult(GameResult result) override {
        BaseChallenge::verdict = {};
        if (result == GameResult::WIN && !IsChallengeWon()) result = GameResult::CHALLENGE_BROKEN;
        Battle::PrepareGameResult(result);
    }
    int GetCoinMultiplier() const override { return 1; }
    int GetCoinBonusByDifficulty(DifficultMode difficulty) const override {
        return ChallengeAchievement::GetCoinBonusByDifficulty(difficulty, LevelController::ins->choices().gameModeChallenge);
    }

private:
    bool IsChallengeWon() {
        this->flow.handOver.FillMatchRecord(true);
        auto& challenge = BaseChallenge::PlayingChallenge;
        return challenge && LevelController::ins->IsPlayCounted() &&
               challenge->IsSatisfiedBy(FinishedSongActivity(this->matchRecord));
    }

    struct Figures { // by which it can be told how a challenge stands
        int health = -1, pressedLanes = 0;
        PlayScore score;
        bool operator==(const Figures&) const = default;
    };
    void Handle(const BrokeChallengeActivity& activity) {
        auto& broken = std::get<BrokeChallengeActivityData>(activity.GetActivityContext());
        if (broken.Record != this->matchRecord) return; // it comes from a play that was left
        told = {};                                      // a song that stands still is told of again when it goes on
        this->flow.BreakOff();
    }

    Figures told{}; // for which the challenge has been looked at
};
