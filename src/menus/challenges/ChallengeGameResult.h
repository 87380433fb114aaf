#pragma once
#include "menus/result/ZuvoGameResult.h"

class ConditionLine;
class Sheet;

// The result of a challenge: whether it is won, and how each of its conditions has ended. From a victory the way leads on to the
// road map; who has lost can try again, or pass the challenge for an ad.
class ChallengeGameResult : public ZuvoGameResult {
public:
    Ref<ConditionLine> line;        // a template, which stands where the conditions come
    Ref<Text> txtTitle;             // of the challenge
    Ref<Sheet> challengeController; // with the road map

    void OnClickBtnNext() override;
    void OnClickBtnUnlockAndNext() override;

    void Describe(Fields& fields) override;

protected:
    void SetupResult() override;
    Routine ShowResultRoutine() override;
};
