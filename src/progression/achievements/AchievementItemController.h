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
    Ref<SceneObject> locked, done;      // while it isn't collected, and once it is
    Ref<SceneObject> progressContainer; // of one that counts
    Ref<Image> progress;
    Ref<Text> txtProgressDetail;
    std::vector<Ref<Image>> rewardIcons; // places for what it gives
    std::vector<Ref<Text>> rewardNums;   // of each

    void Show() override;
    void Describe(Fields& fields) override;

private:
    void PlaceWords(bool isAboveBar); // else they stand in the middle of the row
    void ShowRewards();

    float lowered = 0; // how far the words stand below their place above the bar
};
