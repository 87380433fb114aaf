/*
 * Sends requests to a ContentServer, and to a handler inside the program, and checks what comes
 * back. The tests run frames with Step until a request is done, then look at its truth value,
 * Status, Body and Error. A request is true only after a good answer; otherwise Error tells why,
 * and Status is 0 if no complete answer came. The handler HttpRequest::builtIn is shared by the
 * whole program, so the tests that set it clear it again before they end.
 */
#include "engine/net/HttpRequest.h"
#include "TestFolder.h"
#include "engine/EngineTest.h"
#include "engine/Time.h"
#include "engine/data/Files.h"
#include "net/ContentServer.h"
#include <algorithm>

namespace {
class Asker : public Component {
public:
    std::string log;

    // The routine sleeps at co_yield until the request is done, then notes its body or the reason
    // for its failure. The address is taken by value, so the coroutine keeps its own copy however
    // late its body runs.
    Routine Ask(std::string address) {
        HttpRequest request = HttpRequest::Get(address);
        co_yield request;
        log += request ? request.Body() : request.Error();
    }
};

COMPONENT(Asker, Component);

class HttpRequestTest : public EngineTest {
protected:
    // There is no limit here: the loop ends only when the request does, by an answer or by its own
    // limits.
    void Await(const HttpRequest& request) {
        while (!request.IsDone()) Step(1, 0.02);
    }

    ContentServer server;
};
} // namespace

TEST_F(HttpRequestTest, SendsWhatItIsGivenAndBringsTheAnswer) {
    // The length is given because the body starts with a zero byte. Its blank line and the byte ff
    // must arrive unchanged too.
    std::string bytes("\0 \xff\r\n\r\n{}", 9);
    server.Serve("/a?id=7", {.body = bytes});
    server.Serve("/moved", {.status = 302, .headers = "Location: /a?id=7\r\n"});
    // The line break inside the first value must not begin a header of its own. It is dropped, so
    // the server sees the single line "cloudToken: abcHost: elsewhere".
    HttpOptions options{
        .headers = {{"cloudToken", "abc\r\nHost: elsewhere"}, {"Content-Type", "application/json"}, {"A", "last"}}};
    for (auto& request :
         {HttpRequest::Get(server.Address("/a?id=7"), options), HttpRequest::Post(server.Address("/a?id=7"), bytes, options),
          HttpRequest::Get(server.Address("/moved"))}) {
        Await(request);
        EXPECT_TRUE(request) << request.Error();
        EXPECT_EQ(request.Body(), bytes);
        EXPECT_EQ(request.Progress(), 1);
        const auto asked = server.Requests().back();
        bool hasBody = asked.method != "GET";
        EXPECT_EQ(asked.body, hasBody ? bytes : "");
        if (hasBody)
            EXPECT_NE(asked.headers.find("\r\ncloudToken: abcHost: elsewhere\r\nContent-Type: application/json\r\nA: last\r\n"),
                      std::string::npos)
                << asked.headers;
    }
    std::string methods;
    for (auto& asked : server.Requests()) methods += asked.method + " ";
    // Three requests leave four entries, because the one for /moved is followed by a second GET
    // for the place it points to.
    EXPECT_EQ(methods, "GET POST GET GET ");
}

TEST_F(HttpRequestTest, TellsAnErrorPageFromNoAnswer) {
    std::string page = "<html>busy</html>";
    server.Serve("/busy?token=secret", {.body = page, .status = 503});
    server.Serve("/cut", {.body = page, .cutAfter = 5});
    server.Serve("/silent", {.isSilent = true});
    server.Serve("/round", {.status = 301, .headers = "Location: /round\r\n"});
    server.Serve("/file", {.status = 301, .headers = "Location: file:///etc/hostname\r\n"});
    // Replaces the leading "http" by "https", so the same server is asked in a way it can't
    // answer.
    std::string secure = "https" + server.Address("/").substr(4);

    // The error given here need only be a part of the message. A body that breaks off, as for
    // /cut, counts as no answer and leaves the status at 0, while 503 and 404 are kept.
    struct {
        std::string address;
        int status;
        const char* error;
    } const cases[] = {
        {server.Address("/busy?token=secret"), 503, "/busy answered with status 503"},
        {server.Address("/none"), 404, "404"},
        {server.Address("/cut"), 0, "no answer from"},
        {server.Address("/silent"), 0, "no answer from"},
        {server.Address("/round"), 0, "redirects"},
        {server.Address("/file"), 0, "file"},
        {secure, 0, "timeout"}, // a server that doesn't know how to encrypt
        {ContentServer::DEAD, 0, "no answer from"},
        {"http://nowhere.invalid/", 0, "nowhere.invalid"},
        {"file:///etc/hostname", 0, "file"},
        {"", 0, "no answer from"},
    };

    std::vector<HttpRequest> requests;
    // All requests are sent before the first is awaited, so their limits can run out side by side
    // rather than one after another.
    for (auto& c : cases) requests.push_back(HttpRequest::Get(c.address, {.connectLimit = 0.5, .idleLimit = 1}));
    for (std::size_t i = 0; i < requests.size(); i++) {
        Await(requests[i]);
        EXPECT_FALSE(requests[i]) << cases[i].address;
        EXPECT_EQ(requests[i].Status(), cases[i].status) << cases[i].address;
        EXPECT_NE(requests[i].Error().find(cases[i].error), std::string::npos) << requests[i].Error();
        EXPECT_EQ(requests[i].Error().find("secret"), std::string::npos);
    }
    // A status of 503 makes the request false, but the page that came with it can still be read.
    EXPECT_EQ(requests[0].Body(), page);
    // The first request and five redirects are sent before it gives up.
    EXPECT_EQ(server.CountOf("/round"), 6);
}

TEST_F(HttpRequestTest, AFileIsReplacedWholeOrNotAtAll) {
    TestFolder outer;
    Files::Open(outer / "files");
    server.Serve("/new", {.body = "the new map"});
    server.Serve("/cut", {.body = "the new map", .cutAfter = 3});

    // The good case has to be last, because the others expect to find the old map still in place.
    // "../a" would land in the outer folder, beside the one that was opened, which is looked at
    // after the loop.
    struct {
        const char *path, *file;
        bool isGood;
    } const cases[] = {{"/none", "maps/a", false}, {"/cut", "maps/a", false}, {"/new", "../a", false}, {"/new", "maps/a", true}};

    ASSERT_TRUE(Files::Write("maps/a", "the old map"));
    for (auto& [path, file, isGood] : cases) {
        HttpRequest request = HttpRequest::Get(server.Address(path), {.file = file});
        Await(request);
        EXPECT_EQ(bool(request), isGood) << path << " to " << file << ": " << request.Error();
        std::string kept;
        EXPECT_TRUE(Files::Read("maps/a", kept));
        EXPECT_EQ(kept, isGood ? "the new map" : "the old map");
    }
    EXPECT_FALSE(std::filesystem::exists(outer / "a"));
}

TEST_F(HttpRequestTest, GameTimeDoesNotRunAheadOfASlowServer) {
    server.Serve("/slow", {.body = std::string(100'000, 'x'), .seconds = 0.5});
    HttpRequest request = HttpRequest::Get(server.Address("/slow"));
    double start = Time::real;
    std::vector<float> progress;
    while (!request.IsDone()) {
        Step(1, 0.05);
        progress.push_back(request.Progress());
    }
    EXPECT_TRUE(request) << request.Error();
    EXPECT_GE(Time::real - start, 0.4);
    // Progress may stand still but never go back. At least four frames must see it between a tenth
    // and nine tenths, so a jump from 0 to 1 at the end would not do.
    EXPECT_TRUE(std::ranges::is_sorted(progress));
    EXPECT_GT(std::ranges::count_if(progress, [](float p) { return p > 0.1f && p < 0.9f; }), 3);
}

TEST_F(HttpRequestTest, EndsWithWhoeverWaitsForIt) {
    server.Serve("/slow", {.body = "late", .seconds = 30});
    server.Serve("/good", {.body = "good"});
    auto* asker = Spawn(R"({"name": "a", "Asker": {}})")->Get<Asker>();
    asker->StartRoutine(asker->Ask(server.Address("/slow")));
    HttpRequest other = HttpRequest::Get(server.Address("/slow"));
    while (server.CountOf("/slow") < 2) Step(1, 0.02);
    // Both slow requests have reached the server by now. One is dropped with the routine that
    // holds it, the other by the assignment below; neither may hold up the frames that follow,
    // though their answers would take 30 seconds.
    asker->StopRoutines();
    other = HttpRequest::Get(server.Address("/good"));
    asker->StartRoutine(asker->Ask(server.Address("/good")));
    auto start = std::chrono::steady_clock::now();
    Step(100); // ten seconds, for which a request that is still open would have to be waited
    EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(5));
    EXPECT_EQ(asker->log, "good");
    EXPECT_TRUE(other);
}

TEST_F(HttpRequestTest, WhatTheProgramAnswersItselfArrivesLikeAnyOtherAnswer) {
    TestFolder folder;
    Files::Open(folder.path);
    // The handler gets the path and the query already decoded and split, without the "builtin:" in
    // front. What it throws ends as a failed request with status 0.
    HttpRequest::builtIn = [](const BuiltInRequest& asked) -> BuiltInAnswer {
        if (asked.path == "/broken") throw std::runtime_error("on purpose");
        if (asked.path != "/my songs") return {404, "no such page"};
        std::string text = asked.method + " " + asked.body + " " + asked.headers.at("cloudToken");
        for (auto& [name, value] : asked.query) text += " " + name + "=" + value;
        return {200, text};
    };
    HttpOptions options{.headers = {{"cloudToken", "abc"}}};
    // "%26" and "%3d" become "&" and "=" only after the query is split, so they stay within the
    // value of key. A plus remains a plus, a name without "=" gets an empty value, and the
    // unfinished "%2" is kept as it is. The answer lists the names in sorted order, the empty one
    // first.
    auto post = HttpRequest::Post("builtin:/my%20songs?top=3&key=a%26b%3d+&none&=%2", "{}", options);
    auto toFile = HttpRequest::Get("builtin:/my%20songs?", {.headers = options.headers, .file = "songs/a"});
    // The answer would be "GET  abc", eight characters where three are allowed.
    auto tooLong = HttpRequest::Get("builtin:/my%20songs", {.headers = options.headers, .longest = 3});
    auto missing = HttpRequest::Get("builtin:/none?token=secret"), broken = HttpRequest::Get("builtin:/broken");
    (void)HttpRequest::Get("builtin:/none"); // nobody waits for it
    auto* asker = Spawn(R"({"name": "a", "Asker": {}})")->Get<Asker>();
    asker->StartRoutine(asker->Ask("builtin:/none"));
    std::this_thread::sleep_for(std::chrono::milliseconds(20));
    EXPECT_FALSE(post.IsDone()) << "no request is done in the frame in which it was sent";
    Step();
    EXPECT_TRUE(post) << post.Error();
    EXPECT_EQ(post.Body(), "POST {} abc =%2 key=a&b=+ none= top=3");
    EXPECT_EQ(post.Progress(), 1);
    EXPECT_EQ(missing.Status(), 404);
    EXPECT_EQ(missing.Body(), "no such page");
    EXPECT_EQ(missing.Error(), "builtin:/none answered with status 404");
    EXPECT_EQ(asker->log, missing.Error());
    EXPECT_FALSE(broken);
    EXPECT_EQ(broken.Status(), 0);
    EXPECT_TRUE(tooLong.IsTooLong());
    Await(toFile);
    std::string kept;
    EXPECT_TRUE(Files::Read("songs/a", kept));
    EXPECT_EQ(kept, "GET  abc");

    // A request sent after the handler is gone still ends in the next frame, with an error that
    // says so.
    HttpRequest::Stop();
    HttpRequest::builtIn = nullptr;
    auto nobody = HttpRequest::Get("builtin:/none");
    Step();
    EXPECT_EQ(nobody.Error(), "no answer from builtin:/none: this program has none");
}

TEST_F(HttpRequestTest, PostsArriveHoweverSoonTheGameEnds) {
    std::atomic<int> arrived = 0;
    HttpRequest::builtIn = [&arrived](const BuiltInRequest&) -> BuiltInAnswer {
        arrived++;
        return {200, ""};
    };
    // Nobody keeps these requests, yet Engine::Stop may return only after all 50 have been
    // handled. The handler is cleared after that, and before the counter it refers to goes out of
    // scope.
    for (int i = 0; i < 50; i++) (void)HttpRequest::Post("builtin:/", "last words");
    Engine::Stop();
    EXPECT_EQ(arrived, 50);
    HttpRequest::builtIn = nullptr;
    Engine::Start(Engine::SIMULATED); // the end of the test stops the engine, which must be running for that
}
