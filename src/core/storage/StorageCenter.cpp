/*
 * Hands out one shared object for each section of the player's data. The header only declares the
 * section classes, so their own headers are needed here, where the objects are created.
 */
#include "core/storage/StorageCenter.h"
#include "core/storage/AchievementStorage.h"
#include "core/storage/AdsBannerStorage.h"
#include "core/storage/CacheTimeStorage.h"
#include "core/storage/ChallengeStorage.h"
#include "core/storage/FileStorage.h"
#include "core/storage/GameIntroStorage.h"
#include "core/storage/ProfileStorage.h"

// Each Section type gets its own static object, built at the first call and kept until the program
// ends. Callers receive a reference and must not delete it.
template <class Section> static Section& TheOne() {
    static Section section;
    return section;
}

ChallengeStorage& StorageCenter::GetChallengeStorage() { return TheOne<ChallengeStorage>(); }
AchievementStorage& StorageCenter::GetAchievementStorage() { return TheOne<AchievementStorage>(); }
AdsBannerStorage& StorageCenter::GetAdsBannerStorage() { return TheOne<AdsBannerStorage>(); }
ProfileStorage& StorageCenter::GetProfileStorage() { return TheOne<ProfileStorage>(); }
CacheTimeStorage& StorageCenter::GetCacheTimeStorage() { return TheOne<CacheTimeStorage>(); }
FileStorage& StorageCenter::GetFileStorage() { return TheOne<FileStorage>(); }
GameIntroStorage& StorageCenter::GetGameIntroStorage() { return TheOne<GameIntroStorage>(); }
