#pragma once
#include "engine/PerRun.h"
#include "engine/Routine.h"
#include <map>
#include <string>
#include <vector>

// Options of a request beside its address and body.
struct HttpOptions {
    std::vector<std::pair<std::string, std::string>> headers = {}; // names and values
    // File of the data folder that gets the answer instead of Body(), unless the request fails. Empty: none.
    std::string file = {};
    double connectLimit = 10;      // seconds after which a server that can't be reached is given up
    std::size_t longest = 4 << 20; // bytes; a longer answer is cut off
    double idleLimit = 60;         // whole seconds after which a server that sends hardly any data is given up
};

// A request that this program answers itself: "builtin:/songs?top=3" has the path "/songs" and the query {"top": "3"}.
struct BuiltInRequest {
    std::string method, path;
    std::map<std::string, std::string> query, headers;
    std::string body = {};
};
// This program's answer to a BuiltInRequest.
struct BuiltInAnswer {
    int status = 200;
    std::string body = {};
};

// A request to a web server. The answer comes while the game goes on:
//
//     HttpRequest request = HttpRequest::Get(address);
//     co_yield request;
//     if (!request) co_return LogError(request.Error());
//     Show(request.Body());
//
// Destroying the last copy of a request cancels the request. While one is open, a simulated run is no faster than real time, so
// that slow servers are as slow as for a player.
class [[nodiscard]] HttpRequest {
public:
    static HttpRequest Get(const std::string& address, HttpOptions options = {});
    static HttpRequest Post(const std::string& address, std::string body, HttpOptions options = {});

    static std::string Escaped(const std::string& text); // for a value in an address: a blank becomes "%20"

    HttpRequest() = default; // a request that asks nothing: done, without an answer

    bool IsDone() const;
    float Progress() const;          // received part of the answer, 0 to 1; stays 0 if the server doesn't tell the length
    explicit operator bool() const;  // the whole answer has come, and the status isn't an error
    int Status() const;              // status of the answer, such as 200 or 404; 0: no complete answer
    const std::string& Body() const; // text of the answer, even if that is an error page
    bool IsTooLong() const;          // the answer exceeds HttpOptions::longest, and was cut off
    bool IsTooSlow() const;          // the server exceeded connectLimit or idleLimit
    std::string Error() const;       // what went wrong; empty: nothing
    operator Wait() const;

    // Answers all requests to addresses that begin with "builtin:", one after another, on a thread of its own.
    inline static std::function<BuiltInAnswer(const BuiltInRequest&)> builtIn = PerRun(builtIn);

    static void StepAll(double seconds); // takes in answers, each frame; lasts `seconds` while a request is open
    static void Stop();                  // waits until the built-in requests have been answered

private:
    struct Exchange;
    static HttpRequest Ask(const char* method, const std::string& address, std::string body, HttpOptions options);
    std::shared_ptr<Exchange> exchange;
};
