#pragma once
#include "engine/data/Json.h"
#include "engine/net/HttpRequest.h"

// The fields by which a request names its sender.
struct ExtendedRequest {
    std::string deviceId, gamePackageId;
    std::string os = "android"; // stands for all touch screens
    ExtendedRequest();          // fills in the device's player and this game
    void Describe(Fields& fields) { fields(FIELD(deviceId))(FIELD(gamePackageId))(FIELD(os)); }
};
// What the backend answers if there is nothing more to say.
struct GeneralResponse {
    bool success = false;
    void Describe(Fields& fields) { fields(FIELD(success)); }
};

// A record that the backend has sent. None: the backend wasn't reached, has refused, sent nonsense, or is switched off.
template <class T> struct BackendAnswer : std::optional<T> {
    using std::optional<T>::optional;
    bool isRefused = false; // the backend doesn't know the game's token
};

// A function of the game's backend. Requests go out with its token, and answers come back as records:
//
//     auto board = co_await SONG_BOARDS.Get<PlayerBoard>("/leaderboard", {{"leaderboardKey", key}});
//     if (!board) co_return;
//
// Records with the field `success` also come back if it is false.
struct BackendService {
    using Query = std::vector<std::pair<std::string, std::string>>;

    const char* function; // start of the paths, such as "/leaderboard"
    const char* token;    // name of the secret that is this function's token

    static bool IsSwitchedOn(); // false: no requests are sent, and screens that need them say so

    // ---- requests whose answers the caller reads, with Read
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
        if (!CheckAnswer(request, read)) answer.reset();
        return answer;
    }

private:
    static bool CheckAnswer(const HttpRequest& request, const Result& read); // logs what is wrong
};
