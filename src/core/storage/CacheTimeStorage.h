#pragma once
#include "core/config/GameConfig.h"
#include "core/storage/PrefsStorage.h"
#include "engine/data/DateTime.h"

// When downloaded files were stored, in universal time. A file goes by the address from which it came.
class CacheTimeStorage : public PrefsStorage {
public:
    static bool IsExpired(const std::string& address,
                          int hours = GameConfig::NUM_HOUR_EXPIRE_SONGDATA); // also when it was never stored
    static void SaveTime(DateTime time, const std::string& address);
};
