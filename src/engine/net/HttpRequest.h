#pragma once
#include "engine/PerRun.h"
#include "engine/Routine.h"
#include <map>
#include <string>
#include <vector>

// Options of a request beside its address and body.
struct HttpOptions {
    std::vector<std::pair<std::string, std::string>> headers = {}; // names and values, in this order
    // In the data folder. A good answer goes there instead of Body(), as a whole or not at all.
    std::string file = {};
    double connectLimit = 10;      // seconds to reach the server
    std::size_t longest = 4 << 20; // limit for the answer, in bytes
    double idleLimit = 60;         // seconds with hardly any data; rounded to whole ones
};

// A request that this program answers itself: "builtin:/songs?top=3" has the path "/songs" and the query {"top": "3"}.
struct BuiltInRequest {
    std::string method, path;
    std::map<std::string, std::string> query, headers;
    std::string body = {};
};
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
// Destroying its last copy cancels it. While one is open, a simulated run is no faster than real time, so that slow servers are
// as slow as for a player.
class [[nodiscard]] HttpRequest {
public:
    static HttpRequest Get(const std::string& address, HttpOptions options = {});
    static HttpRequest Post(const std::string& address, std::string body, HttpOptions options = {});

    static std::string Escaped(const std::string& text); // for a value in an address: a blank becomes "%20"

    HttpRequest() = default; // nothing was asked: it is done, without an answer

    bool IsDone() const;
    float Progress() const;          // 0 to 1 of the answer; stays 0 if the server doesn't tell its length
    explicit operator bool() const;  // the whole answer has come, and its status isn't an error
    int Status() const;              // such as 200 or 404; 0: no complete answer
    const std::string& Body() const; // also that of an error page
    bool IsTooLong() const;          // the answer exceeds HttpOptions::longest, and was cut off
    bool IsTooSlow() const;          // it exceeded connectLimit or idleLimit
    std::string Error() const;       // empty if all went well
    operator Wait() const;

    // Answers all requests to addresses that begin with "builtin:", one after another, on a thread of its own.
    inline static std::function<BuiltInAnswer(const BuiltInRequest&)> builtIn = PerRun(builtIn);

    static void StepAll(double seconds); // called by the engine each frame; waits this long while a request is open
    static void Stop();                  // waits until the built-in requests have been answered

private:
    struct Exchange;
    static HttpRequest Ask(const char* method, const std::string& address, std::string body, HttpOptions options);
    std::shared_ptr<Exchange> exchange;
};
