#pragma once
#include "engine/data/Json.h"
#include "engine/net/HttpRequest.h"

// The fields by which a request names its sender.
struct ExtendedRequest {
    std::string deviceId, gamePackageId, os = "android"; // the backend's name for all touch screens
    ExtendedRequest();
    void Describe(Fields& fields) { fields(FIELD(deviceId))(FIELD(gamePackageId))(FIELD(os)); }
};
struct GeneralResponse {
    bool success = false;
    void Describe(Fields& fields) { fields(FIELD(success)); }
};

template <class T> struct BackendAnswer : std::optional<T> {
    using std::optional<T>::optional;
    bool isRefused = false; // the backend doesn't know our token
};

// A function of the game's backend. Requests go out with its token, and answers come back as records:
//
//     auto board = co_await SONG_BOARDS.Get<PlayerBoard>("/leaderboard", {{"leaderboardKey", key}});
//     if (!board) ... // it wasn't reached, refused, sent nonsense, or is switched off
//
// A refusal also comes back if its record has the field `success`.
struct BackendService {
    using Query = std::vector<std::pair<std::string, std::string>>;

    const char *function, *token; // such as "/leaderboard"; name of the secret that is its token

    static bool IsSwitchedOn(); // false: no requests are sent; screens that need them say so
    HttpRequest Ask(const std::string& path, const Query& query) const;
    HttpRequest Send(const std::string& path, std::string body, const std::string& type = "application/json") const;

    template <class T> RoutineOf<BackendAnswer<T>> Get(std::string path, Query query) const {
        if (!IsSwitchedOn()) co_return std::nullopt;
        HttpRequest request = Ask(path, query);
        co_yield request;
        co_return Read<T>(request);
    }
    template <class T, class Record> RoutineOf<BackendAnswer<T>> Post(std::string path, Record record) const {
        if (!IsSwitchedOn()) co_return std::nullopt;
        HttpRequest request = Send(path, ToPrettyJson(record));
        co_yield request;
        co_return Read<T>(request);
    }
    template <class T> static BackendAnswer<T> Read(const HttpRequest& request) {
        BackendAnswer<T> answer(std::in_place);
        answer.isRefused = request.Status() == 401;
        Result read = FromJson(request.Body(), *answer);
        if constexpr (requires { answer->success; })
            if (read && !answer->success && request.Status() > 0) return answer;
        if (!IsGood(request, read)) answer.reset();
        return answer;
    }

private:
    static bool IsGood(const HttpRequest& request, const Result& read); // logs what is wrong
};
