#pragma once
#include "menus/result/HurriedShow.h"

class CoinAnimationController;
class CoinRewardInfo;
class Text;
class WeekProgressionUI;

// The feast after the last song of a story week: how it went, what it has paid, and which week it opens. All of that has been
// stored with the song's result.
class ZuvoWeekClear : public HurriedShow {
public:
    Ref<Text> txtResult;          // the week, and its score
    Ref<SceneObject> gUnlockWeek; // announces the week that is open now, or what is left after the last one
    Ref<Text> txtResult2;         // who sings in it, and what; or what else there is to play
    Ref<WeekProgressionUI> weekProgressionUI;
    Ref<CoinRewardInfo> coinRewardInfo;
    Ref<CoinAnimationController> coinAnimationController;
    bool isResultShown = false; // all of it

    void OnBtnNextClick();
    void OnBtnHomeClick();

    void Describe(Fields& fields) override;
    void Start() override;

private:
    Routine ShowResultRoutine();
    void ShowCoins();
    void AnnounceWeek(int week);
    void SayWhatIsLeft();
    void Announce(const std::string& text);
};
