/*
 * Ties the debug log lines to the player data's debug mode.
 */
#include "core/GameLog.h"
#include "core/storage/PlayerDataKeys.h"

bool GameLog::IsOn() { return PlayerDataKeys::isDebugMode; }
