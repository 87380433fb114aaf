#pragma once
#include "engine/PerRun.h"
#include "engine/Routine.h"
#include <map>
#include <string>
#include <vector>

// What a request can have beside its address and body.
struct HttpOptions {
    std::vector<std::pair<std::string, std::string>> headers = {}; // names and values, sent in this order
    std::string file = {};         // of the data folder; it takes a good answer in place of Body(), whole or not at all
    double connectLimit = 10;      // seconds until the server must have been reached
    std::size_t longest = 4 << 20; // bytes of the answer; one without an end must not take all memory
    double idleLimit = 60;         // seconds that may pass with hardly a byte, of which only whole ones count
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

// A question to a web server, and its answer, which comes while the game goes on:
//
//     HttpRequest request = HttpRequest::Get(address);
//     co_yield request;
//     if (!request) co_return LogError(request.Error());
//     Show(request.Body());
//
// Letting go of its last copy cancels it. While one is open in a simulated run, the game's time passes no faster than that on the
// wall: a slow server is then as slow there as it is for a player.
class [[nodiscard]] HttpRequest {
public:
    static HttpRequest Get(const std::string& address, HttpOptions options = {});
    static HttpRequest Post(const std::string& address, std::string body, HttpOptions options = {});
    static HttpRequest Put(const std::string& address, std::string body, HttpOptions options = {});

    static std::string Escaped(const std::string& text); // as a value in an address: "%20" is a blank

    HttpRequest() = default; // nothing was asked: done, without an answer

    bool IsDone() const;
    float Progress() const;         // of the answer, 0 to 1; 0 also where the server doesn't tell its length
    explicit operator bool() const; // the whole answer has come, and is no error
    int Status() const; // such as 200 or 404; 0: no whole answer, since the server wasn't reached, wasn't trusted or fell silent
    const std::string& Body() const; // an error page's too
    bool IsTooLong() const;          // the answer has more bytes than it may, and wasn't read to its end
    bool IsTooSlow() const;          // it wasn't reached in time, or hardly a byte came any more
    std::string Error() const;       // empty when all went well
    operator Wait() const;

    // Answers all addresses that begin with "builtin:", one after another, on a thread of its own.
    inline static std::function<BuiltInAnswer(const BuiltInRequest&)> builtIn = PerRun(builtIn);

    static void StepAll(double seconds); // the engine does it each frame, and waits for so long while a request is open
    static void Stop();                  // what the program was to answer itself has been answered then

private:
    struct Exchange;
    static HttpRequest Ask(const char* method, const std::string& address, std::string body, HttpOptions options);
    std::shared_ptr<Exchange> exchange;
};
