#include "backend/Request.h"

using backend::Database, backend::Json, backend::Refusal;

// Scores, and what has been opened or unlocked. Coins are spent as well.
static bool OnlyGrows(const std::string& key) {
    for (const char* part :
         {"high_score_", "unlock_song_", "WeekUnlock-", "WeekComplete-", "current-week-unlock", "UnlockCharacter"})
        if (key.find(part) != key.npos) return true;
    return false;
}

// A second backup is added to the first: a game that has confirmed one has deleted what was in it. So a new game that comes to
// the same code takes nothing away.
Answer backend::Backup(Database& database, const Question& question) {
    Json sent = Sent(question), entries = sent.value("backupDatas", Json());
    std::string id = Needed(sent, "backupDataId");
    if (id.size() != 36) throw Refusal("backupDataId has another length"); // a short one could be guessed
    if (!entries.is_array()) throw Refusal("backupDatas is not a list");
    database.Together([&] {
        for (auto& entry : entries) {
            std::string key = Needed(entry, "key", 400);
            database.Change("INSERT INTO backup VALUES (?1, ?2, ?3, ?4) ON CONFLICT DO UPDATE SET type = excluded.type, "
                            "data = excluded.data WHERE NOT ?5 OR excluded.data + 0 > data + 0",
                            id, key, Number(entry, "typeCode"), Text(entry, "data", 1 << 20), int(OnlyGrows(key)));
        }
    });
    return Done();
}

Answer backend::Restore(Database& database, const Question& question) {
    Json entries = Json::array();
    auto found = database.Find("SELECT data, key, type FROM backup WHERE id = ?1", Needed(Sent(question), "backupDataId"));
    while (found.Next())
        entries.push_back({{"data", found.Text(0)}, {"key", found.Text(1)}, {"typeCode", std::int64_t(found.Number(2))}});
    return Reply({{"backupDatas", entries}});
}
