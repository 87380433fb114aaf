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
//     server.Join();
//     ApplicationClient::Instance()->StartRoutine(...);
class BackendProcess {
public:
    BackendProcess();
    ~BackendProcess();
    void Join(); // the game asks this server from now on, until it is gone

    void Kill();     // at once, in the midst of whatever it does
    void Start();    // again, with the same port and data
    int Interrupt(); // as Ctrl-C does; gives what it returns

    static constexpr std::size_t ALL = std::string::npos;
    std::atomic<double> delay = 0;               // seconds before each answer
    std::atomic<std::size_t> cutAfter = ALL;     // bytes of an answer: there the connection ends
    std::atomic<int> status = 0;                 // answers with this error in the server's place
    const TestFolder folder;                     // its data
    int port = 0;                                // past the network
    std::map<std::string, std::string> settings; // that it prints for players; BACKEND_URL leads through the network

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
