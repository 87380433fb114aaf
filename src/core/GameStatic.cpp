/*
 * Sends the player to the game's configured address.
 */
#include "core/GameStatic.h"
#include "core/config/GameConfig.h"
#include "engine/platform/Browser.h"

void GameStatic::openStore() { OpenAddress(GameConfig::GAME_URL()); }
