#include "backend/Server.h"
#include "engine/Log.h"
#include <arpa/inet.h>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <sys/stat.h>
#include <thread>
#include <unistd.h>

static const char HELP[] = "Keeps boards, backups and messages for a group of players. docs/backend.md tells more.\n\n"
                           "  --port NUMBER   where it listens; 8090 without this option, and 0 takes a free one\n"
                           "  --data FOLDER   where it keeps all that it is sent\n"
                           "  --tokens        prints the lines for the players' settings again, and ends\n"
                           "  --feedback      prints what players have written, and ends\n";

struct Options {
    std::string data;
    int port = 8090;
    bool wantsHelp = false, wantsTokens = false, wantsFeedback = false;
};

static std::string DataFolder() {
    const char* data = std::getenv("XDG_DATA_HOME");
    const char* home = std::getenv("HOME");
    return data && *data ? Join(data, "/zuvo-backend") : Join(home ? home : ".", "/.local/share/zuvo-backend");
}

static Options ReadOptions(int count, char** words) {
    Options options{.data = DataFolder()};
    for (int i = 1; i < count; i++) {
        std::string word = words[i];
        if (word == "--help")
            options.wantsHelp = true;
        else if (word == "--tokens")
            options.wantsTokens = true;
        else if (word == "--feedback")
            options.wantsFeedback = true;
        else if (std::string value = i + 1 < count ? words[++i] : ""; word == "--data" && !value.empty())
            options.data = value;
        else if (char* end; word == "--port" && !value.empty() &&
                            (options.port = int(std::strtol(value.c_str(), &end, 10)), !*end) && options.port >= 0 &&
                            options.port < 65536)
            continue;
        else
            throw std::runtime_error(Join("no such option, or its value doesn't fit: ", word));
    }
    return options;
}

// Under which others reach this machine. Nothing is sent.
static std::string OwnAddress() {
    int way = socket(AF_INET, SOCK_DGRAM, 0);
    sockaddr_in address{.sin_family = AF_INET, .sin_port = htons(9), .sin_addr = {inet_addr("192.0.2.1")}, .sin_zero = {}};
    socklen_t size = sizeof address;
    auto* any = reinterpret_cast<sockaddr*>(&address);
    bool isKnown = connect(way, any, size) == 0 && getsockname(way, any, &size) == 0;
    close(way);
    return isKnown ? inet_ntoa(address.sin_addr) : "127.0.0.1";
}

// ---- tokens: one line each, as the game has them in its settings
static const char* const NAMES[] = {"BACKEND_TOKEN", "BACKEND_SONG_TOKEN", "BACKEND_SUPPORT_TOKEN"};

static void MakeTokens(const std::string& file) {
    {
        std::ofstream lines(file + ".new");
        for (auto* name : NAMES) {
            std::string id;
            std::ifstream("/proc/sys/kernel/random/uuid") >> id;
            lines << name << '=' << id << '\n';
        }
    }
    std::filesystem::rename(file + ".new", file);
}

static Backend::Tokens ReadTokens(const std::string& file) {
    std::string tokens[3];
    std::ifstream lines(file);
    for (int i = 0; i < 3; i++) {
        std::getline(lines, tokens[i]);
        std::string start = Join(NAMES[i], "=");
        if (!tokens[i].starts_with(start) || tokens[i].size() < start.size() + 16)
            throw std::runtime_error(Join(file, ", line ", i + 1, ": expected ", start, "TOKEN"));
        tokens[i].erase(0, start.size());
    }
    return {tokens[0], tokens[1], tokens[2]};
}

static void PrintSettings(const std::string& file, int port) {
    std::printf("Each player adds these lines to the file \"secrets\" in the game's data folder, ~/.local/share/zuvo:\n\n"
                "BACKEND_URL=http://%s:%d\n",
                OwnAddress().c_str(), port);
    std::ifstream lines(file);
    for (std::string line; std::getline(lines, line);) std::puts(line.c_str());
    std::puts("");
}

// ---- serving
static void Serve(const Options& options, bool isNew, const std::string& tokens) {
    sigset_t ends;
    sigemptyset(&ends);
    sigaddset(&ends, SIGINT);
    sigaddset(&ends, SIGTERM);
    pthread_sigmask(SIG_BLOCK, &ends, nullptr); // for all threads; one waits for them

    Backend backend(options.data, ReadTokens(tokens));
    Server server(backend);
    int port = server.Open(options.port);
    if (port < 0) throw std::runtime_error(Join("port ", options.port, " is taken: choose another one with --port"));
    std::thread([&server, ends] {
        int which;
        sigwait(&ends, &which);
        server.stop();
    }).detach();
    if (isNew) PrintSettings(tokens, port);
    std::printf("Serving http://%s:%d out of %s. Ctrl-C ends it.\n", OwnAddress().c_str(), port, options.data.c_str());
    std::fflush(stdout);
    server.Run();
}

int main(int count, char** words) {
    umask(077); // what players entrust to it is for nobody else on this machine
    try {
        Options options = ReadOptions(count, words);
        if (options.wantsHelp) return std::fputs(HELP, stdout), 0;
        std::filesystem::create_directories(options.data);
        std::string tokens = options.data + "/tokens";
        bool isNew = !std::filesystem::exists(tokens);
        if (isNew) MakeTokens(tokens);
        if (options.wantsTokens)
            PrintSettings(tokens, options.port);
        else if (options.wantsFeedback)
            std::fputs(Backend(options.data).Feedback().c_str(), stdout);
        else
            Serve(options, isNew, tokens);
        return 0;
    } catch (const std::exception& error) {
        LogError(error.what());
        return 1;
    }
}
