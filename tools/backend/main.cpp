#include "backend/Server.h"
#include "engine/Log.h"
#include "engine/data/Files.h"
#include "engine/data/Guid.h"
#include "engine/data/Number.h"
#include <arpa/inet.h>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <fcntl.h>
#include <filesystem>
#include <fstream>
#include <sys/file.h>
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
    std::uint16_t port = 8090;
    bool wantsHelp = false, wantsTokens = false, wantsFeedback = false;
};

static std::string DataFolder() {
    const char* data = std::getenv("XDG_DATA_HOME");
    const char* home = std::getenv("HOME");
    return data && *data ? Join(data, "/zuvo-backend") : Join(home ? home : ".", "/.local/share/zuvo-backend");
}

static Options ReadOptions(const std::vector<std::string>& words) {
    Options options{.data = DataFolder()};
    for (std::size_t i = 0; i < words.size(); i++) {
        const std::string &word = words[i], value = i + 1 < words.size() ? words[i + 1] : "";
        auto port = ParseNumber<std::uint16_t>(value);
        if (word == "--help")
            options.wantsHelp = true;
        else if (word == "--tokens")
            options.wantsTokens = true;
        else if (word == "--feedback")
            options.wantsFeedback = true;
        else if (word == "--data" && !value.empty())
            options.data = words[++i];
        else if (word == "--port" && port)
            options.port = *port, i++;
        else
            throw std::runtime_error(Join("no such option, or its value doesn't fit: ", word, " ", value));
    }
    return options;
}

// ---- what players need to join: lines NAME=value, as their game reads them
static Backend::Tokens ReadTokens(const std::string& file) { // makes new ones where there is no file
    Backend::Tokens tokens{MakeGuid(), MakeGuid(), MakeGuid()};
    if (!std::filesystem::exists(file)) return tokens;
    std::ifstream lines(file);
    std::string line;
    std::getline(lines, line); // the address
    for (auto* token : {&tokens.game, &tokens.songs, &tokens.support}) {
        std::getline(lines, line);
        *token = line.substr(line.find('=') + 1);
        if (token->size() != 36)
            throw std::runtime_error(file + " is damaged: players have its lines, too. Without it new tokens are made");
    }
    return tokens;
}

// An address that the host has written there stays, such as that of a web server with HTTPS. Our own ones are numbers.
static void WriteSettings(const std::string& file, std::string address, const Backend::Tokens& tokens) {
    std::string former;
    if (!Files::ReadWhole(file, former)) former.clear(); // the first start
    std::string written = former.substr(0, former.find('\n'));
    written.erase(0, written.find('=') + 1);
    if (written.find_first_not_of("http://0123456789.:") != written.npos) address = written;
    std::string text = Join("BACKEND_URL=", address, "\nBACKEND_TOKEN=", tokens.game, "\nBACKEND_SONG_TOKEN=", tokens.songs,
                            "\nBACKEND_SUPPORT_TOKEN=", tokens.support, "\n");
    if (text == former) return; // the disk may be full
    if (Result saved = Files::WriteWhole(file, text); !saved) throw std::runtime_error(saved.error);
}

static void PrintSettings(const std::string& file) {
    std::ifstream lines(file);
    if (!lines) throw std::runtime_error("there are no tokens before the first start");
    std::puts("Each player adds these lines to the file \"secrets\" in the game's data folder, ~/.local/share/zuvo:\n");
    for (std::string line; std::getline(lines, line);) std::puts(line.c_str());
    std::puts("");
}

// ---- serving
static std::string OwnAddress() { // under which others reach this machine. Nothing is sent
    int way = socket(AF_INET, SOCK_DGRAM, 0);
    sockaddr_in address{.sin_family = AF_INET, .sin_port = htons(9), .sin_addr = {inet_addr("192.0.2.1")}, .sin_zero = {}};
    socklen_t size = sizeof address;
    auto* any = reinterpret_cast<sockaddr*>(&address);
    bool isKnown = connect(way, any, size) == 0 && getsockname(way, any, &size) == 0;
    close(way);
    return isKnown ? inet_ntoa(address.sin_addr) : "127.0.0.1";
}

static void Serve(const Options& options, const std::string& settings) {
    sigset_t ends;
    sigemptyset(&ends);
    sigaddset(&ends, SIGINT);
    sigaddset(&ends, SIGTERM);
    pthread_sigmask(SIG_BLOCK, &ends, nullptr); // for all threads; one waits for them

    std::filesystem::create_directories(options.data);
    int folder = open(options.data.c_str(), O_RDONLY | O_CLOEXEC);
    flock(folder, LOCK_EX); // or servers that start together on a new folder would each make tokens of their own
    Backend::Tokens tokens = ReadTokens(settings);
    Backend backend(options.data, tokens);
    Server server(backend);
    int port = server.Open(options.port);
    if (port < 0) throw std::runtime_error(Join("port ", options.port, " is taken: choose another one with --port"));
    std::thread([&server, ends] {
        int which;
        sigwait(&ends, &which);
        while (!server.is_running()) usleep(1000); // it wouldn't hear of it
        server.stop();
    }).detach();

    bool isFirst = !std::filesystem::exists(settings);
    std::string address = Join("http://", OwnAddress(), ":", port);
    WriteSettings(settings, address, tokens);
    close(folder);
    if (isFirst) PrintSettings(settings);
    std::printf("Serving %s out of %s. Ctrl-C ends it.\n", address.c_str(), options.data.c_str());
    std::fflush(stdout);
    server.Run();
}

int main(int count, char** words) {
    umask(077); // what players entrust to it is for nobody else on this machine
    try {
        Options options = ReadOptions({words + 1, words + count});
        std::string settings = options.data + "/settings";
        if (options.wantsHelp)
            std::fputs(HELP, stdout);
        else if (options.wantsTokens)
            PrintSettings(settings);
        else if (options.wantsFeedback)
            std::fputs(Backend(options.data).Feedback().c_str(), stdout);
        else
            Serve(options, settings);
        return 0;
    } catch (const std::exception& error) {
        LogError(error.what());
        return 1;
    }
}
