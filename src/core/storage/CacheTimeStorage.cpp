#include "core/storage/CacheTimeStorage.h"
#include "core/storage/StoredTime.h"

// Drops all characters of the address except letters, digits, "_" and ".".
static std::string KeyOf(std::string address) {
    std::erase_if(address, [](unsigned char c) { return c >= 128 || !(std::isalnum(c) || c == '_' || c == '.'); });
    return "CachedAssetDataKey/" + address;
}

bool CacheTimeStorage::IsExpired(const std::string& address, int hours) {
    return StoredTime::IsOlder(GetValue(KeyOf(address), ""), DateTime::UtcNow(), hours);
}

void CacheTimeStorage::SaveTime(DateTime time, const std::string& address) { SetValue(KeyOf(address), StoredTime::Text(time)); }
