#pragma once
#include "engine/data/DateTime.h"
#include "engine/data/Settings.h"
class CacheTimeStorage {
public:
    bool IsExpired(const std::string& address, int hours) {
        auto t = DateTime::Parse(Settings::GetText("CachedAssetDataKey/" + address));
        return !t || DateTime::UtcNow().SecondsSince(*t) > hours * 3600;
    }
    void SaveTime(DateTime time, const std::string& address) { Settings::SetText("CachedAssetDataKey/" + address, time.Format("MM/dd/yyyy HH:mm")); }
};
