/*
 * Wraps one SQLite connection. Find and Change get a statement from Prepare, bind the values and
 * step through it with Rows; Together puts several changes into one transaction. Statements are
 * kept by their SQL text and used again, so a Rows must be gone before the same text runs anew.
 */
#include "backend/Database.h"
#include <filesystem>
#include <sqlite3.h>
#include <stdexcept>

using backend::Database;

static constexpr int LONGEST_WAIT = 5000; // ms of waiting while another program writes

bool Database::IsDamaged(const std::string& folder) {
    sqlite3* file = nullptr;
    sqlite3_stmt* check = nullptr;
    // Without the flag to create, a missing file only fails to open, which doesn't count as damage
    // below.
    int result = sqlite3_open_v2((folder + "/backend.db").c_str(), &file, SQLITE_OPEN_READWRITE, nullptr);
    if (result == SQLITE_OK) result = sqlite3_prepare_v2(file, "PRAGMA quick_check(1)", -1, &check, nullptr);
    if (result == SQLITE_OK) result = sqlite3_step(check);
    bool isWhole = result != SQLITE_ROW || reinterpret_cast<const char*>(sqlite3_column_text(check, 0)) == std::string_view("ok");
    sqlite3_finalize(check);
    sqlite3_close(file);
    return !isWhole || result == SQLITE_CORRUPT || result == SQLITE_NOTADB;
}

Database::Database(const std::string& folder, const char* tables, Journal journal) : folder(folder) {
    std::filesystem::create_directories(folder);
    sqlite3_open((folder + "/backend.db").c_str(), &file); // if this fails, the next call throws
    sqlite3_busy_timeout(file, LONGEST_WAIT);
    try {
        // FULL makes WAL sync at each commit. For the other journal, exclusive locking must come
        // first, so that SQLite can open a WAL database without an -shm file.
        Run(journal == ON_DISK ? "PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL"
                               : "PRAGMA locking_mode = EXCLUSIVE; PRAGMA journal_mode = MEMORY");
        Run(tables);
    } catch (...) {
        // The destructor doesn't run when a constructor throws.
        sqlite3_close(file);
        throw;
    }
}

Database::~Database() {
    for (auto& [sql, statement] : prepared) sqlite3_finalize(statement);
    sqlite3_close(file);
}

void Database::Run(const char* sql) {
    if (sqlite3_exec(file, sql, nullptr, nullptr, nullptr) != SQLITE_OK)
        throw std::runtime_error(folder + "/backend.db: " + sqlite3_errmsg(file));
}

void Database::Together(const std::function<void()>& changes) {
    // Takes the write lock at once, so that waiting for another program happens here and not
    // halfway. Calls can't be nested: a second BEGIN fails.
    Run("BEGIN IMMEDIATE");
    try {
        changes();
        Run("COMMIT");
    } catch (...) {
        // Not through Run, which could throw and hide the first error.
        sqlite3_exec(file, "ROLLBACK", nullptr, nullptr, nullptr); // the library may have done this already
        throw;
    }
}

sqlite3_stmt* Database::Prepare(const char* sql) {
    sqlite3_stmt*& statement = prepared[sql];
    if (!statement && sqlite3_prepare_v2(file, sql, -1, &statement, nullptr) != SQLITE_OK)
        throw std::runtime_error(sqlite3_errmsg(file));
    return statement;
}

void Database::Bind(sqlite3_stmt* statement, int place, const std::string& text) {
    // SQLite copies the text, as the caller's string may be gone before the statement runs.
    sqlite3_bind_text(statement, place, text.data(), int(text.size()), SQLITE_TRANSIENT);
}

void Database::Bind(sqlite3_stmt* statement, int place, double number) { sqlite3_bind_double(statement, place, number); }

Database::Rows::~Rows() {
    // Ends the query, which could otherwise keep its read lock, and readies the statement for its
    // next use.
    sqlite3_reset(statement);
    sqlite3_clear_bindings(statement);
}

bool Database::Rows::Next() {
    int result = sqlite3_step(statement);
    if (result != SQLITE_ROW && result != SQLITE_DONE) throw std::runtime_error(sqlite3_errmsg(sqlite3_db_handle(statement)));
    return result == SQLITE_ROW;
}

std::string Database::Rows::Text(int column) const {
    auto* bytes = static_cast<const char*>(sqlite3_column_blob(statement, column));
    return bytes ? std::string(bytes, std::size_t(sqlite3_column_bytes(statement, column))) : "";
}

double Database::Rows::Number(int column) const { return sqlite3_column_double(statement, column); }
