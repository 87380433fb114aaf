#pragma once
#include <map>
#include <memory>
#include <mutex>
#include <string>

namespace backend {
class Database;
}

// A request of a game, by whatever way it came.
struct Question {
    std::string method, path; // "GET", "/songLeaderboard/leaderboard"
    std::map<std::string, std::string> query = {};
    std::string token = {}, type = {}, body = {}; // the headers cloudToken and Content-Type
};
struct Answer {
    int status = 200;
    std::string body, type = "application/json";
};

// What players share: boards, pictures of their faces, backups, messages to the makers, banners. It remembers nothing of a
// request but what lies in its folder, and what it has confirmed is on the disk. The game asks it directly, and tools/backend/
// serves it to a group.
class Backend {
public:
    struct Tokens { // an empty one isn't checked
        std::string game;
        std::string songs;   // for boards that go by a key
        std::string support; // for messages
    };
    static constexpr std::size_t LONGEST_BODY = 4 << 20;

    static bool SetDamagedAside(const std::string& folder); // false: what it has kept there is whole, or there is nothing
    static void ForgetPlayers(const std::string& folder);   // but for what they have put away with a code. Throws as below
    explicit Backend(const std::string& folder, Tokens tokens = {}); // throws where nothing can be kept
    ~Backend();

    Answer Ask(const Question& question); // from any thread
    std::string Feedback();               // what players have written and how often they saw a banner, for people to read

private:
    Tokens tokens;
    std::mutex guard; // of the rest
    std::unique_ptr<backend::Database> database;
};
