#pragma once
#include "backend/Backend.h"
#include "backend/Database.h"
#include <nlohmann/json.hpp>
#include <stdexcept>

namespace backend {
using Json = nlohmann::ordered_json;

// Why a request isn't answered, for whoever sent it.
struct Refusal : std::runtime_error {
    int status;
    Refusal(const std::string& why, int status = 400) : runtime_error(why), status(status) {}
};

// What came with a request. They throw a Refusal where it isn't as it should be.
Json Sent(const Question& question);                                             // its query or else its body: an object
std::string Text(const Json& sent, const char* name, std::size_t longest = 200); // in bytes; empty when it is missing
std::string Needed(const Json& sent, const char* name, std::size_t longest = 200);
double Number(const Json& sent, const char* name);
int Count(const Json& sent, const char* name, int otherwise, int most); // a larger one is cut

Answer Reply(const Json& object);
Answer Done(); // {"success":true}

// Each answers one request, by the path in Backend.cpp.
Answer ReadModeBoard(Database& database, const Question& question);
Answer PostModeScore(Database& database, const Question& question);
Answer LeaveBoards(Database& database, const Question& question);
Answer ReadBoard(Database& database, const Question& question);
Answer PostScore(Database& database, const Question& question);
Answer Backup(Database& database, const Question& question);
Answer Restore(Database& database, const Question& question);
Answer UploadAvatar(Database& database, const Question& question);
Answer ReadAvatar(Database& database, const Question& question);
Answer ReadUser(Database& database, const Question& question);
Answer SendFeedback(Database& database, const Question& question);
Answer FollowUs(Database& database, const Question& question);
Answer Subscribe(Database& database, const Question& question);
Answer Unsubscribe(Database& database, const Question& question);
Answer ReadBanners(Database& database, const Question& question);
Answer CountBanners(Database& database, const Question& question);
} // namespace backend
