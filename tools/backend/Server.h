#pragma once
#include "backend/Backend.h"
#include <httplib.h>

// Brings requests by HTTP to a backend.
class Server : httplib::Server {
public:
    explicit Server(Backend& backend);
    int Open(int port); // gives the port, which it chooses for 0; -1 when another program has it
    void Run();         // until it is stopped, from another thread
    using httplib::Server::is_running, httplib::Server::stop;

private:
    bool process_and_close_socket(int socket) override;
};
