#pragma once
#include <vector>

class AchievementStorage;
class AdsBannerStorage;
class CacheTimeStorage;
class ChallengeStorage;
class FileStorage;
class FlagStorage;
class GameIntroStorage;
class PrefsStorage;
class ProfileStorage;

// The sections of the player's data; each has a header of its own. What is in none of them is reached through PlayerDataKeys.
namespace StorageCenter {
ChallengeStorage& GetChallengeStorage();
AchievementStorage& GetAchievementStorage();
AdsBannerStorage& GetAdsBannerStorage();
ProfileStorage& GetProfileStorage();
CacheTimeStorage& GetCacheTimeStorage();
FileStorage& GetFileStorage();
GameIntroStorage& GetGameIntroStorage();
FlagStorage& GetFlagStorage();
std::vector<PrefsStorage*> GetAllSections(); // that lie in the settings
} // namespace StorageCenter
