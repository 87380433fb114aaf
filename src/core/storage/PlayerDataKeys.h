#pragma once
#include "core/storage/keys/CoinKeys.h"
#include "core/storage/keys/PlayKeys.h"
#include "core/storage/keys/ScoreKeys.h"
#include "core/storage/keys/SongKeys.h"
#include "core/storage/keys/StageKeys.h"
#include "engine/PerRun.h"
#include "engine/debug/Console.h"

// What the game keeps of the player. Look for a value by its subject:
//
//   coins, rewards, gacha, purchases                     keys/CoinKeys.h
//   songs and weeks: open, cleared, favourite, pinned    keys/SongKeys.h
//   scores, ratings, rankings                            keys/ScoreKeys.h
//   characters, notes and weapons that the player has    keys/StageKeys.h
//   how often is played, what was shown, for testers     keys/PlayKeys.h
//
// These are asked as PlayerDataKeys::GetPlayerCoin(), all others by their own names, as ProfileStorage::GetPlayerName().
//
//   what of his singers, notes and stages is in use      InUseSlot.h
//   name, picture, weeks of events, age of the catalogue ProfileStorage.h
//   achievements, challenges, intros, banners            AchievementStorage.h, ChallengeStorage.h ...
//   when files were downloaded                           CacheTimeStorage.h
//   what the settings screen shows                       core/SettingController.h
//   best plays, messages and other lists that grow       files, by BinaryFileStore.h
//
// What only one class needs lies beside it, as a StoredValue.
class PlayerDataKeys : public CoinKeys, public SongKeys, public ScoreKeys, public StageKeys, public PlayKeys {
public:
    // ---- of this run alone
    inline static bool& isDebugMode = Console::isAllowed; // one flag: who may open the console is in debug mode
    inline static bool isFirstOpenInSession = PerRun(isFirstOpenInSession, true); // until the start screen has been seen
    inline static bool isPlayingTutorial = PerRun(isPlayingTutorial, false); // a new player is sent into it; the battle clears it
    inline static bool isFreeReplayUsed = PerRun(isFreeReplayUsed, false);
    inline static bool isLoginBonusShown = PerRun(isLoginBonusShown, false);
};
