#include "menus/hub/HubModes.h"
#include "core/text/TextTranslator.h"
#include "core/util/TextUtility.h"
#include "songs/Weeks.h"
#include <algorithm>

const PlayMode* HubModes::OfSubScreen(std::string_view name) {
    if (name.starts_with("search_")) name = "FreePlay";
    auto found = std::ranges::find_if(PlayMode::All(), [name](auto& mode) { return mode.subScreen && mode.subScreen == name; });
    return name.empty() || found == PlayMode::All().end() ? nullptr : &*found;
}

// The weeks of the story, even if the current mode has weeks of its own.
static std::vector<WeekInfo> Story() { return Weeks::OfMode(GameMode::StoryMode); }

int HubModes::GetUnlockWeek(const PlayMode& mode) {
    std::vector<WeekInfo> weeks = Story();
    return std::min(*mode.unlockWeek, weeks.empty() ? 0 : weeks.back().week);
}

std::string HubModes::GetUnlockWeekName(const PlayMode& mode) {
    int week = GetUnlockWeek(mode);
    std::vector<WeekInfo> weeks = Story();
    const WeekInfo* found = Weeks::Find(weeks, week);
    return found ? TranslatedIfKnown(found->weekName) : "Week " + TextUtility::GetOrdinalText(std::max(1, week));
}
