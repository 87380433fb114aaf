#include "core/storage/keys/PlayKeys.h"
#include "core/config/GameConfig.h"
#include "engine/data/Number.h"

bool PlayKeys::IsAppVersionLogged() {
    static const std::string KEY = "LogCurrentEngineVersion";
    bool isLogged = Settings::GetText(KEY) == GameConfig::GAME_VERSION_STR;
    if (!isLogged) Store(KEY, GameConfig::GAME_VERSION_STR);
    return isLogged;
}

static const std::string DEBUG_OFFSET = "debug-offset-time";

std::int64_t PlayKeys::GetDebugOffsetTime() { return ParseNumber<std::int64_t>(Settings::GetText(DEBUG_OFFSET)).value_or(0); }
void PlayKeys::SetDebugOffsetTime(std::int64_t ticks) { Store(DEBUG_OFFSET, ticks ? Join(ticks) : ""); }
