#include "backend/Server.h"
#include <sys/socket.h>

// A connection has a thread as long as it is kept, and silent ones must leave some for others.
static constexpr int THREADS = 256, WAITING = 512, KEPT_FOR = 2, REQUESTS = 100; // KEPT_FOR: seconds

static Question Read(const httplib::Request& asked) {
    Question question{.method = asked.method,
                      .path = asked.path,
                      .query = {asked.params.begin(), asked.params.end()},
                      .token = asked.get_header_value("cloudToken"),
                      .type = asked.get_header_value("Content-Type"),
                      .body = asked.body};
    if (asked.has_file("avatar")) { // the library has taken the form apart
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
        if (hidesLength) answer.status = 411; // it could be endless
        return hidesLength ? HandlerResponse::Handled : HandlerResponse::Unhandled;
    });
    new_task_queue = [] { return new httplib::ThreadPool(THREADS); };
    set_payload_max_length(Backend::LONGEST_BODY);
    set_keep_alive_timeout(KEPT_FOR);
    set_keep_alive_max_count(REQUESTS);
    set_tcp_nodelay(true);
    set_socket_options([](int socket) { // the library's own ones let two servers share a port
        int yes = 1;
        setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    });
}

int Server::Open(int port) {
    int opened = port == 0 ? bind_to_any_port("0.0.0.0") : bind_to_port("0.0.0.0", port) ? port : -1;
    if (opened > 0) ::listen(svr_sock_, WAITING); // the library lets only 5 wait, and a second call widens that
    return opened;
}
void Server::Run() { listen_after_bind(); }
