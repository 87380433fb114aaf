#pragma once
#include "engine/Component.h"
#include "engine/Document.h"

// What every scene can reach: the running battle, and stored facts about songs and purchases that belong to no section.
struct GameStatic {
    // The running battle; none outside of one. It lies in a higher room, so a lower one asks for an interface of its own:
    // GameStatic::Battle<IStageBattle>().
    inline static Ref<Component> gameController;
    template <class T> static Ref<T> Battle() { return Handle::Make<T>(gameController.Get(), &TypeKey<T>::key); }

    inline static bool IsButtonBlinking = false; // one button at a time

    // The forms that song ids had in the keys of older versions.
    static constexpr char PREFIX_TWO_BOPSTER[] = "-2bopster", PREFIX_SHOTTING_GAME[] = "shotting-",
                          PREFIX_CHARACTER_TEST[] = "ctest-", PREFIX_NOTE_UP[] = "note-up";
    static std::string MakeKeyForShottingGameMode(const std::string& song) { return PREFIX_SHOTTING_GAME + song; }
    static std::string MakeKeyForPebblehopMode(const std::string& song) { return PREFIX_TWO_BOPSTER + song; } // not "pebblehop-"
    static std::string MakeKeyForTwoBopsterMode(const std::string& song) { return song + PREFIX_TWO_BOPSTER; }
    static std::string MakeKeyForCharacterTestMode(const std::string& song, const std::string& character) {
        return PREFIX_CHARACTER_TEST + character + "-" + song;
    }

    // ---- songs
    static int getTotalNumberSongUnlock();
    static void setTotalNumberSongUnlock(int count);
    static void countTotalNumberSongUnlock();                 // one more
    static std::vector<std::string> getListLastSongsUnlock(); // the newest at the end
    static void setLastSongsUnlock(const std::string& song);  // adds it; the oldest goes when there are enough
    static void setListLastSongsUnlock(const std::string& ids);
    static int getHighScoreStar(const std::string& song); // of its best play
    static std::vector<std::string> getListSongsExtra();
    static void addSongExtra(const std::string& song);
    static void setListSongsExtra(const std::string& ids);
    static void SetRecentAddNewSongsFlag(int value); // 1: songs were added to that list
    static bool isSetupStatusListSong(int version);  // the list was set up for this version of the song data, or a newer one
    static void setupStatusListSong(int version);
    static std::string getSongName(const std::string& song);
    static void setSongName(const std::string& song, const std::string& name);
    static std::string getSingerName(const std::string& song);
    static void setSingerName(const std::string& song, const std::string& name);
    static Document getSongInfo(const std::string& song); // none when nothing is stored
    static void setSongInfo(const std::string& song, const std::string& json);

    // ---- the player
    static bool isClickAdsID(int number);
    static void setClickAdsID(int number, int value);
    static bool isBanned();
    static void setBannedStatus(int value); // 1: banned

    struct CoinPurchase {
        std::string pack_id, transaction_id;
        int coin_add = 0, player_coin = 0;
        void Describe(Fields& fields) { fields(FIELD(pack_id))(FIELD(coin_add))(FIELD(player_coin))(FIELD(transaction_id)); }
    };
    static void logBuyCoin(const CoinPurchase& purchase);
    static std::vector<CoinPurchase> getLogBuyCoinData();
    static void clearLogBuyCoinData();

    static void openStore(); // on the page of this game
};
