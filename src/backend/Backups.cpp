#include "backend/Request.h"

using backend::Database, backend::Json, backend::Refusal;

// Adds to an earlier backup with the same code, since games delete their data once a backup has arrived. Of entries with
// `onlyGrows`, the higher value is kept, so that a game that was begun anew takes nothing away.
Answer backend::Backup(Database& database, const Question& question) {
    Json sent = Sent(question), entries = sent.value("backupDatas", Json());
    std::string id = Needed(sent, "backupDataId");
    if (id.size() != 36) throw Refusal("backupDataId has another length"); // shorter ids could be guessed
    if (!entries.is_array()) throw Refusal("backupDatas is not a list");
    database.Together([&] {
        for (auto& entry : entries) {
            std::string key = Needed(entry, "key", 400);
            bool onlyGrows = entry.value("onlyGrows", Json()) == true;
            database.Change("INSERT INTO backup VALUES (?1, ?2, ?3, ?4) ON CONFLICT DO UPDATE SET type = excluded.type, "
                            "data = excluded.data WHERE NOT ?5 OR excluded.data + 0 > data + 0",
                            id, key, Number(entry, "typeCode"), Text(entry, "data", 1 << 20), int(onlyGrows));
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
