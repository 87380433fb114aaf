#pragma once
#include "TestFolder.h"
#include <atomic>
#include <map>
#include <string>
#include <sys/types.h>
#include <thread>
#include <vector>

// The server that ./backend starts, on a free port, and a network between it and the test that can be as bad as any:
//
//     BackendProcess server;
//     server.cutAfter = 0; // what is posted arrives there, but no answer comes back
//     server.ConnectGame();
//     ApplicationClient::Instance()->StartRoutine(...);
class BackendProcess {
public:
    BackendProcess();
    ~BackendProcess();
    void ConnectGame(); // the game asks this server from now on, until it is gone

    void Kill();     // ends the server at once, whatever it is doing
    void Start();    // starts the server again, with the same port and data
    int Interrupt(); // ends the server as Ctrl-C does, and gives what waitpid tells of its end

    static constexpr std::size_t ALL = std::string::npos;
    std::atomic<double> delay = 0;               // seconds before each answer
    std::atomic<std::size_t> cutAfter = ALL;     // bytes of an answer after which the connection breaks off
    std::atomic<int> status = 0;                 // error with which requests are answered in place of the server; 0: none
    const TestFolder folder;                     // the server's data
    int port = 0;                                // the server's own port, which lies beyond the pretended network
    std::map<std::string, std::string> settings; // as the server prints them; BACKEND_URL leads through the pretended network

private:
    void Accept();
    void Forward(int game);
    bool Refuse(int game);

    int listening;
    pid_t process = 0;
    std::atomic<bool> isStopping = false;
    std::vector<std::thread> connections;
    std::thread accepting;
};
