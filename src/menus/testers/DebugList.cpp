/*
 * Registers commands at the debug console and carries them out by changing stored progress, the
 * game's clock or the rules of a battle. The handlers are static, so they need no DebugList object
 * when the console calls them. Most unlocking ends in one template, UnlockAll, which marks a list
 * of things under a prefix; its overloads choose the list and the prefix for a role or a cosmetic
 * kind. Weeks and challenges are stored in ways of their own.
 */
#include "menus/testers/DebugList.h"
#include "battle/GameController.h"
#include "core/GameClock.h"
#include "core/SettingController.h"
#include "core/storage/ChallengeStorage.h"
#include "core/storage/InUseSlot.h"
#include "core/storage/PlayerDataKeys.h"
#include "songs/Catalogue.h"
#include "songs/Weeks.h"
#include "stage/cast/Character.h"
#include "stage/cosmetics/SelectedCharacterResource.h"
#include "stage/cosmetics/SelectedCosmetics.h"
#include <stdexcept>

COMPONENT(DebugList, Component);

void DebugList::Start() {
    // Runs in both modes: outside debug mode it hides these objects. The commands below are
    // registered either way.
    for (auto& shown : listTestObjects) SetShown(shown, PlayerDataKeys::isDebugMode);
    Console::Add("kc", "Khong chet: lose no health; -1 ends it", NotDie);
    Console::Add("uw", "Unlock Story Mode up to this week", UnlockStoryModeWeek);
    Console::Add("un", "Unlock Note Up Mode up to this week", UnlockNoteUpModeWeek);
    Console::Add("sc", "Swap Character", GameController::DebugSwapCharacter);
    Console::Add("uac", "Unlock all Challenge", UnlockAllChallenge);
    Console::Add("dct", "Debug Change Time: 31/12/2026 21:00:00", DebugChangeTime);
    Console::Add("drt", "Debug Reset Time", DebugResetTime);
    Console::Add("dsc", "Debug Set Player Coin", DebugSetPlayerCoin);
    Console::Add("dgpp", "Show what is stored under a key", DebugGetStoredValueInfo);
    Console::Add(
        "duac",
        "Debug Unlock All Character: 0 to 2 singers, 3 notes, 4 stages, 5 songs, 6 bars, 7 splashes, 8 words, 9 count-ins",
        DebugUnlockAllCharacter);
    Console::Add("dgvi", "Debug Log Volume Info", DebugLogVolumeInfo);
}

// 0 switches it on too, so a call with 0 isn't "off"; a negative number is.
void DebugList::NotDie(int isOn) { Hits::notDie = isOn >= 0; }

// ---- unlocking
static void UnlockWeeks(GameMode mode, int last) {
    for (auto& week : Weeks::OfMode(mode)) {
        // The last week is included: with last = 3, weeks 1 to 3 are marked and week 4 keeps its
        // state. Nothing is locked again by a smaller number.
        if (week.week > last) continue;
        PlayerDataKeys::SetWeekCompleted(mode, week.weekId, true);
        PlayerDataKeys::SetWeekUnlocked(mode, week.weekId, true);
    }
}

void DebugList::UnlockStoryModeWeek(int week) { UnlockWeeks(GameMode::StoryMode, week); }
void DebugList::UnlockNoteUpModeWeek(int week) { UnlockWeeks(GameMode::StoryModeNoteUp, week); }
void DebugList::UnlockAllChallenge() { ChallengeStorage::UnlockAllChallenges(); }

// `id` is whatever std::invoke can apply to a thing: a pointer to a member, such as
// &CharacterResource::id, or a lambda for songs, which are reached through a pointer. The prefix
// keeps the kinds apart, as all of them go through SetCharacterUnlocked.
static void UnlockAll(const std::string& prefix, const auto& things, auto id) {
    for (auto& thing : things) PlayerDataKeys::SetCharacterUnlocked(prefix, std::invoke(id, thing), true);
}

static void UnlockAll(CharacterRole role) {
    UnlockAll(SelectedCharacterResource::SlotOf(role).prefix,
              SelectedCharacterResource::Instance()->GetCollection(role)->characterResources, &CharacterResource::id);
}

static void UnlockAll(CosmeticKind kind) {
    UnlockAll(SelectedCosmetics::SlotOf(kind).prefix, SelectedCosmetics::Instance()->GetCollection(kind)->characterResources,
              &CharacterResource::id);
}

// Stages and songs are both unlocked by song id, so the same list serves twice with different
// prefixes.
static void UnlockAllSongs(const char* prefix) {
    UnlockAll(prefix, Catalogue::ins->songData->listSong, [](auto& song) { return song->id; });
}

void DebugList::DebugUnlockAllCharacter(int kind) {
    // The position in this table is the number that the tester types, so its order has to match
    // the command's help text in Start and the comment in the header. Number 4, for example, is
    // "custom map". The lambdas capture nothing, which lets them convert to plain function
    // pointers.
    static const struct {
        const char* name;
        void (*unlock)();
    } KINDS[] = {{"BF character", [] { UnlockAll(CharacterRole::Boyfriend); }},
                 {"GF character", [] { UnlockAll(CharacterRole::Girlfriend); }},
                 {"OP character", [] { UnlockAll(CharacterRole::Opponent); }},
                 {"note theme", [] { UnlockAll(CosmeticKind::NoteTheme); }},
                 {"custom map", [] { UnlockAllSongs(InUseSlot::MAP.prefix); }},
                 {"custom song", [] { UnlockAllSongs(InUseSlot::SONG.prefix); }},
                 {"health bar", [] { UnlockAll(CosmeticKind::HealthBar); }},
                 {"touch effect", [] { UnlockAll(CosmeticKind::TouchEffect); }},
                 {"combotext", [] { UnlockAll(CosmeticKind::ComboText); }},
                 {"count down start game", [] { UnlockAll(CosmeticKind::CountDown); }}};

    // Numbers outside the table, such as -1 or 10, do nothing and log nothing.
    if (kind < 0 || kind >= int(std::size(KINDS))) return;
    KINDS[kind].unlock();
    LogInfo("Unlock all ", KINDS[kind].name);
}

// ---- the clock
void DebugList::DebugChangeTime(std::string time) {
    auto moment = DateTime::Parse(time, "dd/MM/yyyy HH:mm:ss");
    // Thrown before the clock is touched, so a mistyped time leaves it as it was. The day comes
    // before the month.
    if (!moment) throw std::runtime_error(Join("expected a time like 31/12/2026 21:00:00, found \"", time, '"'));
    GameClock::SetDebugNow(*moment);
}

void DebugList::DebugResetTime() { GameClock::ClearDebugOffset(); }

// ---- values
void DebugList::DebugSetPlayerCoin(int coins) { PlayerDataKeys::SetPlayerCoin(coins); }

void DebugList::DebugGetStoredValueInfo(std::string key) {
    // The key alone doesn't tell the type of its value, so it is read as all three.
    LogInfo("(int)", key, "=", Settings::GetInt(key));
    LogInfo("(float)", key, "=", Settings::GetFloat(key));
    LogInfo("(string)", key, "=", Settings::GetText(key));
}

void DebugList::DebugLogVolumeInfo() {
    LogInfo("gameVolume = ", SettingController::CurrentVolume());
    LogInfo("system volume = unknown"); // the device doesn't tell
}
