/*
 * Answers HTTP requests from one thread beside the test, with sockets that don't block. Run()
 * polls them and calls Attend() for each visitor in every round; there Hear() collects the
 * request, looks up the answer and has Reply() write it into the visitor, after which Attend()
 * sends the part that is due. `answers` and `requests` are shared with the test's thread and used
 * under `guard`, while the visitors belong to the server's thread alone.
 */
#include "net/ContentServer.h"
#include <algorithm>
#include <arpa/inet.h>
#include <cstdlib>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

// The port in the address stays 0, so the system picks a free one and getsockname() tells which.
// The thread starts last, when the socket and the port are ready.
ContentServer::ContentServer() : listening(socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0)) {
    sockaddr_in home{};
    home.sin_family = AF_INET;
    home.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof home;
    auto* address = reinterpret_cast<sockaddr*>(&home);
    if (bind(listening, address, size) != 0 || listen(listening, 64) != 0 || getsockname(listening, address, &size) != 0)
        std::abort();
    port = ntohs(home.sin_port);
    thread = std::thread(&ContentServer::Run, this);
}

// The loop sees the flag soon, as a poll waits for 2 milliseconds at most. The socket is closed
// after the join, because the thread uses it until then.
ContentServer::~ContentServer() {
    isStopping = true;
    thread.join();
    close(listening);
}

void ContentServer::Serve(const std::string& path, Answer answer) {
    std::lock_guard lock(guard);
    answers[path] = std::move(answer);
}

std::string ContentServer::Address(const std::string& path) const { return "http://127.0.0.1:" + std::to_string(port) + path; }

std::vector<ContentServer::Request> ContentServer::Requests() const {
    std::lock_guard lock(guard);
    return requests;
}

// The path is compared whole, with any query behind it: "/a?x=1" doesn't count for "/a".
int ContentServer::CountOf(const std::string& path) const {
    std::lock_guard lock(guard);
    return int(std::ranges::count(requests, path, &Request::path));
}

// ---- beside the test
void ContentServer::Run() {
    std::vector<Visitor> visitors;
    while (!isStopping) {
        std::vector<pollfd> sockets{{listening, POLLIN, 0}};
        // A visitor who has his reply is asked for no event; the 2 milliseconds of the poll are
        // the beat in which slow bodies are sent on.
        for (auto& v : visitors) sockets.push_back({v.socket, short(v.reply.empty() ? POLLIN : 0), 0});
        poll(sockets.data(), sockets.size(), 2);
        for (int socket; (socket = accept4(listening, nullptr, nullptr, SOCK_NONBLOCK | SOCK_CLOEXEC)) >= 0;)
            visitors.push_back({socket});
        for (auto& v : visitors) Attend(v);
        std::erase_if(visitors, [](Visitor& v) { return v.isOver && close(v.socket) == 0; });
    }
    for (auto& v : visitors) close(v.socket);
}

void ContentServer::Attend(Visitor& v) {
    if (v.reply.empty() && !Hear(v)) return;
    double passed = std::chrono::duration<double>(std::chrono::steady_clock::now() - v.start).count();
    double share = v.seconds > 0 ? std::min(1.0, passed / v.seconds) : 1;
    // The head is due at once. Of a body of 1000 bytes over 2 seconds, 250 are due after half a
    // second.
    std::size_t due = v.headSize + std::size_t(double(v.reply.size() - v.headSize) * share);
    // With MSG_NOSIGNAL, writing to a client that has gone gives an error instead of a signal that
    // would end the test.
    ssize_t count = due > v.sent ? send(v.socket, &v.reply[v.sent], due - v.sent, MSG_NOSIGNAL) : 0;
    if (count > 0) v.sent += std::size_t(count);
    if (count < 0 && errno != EAGAIN) v.isOver = true; // the visitor has gone
    // The share must be 1 too, so that an empty body also keeps the connection open for its whole
    // time.
    if (v.sent == v.reply.size() && share == 1) v.isOver = true;
}

static std::size_t LengthIn(const std::string& headers) {
    std::size_t place = headers.find("Content-Length: ");
    return place == headers.npos ? 0 : std::size_t(std::atol(&headers[place + 16]));
}

// Called round after round until the request is complete; what has come so far stays in `heard`
// and is parsed from its start again.
bool ContentServer::Hear(Visitor& v) {
    char buffer[65536];
    ssize_t count = recv(v.socket, buffer, sizeof buffer, 0);
    if (count > 0) v.heard.append(buffer, std::size_t(count));
    v.isOver = count == 0;
    std::size_t end = v.heard.find("\r\n\r\n"), word = v.heard.find(' ');
    if (end == v.heard.npos || v.isOver) return false;
    // In "GET /fox.png HTTP/1.1", `word` is 3 and the path lies between the two spaces. The
    // headers include this first line.
    Request request{v.heard.substr(0, word), v.heard.substr(word + 1, v.heard.find(' ', word + 1) - word - 1),
                    v.heard.substr(0, end + 2), v.heard.substr(end + 4)};
    if (request.body.size() < LengthIn(request.headers)) return false;

    std::lock_guard lock(guard);
    // The answer is looked up before the request, and its path with it, is moved away.
    auto answer = answers.find(request.path);
    requests.push_back(std::move(request));
    // A silent visitor comes back here in the next round; as `heard` is empty by then, his request
    // isn't noted twice.
    v.heard.clear();
    Reply(v, answer == answers.end() ? Answer{.body = "<html>There is no such page.</html>", .status = 404} : answer->second);
    return !v.reply.empty();
}

void ContentServer::Reply(Visitor& v, const Answer& answer) {
    if (answer.isSilent) return;
    // With a body of 100 bytes and a cut after 40, the header still claims 100, so the client can
    // notice the break.
    std::size_t length = answer.length == ALL ? answer.body.size() : answer.length;
    v.reply = "HTTP/1.1 " + std::to_string(answer.status) +
              " Answer\r\nConnection: close\r\nContent-Length: " + std::to_string(length) + "\r\n" + answer.headers + "\r\n";
    v.headSize = v.reply.size();
    v.reply += answer.body.substr(0, answer.cutAfter);
    v.seconds = answer.seconds;
    v.start = std::chrono::steady_clock::now();
}
