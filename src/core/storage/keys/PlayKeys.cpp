/*
 * Holds the play data that needs more than a plain STORED line.
 */
#include "core/storage/keys/PlayKeys.h"
#include "core/config/GameConfig.h"
#include "engine/data/Number.h"

bool PlayKeys::IsAppVersionLogged() {
    static const StoredValue<std::string> LOGGED{"LogCurrentEngineVersion", ""};
    bool isLogged = LOGGED() == GameConfig::GAME_VERSION_STR;
    // Asking changes the answer: the first call in a version gives false, later ones true.
    if (!isLogged) LOGGED.Set(GameConfig::GAME_VERSION_STR);
    return isLogged;
}

static const StoredValue<std::string> DEBUG_OFFSET{"debug-offset-time", ""};

std::int64_t PlayKeys::GetDebugOffsetTime() { return ParseNumber<std::int64_t>(DEBUG_OFFSET()).value_or(0); }
// Kept as text because StoredValue writes integers as int.
void PlayKeys::SetDebugOffsetTime(std::int64_t ticks) { DEBUG_OFFSET.Set(ticks ? Join(ticks) : ""); }
