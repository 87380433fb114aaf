#pragma once
#include "menus/result/ZuvoGameResult.h"

class ConditionLine;
class Sheet;

// The result of a challenge: whether it was won, and how each condition ended. A victory leads on to the road map. After a defeat
// the player can try again, or pass the challenge for an ad.
class ChallengeGameResult : public ZuvoGameResult {
public:
    Ref<ConditionLine> line; // template of a condition's line
    Ref<Text> txtTitle;
    Ref<Sheet> challengeController; // sheet with the road map

    void OnClickBtnNext() override;
    void OnClickBtnUnlockAndNext() override;

    void Describe(Fields& fields) override;

protected:
    void SetupResult() override;
    Routine ShowResultRoutine() override;
};
