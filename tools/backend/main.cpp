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
#include <map>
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
        else if (word == "--port" && port) {
            options.port = *port;
            i++;
        } else
            throw std::runtime_error(Join("no such option, or its value doesn't fit: ", word, " ", value));
    }
    return options;
}

// ---- what players need to join: lines NAME=value for the game's file "secrets"
using Settings = std::map<std::string, std::string>;

static Settings ReadSettings(const std::string& file) { // makes new tokens if the file doesn't exist
    Settings settings;
    bool isFirst = !std::filesystem::exists(file);
    std::ifstream lines(file);
    for (std::string line; std::getline(lines, line);)
        if (std::size_t sign = line.find('='); sign != line.npos) settings[line.substr(0, sign)] = line.substr(sign + 1);
    for (const char* token : {"BACKEND_TOKEN", "BACKEND_SONG_TOKEN", "BACKEND_SUPPORT_TOKEN"}) {
        if (isFirst) settings[token] = MakeGuid();
        if (settings[token].size() != 36)
            throw std::runtime_error(file + " is damaged: players have its lines, too. Without it new tokens are made");
    }
    return settings;
}

// Writes this server's address into the file, unless people have written another one, such as that of a web server with HTTPS, or
// of a router. The file is only written if it changes, since the disk may be full.
static void SetAddress(const std::string& file, Settings settings, const std::string& address) {
    std::string &current = settings["BACKEND_URL"],
                &lastOwn = settings["#OWN_URL"]; // lastOwn: what this program has written last
    // Older versions kept no OWN_URL, and wrote their own address over any that consists of numbers.
    constexpr std::string_view HTTP = "http://";
    bool isOfNumbers = current.starts_with(HTTP) && current.find_first_not_of("0123456789.:", HTTP.size()) == current.npos;
    if (lastOwn.empty() && isOfNumbers) lastOwn = current;
    bool isByPeople = !current.empty() && current != lastOwn && current != address;
    if (isByPeople || (current == address && lastOwn == address)) return;
    current = lastOwn = address;
    std::string text;
    for (auto& [name, value] : settings) text += Join(name, "=", value, "\n");
    if (Result saved = Files::WriteWhole(file, text); !saved) throw std::runtime_error(saved.error);
}

static void PrintSettings(const std::string& file) {
    std::ifstream lines(file);
    if (!lines) throw std::runtime_error("there are no tokens before the first start");
    std::puts("Each player adds these lines to the file \"secrets\" in the game's data folder, ~/.local/share/zuvo:\n");
    for (std::string line; std::getline(lines, line);)
        if (!line.starts_with('#')) std::puts(line.c_str());
    std::puts("");
}

// ---- serving
// The address by which others reach this machine. Connecting a UDP socket sends nothing.
static std::string OwnAddress() {
    int probe = socket(AF_INET, SOCK_DGRAM, 0);
    sockaddr_in address{.sin_family = AF_INET, .sin_port = htons(9), .sin_addr = {inet_addr("192.0.2.1")}, .sin_zero = {}};
    socklen_t size = sizeof address;
    auto* any = reinterpret_cast<sockaddr*>(&address);
    bool isKnown = connect(probe, any, size) == 0 && getsockname(probe, any, &size) == 0;
    close(probe);
    return isKnown ? inet_ntoa(address.sin_addr) : "127.0.0.1";
}

static void Serve(const Options& options, const std::string& file) {
    sigset_t ends;
    sigemptyset(&ends);
    sigaddset(&ends, SIGINT);
    sigaddset(&ends, SIGTERM);
    pthread_sigmask(SIG_BLOCK, &ends, nullptr); // blocked in all threads; one thread waits for them

    std::filesystem::create_directories(options.data);
    int folder = open(options.data.c_str(), O_RDONLY | O_CLOEXEC);
    flock(folder, LOCK_EX); // otherwise two servers on a new folder would make different tokens
    Settings settings = ReadSettings(file);
    Backend backend(options.data, {settings["BACKEND_TOKEN"], settings["BACKEND_SONG_TOKEN"], settings["BACKEND_SUPPORT_TOKEN"]});
    Server server(backend);
    int port = server.Open(options.port);
    if (port < 0) throw std::runtime_error(Join("port ", options.port, " is taken: choose another one with --port"));
    std::thread([&server, ends] {
        int which;
        sigwait(&ends, &which);
        while (!server.is_running()) usleep(1000); // stop() has no effect before the server runs
        server.stop();
    }).detach();

    bool isFirst = !std::filesystem::exists(file);
    std::string address = Join("http://", OwnAddress(), ":", port);
    SetAddress(file, settings, address);
    close(folder);
    if (isFirst) PrintSettings(file);
    std::printf("Serving %s out of %s. Ctrl-C ends it.\n", address.c_str(), options.data.c_str());
    std::fflush(stdout);
    server.Run();
}

int main(int count, char** words) {
    umask(077); // no other user of this machine may read players' data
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
