#pragma once
#include "core/storage/keys/CoinKeys.h"
#include "core/storage/keys/PlayKeys.h"
#include "core/storage/keys/ScoreKeys.h"
#include "core/storage/keys/SongKeys.h"
#include "core/storage/keys/StageKeys.h"
#include "engine/PerRun.h"
#include "engine/debug/Console.h"

// The player's stored data. Most values are read and changed by functions of PlayerDataKeys, such as
// PlayerDataKeys::GetPlayerCoin(). These headers declare the functions:
//
//   keys/CoinKeys.h     coins, the prize wheel, rewards for ads, logins and events
//   keys/SongKeys.h     songs and weeks: open, cleared, favourite, pinned
//   keys/ScoreKeys.h    scores, ratings, boards
//   keys/StageKeys.h    unlocked singers and other looks, colours of notes
//   keys/PlayKeys.h     how often the game was started and songs were played, hints that come once, the music player
//
// Other data has classes of its own:
//
//   InUseSlot.h              singers, notes, stages and other looks that are in use
//   ProfileStorage.h         the player's name and picture, weeks cleared in events, ages of downloaded catalogues and stages
//   CacheTimeStorage.h       ages of all other downloaded files
//   AchievementStorage.h     achievements
//   ChallengeStorage.h       challenges
//   AdsBannerStorage.h       posters that were seen and touched
//   GameIntroStorage.h       videos that were seen
//   core/SettingController.h what the settings screen shows
//   BinaryFileStore.h        lists that grow, such as the best play of each song, in files of their own
//
// A new value is a StoredValue beside the class that needs it, as in ads/ConsentPanel.cpp. If several classes need the value, it
// is a line with STORED in one of the headers above.
class PlayerDataKeys : public CoinKeys, public SongKeys, public ScoreKeys, public StageKeys, public PlayKeys {
public:
    // ---- not stored: these values last for one run of the game
    inline static bool& isDebugMode = Console::isAllowed; // debug mode is on whenever the console may be opened
    inline static bool isFirstOpenInSession = PerRun(isFirstOpenInSession, true); // false once the start screen has been seen
    inline static bool isPlayingTutorial = PerRun(isPlayingTutorial, false);      // true during a new player's first song
    inline static bool isFreeReplayUsed = PerRun(isFreeReplayUsed, false);        // a new player's free revival was offered
    inline static bool isLoginBonusShown = PerRun(isLoginBonusShown, false);
};
