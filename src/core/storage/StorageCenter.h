#pragma once

class AchievementStorage;
class AdsBannerStorage;
class CacheTimeStorage;
class ChallengeStorage;
class FileStorage;
class GameIntroStorage;
class ProfileStorage;

// The sections of the player's data; each has a header of its own. PlayerDataKeys.h says where to look for a value.
namespace StorageCenter {
ChallengeStorage& GetChallengeStorage();
AchievementStorage& GetAchievementStorage();
AdsBannerStorage& GetAdsBannerStorage();
ProfileStorage& GetProfileStorage();
CacheTimeStorage& GetCacheTimeStorage();
FileStorage& GetFileStorage();
GameIntroStorage& GetGameIntroStorage();
} // namespace StorageCenter
