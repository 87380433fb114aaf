#pragma once
#include <functional>
#include <map>
#include <string>

struct sqlite3;
struct sqlite3_stmt;

namespace backend {
// A database file, which several programs may use at a time. Changes are on the disk when a call returns. All functions throw if
// the file can't be read or written.
class Database {
public:
    // The result of a query: `for (auto rows = database.Find("SELECT ..."); rows.Next();) rows.Text(0);`
    class Rows {
    public:
        explicit Rows(sqlite3_stmt* statement) : statement(statement) {}
        ~Rows();
        Rows(const Rows&) = delete;
        bool Next();                        // goes to the first or the next row; false: there are no more
        std::string Text(int column) const; // a text, or binary data
        double Number(int column) const;

    private:
        sqlite3_stmt* statement;
    };

    // Where a change can be taken back from while it is going on. IN_MEMORY needs no room on the disk, but the file breaks if the
    // machine stops during a change.
    enum Journal : int { ON_DISK, IN_MEMORY };

    static bool IsDamaged(const std::string& folder);                                   // false also if there is no database
    Database(const std::string& folder, const char* tables, Journal journal = ON_DISK); // creates missing tables
    ~Database();

    // Runs a query. The values replace ?1, ?2 and so on.
    template <class... Values> Rows Find(const char* sql, const Values&... values) {
        sqlite3_stmt* statement = Prepare(sql);
        int place = 0;
        (Bind(statement, ++place, values), ...);
        return Rows(statement);
    }
    template <class... Values> void Change(const char* sql, const Values&... values) { Find(sql, values...).Next(); }
    void Together(const std::function<void()>& changes); // makes all changes or, if one throws, none

    const std::string folder;

private:
    sqlite3_stmt* Prepare(const char* sql);
    static void Bind(sqlite3_stmt* statement, int place, const std::string& text);
    static void Bind(sqlite3_stmt* statement, int place, double number);
    void Run(const char* sql);

    sqlite3* file = nullptr;
    std::map<std::string, sqlite3_stmt*> prepared; // by their SQL text
};
} // namespace backend
