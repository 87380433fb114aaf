#pragma once
#include <map>
#include <memory>
#include <mutex>
#include <string>

namespace backend {
class Database;
}

// A game's request to the backend, by HTTP or from the game that the backend is built into.
struct Question {
    std::string method; // "GET" or "POST"
    std::string path;   // such as "/songLeaderboard/leaderboard"
    std::map<std::string, std::string> query = {};
    std::string token = {}; // the header cloudToken
    std::string type = {};  // the header Content-Type
    std::string body = {};
};

// What the backend answers.
struct Answer {
    int status = 200;
    std::string body, type = "application/json";
};

// What players share: boards, pictures of themselves, backups, messages to the makers, banners. A folder keeps all data, and a
// request is answered only when its changes are on the disk. One backend is built into the game; tools/backend/ serves another to
// a group.
class Backend {
public:
    // What a request's cloudToken must be, by the kind of request. Empty: any token will do.
    struct Tokens {
        std::string game;    // for all other requests
        std::string songs;   // for boards with a key, such as those of songs
        std::string support; // for messages to the makers
    };
    static constexpr std::size_t LONGEST_BODY = 4 << 20; // bytes of the longest request, a backup

    // Renames a damaged database, so that a new one can begin. False: nothing is damaged, or renaming failed.
    static bool SetDamagedAside(const std::string& folder);
    // Deletes all data except backups. Throws if the database can't be written.
    static void ForgetPlayers(const std::string& folder);
    explicit Backend(const std::string& folder, Tokens tokens = {}); // throws if the database can't be written
    ~Backend();

    Answer Ask(const Question& question); // can be called on any thread
    std::string Feedback();               // players' messages and counts of banners, for people to read

private:
    Tokens tokens;
    std::mutex guard; // protects the database
    std::unique_ptr<backend::Database> database;
};
