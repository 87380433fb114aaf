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
    {"FreePlayLandscape", FreePlayLandscape, "FreePlay"},
    {"FreePlayShotting", FreePlayShottingGame, "FreePlay"},
    {"TwoBopster", TwoBopster, "FreePlay"},
    {"character", {}, "character"},
    {"CharacterTest", CharacterTestV2, "FreePlay"},
    {"Challenge", Challenge, "Challenge"},
    {"PracticeFreePlay", PracticeFreePlay, "FreePlay"},
};

static const HubModes::Mode MODES[] = {
    {"StoryMode", {}, "StoryMode", "StoryMode", nullptr, nullptr, true},
    {"StoryModeNoteUp",
     {},
     "StoryModeNoteUp",
     "NoteUp",
     &GameConfig::NODE_UP_MODE_UNLOCK_WEEk,
     "The notes come from below.",
     true},
    {"FreePlay", FreePlay, "FreePlay", "FreePlay"},
    {"FreePlayNoteUp", FreePlayNoteUp, "FreePlay", "FreePlayNoteUp", &GameConfig::NODE_UP_MODE_UNLOCK_WEEk,
     "The notes come from below."},
    {"FreePlayLandscape", FreePlayLandscape, "FreePlayLandscape", "FreePlayLandscape"},
    {"FreePlayShottingGame", FreePlayShottingGame, "FreePlayShotting", "Shotting", &GameConfig::SHOTTING_GAME_MODE_UNLOCK_WEEK,
     "Hold, and drag the sight to the beat."},
    {"TwoBopster", TwoBopster, "TwoBopster", "TwoBopster", &GameConfig::TWO_BOPSTER_MODE_UNLOCK_WEEK,
     "Two players, one screen, no network needed."},
    {"PebblehopFreePlay", PebblehopFreePlay, "FreePlay", "Pebblehop", &GameConfig::PEBBLEHOP_MODE_UNLOCK_WEEK,
     "Hop from tile to tile, to the music."},
    {"CharacterTest", CharacterTest, "CharacterTest", "Character test", &GameConfig::CHARACTER_TEST_MODE_UNLOCK_WEEK,
     "Try out a singer of your own."},
    {"CharacterTestV2", CharacterTestV2, "CharacterTest", "Character test V2", &GameConfig::CHARACTER_TEST_MODE_UNLOCK_WEEK,
     "Try out a singer of your own."},
    {"Challenge", Challenge, "Challenge", "Challenge", &GameConfig::CHALLENGE_UNLOCK_WEEK,
     "A hard one, with many targets. Do you dare?"},
    {"PracticeFreePlay", PracticeFreePlay, "PracticeFreePlay", "PracticeFreePlay"},
    {"Food", Food, "", "Food Mode"},
};

template <class Rows> static auto FindNamed(const Rows& rows, std::string_view name) {
    auto found = std::ranges::find_if(rows, [name](auto& row) { return row.name == name; });
    return found == std::end(rows) ? nullptr : &*found;
}
const HubModes::SubScreen* HubModes::FindSubScreen(std::string_view name) { return FindNamed(SUB_SCREENS, name); }
const HubModes::Mode* HubModes::Find(std::string_view name) { return FindNamed(MODES, name); }
bool HubModes::BeginsIn(GameMode mode, const SubScreen& subScreen) {
    return std::ranges::any_of(MODES,
                               [&](auto& row) { return row.mode == mode && std::string_view(row.subScreen) == subScreen.name; });
}

int HubModes::GetUnlockWeek(const Mode& mode) { return std::min(*mode.unlockWeek, LevelController::ins->GetMaxWeek()); }
std::string HubModes::GetUnlockWeekName(const Mode& mode) {
    int week = GetUnlockWeek(mode);
    SongList songs = LevelController::ins->GetWeekSong(week);
    return songs.empty() ? "Week " + TextUtility::GetOrdinalText(std::max(1, week)) : TranslatedIfKnown(songs[0]->singer);
}
