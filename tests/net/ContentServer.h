#pragma once
#include <atomic>
#include <chrono>
#include <map>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

// A web server on this machine, for tests of everything that is downloaded. It serves what it is given, well or badly, and keeps
// what it was asked:
//
//     ContentServer server;
//     server.Serve("/fox.png", {.body = picture, .seconds = 2});
//     HttpRequest request = HttpRequest::Get(server.Address("/fox.png"));
class ContentServer {
public:
    static constexpr std::size_t ALL = std::string::npos;
    static constexpr const char* DEAD = "http://127.0.0.1:1/"; // nobody listens there

    struct Answer {
        std::string body = {};
        int status = 200;
        std::string headers = {};   // further headers, each with "\r\n" at its end
        double seconds = 0;         // seconds over which the body arrives
        std::size_t cutAfter = ALL; // bytes of the body after which the connection breaks off
        std::size_t length = ALL;   // the length that the header claims; ALL: the true one
        bool isSilent = false;      // the request is heard, and nothing ever comes back
    };
    struct Request {
        std::string method, path, headers, body;
    };

    ContentServer();
    ~ContentServer();
    void Serve(const std::string& path, Answer answer); // all other paths get an error page
    std::string Address(const std::string& path) const; // the path's address on this server
    std::vector<Request> Requests() const;
    int CountOf(const std::string& path) const; // how often the path was asked for

private:
    struct Visitor {
        int socket;
        std::string heard = {}, reply = {};
        std::size_t headSize = 0, sent = 0;
        double seconds = 0;
        std::chrono::steady_clock::time_point start = {};
        bool isOver = false;
    };
    void Run();
    void Attend(Visitor& visitor);
    bool Hear(Visitor& visitor); // true once the request has arrived completely
    void Reply(Visitor& visitor, const Answer& answer);

    int listening, port = 0;
    std::map<std::string, Answer> answers;
    std::vector<Request> requests;
    mutable std::mutex guard; // protects `answers` and `requests`
    std::atomic<bool> isStopping = false;
    std::thread thread;
};
