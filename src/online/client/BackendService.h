#pragma once
#include "engine/data/Json.h"
#include "engine/net/HttpRequest.h"

// What a request says of its sender, before all else.
struct ExtendedRequest {
    std::string deviceId, gamePackageId, os = "android"; // as the backend knows all touch screens
    ExtendedRequest();
    void Describe(Fields& fields) { fields(FIELD(deviceId))(FIELD(gamePackageId))(FIELD(os)); }
};
struct GeneralResponse {
    bool success = false;
    void Describe(Fields& fields) { fields(FIELD(success)); }
};

template <class T> struct BackendAnswer : std::optional<T> {
    using std::optional<T>::optional;
    bool isRefused = false; // our token is none of the backend's own
};

// A function of the game's backend. Requests go out with its token, and answers come back as records:
//
//     auto board = co_await SONG_BOARDS.Get<PlayerBoard>("/leaderboard", {{"leaderboardKey", key}});
//     if (!board) ... // it wasn't reached, refused, sent nonsense, or is switched off
//
// A refusal that has something to say, as a record with `success`, comes back as well.
struct BackendService {
    using Query = std::vector<std::pair<std::string, std::string>>;

    const char *function, *token; // such as "/leaderboard"; the name of its secret

    static bool IsSwitchedOn(); // else nothing is asked of it at all, and whoever would wait for it says so
    HttpRequest Ask(const std::string& path, const Query& query) const;
    HttpRequest Send(const std::string& path, std::string body, const std::string& type = "application/json") const;

    template <class T> RoutineOf<BackendAnswer<T>> Get(std::string path, Query query = {}) const {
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
    static bool IsGood(const HttpRequest& request, const Result& read); // says what isn't
};
