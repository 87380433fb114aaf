#pragma once
#include "core/config/GameConfig.h"
#include "core/storage/StoredValue.h"

// When files were downloaded, in UTC. Files are identified by their web addresses.
class CacheTimeStorage {
public:
    // Whether the file was downloaded more than so many hours ago. True also if no time is stored.
    static bool IsExpired(const std::string& address, int hours = GameConfig::NUM_HOUR_EXPIRE_SONGDATA);
    static void SaveTime(DateTime time, const std::string& address);
};
