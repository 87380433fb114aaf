#pragma once
#include "menus/result/HurriedShow.h"

class CoinAnimationController;
class CoinRewardInfo;
class Text;
class WeekProgressionUI;

// Celebrates a cleared week of the story: its score, its coins, and the week that it unlocks.
class ZuvoWeekClear : public HurriedShow {
public:
    Ref<Text> txtResult;          // name and score of the week
    Ref<SceneObject> gUnlockWeek; // announces the next week or, after the last one, what else to play
    Ref<Text> txtResult2;         // label of gUnlockWeek
    Ref<WeekProgressionUI> weekProgressionUI;
    Ref<CoinRewardInfo> coinRewardInfo;
    Ref<CoinAnimationController> coinAnimationController;
    bool isResultShown = false;

    void OnBtnNextClick();
    void OnBtnHomeClick();

    void Describe(Fields& fields) override;
    void Start() override;

private:
    Routine ShowResultRoutine();
    void ShowCoins();
    void AnnounceWeek(int week);
    void AnnounceOtherModes(); // after the last week of the story
    void Announce(const std::string& text);
};
