#include "backend/Request.h"

using backend::Database, backend::Json, backend::Refusal;

// A second backup is added to the first: a game that has confirmed one has deleted what was in it.
Answer backend::Backup(Database& database, const Question& question) {
    Json sent = Sent(question), entries = sent.value("backupDatas", Json());
    std::string id = Needed(sent, "backupDataId");
    if (id.size() != 36) throw Refusal("backupDataId has another length"); // a short one could be guessed
    if (!entries.is_array()) throw Refusal("backupDatas is not a list");
    database.Together([&] {
        for (auto& entry : entries)
            database.Change("INSERT OR REPLACE INTO backup VALUES (?1, ?2, ?3, ?4)", id, Needed(entry, "key", 400),
                            Number(entry, "typeCode"), Text(entry, "data", 1 << 20));
    });
    return Done();
}

Answer backend::Restore(Database& database, const Question& question) {
    Json entries = Json::array();
    auto found = database.Find("SELECT data, key, type FROM backup WHERE id = ?1", Needed(Sent(question), "backupDataId"));
    while (found.Next()) entries.push_back({{"data", found.Text(0)}, {"key", found.Text(1)}, {"typeCode", int(found.Number(2))}});
    return Reply({{"backupDatas", entries}});
}
