#pragma once
#include "backend/Backend.h"
#include <httplib.h>

// Receives HTTP requests for a backend.
class Server : httplib::Server {
public:
    explicit Server(Backend& backend);
    int Open(int port); // gives the port that was opened; 0 picks a free one. -1: another program uses it
    void Run();         // blocks until another thread calls stop
    using httplib::Server::is_running, httplib::Server::stop;

private:
    bool process_and_close_socket(int socket) override;
};
