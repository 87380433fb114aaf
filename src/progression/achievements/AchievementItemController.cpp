/*
 * Fills one row of the achievement list: words, state, progress bar and rewards. Show sets
 * everything again on each call, and PlaceWords remembers in `lowered` how far it has moved the
 * words, so a row can be shown repeatedly with different achievements.
 */
#include "progression/achievements/AchievementItemController.h"
#include "core/config/GameConfig.h"
#include "engine/Log.h"
#include "engine/draw/Text.h"
#include "engine/ui/Image.h"
#include "progression/achievements/AchievementView.h"
#include <algorithm>

COMPONENT(AchievementItemController, CellView);

void AchievementItemController::Describe(Fields& fields) {
    fields(FIELD(view))(FIELD(locked))(FIELD(done))(FIELD(progressContainer))(FIELD(progress))(FIELD(txtProgressDetail))(
        FIELD(rewardIcons))(FIELD(rewardNums));
}

void AchievementItemController::Show() {
    bool isCollected = item->Collected();
    view->Show(*item);
    SetShown(locked, !isCollected);
    SetShown(done, isCollected);
    FilterProgress reached = item->Progress();
    // A target of 0 means there is nothing to count; the check also keeps the division below from
    // dividing by zero.
    bool isCounted = !isCollected && reached.Target > 0;
    SetShown(progressContainer, isCounted);
    if (isCounted) {
        progress->fillAmount = std::clamp(float(reached.Current) / reached.Target, 0.f, 1.f);
        txtProgressDetail->text = Join(reached.Current, " / ", reached.Target);
    }
    PlaceWords(isCounted);
    ShowRewards();
}

void AchievementItemController::PlaceWords(bool isAboveBar) {
    SceneObject &title = *view->txtTitle->object, &content = *view->txtContent->object;
    float top = title.at.y + title.size.y / 2, bottom = content.at.y + content.size.y / 2 - view->txtContent->WrittenSize().y;
    // With the top at 30 and the written text ending at -10, both fall by 10 and are centred on 0.
    // If a bar is needed later, -lowered lifts them by the same 10.
    float fall = isAboveBar ? -lowered : (top + bottom) / 2;
    lowered += fall;
    title.at.y -= fall;
    content.at.y -= fall;
}

void AchievementItemController::ShowRewards() {
    // Switched-off rewards give 0, which hides all icons. Rewards beyond the number of icons
    // aren't shown.
    std::size_t count = GameConfig::IS_REWARD_ACHIEVEMENT_ENABLED > 0 ? item->rewards.size() : 0;
    for (std::size_t i = 0; i < rewardIcons.size(); i++) {
        SetShown(rewardIcons[i], i < count);
        if (i >= count) continue;
        RewardData reward = item->Collected() ? item->rewards[i] : item->rewards[i].Present();
        rewardIcons[i]->sprite = reward.Icon();
        rewardNums.at(i)->text = reward.Count();
    }
}
