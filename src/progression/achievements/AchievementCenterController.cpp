/*
 * Fills the list of achievements and leads the player from an open one to the place where it can
 * be earned. OnEnabled sorts and counts the entries each time the list is enabled. WayTo derives a
 * game mode, week or song from an achievement's filters and returns a function that goes there.
 * CellAt uses it merely to see whether a cell can be pressed, while OnChosen runs it.
 */
#include "progression/achievements/AchievementCenterController.h"
#include "core/ui/ButtonController.h"
#include "core/ui/Sheet.h"
#include "engine/Log.h"
#include "engine/Resources.h"
#include "engine/Scenes.h"
#include "engine/draw/Text.h"
#include "engine/ui/Button.h"
#include "flow/SceneController.h"
#include "online/analytics/AnalyticsEventHub.h"
#include "progression/achievements/AchievementCollection.h"
#include "progression/achievements/filters/CompositeFilter.h"
#include "progression/achievements/filters/PlayFilters.h"
#include "progression/achievements/filters/SongFilters.h"
#include "songs/LevelController.h"
#include <algorithm>

COMPONENT(AchievementCenterController, CellList);

void AchievementCenterController::Describe(Fields& fields) {
    fields(FIELD(txtCount))(FIELD(ways));
    fields.Command("ShowAchievementList", &AchievementCenterController::ShowAchievementList);
}

void AchievementCenterController::ShowAchievementList() {
    object->GetAbove<Sheet>()->Open();
    AnalyticsEventHub::NavigationMenu::OnClick("Achievement");
}

void AchievementCenterController::OnEnabled() {
    auto collection = Resources::Load<AchievementCollection>(AchievementCollection::PATH);
    std::vector<AchievementRef> shown, open;
    for (auto& achievement : collection->AllAchievements())
        if (achievement->Show()) (achievement->Collected() ? shown : open).push_back(achievement);
    // Counted before the open ones are appended: with 3 collected and 7 open the text is "3 / 10",
    // and the list jumps to index 2, the last collected one.
    auto collected = int(shown.size());
    shown.insert(shown.end(), open.begin(), open.end());
    txtCount->text = Join(collected, " / ", shown.size());
    SetItems(std::move(shown));
    scroller->JumpTo(collected - 1); // so that the next achievements to earn are in sight
}

// ---- the way to earn an achievement
// Also searches inside composite filters.
template <class F> static const F* FindFilter(const std::vector<FilterRef>& filters) {
    // Searches depth first in list order, and the first match wins; null if there is none.
    for (auto& filter : filters) {
        if (auto* found = dynamic_cast<const F*>(filter.get())) return found;
        if (auto* composite = dynamic_cast<const CompositeFilter*>(filter.get()))
            if (auto* found = FindFilter<F>(composite->targets)) return found;
    }
    return nullptr;
}

std::function<void()> AchievementCenterController::WayTo(const Achievement& achievement) const {
    auto* scene = Scenes::Find<SceneController>();
    if (achievement.Collected() || !scene) return {};
    auto* song = FindFilter<SongFilter>(achievement.filters);
    auto* week = FindFilter<WeekFilter>(achievement.filters);
    auto* story = FindFilter<StoryModeWeekFilter>(achievement.filters);
    auto* played = FindFilter<GameModeFilter>(achievement.filters);
    GameMode mode = story ? GameMode::StoryMode : GameMode::FreePlay;
    // A GameModeFilter outweighs the story filter. If it demands that a mode is not played, free
    // play is the goal: Challenge with playedInMode false leads to free play.
    if (played) mode = played->playedInMode ? played->gameMode : GameMode::FreePlay;
    // A button listed for the mode takes precedence over the screens below. If it is inactive in
    // the scene, there is no way at all.
    if (auto way = std::ranges::find(ways, mode, &WayToPlay::gameMode); way != ways.end()) {
        if (!way->button->object->IsActiveInScene()) return {};
        return [button = way->button] { button->Act(); };
    }
    LevelController& level = *LevelController::ins;
    // The captured week points into the achievement's filters, so the function may be called only
    // while the achievement lives. The mode and week are set before the screen opens.
    if (mode == GameMode::StoryMode)
        return [=, &level, week = story ? &story->weekFilter : week] {
            level.SetGameMode(mode);
            if (week) level.currentWeek = level.shownWeeks[mode] = week->Week();
            scene->OpenSubScreen("StoryMode");
        };
    if (mode != GameMode::FreePlay) return {};
    // Opens the search for the song's name if a filter names a song, otherwise plain free play.
    return [=, named = song ? song->GetSong() : SongRef()] {
        scene->OpenSubScreen(named ? Join(SceneController::SEARCH, named->songName) : "FreePlay");
    };
}

CellView* AchievementCenterController::CellAt(VirtualList& list, int index) {
    CellView* cell = ListOf::CellAt(list, index);
    cell->Get<Button>()->isInteractable = bool(WayTo(*items[index]));
    return cell;
}

void AchievementCenterController::OnChosen(const AchievementRef& achievement) {
    // Looked up while the sheet is still open; without a way the sheet stays open.
    auto go = WayTo(*achievement);
    if (!go) return;
    object->GetAbove<Sheet>()->Close();
    go();
}
