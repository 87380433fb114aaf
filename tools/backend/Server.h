#pragma once
#include "backend/Backend.h"
#include <httplib.h>

// Receives HTTP requests for a backend.
class Server : httplib::Server {
public:
    explicit Server(Backend& backend);
    int Open(int port); // returns the port; -1: another program uses it. If `port` is 0, any free one is taken
    void Run();         // answers requests until another thread calls stop()
    using httplib::Server::is_running, httplib::Server::stop;

private:
    bool process_and_close_socket(int socket) override;
};
