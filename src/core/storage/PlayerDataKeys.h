#pragma once
#include "core/storage/keys/CoinKeys.h"
#include "core/storage/keys/PlayKeys.h"
#include "core/storage/keys/ScoreKeys.h"
#include "core/storage/keys/SongKeys.h"
#include "core/storage/keys/StageKeys.h"
#include "engine/PerRun.h"
#include "engine/debug/Console.h"

// The player's stored data. Where to find a value:
//
//   coins, gacha, rewards for ads, logins and events     keys/CoinKeys.h
//   songs and weeks: open, cleared, favourite, pinned    keys/SongKeys.h
//   scores, ratings, rankings                            keys/ScoreKeys.h
//   unlocked characters and notes, colours, toy weapon   keys/StageKeys.h
//   numbers of starts and plays, what was shown once     keys/PlayKeys.h
//
// All these are functions of PlayerDataKeys, such as PlayerDataKeys::GetPlayerCoin(). Other data has classes of its own:
//
//   singers, notes and stages that are in use            InUseSlot.h
//   name, picture, progress in events                    ProfileStorage.h
//   when catalogues and stage maps were downloaded       ProfileStorage.h
//   achievements, challenges, intros, banners            AchievementStorage.h, ChallengeStorage.h ...
//   when all other files were downloaded                 CacheTimeStorage.h
//   what the settings screen shows                       core/SettingController.h
//   best plays, messages and other lists that grow       files, written with BinaryFileStore.h
//
// A new value is a StoredValue: beside the class that needs it, as in ads/ConsentPanel.cpp, or, if several classes do, as a line
// with STORED in the file above where it belongs.
class PlayerDataKeys : public CoinKeys, public SongKeys, public ScoreKeys, public StageKeys, public PlayKeys {
public:
    // ---- not stored: these values last for one run of the game
    inline static bool& isDebugMode = Console::isAllowed; // debug mode is on whenever the console may be opened
    inline static bool isFirstOpenInSession = PerRun(isFirstOpenInSession, true); // false once the start screen has been seen
    inline static bool isPlayingTutorial = PerRun(isPlayingTutorial, false);      // true during a new player's first song
    inline static bool isFreeReplayUsed = PerRun(isFreeReplayUsed, false);
    inline static bool isLoginBonusShown = PerRun(isLoginBonusShown, false);
};
