#include "backend/Server.h"
#include <chrono>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

static constexpr int THREADS = 256;  // connections that are served at a time
static constexpr int WAITING = 512;  // further connections that may wait for a thread
static constexpr int KEPT_FOR = 2;   // seconds without a request after which a connection is closed, to free its thread
static constexpr int REQUESTS = 100; // requests after which a connection is closed
static constexpr std::size_t LONGEST_HEAD = 32 << 10; // bytes of a request's headers, which take many times as much memory
// Longest time for a request's headers, and for its body. Otherwise a client that sends single bytes now and then would keep its
// thread forever.
static constexpr std::chrono::seconds FOR_HEAD{10}, FOR_BODY{120};

// The connection to a client. Limits the data and the time of a request, since the library would take endless headers and wait
// for the slowest client. Stops reading when the server closes.
class Visitor : public httplib::Stream {
public:
    Visitor(int connection, const std::atomic<int>& listener) : connection(connection), listener(listener) {
        timeval patience{.tv_sec = 5, .tv_usec = 0};
        setsockopt(connection, SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof patience);
        setsockopt(connection, SOL_SOCKET, SO_SNDTIMEO, &patience, sizeof patience);
    }

    ~Visitor() override {
        shutdown(connection, SHUT_RDWR);
        close(connection);
    }

    bool AsksAgain() const { // waits for a request; false: none came
        pollfd request{connection, POLLIN, 0};
        return IsOpen() && (next < end || poll(&request, 1, KEPT_FOR * 1000) > 0);
    }

    void Allow(std::size_t bytes, std::chrono::seconds time) {
        allowed = bytes;
        until = std::chrono::steady_clock::now() + time;
    }

    ssize_t read(char* to, std::size_t most) override {
        if (!IsOpen() || std::chrono::steady_clock::now() > until) allowed = 0;
        if (next == end && allowed > 0) {
            ssize_t count = recv(connection, bytes, sizeof bytes, 0);
            if (count <= 0) return count;
            next = 0;
            end = std::size_t(count);
        }
        std::size_t count = std::min({most, end - next, allowed});
        std::copy_n(bytes + next, count, to);
        next += count;
        allowed -= count;
        return ssize_t(count);
    }

    ssize_t write(const char* from, std::size_t count) override { return send(connection, from, count, MSG_NOSIGNAL); }

    bool is_readable() const override { return true; }

    bool is_writable() const override { return true; }

    void get_remote_ip_and_port(std::string&, int&) const override {}

    void get_local_ip_and_port(std::string&, int&) const override {}

    int socket() const override { return connection; }

    std::size_t allowed = 0; // bytes that may still come; 0: the rest is ignored

private:
    bool IsOpen() const { return listener != INVALID_SOCKET; } // false: the server has closed

    std::chrono::steady_clock::time_point until; // time limit for the allowed bytes
    int connection;
    const std::atomic<int>& listener;
    char bytes[4096];
    std::size_t next = 0, end = 0; // received bytes that haven't been read yet
};

static Question Read(const httplib::Request& asked) {
    Question question{.method = asked.method,
                      .path = asked.path,
                      .query = {asked.params.begin(), asked.params.end()},
                      .token = asked.get_header_value("cloudToken"),
                      .type = asked.get_header_value("Content-Type"),
                      .body = asked.body};
    if (asked.has_file("avatar")) { // the library has already split the form
        question.type = "image/jpeg";
        question.body = asked.get_file_value("avatar").content;
    }
    return question;
}

Server::Server(Backend& backend) {
    auto answer = [&backend](const httplib::Request& asked, httplib::Response& answer) {
        Answer made = backend.Ask(Read(asked));
        answer.status = made.status;
        answer.set_content(std::move(made.body), made.type);
    };
    Get(".*", answer);
    Post(".*", answer);
    set_pre_routing_handler([](const httplib::Request& asked, httplib::Response& answer) {
        bool hidesLength = asked.has_header("Transfer-Encoding") || asked.has_header("Content-Encoding");
        if (hidesLength) answer.status = 411; // the body could be endless
        return hidesLength ? HandlerResponse::Handled : HandlerResponse::Unhandled;
    });
    new_task_queue = [] { return new httplib::ThreadPool(THREADS); };
    set_payload_max_length(Backend::LONGEST_BODY);
    set_keep_alive_timeout(KEPT_FOR);
    set_keep_alive_max_count(REQUESTS);
    set_tcp_nodelay(true);
    set_socket_options([](int socket) { // the library's own options would let two servers share a port
        int yes = 1;
        setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    });
}

int Server::Open(int port) {
    int opened = port == 0 ? bind_to_any_port("0.0.0.0") : bind_to_port("0.0.0.0", port) ? port : -1;
    if (opened > 0) ::listen(svr_sock_, WAITING); // the library lets only 5 wait; a second call raises that
    return opened;
}

void Server::Run() { listen_after_bind(); }

bool Server::process_and_close_socket(int socket) {
    Visitor visitor(socket, svr_sock_);
    auto allowBody = [&visitor](httplib::Request&) { visitor.Allow(Backend::LONGEST_BODY + LONGEST_HEAD, FOR_BODY); };
    bool isOver = false;
    for (int left = REQUESTS; left > 0 && !isOver && visitor.AsksAgain(); left--) {
        visitor.Allow(LONGEST_HEAD, FOR_HEAD);
        isOver = !process_request(visitor, left == 1, isOver, allowBody) || isOver || visitor.allowed == 0;
    }
    return true;
}
