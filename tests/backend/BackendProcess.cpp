/*
 * Runs the backend program as a child process and relays TCP connections to it. The constructor
 * opens the relay's socket, starts the child, reads the settings it prints and then puts the
 * relay's address in place of the child's. One thread accepts, and each connection gets a thread
 * of its own that passes bytes both ways and consults delay, cutAfter and status as it goes. The
 * threads poll isStopping, so the destructor sets it before joining them.
 */
#include "backend/BackendProcess.h"
#include <arpa/inet.h>
#include <csignal>
#include <cstdlib>
#include <fcntl.h>
#include <filesystem>
#include <poll.h>
#include <sys/prctl.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>
#include <utility>

static sockaddr_in Home(int port) {
    return {.sin_family = AF_INET, .sin_port = htons(std::uint16_t(port)), .sin_addr = {htonl(INADDR_LOOPBACK)}, .sin_zero = {}};
}

static int Socket() { return socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0); }

BackendProcess::BackendProcess() : listening(Socket()) {
    sockaddr_in home = Home(0);
    socklen_t size = sizeof home;
    auto* address = reinterpret_cast<sockaddr*>(&home);
    if (bind(listening, address, size) != 0 || listen(listening, 512) != 0 || getsockname(listening, address, &size) != 0)
        std::abort();
    Start();
    // Must follow Start, which reads the child's own port out of the same setting.
    settings["BACKEND_URL"] = "http://127.0.0.1:" + std::to_string(ntohs(home.sin_port));
    accepting = std::thread(&BackendProcess::Accept, this);
}

BackendProcess::~BackendProcess() {
    for (auto& [name, value] : settings) unsetenv(("ZUVO_" + name).c_str());
    isStopping = true;
    accepting.join();
    // Once the accepting thread is joined, the list can no longer grow during this walk.
    for (auto& connection : connections) connection.join();
    close(listening);
    if (process) Kill();
}

void BackendProcess::ConnectGame() {
    for (auto& [name, value] : settings) setenv(("ZUVO_" + name).c_str(), value.c_str(), 1);
}

// ---- the server
void BackendProcess::Start() {
    std::string program = std::filesystem::canonical("/proc/self/exe").parent_path() / "backend", own = std::to_string(port);
    int output[2];
    if (pipe2(output, O_CLOEXEC) != 0) std::abort();
    process = fork();
    if (process == 0) {
        prctl(PR_SET_PDEATHSIG, SIGKILL);
        dup2(output[1], STDOUT_FILENO);
        execl(program.c_str(), program.c_str(), "--port", own.c_str(), "--data", folder.path.c_str(), nullptr);
        _exit(127);
    }
    // If the parent kept this end open, fgets would never meet the end of the pipe when the child
    // dies before its Serving line.
    close(output[1]);
    FILE* lines = fdopen(output[0], "r");
    char line[500];
    while (std::fgets(line, sizeof line, lines) && !std::string_view(line).starts_with("Serving ")) {
        std::string text(line, std::string_view(line).find('\n'));
        if (std::size_t sign = text.find('='); sign != text.npos) settings[text.substr(0, sign)] = text.substr(sign + 1);
    }
    std::fclose(lines);
    // Takes the digits after the last colon, so an address ending in :4000 gives 4000, which a
    // later Start passes to --port again.
    if (port == 0) port = std::atoi(&settings["BACKEND_URL"][settings["BACKEND_URL"].rfind(':') + 1]);
}

void BackendProcess::Kill() {
    kill(process, SIGKILL);
    // The pid goes back to 0 so that the destructor doesn't signal it again; with 0, kill would
    // reach the test's whole process group.
    waitpid(std::exchange(process, 0), nullptr, 0);
}

int BackendProcess::Interrupt() {
    int result = 0;
    kill(process, SIGINT);
    waitpid(std::exchange(process, 0), &result, 0);
    return result;
}

// ---- the network
void BackendProcess::Accept() {
    while (!isStopping) {
        pollfd door{listening, POLLIN, 0};
        if (poll(&door, 1, 10) > 0)
            connections.emplace_back(&BackendProcess::Forward, this, accept4(listening, nullptr, nullptr, SOCK_CLOEXEC));
    }
}

void BackendProcess::Forward(int game) {
    int server = Socket();
    sockaddr_in home = Home(port);
    bool isOpen = connect(server, reinterpret_cast<sockaddr*>(&home), sizeof home) == 0;
    std::size_t passed = 0;
    std::vector<char> bytes(1 << 16);
    while (isOpen && !isStopping) {
        pollfd ends[]{{game, POLLIN, 0}, {server, POLLIN, 0}};
        poll(ends, 2, 10);
        if (ends[0].revents) {
            ssize_t count = recv(game, bytes.data(), bytes.size(), 0);
            if (status && count > 0) isOpen = Refuse(game);
            isOpen = isOpen && count > 0 && send(server, bytes.data(), std::size_t(count), MSG_NOSIGNAL) == count;
        }
        if (isOpen && ends[1].revents) {
            ssize_t count = recv(server, bytes.data(), bytes.size(), 0);
            // Slept in steps of 10 ms so that a long delay doesn't hold up the destructor.
            for (double left = delay; left > 0 && !isStopping; left -= 0.01) usleep(10'000);
            // With cutAfter 10 and an answer of 200 bytes, rest is 10, so send returns 10 instead
            // of 200 and the loop ends. The inner min keeps the subtraction from wrapping when
            // cutAfter is lowered below what has already passed.
            std::size_t rest = std::min(std::size_t(std::max<ssize_t>(count, 0)), cutAfter - std::min(passed, cutAfter.load()));
            passed += rest;
            isOpen = count > 0 && send(game, bytes.data(), rest, MSG_NOSIGNAL) == count;
        }
    }
    close(server);
    close(game);
}

bool BackendProcess::Refuse(int game) {
    std::string error = "HTTP/1.1 " + std::to_string(status) + " Error\r\nContent-Length: 0\r\nConnection: close\r\n\r\n";
    send(game, error.data(), error.size(), MSG_NOSIGNAL);
    shutdown(game, SHUT_WR);
    for (char rest[4096]; recv(game, rest, sizeof rest, 0) > 0;) {
    } // or what it still sends would break the answer off
    return false;
}
