/*
 * Looks up which mode belongs to a sub-screen, and which week of the story unlocks a mode.
 */
#include "menus/hub/HubModes.h"
#include "core/text/TextTranslator.h"
#include "core/util/TextUtility.h"
#include "flow/SceneController.h"
#include "songs/Weeks.h"
#include <algorithm>

const PlayMode* HubModes::OfSubScreen(std::string_view name) {
    if (name.starts_with(SceneController::SEARCH)) name = "FreePlay";
    auto found = std::ranges::find_if(PlayMode::All(), [name](auto& mode) { return mode.subScreen && mode.subScreen == name; });
    // An empty name must not match, as modes that open a scene directly have an empty sub-screen.
    return name.empty() || found == PlayMode::All().end() ? nullptr : &*found;
}

// The weeks of the story, even if the current mode has weeks of its own.
static std::vector<WeekInfo> StoryWeeks() { return Weeks::OfMode(GameMode::StoryMode); }

int HubModes::GetUnlockWeek(const PlayMode& mode) {
    std::vector<WeekInfo> weeks = StoryWeeks();
    // The mode must have an unlockWeek. If that is 9 and the story ends at week 7, the result is
    // 7; without weeks it is 0.
    return std::min(*mode.unlockWeek, weeks.empty() ? 0 : weeks.back().week);
}

std::string HubModes::GetUnlockWeekName(const PlayMode& mode) {
    int week = GetUnlockWeek(mode);
    std::vector<WeekInfo> weeks = StoryWeeks();
    const WeekInfo* found = Weeks::Find(weeks, week);
    return found ? TranslatedIfKnown(found->weekName) : "Week " + TextUtility::GetOrdinalText(std::max(1, week));
}
