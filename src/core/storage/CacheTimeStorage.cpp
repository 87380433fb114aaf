/*
 * Stores a download time as text under a key made from the address, and compares it with the
 * present time.
 */
#include "core/storage/CacheTimeStorage.h"
#include "core/storage/StoredTime.h"

// The key has only the letters, digits, "_" and "." of the address.
static StoredValue<std::string> TimeOf(std::string address) {
    // Bytes from 128 up are dropped before isalnum sees them, so the locale can't let them in.
    // "a/b-1.png" becomes "ab1.png".
    std::erase_if(address, [](unsigned char c) { return c >= 128 || !(std::isalnum(c) || c == '_' || c == '.'); });
    return {"CachedAssetDataKey/" + address, ""};
}

bool CacheTimeStorage::IsExpired(const std::string& address, int hours) {
    return StoredTime::IsOlder(TimeOf(address)(), DateTime::UtcNow(), hours);
}

void CacheTimeStorage::SaveTime(DateTime time, const std::string& address) { TimeOf(address).Set(StoredTime::Text(time)); }
