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
    Ref<SceneObject> locked, done;      // before and after the achievement is collected
    Ref<SceneObject> progressContainer; // shown for open achievements that count
    Ref<Image> progress;
    Ref<Text> txtProgressDetail;
    std::vector<Ref<Image>> rewardIcons; // one for each reward; the rest is hidden
    std::vector<Ref<Text>> rewardNums;   // amounts, one beside each icon

    void Show() override;
    void Describe(Fields& fields) override;

private:
    void PlaceWords(bool isAboveBar); // above the progress bar, or in the middle of the row
    void ShowRewards();

    float lowered = 0; // distance of the words from their place above the bar
};
