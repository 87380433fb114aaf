#pragma once
#include <map>
#include <memory>
#include <mutex>
#include <string>

namespace backend {
class Database;
}

// A request of a game, however it was sent.
struct Question {
    std::string method, path; // "GET", "/songLeaderboard/leaderboard"
    std::map<std::string, std::string> query = {};
    std::string token = {}, type = {}, body = {}; // the headers cloudToken and Content-Type, and the body
};
struct Answer {
    int status = 200;
    std::string body, type = "application/json";
};

// What players share: boards, pictures of themselves, backups, messages to the makers, banners. All of it is in the folder, and
// on the disk before a request is confirmed. The game calls it directly; tools/backend/ serves it to a group.
class Backend {
public:
    struct Tokens { // a request needs the right one; empty: any
        std::string game;
        std::string songs;   // for boards with a key, such as those of songs
        std::string support; // for messages to the makers
    };
    static constexpr std::size_t LONGEST_BODY = 4 << 20;

    // Renames a damaged database, so that a new one can begin. False: nothing is damaged, or renaming failed.
    static bool SetDamagedAside(const std::string& folder);
    static void ForgetPlayers(const std::string& folder);            // deletes all but the backups; throws like the constructor
    explicit Backend(const std::string& folder, Tokens tokens = {}); // throws if nothing can be stored
    ~Backend();

    Answer Ask(const Question& question); // any thread
    std::string Feedback();               // players' messages and counts of banners, for people to read

private:
    Tokens tokens;
    std::mutex guard; // protects the database
    std::unique_ptr<backend::Database> database;
};
