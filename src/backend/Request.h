#pragma once
#include "backend/Backend.h"
#include "backend/Database.h"
#include <nlohmann/json.hpp>
#include <stdexcept>

namespace backend {
using Json = nlohmann::ordered_json;

// Thrown when a request can't be answered; the sender gets the reason.
struct Refusal : std::runtime_error {
    int status;
    Refusal(const std::string& why, int status = 400) : runtime_error(why), status(status) {}
};

// These read values of a request. They throw a Refusal if one isn't valid.
Json Sent(const Question& question);                                             // the request's query or body, an object
std::string Text(const Json& sent, const char* name, std::size_t longest = 200); // longest: bytes; empty if it is missing
std::string Needed(const Json& sent, const char* name, std::size_t longest = 200);
double Number(const Json& sent, const char* name);
int Count(const Json& sent, const char* name, int otherwise, int most); // larger numbers become `most`

Answer Reply(const Json& object);
Answer Done(); // {"success":true}

// Each answers the requests of one path, as listed in Backend.cpp.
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
