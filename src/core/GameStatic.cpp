#include "core/GameStatic.h"
#include "core/config/GameConfig.h"
#include "core/storage/IdList.h"
#include "core/storage/PlayerDataKeys.h"
#include "engine/Log.h"
#include "engine/data/Json.h"
#include "engine/data/Settings.h"
#include "engine/platform/Browser.h"

static const std::string UNLOCKED = "total_number_song_unlock", LAST_UNLOCKED = "last_songs_unlock", EXTRA = "list_song_extra_id",
                         VERSION = "setup_song_data_version", NAME = "song_name_", SINGER = "singer_name_", INFO = "song_info_",
                         CLICKED = "click_ads_", BANNED = "is_banned", PURCHASES = "log_buy_coin_data";

using Keys = PlayerDataKeys;

// ---- songs
int GameStatic::getTotalNumberSongUnlock() { return Settings::GetInt(UNLOCKED); }
void GameStatic::setTotalNumberSongUnlock(int count) { Keys::Store(UNLOCKED, count); }
void GameStatic::countTotalNumberSongUnlock() { setTotalNumberSongUnlock(getTotalNumberSongUnlock() + 1); }

std::vector<std::string> GameStatic::getListLastSongsUnlock() { return IdList::Split(Settings::GetText(LAST_UNLOCKED)); }
void GameStatic::setListLastSongsUnlock(const std::string& ids) { Keys::Store(LAST_UNLOCKED, ids); }
void GameStatic::setLastSongsUnlock(const std::string& song) {
    std::vector<std::string> songs = getListLastSongsUnlock();
    if (!songs.empty() && int(songs.size()) >= GameConfig::NUMBER_SONG_LAST_UNLOCK) songs.erase(songs.begin());
    songs.push_back(song);
    setListLastSongsUnlock(IdList::Join(songs));
}
int GameStatic::getHighScoreStar(const std::string& song) { return Settings::GetInt("high_score_star_" + song); }

std::vector<std::string> GameStatic::getListSongsExtra() { return IdList::Split(Settings::GetText(EXTRA)); }
void GameStatic::setListSongsExtra(const std::string& ids) { Keys::Store(EXTRA, ids); }
void GameStatic::addSongExtra(const std::string& song) {
    std::vector<std::string> songs = getListSongsExtra();
    songs.push_back(song);
    setListSongsExtra(IdList::Join(songs));
    SetRecentAddNewSongsFlag(1);
}
void GameStatic::SetRecentAddNewSongsFlag(int value) { Keys::Store("recent_add_new_songs", value); }

bool GameStatic::isSetupStatusListSong(int version) { return Settings::GetInt(VERSION) >= version; }
void GameStatic::setupStatusListSong(int version) { Keys::Store(VERSION, version); }

std::string GameStatic::getSongName(const std::string& song) { return Settings::GetText(NAME + song); }
void GameStatic::setSongName(const std::string& song, const std::string& name) { Keys::Store(NAME + song, name); }
std::string GameStatic::getSingerName(const std::string& song) { return Settings::GetText(SINGER + song); }
void GameStatic::setSingerName(const std::string& song, const std::string& name) { Keys::Store(SINGER + song, name); }
void GameStatic::setSongInfo(const std::string& song, const std::string& json) { Keys::Store(INFO + song, json); }
Document GameStatic::getSongInfo(const std::string& song) {
    std::string error;
    return Document::Parse(Settings::GetText(INFO + song), error);
}

// ---- the player
bool GameStatic::isClickAdsID(int number) { return Settings::GetInt(Join(CLICKED, number)) != 0; }
void GameStatic::setClickAdsID(int number, int value) { Keys::Store(Join(CLICKED, number), value); }
bool GameStatic::isBanned() { return Settings::GetInt(BANNED) == 1; }
void GameStatic::setBannedStatus(int value) { Keys::Store(BANNED, value); }

std::vector<GameStatic::CoinPurchase> GameStatic::getLogBuyCoinData() {
    std::vector<CoinPurchase> purchases;
    return FromJson(Settings::GetText(PURCHASES), purchases) ? purchases : std::vector<CoinPurchase>();
}
void GameStatic::logBuyCoin(const CoinPurchase& purchase) {
    std::vector<CoinPurchase> purchases = getLogBuyCoinData();
    purchases.push_back(purchase);
    Keys::Store(PURCHASES, ToJson(purchases));
}
void GameStatic::clearLogBuyCoinData() {
    Settings::Delete(PURCHASES);
    Settings::SaveSoon();
}

void GameStatic::openStore() { OpenAddress(GameConfig::GAME_URL()); }
