#pragma once
#include "core/storage/PrefsStorage.h"

// Which intro videos the player has seen, by their addresses.
class GameIntroStorage : public PrefsStorage {
public:
    static bool IsIntroSeen(const std::string& url) { return GetValue("gameintro-" + url, 0) != 0; }
    static void MarkIntroSeen(const std::string& url) { SetValue("gameintro-" + url, 1); }
};
