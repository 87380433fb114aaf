#pragma once
#include <functional>
#include <map>
#include <string>

struct sqlite3;
struct sqlite3_stmt;

namespace backend {
// A file of tables. What has been changed is on the disk when the call returns. Several programs may have the file open at the
// same time. All calls throw when it can't be read or written.
class Database {
public:
    // What was found: `for (auto rows = database.Find("SELECT ..."); rows.Next();) rows.Text(0);`
    class Rows {
    public:
        explicit Rows(sqlite3_stmt* statement) : statement(statement) {}
        ~Rows();
        Rows(const Rows&) = delete;
        bool Next();
        std::string Text(int column) const; // bytes too
        double Number(int column) const;

    private:
        sqlite3_stmt* statement;
    };

    enum Journal : int { ON_DISK, IN_MEMORY }; // the second needs no room, but the file breaks if the machine stops meanwhile

    static bool IsDamaged(const std::string& folder);
    Database(const std::string& folder, const char* tables, Journal journal = ON_DISK); // makes what isn't there
    ~Database();

    // The values stand in place of ?1, ?2 and so on.
    template <class... Values> Rows Find(const char* sql, const Values&... values) {
        sqlite3_stmt* statement = Prepare(sql);
        int place = 0;
        (Bind(statement, ++place, values), ...);
        return Rows(statement);
    }
    template <class... Values> void Change(const char* sql, const Values&... values) { Find(sql, values...).Next(); }
    void Together(const std::function<void()>& changes); // all of them or none

    const std::string folder; // in which it lies

private:
    sqlite3_stmt* Prepare(const char* sql);
    static void Bind(sqlite3_stmt* statement, int place, const std::string& text);
    static void Bind(sqlite3_stmt* statement, int place, double number);
    void Run(const char* sql);

    sqlite3* file = nullptr;
    std::map<std::string, sqlite3_stmt*> prepared; // by their text
};
} // namespace backend
