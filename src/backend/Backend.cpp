/*
 * Answers the requests of games. Ask looks up the method and path in SERVICES, checks the token
 * and the body's length, and only then locks the database and calls the service's function. Errors
 * on the way become answers with "success" false. The public static functions work on a folder
 * without a Backend: one moves a damaged database away, the other deletes players' data.
 */
#include "backend/Backend.h"
#include "backend/Request.h"
#include "engine/Log.h"
#include <filesystem>

using backend::Json, backend::Refusal;

// Runs at each opening, so a statement must do nothing when its table or index is there already.
// The index `ranking` has the order in which boards are read, and `places` finds a player's rows
// on all boards.
static const char TABLES[] = R"(
CREATE TABLE IF NOT EXISTS place(board TEXT, who TEXT, key TEXT, value REAL, since INTEGER, PRIMARY KEY (board, who)) WITHOUT ROWID;
CREATE INDEX IF NOT EXISTS ranking ON place(board, value DESC, since);
CREATE INDEX IF NOT EXISTS places ON place(who);
CREATE TABLE IF NOT EXISTS mode(board TEXT PRIMARY KEY, number INTEGER);
CREATE TABLE IF NOT EXISTS backup(id TEXT, key TEXT, type INTEGER, data TEXT, PRIMARY KEY (id, key)) WITHOUT ROWID;
CREATE TABLE IF NOT EXISTS avatar(id TEXT PRIMARY KEY, picture BLOB);
CREATE TABLE IF NOT EXISTS user(player TEXT PRIMARY KEY, email TEXT, subscribed INTEGER);
CREATE TABLE IF NOT EXISTS feedback(id INTEGER PRIMARY KEY, time TEXT, player TEXT, kind INTEGER, email TEXT, content TEXT,
                                    UNIQUE (player, kind, email, content));
CREATE TABLE IF NOT EXISTS banner(id TEXT PRIMARY KEY, clicked INTEGER, viewed INTEGER);
)";

using Token = std::string Backend::Tokens::*;
// Pointers to members, since SERVICES is shared while each Backend has tokens of its own.
static constexpr Token GAME = &Backend::Tokens::game, SONGS = &Backend::Tokens::songs, SUPPORT = &Backend::Tokens::support;

// What the backend answers to a method and a path.
static const struct Service {
    const char *method, *path;
    Token token; // null: no token is needed
    Answer (*answer)(backend::Database&, const Question&);
    // An avatar's form may have 80 KiB, more than the picture's own limit of 64 KiB, which leaves
    // room for boundaries and headers.
    std::size_t longest = 64 << 10; // bytes that the request's body may have
} SERVICES[] = {
    // Tells that the backend is running.
    {"GET", "/", nullptr, [](backend::Database&, const Question&) { return backend::Done(); }},
    {"GET", "/leaderboard/", GAME, backend::ReadModeBoard},
    {"POST", "/leaderboard/player", GAME, backend::PostModeScore},
    {"POST", "/leaderboard/leave", GAME, backend::LeaveBoards},
    {"GET", "/songLeaderboard/leaderboard", SONGS, backend::ReadBoard},
    {"POST", "/songLeaderboard/leaderboard", SONGS, backend::PostScore},
    {"POST", "/clientData/backup", GAME, backend::Backup, Backend::LONGEST_BODY},
    {"GET", "/clientData/restore", GAME, backend::Restore},
    {"POST", "/userAsset/avatar/file", GAME, backend::UploadAvatar, 80 << 10},
    {"GET", "/avatars/", nullptr, backend::ReadAvatar},
    {"GET", "/supporter/user-information", SUPPORT, backend::ReadUser},
    {"POST", "/supporter/feedback", SUPPORT, backend::SendFeedback, 256 << 10},
    {"POST", "/supporter/follow-us", SUPPORT, backend::FollowUs},
    {"POST", "/supporter/subscribe", SUPPORT, backend::Subscribe},
    {"POST", "/supporter/unsubscribe", SUPPORT, backend::Unsubscribe},
    {"GET", "/adsBanners", GAME, backend::ReadBanners},
    {"POST", "/adsBanners/click", GAME, backend::CountBanners},
    {"POST", "/adsBanners/view", GAME, backend::CountBanners},
    {"POST", "/adsBanners/events", GAME, backend::CountBanners},
};

static const Service& Find(const Question& question) {
    // The rest of such a path is the picture's name, so only its beginning is compared. Other
    // paths must match whole.
    std::string path = question.path.starts_with("/avatars/") ? "/avatars/" : question.path;
    for (auto& service : SERVICES)
        if (question.method == service.method && path == service.path) return service;
    throw Refusal("no such page", 404);
}

bool Backend::SetDamagedAside(const std::string& folder) {
    if (!backend::Database::IsDamaged(folder)) return false;
    std::string file = folder + "/backend.db", aside = file + ".damaged";
    std::error_code failed, none;
    std::filesystem::rename(file, aside, failed);
    // SQLite's side files belong to the old database and must not meet a new one of the same name.
    // They may be missing, so their errors don't count.
    for (const char* part : {"-wal", "-shm"}) std::filesystem::rename(file + part, aside + part, none);
    LogError(file, " is damaged; the old file is ", failed ? file : aside);
    return !failed;
}

void Backend::ForgetPlayers(const std::string& folder) {
    // Opening would create an empty database.
    if (!std::filesystem::exists(folder + "/backend.db")) return;
    auto forget = [&folder](backend::Database::Journal journal) {
        backend::Database kept(folder, TABLES, journal);
        // One transaction for all five tables, so a failure leaves every row in place. `backup`
        // and `banner` aren't listed and keep theirs.
        kept.Together([&kept] {
            for (const char* table : {"place", "mode", "avatar", "user", "feedback"})
                kept.Change(Join("DELETE FROM ", table).c_str());
        });
    };
    try {
        forget(backend::Database::ON_DISK);
    } catch (const std::exception&) { // the disk may be full, perhaps because of the first attempt
        // SQLite can rebuild this index from the -wal file, which must stay, as it may hold
        // changes that aren't in the main file yet.
        std::filesystem::remove(folder + "/backend.db-shm");
        forget(backend::Database::IN_MEMORY);
    }
}

Backend::Backend(const std::string& folder, Tokens tokens)
    : tokens(std::move(tokens)), database(std::make_unique<backend::Database>(folder, TABLES)) {}

// Stands here because the header only declares Database, and unique_ptr needs the whole class to
// delete it.
Backend::~Backend() = default;

static Answer Refuse(int status, const std::string& why) {
    Answer answer = backend::Reply({{"success", false}, {"message", why}});
    answer.status = status;
    return answer;
}

Answer Backend::Ask(const Question& question) {
    try {
        const Service& service = Find(question);
        // The null check must come first, as a null pointer to a member can't be followed.
        bool isKnown = !service.token || (tokens.*service.token).empty() || question.token == tokens.*service.token;
        if (!isKnown) throw Refusal("the cloudToken is another one", 401);
        if (question.body.size() > service.longest) throw Refusal("this is too long", 413);
        // Held until the answer is ready, since requests share the connection and its prepared
        // statements.
        std::lock_guard lock(guard);
        return service.answer(*database, question);
    } catch (const Refusal& refusal) {
        return Refuse(refusal.status, refusal.what());
    } catch (const std::exception& error) {
        // Details go to the log; the game gets only a general message, unlike the reason in a
        // Refusal.
        LogError("backend, ", question.path, ": ", error.what());
        return Refuse(500, "Please try again later.");
    }
}
