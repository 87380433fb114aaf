#include "engine/Log.h"
#include "engine/Time.h"
#include "engine/platform/WebView.h"
#include <chrono>
#include <csignal>
#include <cstring>
#include <fcntl.h>
#include <filesystem>
#include <iterator>
#include <map>
#include <spawn.h>
#include <sstream>
#include <sys/mman.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

namespace {
// The game's side of tools/webview, which runs the web engine in a sandbox. The two exchange texts through a socket, whose first
// letter is their kind, and share the memory of two pictures. "Cage" is the sandbox with the web engine in it.
class CagedWebView : public WebView {
public:
    CagedWebView(const std::string& file, int width, int height);
    ~CagedWebView() override;

    void Step() override;

    State GetState() const override { return state; }

    std::string Error() const override { return error; }

    bool TakePicture(Texture::Pixels& into) override;
    void Put(const Touch& touch) override;
    void Run(const std::string& script, Answer then) override;
    void SetPaused(bool wanted) override;

    void Mute() override { Send("q"); }

private:
    void Start(const std::string& engine, const std::string& file, int width, int height);
    void AwaitWallClock() const;
    void Send(const std::string& message) const;
    void Read(const std::string& message);
    void End(State how, const std::string& why);

    using Clock = std::chrono::steady_clock;
    Clock::time_point openedAt = Clock::now();
    double openedAtGameTime = Time::real;

    State state = LOADING;
    std::string error;
    bool hasSpoken = false; // a message has come from the cage
    bool isPaused = false;
    std::map<int, Answer> answers;     // by the number of the script
    int lastScript = 0;                // number of the script that was sent last
    pid_t cage = -1;                   // the sandboxed process; -1: there is none
    int line = -1;                     // socket to the cage; -1: closed
    std::size_t pictureSize;           // bytes
    unsigned char* pictures = nullptr; // two pictures, which the page fills in turn
    std::size_t latest = 0;            // 0 or 1: which picture was finished last
    bool isNew = false;                // the latest picture hasn't been taken yet
};
} // namespace

std::unique_ptr<WebView> WebView::OpenInCage(const std::string& file, int width, int height) {
    return std::make_unique<CagedWebView>(file, width, height);
}

// The command that starts the sandbox: it can read the system's programs and the page, but nothing of the player's, and has no
// network.
static std::vector<std::string> Cage(const std::string& engine, const std::string& file, int width, int height) {
    std::istringstream fixed(
        "bwrap --unshare-all --die-with-parent --new-session --cap-drop ALL --clearenv --setenv HOME /tmp "
        "--setenv XDG_RUNTIME_DIR /tmp --proc /proc --dev /dev --size 50000000 --tmpfs /tmp --ro-bind /usr /usr "
        "--symlink usr/lib /lib --symlink usr/lib64 /lib64 --symlink usr/bin /bin --ro-bind /etc/fonts /etc/fonts "
        "--ro-bind /etc/ld.so.cache /etc/ld.so.cache --ro-bind-try /etc/alternatives /etc/alternatives");
    std::vector<std::string> words{std::istream_iterator<std::string>(fixed), {}};
    if (const char* runtime = std::getenv("XDG_RUNTIME_DIR")) // for the sound server
        words.insert(words.end(), {"--ro-bind-try", Join(runtime, "/pulse"), "/tmp/pulse"});
    words.insert(words.end(), {"--ro-bind", engine, "/webview", "--ro-bind", file, "/page.html", "/webview",
                               std::to_string(width), std::to_string(height)});
    return words;
}

CagedWebView::CagedWebView(const std::string& file, int width, int height)
    : pictureSize(std::size_t(width) * std::size_t(height) * 4) {
    std::string engine = std::filesystem::canonical("/proc/self/exe").parent_path() / "webview";
    if (std::filesystem::exists(engine))
        Start(engine, file, width, height);
    else
        End(MISSING, "the game was built without one");
}

void CagedWebView::Start(const std::string& engine, const std::string& file, int width, int height) {
    constexpr int FREE = 10; // a number above all that the sandboxed process uses
    int ends[2], memory = memfd_create("page", MFD_CLOEXEC | MFD_ALLOW_SEALING);
    if (socketpair(AF_UNIX, SOCK_SEQPACKET | SOCK_CLOEXEC, 0, ends) != 0) {
        close(memory);
        return End(MISSING, "there is no socket for it");
    }
    line = ends[0];
    // Sealed, since the game would crash if the other process shortened this memory.
    if (ftruncate(memory, off_t(pictureSize * 2)) == 0 &&
        fcntl(memory, F_ADD_SEALS, F_SEAL_SHRINK | F_SEAL_GROW | F_SEAL_SEAL) == 0)
        if (void* at = mmap(nullptr, pictureSize * 2, PROT_READ, MAP_SHARED, memory, 0); at != MAP_FAILED)
            pictures = static_cast<unsigned char*>(at);

    std::vector<std::string> words = Cage(engine, file, width, height);
    std::vector<char*> arguments;
    for (std::string& word : words) arguments.push_back(word.data());
    arguments.push_back(nullptr);
    int theirEnd = fcntl(ends[1], F_DUPFD_CLOEXEC, FREE), theirMemory = fcntl(memory, F_DUPFD_CLOEXEC, FREE);
    posix_spawn_file_actions_t files;
    posix_spawn_file_actions_init(&files);
    for (int standard : {0, 1, 2}) posix_spawn_file_actions_addopen(&files, standard, "/dev/null", O_RDWR, 0);
    posix_spawn_file_actions_adddup2(&files, theirEnd, 3);
    posix_spawn_file_actions_adddup2(&files, theirMemory, 4);
    posix_spawn_file_actions_addclosefrom_np(&files, 5); // the sandboxed process inherits no other file of the game
    bool isStarted = pictures && posix_spawnp(&cage, "bwrap", &files, nullptr, arguments.data(), environ) == 0;
    posix_spawn_file_actions_destroy(&files);
    for (int ours : {ends[1], memory, theirEnd, theirMemory}) close(ours);
    if (isStarted) return;
    cage = -1;
    End(MISSING, "there is no cage for it");
}

CagedWebView::~CagedWebView() {
    answers.clear();
    End(BROKEN, "closed");
    if (pictures) munmap(pictures, pictureSize * 2);
}

void CagedWebView::End(State how, const std::string& why) {
    if (state == LOADING || state == OPEN) {
        state = how;
        error = why;
    }
    if (cage > 0) {
        kill(cage, SIGKILL); // ends all processes in the sandbox, too
        waitpid(cage, nullptr, 0);
    }
    if (line >= 0) close(line);
    cage = line = -1;
    for (auto& [number, then] : std::exchange(answers, {})) then("", error);
}

// A page runs in real time, but simulated runs go faster, so they wait here until it has caught up.
void CagedWebView::AwaitWallClock() const {
    constexpr double LEAD = 0.05; // seconds
    std::this_thread::sleep_until(openedAt + std::chrono::duration<double>(Time::real - openedAtGameTime - LEAD));
}

void CagedWebView::Step() {
    if (line < 0) return;
    AwaitWallClock();
    if (!isPaused) Send("f"); // allows the page to draw the next picture
    char text[65536];
    for (int i = 0; i < 100 && line >= 0; i++) { // limited, since a page may send without end
        ssize_t length = recv(line, text, sizeof text, MSG_DONTWAIT);
        if (length < 0) break;
        if (length == 0) return End(hasSpoken ? BROKEN : MISSING, "it can't run here, or has ended");
        Read({text, std::size_t(length)});
    }
}

// The message may be anything: the page may have taken control of its engine.
void CagedWebView::Read(const std::string& message) {
    hasSpoken = true;
    std::string rest = message.substr(1);
    if (message[0] == 'p') { // a new picture
        latest = rest == "1";
        isNew = true;
    } else if (message[0] == 'l') { // the page is loaded
        state = OPEN;
    } else if (message[0] == 'm') { // a message of the page
        if (onMessage) onMessage(rest);
    } else if (message[0] == 'r' || message[0] == 'f') { // result or failure of a script
        auto answer = answers.extract(std::atoi(rest.c_str()));
        std::string text = rest.substr(std::min(rest.find(' '), rest.size() - 1) + 1);
        if (answer && message[0] == 'r') answer.mapped()(text, "");
        if (answer && message[0] == 'f') answer.mapped()("", text);
    } else if (message[0] == 'e') { // the page has crashed
        End(BROKEN, rest);
    }
}

void CagedWebView::Send(const std::string& message) const {
    if (line >= 0) send(line, message.data(), message.size(), MSG_DONTWAIT | MSG_NOSIGNAL);
}

bool CagedWebView::TakePicture(Texture::Pixels& into) {
    if (!isNew) return false;
    isNew = false;
    into.resize(pictureSize);
    std::memcpy(into.data(), pictures + pictureSize * latest, pictureSize);
    return true;
}

void CagedWebView::Put(const Touch& touch) {
    int phase = touch.phase == Touch::BEGAN ? 0 : touch.phase == Touch::MOVED ? 1 : 2;
    if (touch.phase != Touch::STATIONARY) Send(Join("t", touch.finger, ' ', phase, ' ', int(touch.at.x), ' ', int(touch.at.y)));
}

void CagedWebView::SetPaused(bool wanted) {
    isPaused = wanted;
    Send(isPaused ? "h1" : "h0");
}

void CagedWebView::Run(const std::string& script, Answer then) {
    answers[++lastScript] = std::move(then);
    Send(Join("s", lastScript, ' ', script));
}
