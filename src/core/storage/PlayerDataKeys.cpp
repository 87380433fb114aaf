#include "core/storage/PlayerDataKeys.h"
#include "core/LevelContext.h"
#include <set>

static std::vector<std::string> KeysOf(GameMode mode, const std::string& event) {
    std::vector<std::string> keys;
    auto addScore = [&](const std::string& item) {
        keys.push_back("high_score_" + PlayerDataKeys::MakeLegacyScoreKey(mode, item));
        keys.push_back(Join("high_score_", NameOf(mode), "_", item));
    };
    addScore(event + "mode-story");
    for (auto& song : LevelContext::listSong) {
        keys.push_back(Join("unlock_song_", NameOf(mode), "_", song.id));
        addScore(event + song.id);
        addScore(event + "week-" + song.weekId);
        keys.push_back(Join("WeekUnlock-", song.weekId, "-", NameOf(mode)));
        keys.push_back(Join("WeekComplete-", song.weekId, "-", NameOf(mode)));
    }
    return keys;
}

// A backup moves data: what it takes along is deleted here. So it has to know the present keys as well as those of older
// versions.
std::vector<BackupData> PlayerDataKeys::GetBackupData() {
    std::vector<std::string> keys;
    for (int mode = 0; !NameOf(GameMode(mode)).empty(); mode++)
        for (auto& event : LevelContext::Events())
            for (auto& key : KeysOf(GameMode(mode), event)) keys.push_back(key);
    keys.push_back("PlayerCoin");

    std::vector<BackupData> entries;
    std::set<std::string> taken; // songs share weeks, and modes share older keys
    for (auto& key : keys)
        if (taken.insert(key).second)
            if (auto entry = BackupData::FromStoredSetting(key, TypeCode::Int32)) entries.push_back(*entry);
    return entries;
}
