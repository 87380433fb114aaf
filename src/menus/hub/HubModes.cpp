#include "menus/hub/HubModes.h"
#include "core/text/TextTranslator.h"
#include "core/util/TextUtility.h"
#include "songs/LevelController.h"
#include <algorithm>

const PlayMode* HubModes::OfSubScreen(std::string_view name) {
    if (name.starts_with("search_")) name = "FreePlay";
    auto found = std::ranges::find_if(PlayMode::All(), [name](auto& mode) { return mode.subScreen && mode.subScreen == name; });
    return name.empty() || found == PlayMode::All().end() ? nullptr : &*found;
}

int HubModes::GetUnlockWeek(const PlayMode& mode) { return std::min(*mode.unlockWeek, LevelController::ins->GetMaxWeekLocal()); }
std::string HubModes::GetUnlockWeekName(const PlayMode& mode) {
    int week = GetUnlockWeek(mode);
    SongList songs = LevelController::ins->GetWeekSong(week);
    return songs.empty() ? "Week " + TextUtility::GetOrdinalText(std::max(1, week)) : TranslatedIfKnown(songs[0]->singer);
}
