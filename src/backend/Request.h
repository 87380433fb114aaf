#pragma once
#include "backend/Backend.h"
#include "backend/Database.h"
#include <nlohmann/json.hpp>
#include <stdexcept>

namespace backend {
using Json = nlohmann::ordered_json;

// Thrown when a request can't be answered; the sender gets the reason.
struct Refusal : std::runtime_error {
    int status; // HTTP status of the answer
    Refusal(const std::string& why, int status = 400) : runtime_error(why), status(status) {}
};

// ---- what a request sends. All functions throw a Refusal if a value isn't valid.
Json Sent(const Question& question); // all values of the request, from its query or its body, as an object
// A text of at most `longest` bytes. Text gives an empty text if the value is missing; Needed throws.
std::string Text(const Json& sent, const char* name, std::size_t longest = 200);
std::string Needed(const Json& sent, const char* name, std::size_t longest = 200);
double Number(const Json& sent, const char* name);
// A number from 0 to `most`; larger numbers give `most`, a missing one gives `otherwise`.
int Count(const Json& sent, const char* name, int otherwise, int most);

// ---- answers
Answer Reply(const Json& object);
Answer Done(); // {"success":true}

// ---- functions that answer the requests to one path each. Backend.cpp has the paths.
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
