/*
 * Runs the real server program and talks to it over HTTP. Most requests go to BACKEND_URL and so
 * through the relay of BackendProcess, while Say and the test with many players connect to the
 * server's own port. Await steps the engine until a request is done, and Post and Board send a
 * score and read the board back. The tests interrupt, kill and restart the server on the same
 * folder to see what it keeps, and burden it with broken, slow and silent connections.
 */
#include "backend/BackendProcess.h"
#include "engine/EngineTest.h"
#include "engine/data/Files.h"
#include "engine/net/HttpRequest.h"
#include <arpa/inet.h>
#include <chrono>
#include <csignal>
#include <nlohmann/json.hpp>
#include <random>
#include <sys/socket.h>
#include <sys/wait.h>

using Json = nlohmann::ordered_json;
using Clock = std::chrono::steady_clock;

static const std::string BOARD = "/songLeaderboard/leaderboard";

namespace {
class ServerTest : public EngineTest {
protected:
    // Takes the name of a setting, not the token itself, and looks it up among those the server
    // printed.
    HttpOptions Options(const std::string& token = "BACKEND_SONG_TOKEN") {
        return {.headers = {{"cloudToken", server.settings[token]}, {"Content-Type", "application/json"}}};
    }

    // Has no time limit of its own, so it ends only when the request does, with an answer or with
    // an error.
    void Await(const HttpRequest& request) {
        while (!request.IsDone()) Step(1, 0.005);
    }

    HttpRequest Post(int player, int score, const std::string& address) {
        std::string id = Join("player", player);
        Json body{{"deviceId", id}, {"userKey", id + "_Zoë_fox"}, {"leaderboardKey", "b"}, {"value", score}};
        return HttpRequest::Post(address + BOARD, body.dump(4, ' ', true), Options());
    }

    HttpRequest Post(int player, int score) { return Post(player, score, server.settings["BACKEND_URL"]); }

    Json Board() {
        HttpRequest request = HttpRequest::Get(server.settings["BACKEND_URL"] + BOARD + "?leaderboardKey=b&top=1000", Options());
        Await(request);
        return request ? Json::parse(request.Body())["board"] : Json(request.Error());
    }

    // A connection of somebody who says this and then nothing more.
    int Say(const std::string& words) {
        sockaddr_in home{.sin_family = AF_INET,
                         .sin_port = htons(std::uint16_t(server.port)),
                         .sin_addr = {htonl(INADDR_LOOPBACK)},
                         .sin_zero = {}};
        int way = socket(AF_INET, SOCK_STREAM, 0);
        EXPECT_EQ(connect(way, reinterpret_cast<sockaddr*>(&home), sizeof home), 0);
        send(way, words.data(), words.size(), MSG_NOSIGNAL);
        return way;
    }

    BackendProcess server;
};
} // namespace

TEST_F(ServerTest, PlayersReachTheServerWithTheSettingsThatItPrints) {
    auto settings = server.settings;
    HttpRequest posted = Post(1, 500);
    Await(posted);
    EXPECT_TRUE(posted) << posted.Error();
    EXPECT_EQ(Board(), Json::parse(R"([{"playerId": "player1_Zoë_fox", "score": 500, "index": 1}])"));
    // The general token doesn't open the song board, which has a token of its own.
    HttpRequest stranger = HttpRequest::Get(settings["BACKEND_URL"] + BOARD + "?leaderboardKey=b", Options("BACKEND_TOKEN"));
    Await(stranger);
    EXPECT_EQ(stranger.Status(), 401);

    // The picture holds a line break followed by --x, the beginning of the boundary --xyz, and
    // ends in a line break itself. A form reader that stops too early or trims the end would
    // shorten it. The length 19 is given because of the zero bytes.
    std::string picture("\xff\xd8\xff\xc0\0\x11\x08\0\x09\0\x09\r\n--x\0\r\n", 19);
    HttpOptions form{
        .headers = {{"cloudToken", settings["BACKEND_TOKEN"]}, {"Content-Type", "multipart/form-data; boundary=xyz"}}};
    HttpRequest sent =
        HttpRequest::Post(settings["BACKEND_URL"] + "/userAsset/avatar/file",
                          "--xyz\r\nContent-Disposition: form-data; name=\"deviceId\"\r\n\r\nabc\r\n"
                          "--xyz\r\nContent-Disposition: form-data; name=\"avatar\"; filename=\"abc_avatar_1.jpg\"\r\n"
                          "Content-Type: image/jpeg\r\n\r\n" +
                              picture + "\r\n--xyz--\r\n",
                          form);
    Await(sent);
    ASSERT_TRUE(sent) << sent.Error() << sent.Body();
    // Asked without any token, as pictures are open to everybody who knows their id.
    HttpRequest seen =
        HttpRequest::Get(Join(settings["BACKEND_URL"], "/avatars/", std::string(Json::parse(sent.Body())["avatarId"]), ".jpeg"));
    Await(seen);
    EXPECT_EQ(seen.Body(), picture);

    // A status of 0 from waitpid means that the server left by itself with exit code 0 and wasn't
    // ended by the signal.
    EXPECT_EQ(server.Interrupt(), 0);
    server.Start();
    EXPECT_EQ(server.settings, settings);
    EXPECT_EQ(Board().size(), 1);
    for (auto& file : std::filesystem::directory_iterator(server.folder.path))
        EXPECT_EQ(file.status().permissions() & std::filesystem::perms(077), std::filesystem::perms::none) << file.path();
}

TEST_F(ServerTest, TheHostsAddressStaysAndSettingsThatAreTheSameAreNotWritten) {
    const std::string file = server.folder / "settings";
    auto restart = [&] {
        EXPECT_EQ(server.Interrupt(), 0);
        server.Start();
        std::string text;
        EXPECT_TRUE(Files::ReadWhole(file, text));
        return text;
    };
    // Noted before the first restart, to show that a start without news leaves the file alone.
    auto written = std::filesystem::last_write_time(file);
    const std::string own = restart();
    EXPECT_EQ(std::filesystem::last_write_time(file), written) << "the disk may be full";
    // An address the host added stays. If #OWN_URL notes the same address, it was the server's own
    // choice, so the server puts its present one back and the file equals own again.
    const std::string hosts = own + "BACKEND_URL=http://10.0.0.9:80\n", moved = hosts + "#OWN_URL=http://10.0.0.9:80\n";
    const std::string older = hosts + "#OWN_URL=\n"; // older versions didn't note which address was theirs
    for (auto& [changed, kept] : {std::pair(hosts, hosts), {moved, own}, {older, own}}) {
        ASSERT_TRUE(Files::WriteWhole(file, changed));
        EXPECT_EQ(restart(), kept);
    }
}

TEST_F(ServerTest, ServersThatStartTogetherOnANewFolderHaveTheSameTokens) {
    TestFolder shared;
    // The shell prints its pid and then becomes the server through exec, so the first line read is
    // the pid to signal later, which popen doesn't tell.
    std::string start = Join("echo $$; exec ", std::filesystem::canonical("/proc/self/exe").parent_path().native(),
                             "/backend --port 0 --data ", shared.path);
    FILE* servers[4];
    // All four are started before any output is read, so they meet while the folder has no
    // settings yet.
    for (FILE*& one : servers) one = popen(start.c_str(), "r");
    std::string addresses[4], tokens;
    pid_t processes[4];
    for (int i = 0; i < 4; i++) {
        char line[500];
        processes[i] = std::fgets(line, sizeof line, servers[i]) ? std::atoi(line) : 0;
        while (addresses[i].empty() && std::fgets(line, sizeof line, servers[i]))
            if (std::string_view text = line; text.starts_with("Serving "))
                addresses[i] = text.substr(8, text.find(" out of ") - 8);
    }
    std::ifstream settings(shared / "settings");
    for (std::string line; std::getline(settings, line);)
        if (line.starts_with("BACKEND_SONG_TOKEN=")) tokens = line.substr(19);
    // The file holds one token in the end. A server that went on with a token of its own would
    // answer 401 here.
    for (auto& address : addresses) {
        HttpRequest asked = HttpRequest::Get(address + BOARD + "?leaderboardKey=b", {.headers = {{"cloudToken", tokens}}});
        Await(asked);
        EXPECT_EQ(asked.Status(), 200) << address;
    }
    for (int i = 0; i < 4; i++) {
        // The pid is 0 if nothing could be read, and kill with 0 would interrupt the test itself.
        if (processes[i]) kill(processes[i], SIGINT);
        pclose(servers[i]);
    }
}

TEST_F(ServerTest, TheNetworkOfATestCanBeBad) {
    // Ten bytes end after the first digit of the status in "HTTP/1.1 200", so the client never
    // learns a status and reports 0.
    server.cutAfter = 10;
    HttpRequest cut = Post(1, 7);
    Await(cut);
    EXPECT_EQ(cut.Status(), 0);
    server.cutAfter = BackendProcess::ALL;
    EXPECT_EQ(Board().size(), 1) << "the score has been kept, though nobody heard of it";
    // The relay answers this one itself, so player 2 never reaches the server and the board below
    // still has one row.
    server.status = 503;
    HttpRequest refused = Post(2, 7);
    Await(refused);
    EXPECT_EQ(refused.Status(), 503);
    server.status = 0;
    server.delay = 0.3;
    auto start = Clock::now();
    EXPECT_EQ(Board().size(), 1);
    // The relay sleeps 0.3 s in steps of 10 ms, and the bound leaves one step of room.
    EXPECT_GE(Clock::now() - start, std::chrono::milliseconds(290));
}

TEST_F(ServerTest, AbsurdVisitorsAreSurvived) {
    // Carries the right token and has no blank line yet, so each visitor can add its own header
    // lines and get as far as the reading of the body.
    std::string post = "POST " + BOARD + " HTTP/1.1\r\ncloudToken: " + server.settings["BACKEND_SONG_TOKEN"] + "\r\n";
    const std::string visitors[] = {
        "",
        std::string(100'000, '\0'),
        "GET / HTTP/1.1\r\n",
        "GET /" + std::string(8000, 'x') + " HTTP/1.1\r\n\r\n",
        "GET /%00%ff%zz?%=&&=%&top HTTP/1.1\r\n\r\n",
        "GET / HTTP/1.1\r\n" + std::string(5000, 'a') + ": b\r\n\r\n",
        post + "Content-Length: 99999999999999999999\r\n\r\n{}",
        post + "Content-Length: -1\r\n\r\n{}",
        post + "Content-Length: 5000000\r\n\r\n{}",
        post + "Content-Length: 100\r\n\r\n{",
        post + "Transfer-Encoding: chunked\r\n\r\nfffffff\r\n" + std::string(100'000, 'x'),
        post + "Content-Type: multipart/form-data\r\nContent-Length: 2\r\n\r\n{}",
        post + "Content-Type: multipart/form-data; boundary=\r\nContent-Length: 4\r\n\r\n--\r\n",
        "PUT / HTTP/1.1\r\nTransfer-Encoding: chunked\r\n\r\nff\r\n",
    };
    // The connections stay open while an ordinary player posts, who must be served beside them.
    std::vector<int> ways;
    for (auto& words : visitors)
        for (int again = 0; again < 3; again++) ways.push_back(Say(words));
    HttpRequest posted = Post(1, 7);
    Await(posted);
    EXPECT_TRUE(posted) << posted.Error();
    for (int way : ways) close(way);
    EXPECT_EQ(Board().size(), 1);

    // Promises 100,000 bytes and sends one every 10 ms, which would take over 16 minutes. The
    // jthread asks its loop to stop and joins it when the test ends.
    std::jthread slow([way = Say(post + "Content-Length: 100000\r\n\r\n")](std::stop_token end) {
        while (!end.stop_requested()) send(way, "{", 1, MSG_NOSIGNAL), usleep(10'000);
        close(way);
    });
    Board(); // by now the server is reading the slow request
    auto start = Clock::now();
    EXPECT_EQ(server.Interrupt(), 0);
    EXPECT_LT(Clock::now() - start, std::chrono::seconds(20)) << "the server doesn't hear out the slow player";
}

TEST_F(ServerTest, HeaderLinesWithoutEndAreCutOff) {
    std::string lines;
    for (int i = 0; i < 100'000; i++) lines += "a: b\r\n";
    // Each round sends 600,000 bytes, so twenty would be 12 million. The loop ends sooner when the
    // server closes the connection, since send then fails, and MSG_NOSIGNAL keeps that from ending
    // the test.
    int way = Say("GET / HTTP/1.1\r\n"), heard = 0;
    while (heard < 20 && send(way, lines.data(), lines.size(), MSG_NOSIGNAL) == ssize_t(lines.size())) heard++;
    EXPECT_LT(heard, 20);
    close(way);
}

TEST_F(ServerTest, ManyPlayersAreServedBesideThoseWhoSayNothing) {
    std::vector<int> silent;
    // Half of them say nothing and the other half promise five bytes that never come, so all 80
    // keep the server waiting.
    for (int i = 0; i < 80; i++) silent.push_back(Say(i % 2 ? "" : "POST / HTTP/1.1\r\nContent-Length: 5\r\n\r\n"));
    std::string address = Join("http://127.0.0.1:", server.port, BOARD, "?leaderboardKey=b");
    HttpOptions options = Options();
    auto start = Clock::now();
    int answered = 0;
    for (int round = 0; round < 3; round++) {
        std::vector<HttpRequest> players;
        // All 200 requests of a round are under way before the first is awaited.
        for (int i = 0; i < 200; i++) players.push_back(HttpRequest::Get(address, options));
        for (auto& player : players) {
            Await(player);
            answered += bool(player);
        }
    }
    EXPECT_EQ(answered, 600);
    EXPECT_LT(Clock::now() - start, std::chrono::seconds(20)); // a server with one thread a core would take longer
    for (int way : silent) close(way);
}

TEST_F(ServerTest, AConfirmedScoreOutlivesAKilledServer) {
    constexpr int PLAYERS = 20;
    std::mt19937 random(1);
    // The score grows with every post of any player, so a player's later score is always the
    // higher one, and a lower one on the board means a loss.
    int confirmed[PLAYERS] = {}, score = 0;
    for (int kills = 0; kills < 10; kills++) {
        // There is no end until the first score of this round is confirmed. Then each confirmation
        // may bring it nearer, by at most 59 ms from that moment, so the kill falls among posts
        // still under way.
        auto end = Clock::time_point::max();
        HttpRequest posts[PLAYERS];
        int sent[PLAYERS] = {};
        while (Clock::now() < end) {
            for (int i = 0; i < PLAYERS; i++) {
                if (!posts[i].IsDone()) continue;
                // Must come before the next post overwrites sent[i]. A fresh HttpRequest has to
                // count as done but not as successful, so that the first pass posts without
                // confirming anything.
                if (posts[i]) confirmed[i] = sent[i];
                if (posts[i]) end = std::min(end, Clock::now() + std::chrono::milliseconds(random() % 60));
                posts[i] = Post(i, sent[i] = ++score);
            }
            Step(1, 0.001);
        }
        server.Kill();
        server.Start();
    }
    std::map<std::string, int> kept;
    for (auto& row : Board()) kept[row["playerId"]] = row["score"];
    // More than the confirmed score is fine: the server may have stored a post whose answer was
    // lost in the kill.
    for (int i = 0; i < PLAYERS; i++) EXPECT_GE(kept[Join("player", i, "_Zoë_fox")], confirmed[i]) << i;
}
