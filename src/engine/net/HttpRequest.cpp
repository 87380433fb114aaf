#include "engine/net/HttpRequest.h"
#include "engine/Log.h"
#include "engine/WorkThread.h"
#include "engine/data/Files.h"
#include <algorithm>
#include <chrono>
#include <cmath>
#include <curl/curl.h>

static constexpr double LONGEST_STEP = 0.002; // most seconds of a frame that may go into reading answers
static constexpr long SLOWEST = 4 << 10;      // bytes a second; a server that sends fewer counts as dead

static CURLM* Connections() {
    static CURLM* all = curl_global_init(CURL_GLOBAL_DEFAULT) == CURLE_OK ? curl_multi_init() : nullptr;
    return all;
}

static int openCount = 0; // requests that await a server

struct OwnAnswer : Worker::Work {
    BuiltInAnswer answer{.status = 0}; // 0 until there is an answer
};

static WorkThread answering;

struct HttpRequest::Exchange : Job {
    std::string address, sent, received, error;
    std::string file;        // see HttpOptions
    std::size_t longest = 0; // see HttpOptions
    bool isTooLong = false, isTooSlow = false;
    std::shared_ptr<Files::FileJob> writing; // writes the answer to `file`; null: not yet, or not wanted
    CURL* curl = nullptr;                    // null: no server is being asked
    curl_slist* headers = nullptr;
    std::shared_ptr<OwnAnswer> own;                 // null: this program isn't preparing an answer
    inline static std::vector<Exchange*> askingOwn; // all exchanges whose `own` is set
    char reason[CURL_ERROR_SIZE] = "";              // why the server can't be asked, as the library says
    std::size_t announced = 0;                      // bytes of the answer, as the server says; 0: unknown
    int status = 0;

    ~Exchange() override { Close(); }

    bool IsOpen() const { return curl || own; }

    bool IsDone() const override { return !IsOpen() && (!writing || writing->IsDone()); }

    void AskServer(const char* method, const HttpOptions& options);
    void EndServer(CURLcode how);
    void AskOwn(const char* method, const HttpOptions& options);
    void EndOwn();
    void Judge(int answer, std::string_view trouble); // answer: its status; trouble: why there is none, empty if there is one
    void Close();
    static void ReadAll(); // reads what has arrived from servers for any request
    static std::size_t Receive(const char* bytes, std::size_t, std::size_t count, void* exchange);
};

static curl_slist* HeaderLines(const HttpOptions& options) {
    curl_slist* lines = nullptr;
    for (auto& [name, value] : options.headers) {
        std::string line = Join(name, ": ", value);
        std::erase_if(line, [](char c) { return c == '\r' || c == '\n'; }); // or a value could add another header
        lines = curl_slist_append(lines, line.c_str());
    }
    for (const char* unwanted : {"Content-Type:", "Expect:"}) // the library would add these by itself
        lines = curl_slist_append(lines, unwanted);
    return lines;
}

void HttpRequest::Exchange::AskServer(const char* method, const HttpOptions& options) {
    curl = curl_easy_init();
    headers = HeaderLines(options);
    auto set = [this](CURLoption option, auto value) { curl_easy_setopt(curl, option, value); };
    set(CURLOPT_URL, address.c_str());
    set(CURLOPT_HTTPHEADER, headers);
    set(CURLOPT_PROTOCOLS_STR, "http,https");
    set(CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
    set(CURLOPT_FOLLOWLOCATION, 1L);
    set(CURLOPT_MAXREDIRS, 5L);
    set(CURLOPT_CONNECTTIMEOUT_MS, std::lround(options.connectLimit * 1000));
    set(CURLOPT_LOW_SPEED_LIMIT, SLOWEST);
    set(CURLOPT_LOW_SPEED_TIME, std::max(1L, std::lround(options.idleLimit)));
    set(CURLOPT_QUICK_EXIT, 1L);  // or cancelling would wait for a name lookup
    set(CURLOPT_CAPATH, nullptr); // or the library would read all certificates for each connection, which takes 40 ms of a frame
    set(CURLOPT_ERRORBUFFER, reason);
    set(CURLOPT_WRITEFUNCTION, Receive);
    set(CURLOPT_WRITEDATA, this);
    set(CURLOPT_PRIVATE, this);
    if (method != std::string_view("GET")) {
        set(CURLOPT_POSTFIELDS, sent.data());
        set(CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(sent.size()));
    }
    curl_multi_add_handle(Connections(), curl);
    openCount++;
}

std::size_t HttpRequest::Exchange::Receive(const char* bytes, std::size_t, std::size_t count, void* exchange) {
    auto& self = *static_cast<Exchange*>(exchange);
    if (self.received.empty()) {
        curl_off_t length = 0; // below 0: the server doesn't say
        curl_easy_getinfo(self.curl, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &length);
        self.announced = std::size_t(std::max<curl_off_t>(length, 0));
        self.received.reserve(std::min(std::max(self.announced, count), self.longest));
    }
    self.isTooLong = std::max(self.received.size() + count, self.announced) > self.longest;
    if (self.isTooLong) return 0; // cancels the request
    self.received.append(bytes, count);
    return count;
}

void HttpRequest::Exchange::EndServer(CURLcode how) {
    long answer = 0;
    curl_easy_getinfo(curl, CURLINFO_RESPONSE_CODE, &answer);
    Close();
    isTooSlow = how == CURLE_OPERATION_TIMEDOUT;
    Judge(int(answer), how == CURLE_OK ? "" : *reason ? reason : curl_easy_strerror(how));
}

void HttpRequest::Exchange::Judge(int answer, std::string_view trouble) {
    std::string place = address.substr(0, address.find('?')); // without the query, which may hold secrets
    bool isWhole = !isTooLong && trouble.empty();
    if (isWhole) status = answer;
    if (isTooLong)
        error = Join(place, " answers with more than ", longest, " bytes");
    else if (!isWhole)
        error = Join("no answer from ", place, ": ", trouble);
    else if (status / 100 != 2)
        error = Join(place, " answered with status ", status);
    else if (!file.empty())
        writing = Files::WriteInBackground(file, std::move(received));
}

void HttpRequest::Exchange::Close() {
    if (own) std::erase(askingOwn, this);
    own = nullptr;
    if (!curl) return;
    curl_multi_remove_handle(Connections(), curl);
    curl_easy_cleanup(curl);
    curl = nullptr;
    curl_slist_free_all(headers);
    openCount--;
}

// ---- addresses
// Copies and frees a text of the library. length: bytes; none: up to the first zero.
static std::string Taken(char* text, std::optional<int> length = {}) {
    std::string copy;
    if (text) copy = length ? std::string(text, std::size_t(*length)) : text;
    curl_free(text);
    return copy;
}

std::string HttpRequest::Escaped(const std::string& text) {
    return Taken(curl_easy_escape(nullptr, text.c_str(), int(text.size())));
}

// ---- requests that this program answers itself
static constexpr std::string_view OWN = "builtin:";

static std::string Decoded(std::string_view part) {
    std::string text(part);
    int length = 0;
    return Taken(curl_easy_unescape(nullptr, text.c_str(), int(text.size()), &length), length);
}

static BuiltInRequest Read(std::string_view address) {
    std::size_t mark = std::min(address.find('?'), address.size());
    BuiltInRequest request;
    request.path = Decoded(address.substr(OWN.size(), mark - OWN.size()));
    while (mark < address.size()) {
        std::size_t end = std::min(address.find('&', mark + 1), address.size());
        std::string_view pair = address.substr(mark + 1, end - mark - 1);
        std::size_t sign = std::min(pair.find('='), pair.size());
        if (!pair.empty()) request.query[Decoded(pair.substr(0, sign))] = Decoded(pair.substr(std::min(sign + 1, pair.size())));
        mark = end;
    }
    return request;
}

void HttpRequest::Exchange::AskOwn(const char* method, const HttpOptions& options) {
    BuiltInRequest request = Read(address);
    request.method = method;
    request.headers = {options.headers.begin(), options.headers.end()};
    request.body = std::move(sent);
    own = std::make_shared<OwnAnswer>();
    askingOwn.push_back(this);
    answering.Add(own, [own = own, request = std::move(request), answer = builtIn] {
        if (answer) own->answer = answer(request);
    });
}

void HttpRequest::Exchange::EndOwn() {
    BuiltInAnswer answer = std::move(own->answer);
    Close();
    isTooLong = answer.body.size() > longest;
    if (!isTooLong) received = std::move(answer.body);
    Judge(answer.status, answer.status ? "" : "this program has none");
}

void HttpRequest::Stop() { answering.Stop(); }

// ---- all requests
HttpRequest HttpRequest::Ask(const char* method, const std::string& address, std::string body, HttpOptions options) {
    HttpRequest made;
    made.exchange = std::make_shared<Exchange>();
    made.exchange->address = address;
    made.exchange->sent = std::move(body);
    made.exchange->file = options.file;
    made.exchange->longest = options.longest;
    if (address.starts_with(OWN))
        made.exchange->AskOwn(method, options);
    else
        made.exchange->AskServer(method, options);
    return made;
}

HttpRequest HttpRequest::Get(const std::string& address, HttpOptions options) {
    return Ask("GET", address, {}, std::move(options));
}

HttpRequest HttpRequest::Post(const std::string& address, std::string body, HttpOptions options) {
    return Ask("POST", address, std::move(body), std::move(options));
}

bool HttpRequest::IsDone() const { return !exchange || exchange->IsDone(); }

float HttpRequest::Progress() const {
    if (!exchange) return 0;
    if (!exchange->IsOpen()) return 1;
    return exchange->announced > 0 ? float(double(exchange->received.size()) / double(exchange->announced)) : 0;
}

HttpRequest::operator bool() const { return exchange && IsDone() && Error().empty(); }
int HttpRequest::Status() const { return exchange ? exchange->status : 0; }

const std::string& HttpRequest::Body() const {
    static const std::string none;
    return exchange ? exchange->received : none;
}

bool HttpRequest::IsTooLong() const { return exchange && exchange->isTooLong; }
bool HttpRequest::IsTooSlow() const { return exchange && exchange->isTooSlow; }

std::string HttpRequest::Error() const {
    if (!exchange) return "nothing was asked for";
    bool hasWritten = exchange->writing && exchange->writing->IsDone();
    return hasWritten ? exchange->writing->result.error : exchange->error;
}

HttpRequest::operator Wait() const { return exchange; }

void HttpRequest::Exchange::ReadAll() {
    int rest = 0;
    curl_multi_perform(Connections(), &rest);
    while (CURLMsg* message = curl_multi_info_read(Connections(), &rest)) {
        Exchange* ended = nullptr;
        curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &ended);
        ended->EndServer(message->data.result);
    }
}

void HttpRequest::StepAll(double seconds) {
    if (seconds > 0) answering.Finish(); // a simulated run waits for each answer, so that it is always the same
    for (Exchange* exchange : std::vector(Exchange::askingOwn))
        if (exchange->own->isDone) exchange->EndOwn(); // IsDone() would be true only in the next frame

    using Clock = std::chrono::steady_clock;
    for (auto start = Clock::now(); openCount > 0;) {
        Exchange::ReadAll();
        double left = seconds - std::chrono::duration<double>(Clock::now() - start).count();
        int ready = 0;
        if (openCount > 0) curl_multi_poll(Connections(), nullptr, 0, std::max(0, int(std::ceil(left * 1000))), &ready);
        if (left <= 0 && (!ready || left < -LONGEST_STEP)) return;
    }
}
