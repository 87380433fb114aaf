// The engine's side of WebView: WPE WebKit, which draws without a window. The game starts this program in a sandbox (bubblewrap)
// for each page, and needs the engine neither to build nor to start.
//
// Why not inside the game: Debian's engine gets no security updates and is built without its sandbox, its memory limit can't stop
// a loop, it installs a crash handler, and 80 MB stay behind when a page closes. The sandbox has no network and no files of the
// player's, and killing one process ends all.
//
// A page gets touchstart at once, but pointerdown, mousedown and click only when the finger is lifted.
#include <algorithm>
#include <cstdio>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <glib-unix.h>
#include <libsoup/soup.h>
#include <string>
#include <sys/mman.h>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>
#include <utility>
#include <wayland-server.h>
#include <wpe/fdo.h>
#include <wpe/unstable/fdo-shm.h>
#include <wpe/webkit.h>

static constexpr int LINE = 3, PICTURES = 4;       // file numbers from the game: a socket, and two pictures' memory
static constexpr char PAGE[] = "zuvo-page://game"; // the only address that can be opened
static constexpr long MOST_MEMORY = 900;           // MB, for all processes in the sandbox; a small page takes 270

static void Send(const std::string& message) {
    send(LINE, message.data(), std::min<std::size_t>(message.size(), 60000), MSG_NOSIGNAL);
}

// ---- memory. The engine's own limit doesn't work during an endless loop.
static long UsedMemory() {
    long pages = 0;
    for (auto& process : std::filesystem::directory_iterator("/proc")) {
        long all = 0, resident = 0;
        if (std::ifstream(process.path() / "statm") >> all >> resident) pages += resident;
    }
    return pages * getpagesize() / 1'000'000;
}

static void WatchMemory() {
    while (UsedMemory() < MOST_MEMORY) usleep(100'000);
    send(LINE, "eit took too much memory", 24, MSG_NOSIGNAL | MSG_DONTWAIT);
    _exit(1); // ends all other processes in the sandbox, too
}

// ---- pictures. The page may draw one picture per frame of the game, so that it rests when the game does.
static wpe_view_backend_exportable_fdo* exporter;
static unsigned char* pictures;
static std::size_t pictureSize;
static int next = 0; // index of the next picture
// The page waits for permission to draw; the game gave it before the page was ready.
static bool isWaiting = false, mayDraw = false;

static void LetDraw() {
    if (isWaiting) wpe_view_backend_exportable_fdo_dispatch_frame_complete(exporter);
    mayDraw = !std::exchange(isWaiting, false);
}

// Swaps red and blue, as the game needs them.
static void CopyPicture(const std::uint32_t* from, std::uint32_t* to, std::size_t count) {
    for (std::size_t i = 0; i < count; i++) to[i] = (from[i] & 0xff00ff00) | (from[i] >> 16 & 0xff) | (from[i] & 0xff) << 16;
}

static void TakePicture(void*, wpe_fdo_shm_exported_buffer* exported) {
    wl_shm_buffer* buffer = wpe_fdo_shm_exported_buffer_get_shm_buffer(exported);
    wl_shm_buffer_begin_access(buffer);
    std::size_t size = std::size_t(wl_shm_buffer_get_stride(buffer)) * std::size_t(wl_shm_buffer_get_height(buffer));
    CopyPicture(static_cast<const std::uint32_t*>(wl_shm_buffer_get_data(buffer)),
                reinterpret_cast<std::uint32_t*>(pictures + pictureSize * std::size_t(next)), std::min(size, pictureSize) / 4);
    wl_shm_buffer_end_access(buffer);
    wpe_view_backend_exportable_fdo_dispatch_release_shm_exported_buffer(exporter, exported);
    Send("p" + std::to_string(next));
    next = 1 - next;
    isWaiting = true;
    if (mayDraw) LetDraw(), mayDraw = false;
}

// ---- what the page may do: show itself, and nothing else
static void Serve(WebKitURISchemeRequest* request, void*) {
    static std::string html{std::istreambuf_iterator<char>(std::ifstream("/page.html").rdbuf()), {}};
    GInputStream* stream = g_memory_input_stream_new_from_data(html.data(), gssize(html.size()), nullptr);
    WebKitURISchemeResponse* response = webkit_uri_scheme_response_new(stream, gint64(html.size()));
    webkit_uri_scheme_response_set_content_type(response, "text/html; charset=utf-8");
    SoupMessageHeaders* headers = soup_message_headers_new(SOUP_MESSAGE_HEADERS_RESPONSE);
    soup_message_headers_append(headers, "Content-Security-Policy", "default-src 'unsafe-inline' 'unsafe-eval' data: blob:");
    webkit_uri_scheme_response_set_http_headers(response, headers);
    webkit_uri_scheme_request_finish_with_response(request, response);
    g_object_unref(response);
    g_object_unref(stream);
}

static gboolean Decide(WebKitWebView*, WebKitPolicyDecision* decision, WebKitPolicyDecisionType type, void*) {
    if (type == WEBKIT_POLICY_DECISION_TYPE_RESPONSE) return FALSE;
    auto* action = webkit_navigation_policy_decision_get_navigation_action(WEBKIT_NAVIGATION_POLICY_DECISION(decision));
    std::string address = webkit_uri_request_get_uri(webkit_navigation_action_get_request(action));
    static bool isLoaded = false; // opening it again would restart the page
    if (!std::exchange(isLoaded, true)) return FALSE;
    webkit_policy_decision_ignore(decision);
    if (address.starts_with("zuvo://")) Send("m" + address);
    return TRUE;
}

static gboolean Refuse(WebKitWebView*, WebKitPermissionRequest* request, void*) {
    webkit_permission_request_deny(request);
    return TRUE;
}

// Dismisses alert, confirm and prompt at once.
static gboolean CloseDialog(WebKitWebView*, WebKitScriptDialog*, void*) { return TRUE; }

static void TellLoaded(WebKitWebView*, WebKitLoadEvent event, void*) {
    if (event == WEBKIT_LOAD_FINISHED) Send("l");
}

static void End(WebKitWebView*, WebKitWebProcessTerminationReason, void*) {
    Send("eit crashed");
    _exit(1);
}

// ---- messages of the game
static void Touch(wpe_view_backend* backend, const char* words) {
    static constexpr wpe_input_touch_event_type TYPES[] = {wpe_input_touch_event_type_down, wpe_input_touch_event_type_motion,
                                                           wpe_input_touch_event_type_up};
    static wpe_input_touch_event_raw fingers[10]; // an event lists all fingers that are down
    int finger = 0, phase = 0, x = 0, y = 0;
    std::sscanf(words, "%d %d %d %d", &finger, &phase, &x, &y);
    auto ms = std::uint32_t(g_get_monotonic_time() / 1000);
    fingers[finger] = {TYPES[phase], ms, finger, x, y};
    wpe_input_touch_event event{fingers, 10, TYPES[phase], finger, ms, 0};
    wpe_view_backend_dispatch_touch_event(backend, &event);
    if (phase == 2) fingers[finger] = {};
}

static void AfterScript(GObject* view, GAsyncResult* done, void* number) {
    GError* error = nullptr;
    WebKitJavascriptResult* result = webkit_web_view_run_javascript_finish(WEBKIT_WEB_VIEW(view), done, &error);
    char* text = result ? jsc_value_to_string(webkit_javascript_result_get_js_value(result)) : nullptr;
    Send((error ? "f" : "r") + std::to_string(GPOINTER_TO_INT(number)) + " " + (error ? error->message : text ? text : ""));
    g_free(text);
    if (result) webkit_javascript_result_unref(result);
    g_clear_error(&error);
}

static bool isMuted = false;

static void SetPaused(WebKitWebView* view, wpe_view_backend* backend, bool isPaused) {
    webkit_web_view_set_is_muted(view, isPaused || isMuted);
    auto change = isPaused ? wpe_view_backend_remove_activity_state : wpe_view_backend_add_activity_state;
    change(backend, wpe_view_activity_state_visible);
}

static gboolean Listen(int, GIOCondition, void* data) {
    auto* view = static_cast<WebKitWebView*>(data);
    wpe_view_backend* backend = wpe_view_backend_exportable_fdo_get_view_backend(exporter);
    static char text[65536];
    ssize_t length = recv(LINE, text, sizeof text - 1, 0);
    if (length <= 0) _exit(0); // the game has closed the page
    text[length] = 0;
    if (text[0] == 'f') LetDraw();
    if (text[0] == 't') Touch(backend, text + 1);
    if (text[0] == 'h') SetPaused(view, backend, text[1] == '1');
    if (text[0] == 'q') webkit_web_view_set_is_muted(view, isMuted = true);
    if (text[0] == 's')
        webkit_web_view_run_javascript(view, std::strchr(text, ' ') + 1, nullptr, AfterScript, GINT_TO_POINTER(atoi(text + 1)));
    return TRUE;
}

int main(int count, char** words) {
    if (count != 3) return std::fputs("started by the game\n", stderr), 1;
    int width = atoi(words[1]), height = atoi(words[2]);
    pictureSize = std::size_t(width) * std::size_t(height) * 4;
    void* memory = mmap(nullptr, pictureSize * 2, PROT_READ | PROT_WRITE, MAP_SHARED, PICTURES, 0);
    if (memory == MAP_FAILED || !wpe_loader_init("libWPEBackend-fdo-1.0.so") || !wpe_fdo_initialize_shm()) return 1;
    pictures = static_cast<unsigned char*>(memory);
    std::thread(WatchMemory).detach();

    static wpe_view_backend_exportable_fdo_client client{};
    client.export_shm_buffer = TakePicture;
    exporter = wpe_view_backend_exportable_fdo_create(&client, nullptr, std::uint32_t(width), std::uint32_t(height));
    wpe_view_backend* backend = wpe_view_backend_exportable_fdo_get_view_backend(exporter);
    WebKitWebContext* context = webkit_web_context_new_ephemeral();
    webkit_web_context_register_uri_scheme(context, "zuvo-page", Serve, nullptr, nullptr);
    WebKitWebView* view = webkit_web_view_new_with_context(webkit_web_view_backend_new(backend, nullptr, nullptr), context);
    g_signal_connect(view, "decide-policy", G_CALLBACK(Decide), nullptr);
    g_signal_connect(view, "permission-request", G_CALLBACK(Refuse), nullptr);
    g_signal_connect(view, "script-dialog", G_CALLBACK(CloseDialog), nullptr);
    g_signal_connect(view, "load-changed", G_CALLBACK(TellLoaded), nullptr);
    g_signal_connect(view, "web-process-terminated", G_CALLBACK(End), nullptr);
    wpe_view_backend_add_activity_state(backend, wpe_view_activity_state_visible | wpe_view_activity_state_focused |
                                                     wpe_view_activity_state_in_window);
    webkit_web_view_load_uri(view, PAGE);
    g_unix_fd_add(LINE, GIOCondition(G_IO_IN | G_IO_HUP), Listen, view);
    g_main_loop_run(g_main_loop_new(nullptr, FALSE));
}
