#pragma once
#include "battle/GameController.h"
#include "match/GameActivityCenter.h"
#include "progression/challenges/BaseChallenge.h"
#include "songs/CurrentPlay.h"

// Any battle as a challenge: the song ends at once when the challenge is broken, and only a completed challenge pays.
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
        if (std::exchange(lastReported, now) != now) this->flow.handOver.RecordProgress();
    }

    // Decides once whether the challenge was won, before anything is paid. Reaching the end of the song isn't enough.
    void PrepareGameResult(GameResult result) override {
        BaseChallenge::verdict = {};
        if (result == GameResult::WIN && !IsChallengeWon()) result = GameResult::CHALLENGE_BROKEN;
        Battle::PrepareGameResult(result);
    }
    int GetCoinMultiplier() const override { return 1; }
    int GetCoinBonusByDifficulty(DifficultMode difficulty) const override {
        return ChallengeAchievement::GetCoinBonusByDifficulty(difficulty, CurrentPlay::ins->choices().gameModeChallenge);
    }

private:
    bool IsChallengeWon() {
        this->flow.handOver.FillMatchRecord(true);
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
