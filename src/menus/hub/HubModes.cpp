#include "menus/hub/HubModes.h"
#include "core/config/GameConfig.h"
#include "core/text/TextTranslator.h"
#include "core/util/TextUtility.h"
#include "songs/LevelController.h"
#include <algorithm>
#include <iterator>

using enum GameMode;

static constexpr HubModes::SubScreen SUB_SCREENS[] = {
    {"StoryMode", StoryMode, "StoryMode"},
    {"StoryModeNoteUp", StoryModeNoteUp, "StoryMode"},
    {"FreePlay", FreePlay, "FreePlay"},
    {"FreePlayNoteUp", FreePlayNoteUp, "FreePlay"},
    {"PebblehopFreePlay", PebblehopFreePlay, "FreePlay"},
    {"FreePlayLandscape", FreePlayLandscape, "FreePlay"},
    {"FreePlayShotting", FreePlayShottingGame, "FreePlay"},
    {"TwoBopster", TwoBopster, "FreePlay"},
    {"character", {}, "character"},
    {"CharacterTest", CharacterTestV2, "CharacterTest"},
    {"CharacterTestSinger", CharacterTest, "CharacterTest"},
    {"Challenge", Challenge, "Challenge"},
    {"PracticeFreePlay", PracticeFreePlay, "FreePlay"},
};

const HubModes::SubScreen* HubModes::FindSubScreen(std::string_view name) {
    if (name.starts_with("search_")) name = "FreePlay";
    auto found = std::ranges::find_if(SUB_SCREENS, [name](auto& row) { return row.name == name; });
    return found == std::end(SUB_SCREENS) ? nullptr : found;
}

int HubModes::GetUnlockWeek(const PlayMode& mode) { return std::min(*mode.unlockWeek, LevelController::ins->GetMaxWeekLocal()); }
std::string HubModes::GetUnlockWeekName(const PlayMode& mode) {
    int week = GetUnlockWeek(mode);
    SongList songs = LevelController::ins->GetWeekSong(week);
    return songs.empty() ? "Week " + TextUtility::GetOrdinalText(std::max(1, week)) : TranslatedIfKnown(songs[0]->singer);
}
