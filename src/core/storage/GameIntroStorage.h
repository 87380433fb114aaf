#pragma once
#include "core/storage/StoredValue.h"

// Which intro videos the player has seen, by their addresses.
class GameIntroStorage {
public:
    static bool IsIntroSeen(const std::string& url) { return SeenMark(url)(); }
    static void MarkIntroSeen(const std::string& url) { SeenMark(url).Set(true); }

private:
    static StoredValue<bool> SeenMark(const std::string& url) { return {"gameintro-" + url, false}; }
};
