#include "backend/Request.h"
#include <algorithm>
#include <cmath>

using backend::Database, backend::Json, backend::Refusal;

// A row of a board (the table "place") belongs to a player or, on the board of a single player, to a song. The column `who` has
// the id of the player or the song, and `key` what games show: "ID_NAME_AVATAR" for players.
static constexpr int MOST_KEPT = 1000, MOST_ANSWERED = 1000, USUAL_ANSWER = 100; // rows
static constexpr std::size_t LONGEST_KEY = 400;

static Json Score(double value) { return value == std::floor(value) ? Json(std::int64_t(value)) : Json(value); }

static Json Rows(Database& database, const std::string& board, int count, int from = 0) {
    Json rows = Json::array();
    auto found = database.Find("SELECT key, value FROM place WHERE board = ?1 ORDER BY value DESC, since LIMIT ?2 OFFSET ?3",
                               board, count, from);
    while (found.Next()) rows.push_back({{"playerId", found.Text(0)}, {"score", Score(found.Number(1))}, {"index", ++from}});
    return rows;
}

// Whether this is a player's id, which is a long hexadecimal number, and not a song's.
static bool IsPlayer(const std::string& id) { return id.size() >= 32 && id.find_first_not_of("0123456789abcdef-") == id.npos; }

static void Keep(Database& database, const std::string& board, const std::string& who, const std::string& key, double value) {
    database.Together([&] {
        database.Change(
            "INSERT INTO place VALUES (?1, ?2, ?3, ?4, (SELECT coalesce(max(since), 0) + 1 FROM place WHERE board = ?1)) "
            "ON CONFLICT DO UPDATE SET key = excluded.key, since = iif(excluded.value > value, excluded.since, since), "
            "value = excluded.value WHERE excluded.value >= value",
            board, who, key, value);
        // A player's new name or avatar changes on all boards.
        if (IsPlayer(who)) database.Change("UPDATE place SET key = ?2 WHERE who = ?1 AND key <> ?2", who, key);
        database.Change("DELETE FROM place WHERE board = ?1 AND who IN "
                        "(SELECT who FROM place WHERE board = ?1 ORDER BY value DESC, since LIMIT -1 OFFSET ?2)",
                        board, MOST_KEPT);
    });
}

// ---- boards with a key
Answer backend::ReadBoard(Database& database, const Question& question) {
    Json sent = Sent(question);
    std::string board = Needed(sent, "leaderboardKey", LONGEST_KEY), player = Text(sent, "deviceId");
    Json answer{{"board", Rows(database, board, Count(sent, "top", USUAL_ANSWER, MOST_ANSWERED))},
                {"playerPosition", Json::array()}};
    if (player.empty() || !sent.contains("before")) return Reply(answer);
    auto own = database.Find("SELECT (SELECT count(*) FROM place b WHERE b.board = a.board AND "
                             "(b.value > a.value OR (b.value = a.value AND b.since < a.since))) "
                             "FROM place a WHERE board = ?1 AND who = ?2",
                             board, player);
    if (own.Next()) {
        int above = int(own.Number(0)), before = Count(sent, "before", 0, std::min(above, MOST_ANSWERED));
        answer["playerPosition"] = Rows(database, board, before + 1, above - before);
    }
    return Reply(answer);
}

Answer backend::PostScore(Database& database, const Question& question) {
    Json sent = Sent(question);
    std::string board = Needed(sent, "leaderboardKey", LONGEST_KEY), key = Needed(sent, "userKey", LONGEST_KEY);
    std::string who = Needed(sent, "deviceId"); // on a board of a player's songs, this is the song
    if (!key.starts_with(who + "_")) who = key; // a line of the player's profile, which has no id of its own
    int most = Count(sent, "maxRank", USUAL_ANSWER, USUAL_ANSWER);
    if (most == 0) throw Refusal("maxRank is 0");
    Keep(database, board, who, key, Number(sent, "value"));
    // `maxRank` only limits the answer; the board keeps more rows.
    return Reply({{"success", true}, {"board", Rows(database, board, most)}});
}

// ---- boards of game modes
static std::string ModeBoard(const Json& sent, const Json& player) {
    return "mode/" + backend::Needed(player, "gamePackageId") + "/" + backend::Needed(sent, "gameModeName");
}

static Answer ModeAnswer(Database& database, const std::string& board, const std::string& package) {
    Json players = Json::array();
    for (auto& row : Rows(database, board, USUAL_ANSWER)) {
        std::string key = row["playerId"];
        std::size_t name = std::min(key.find('_') + 1, key.size()), nameEnd = std::min(key.find('_', name), key.size());
        players.push_back({{"name", key.substr(name, nameEnd - name)},
                           {"playerId", key.substr(0, name - 1)},
                           {"gamePackageId", package},
                           {"avatarId", key.substr(std::min(nameEnd + 1, key.size()))},
                           {"score", row["score"]}});
    }
    auto mode = database.Find("SELECT number FROM mode WHERE board = ?1", board);
    return backend::Reply({{"gameMode", mode.Next() ? int(mode.Number(0)) : 0}, {"topPlayers", players}});
}

Answer backend::ReadModeBoard(Database& database, const Question& question) {
    Json sent = Sent(question);
    return ModeAnswer(database, ModeBoard(sent, sent), Text(sent, "gamePackageId"));
}

Answer backend::PostModeScore(Database& database, const Question& question) {
    Json sent = Sent(question), player = sent.value("player", Json());
    std::string who = Needed(player, "playerId"), name = Text(player, "name");
    std::replace(name.begin(), name.end(), '_', ' ');
    if (who.find('_') != who.npos) throw Refusal("playerId has a _");
    std::string board = ModeBoard(sent, player);
    database.Change("INSERT OR IGNORE INTO mode VALUES (?1, ?2)", board, Count(sent, "gameMode", 0, 1000));
    Keep(database, board, who, who + "_" + name + "_" + Text(player, "avatarId"), Number(sent, "score"));
    return ModeAnswer(database, board, Text(player, "gamePackageId"));
}

// ---- all boards
// Deletes the places of a player who has gone on under another id. An id that is part of a backup may be in use elsewhere, and
// keeps its places.
Answer backend::LeaveBoards(Database& database, const Question& question) {
    std::string player = Needed(Sent(question), "playerId");
    if (!IsPlayer(player)) throw Refusal("playerId is no player's");
    database.Change("DELETE FROM place WHERE who = ?1 AND NOT EXISTS (SELECT 1 FROM backup WHERE data = ?1)", player);
    return Done();
}
