#pragma once
#include "engine/ui/ListOf.h"
#include "progression/achievements/Achievement.h"

class AchievementView;
class Image;
class Text;

// A row of the list of achievements.
class AchievementItemController : public CellOf<AchievementRef> {
public:
    Ref<AchievementView> view;
    Ref<SceneObject> locked, done;      // one of them is shown: the achievement is still to be earned, or collected
    Ref<SceneObject> progressContainer; // shown for open achievements that count
    Ref<Image> progress;
    Ref<Text> txtProgressDetail;
    std::vector<Ref<Image>> rewardIcons; // places for the rewards; those that stay empty are hidden
    std::vector<Ref<Text>> rewardNums;   // amounts of the rewards, one beside each icon

    void Show() override;
    void Describe(Fields& fields) override;

private:
    void PlaceWords(bool isAboveBar); // moves title and content above the progress bar, or to the middle of the row
    void ShowRewards();

    float lowered = 0; // units by which title and content lie below their place above the bar
};
