/*
 * Checks the backend's answers by calling Ask on a Backend object inside the test process, each
 * test with its own folder. Get and Post wrap a request and parse the JSON that comes back, while
 * PostScore and Board build on them to fill a leaderboard and to read it as one line of text. What
 * the backend logs is gathered in errors, which some tests inspect. Where data must outlive the
 * object, the test drops the backend and makes another on the same folder.
 */
#include "backend/Backend.h"
#include "TestFolder.h"
#include "engine/Log.h"
#include <fstream>
#include <gtest/gtest.h>
#include <nlohmann/json.hpp>

using Json = nlohmann::ordered_json;

// The ids come in two shapes, 32 letters without hyphens and 36 characters with them, and none
// holds an underscore, which Names relies on.
static const std::string ANN(32, 'a'), BOB = "bbbbbbbb-bbbb-bbbb-bbbb-bbbbbbbbbbbb", CAT(32, 'c');
static const std::string SONGS = "/songLeaderboard/leaderboard", ID = "0a1b2c3d-0000-1111-2222-333344445555";

namespace {
class BackendTest : public testing::Test {
protected:
    BackendTest() {
        // Runs in the constructor's body, when errors has been made and can be written to.
        Log::Listen([this](Log::Level, std::string_view text) { errors += text; });
    }

    // The listener holds a pointer to this fixture, so it is taken away here, before the members
    // it writes to are destroyed.
    ~BackendTest() override { Log::Listen(nullptr); }

    Json Get(const std::string& path, std::map<std::string, std::string> query) {
        // The fields are method, path, query, token, content type and body. A body that isn't JSON
        // makes parse throw, which fails the test.
        return Json::parse(backend->Ask({"GET", path, std::move(query), "", "", ""}).body);
    }

    Json Post(const std::string& path, const Json& body) {
        return Json::parse(backend->Ask({"POST", path, {}, "", "application/json", body.dump(4)}).body);
    }

    // The user key is the player's id followed by rest, so ANN with "_Ann_fox" posts under 32
    // times a, then _Ann_fox. A board shows such a key as playerId.
    void PostScore(const std::string& board, const std::string& player, const std::string& rest, double value,
                   int maxRank = 1000) {
        Json answer = Post(SONGS, {{"deviceId", player},
                                   {"gamePackageId", "zuvo"},
                                   {"os", "android"},
                                   {"userKey", player + rest},
                                   {"leaderboardKey", board},
                                   {"value", value},
                                   {"maxRank", maxRank}});
        EXPECT_EQ(answer["success"], true) << answer;
    }

    static std::string Names(const Json& rows) { // "1 Ann_fox 500, 2 Bob_owl 400"
        std::string names;
        for (auto& row : rows) {
            std::string key = row["playerId"];
            // Cuts the id off at the first underscore only, so a key ending in _Bob_owl_2 shows as
            // Bob_owl_2. Without an underscore find gives npos, and npos + 1 is 0, which keeps the
            // whole key.
            names += (names.empty() ? "" : ", ") + row["index"].dump() + " " + key.substr(key.find('_') + 1) + " " +
                     row["score"].dump();
        }
        return names;
    }

    std::string Board(const std::string& board) { return Names(Get(SONGS, {{"leaderboardKey", board}})["board"]); }

    // The order of these members counts: the backend is made from folder.path, and as the last one
    // it is destroyed first, while its folder still exists.
    TestFolder folder;
    std::string errors;
    std::unique_ptr<Backend> backend = std::make_unique<Backend>(folder.path);
};
} // namespace

TEST_F(BackendTest, ABoardKeepsTheBestOfEachPlayerAndWhoCameFirstStandsAbove) {
    PostScore("song", ANN, "_Ann_fox", 500);
    PostScore("song", BOB, "_Bob_owl_2", 500);
    PostScore("song", CAT, "_Cat_", 700.5);
    // Neither of these two posts may change anything: repeating 500 doesn't cost Ann her place
    // above Bob, and his 20 doesn't replace his 500.
    PostScore("song", ANN, "_Ann_fox", 500);
    PostScore("song", BOB, "_Bob_owl_2", 20);
    EXPECT_EQ(Board("song"), "1 Cat_ 700.5, 2 Ann_fox 500, 3 Bob_owl_2 500");
    // All three now reach 900, in the order Ann, Bob, Cat. A tie goes by who got to that score
    // first, so Cat falls from the first place to the last.
    PostScore("song", ANN, "_Ann_fox", 900);
    PostScore("song", BOB, "_Bob_owl_2", 900);
    PostScore("song", CAT, "_Cat_", 900);
    EXPECT_EQ(Board("song"), "1 Ann_fox 900, 2 Bob_owl_2 900, 3 Cat_ 900");

    PostScore("other", BOB, "_Robert_bee", 1);
    EXPECT_EQ(Board("song"), "1 Ann_fox 900, 2 Robert_bee 900, 3 Cat_ 900") << "a new name shows on every board";
    // Assigning the new backend directly would make it while the old one still had the folder
    // open. With the old one gone first, the board can only come from what was stored.
    backend = nullptr;
    backend = std::make_unique<Backend>(folder.path);
    EXPECT_EQ(Board("song"), "1 Ann_fox 900, 2 Robert_bee 900, 3 Cat_ 900");
}

TEST_F(BackendTest, ABoardHasAsManyRowsAsAreAskedForAndTheOwnPlace) {
    // Makes twelve players whose ids repeat one character, 0 to b, with scores 100 to 111, so
    // player Pn stands at rank 12 - n. Each post passes 1 as maxRank.
    for (int i = 0; i < 12; i++) PostScore("pp", std::string(32, "0123456789ab"[i]), "_P" + std::to_string(i) + "_x", 100 + i, 1);
    Json answer = Get(SONGS, {{"leaderboardKey", "pp"}, {"deviceId", std::string(32, '5')}, {"top", "2"}, {"before", "2"}});
    EXPECT_EQ(Names(answer["board"]), "1 P11_x 111, 2 P10_x 110");
    // P5 has rank 12 - 5 = 7, and before asks for the two rows above it, hence ranks 5 to 7.
    EXPECT_EQ(Names(answer["playerPosition"]), "5 P7_x 107, 6 P6_x 106, 7 P5_x 105");
    answer = Get(SONGS, {{"leaderboardKey", "pp"}, {"deviceId", std::string(32, 'b')}, {"before", "2"}});
    // Nobody stands above the first player, so before finds nothing and the own row comes alone.
    EXPECT_EQ(Names(answer["playerPosition"]), "1 P11_x 111");
    EXPECT_EQ(answer["board"].size(), 12) << "who wants to see one row leaves the others on the board";
    // CAT has never posted to this board, so there is no place to show, and that is an empty list
    // and not an error.
    answer = Get(SONGS, {{"leaderboardKey", "pp"}, {"deviceId", CAT}, {"before", "2"}});
    EXPECT_EQ(answer["playerPosition"], Json::array());
    EXPECT_EQ(Get(SONGS, {{"leaderboardKey", "none"}}), Json::parse(R"({"board": [], "playerPosition": []})"));
}

TEST_F(BackendTest, SongsOfOnePlayerAndLinesOfAProfileAreRowsOfTheirOwn) {
    // Here the song is sent as deviceId and the player is part of the board's name. The worse 40
    // leaves both the 90 and the text after the song's name as they were, and the same song on
    // Bob's board is a separate row.
    PostScore("pp_" + ANN, "my+song", "_3_270_1.5", 90);
    PostScore("pp_" + ANN, "my+song", "_0_90_1", 40);
    PostScore("pp_" + BOB, "my+song", "_1_120_1", 60);
    EXPECT_EQ(Board("pp_" + ANN), "1 3_270_1.5 90");
    EXPECT_EQ(Board("pp_" + BOB), "1 1_120_1 60");

    // All three posts carry the same deviceId and still give three rows, so on this board the user
    // key tells rows apart. They are posted in the map's alphabetical order but come back by
    // score, 434, 90, 3, which puts the 90 at index 2.
    for (auto& [key, value] : std::map<std::string, int>{{"TotalPP_", 434}, {"MaxPPOfSong_a_b", 90}, {"FavoriteSong_a_b", 3}})
        Post(SONGS, {{"deviceId", ANN}, {"userKey", key}, {"leaderboardKey", "info"}, {"value", value}});
    Json rows = Get(SONGS, {{"leaderboardKey", "info"}})["board"];
    ASSERT_EQ(rows.size(), 3);
    EXPECT_EQ(rows[1], Json::parse(R"({"playerId": "MaxPPOfSong_a_b", "score": 90, "index": 2})"));
}

TEST_F(BackendTest, AWayToPlayHasABoard) {
    auto post = [this](const std::string& id, const char* name, int score) {
        return Post("/leaderboard/player",
                    {{"gameModeName", "FreePlayNoteUp"},
                     {"gameMode", 7},
                     {"player", {{"name", name}, {"playerId", id}, {"gamePackageId", "zuvo"}, {"avatarId", "a_1"}}},
                     {"score", score}});
    };
    post(ANN, "Ann", 5);
    // The underscore in the posted name comes back as a space, and the answer to a post is already
    // the whole board with the new score in it.
    Json answer = post(BOB, "Bob_B", 9);
    EXPECT_EQ(answer, Json::parse(R"({"gameMode": 7, "topPlayers": [
        {"name": "Bob B", "playerId": ")" +
                                  BOB + R"(", "gamePackageId": "zuvo", "avatarId": "a_1", "score": 9},
        {"name": "Ann", "playerId": ")" +
                                  ANN + R"(", "gamePackageId": "zuvo", "avatarId": "a_1", "score": 5}]})"));
    std::map<std::string, std::string> query{
        {"os", "android"}, {"deviceId", ANN}, {"gamePackageId", "zuvo"}, {"gameModeName", "FreePlayNoteUp"}};
    // Reading the board must give exactly what the last post answered, gameMode included, though
    // the query names the mode only by gameModeName.
    EXPECT_EQ(Get("/leaderboard/", query), answer);
    query["gameModeName"] = "StoryMode";
    EXPECT_EQ(Get("/leaderboard/", query)["topPlayers"], Json::array());
}

TEST_F(BackendTest, ASecondBackupTakesNothingAwayAndAWrongOneChangesNothing) {
    auto backup = [this](Json entries) { return Post("/clientData/backup", {{"backupDatas", entries}, {"backupDataId", ID}}); };
    auto entry = [](const char* key, const char* data, int type) {
        // ordered_json also compares the order of fields, so data, key, typeCode must stand as the
        // server returns them.
        return Json{{"data", data}, {"key", key}, {"typeCode", type}};
    };
    // Marks an entry whose stored number a lower one may not replace. The mark itself isn't given
    // back by restore.
    auto best = [&entry](const char* key, const char* data) {
        Json score = entry(key, data, 9);
        score["onlyGrows"] = true;
        return score;
    };
    EXPECT_EQ(backup(Json::array({entry("coins", "90", 9), best("high_score_a", "900"), best("high_score_b", "9"),
                                  entry("name", "Zoë\n\"A\"", 18)}))["success"],
              true);
    // The plain coins fall from 90 to 2, high_score_a rises to 1000 and high_score_b stays at 9.
    // Compared as text, "1000" would come before "900", so the values have to be compared as
    // numbers. The name isn't sent again and must stay.
    EXPECT_EQ(backup(Json::array({entry("coins", "2", 9), best("high_score_a", "1000"), best("high_score_b", "0")}))["success"],
              true);
    // The second entry has no key, which refuses the whole backup: the coins of 0 before it may
    // not be stored either, and restore still gives 2.
    EXPECT_EQ(backup(Json::array({entry("coins", "0", 9), {{"data", "1"}, {"typeCode", 9}}}))["success"], false);
    // Asked twice, because restoring must not use the backup up.
    for (int again = 0; again < 2; again++)
        EXPECT_EQ(Get("/clientData/restore", {{"backupDataId", ID}})["backupDatas"],
                  Json::array({entry("coins", "2", 9), entry("high_score_a", "1000", 9), entry("high_score_b", "9", 9),
                               entry("name", "Zoë\n\"A\"", 18)}))
            << "coins can be spent";
    EXPECT_EQ(Get("/clientData/restore", {{"backupDataId", "other"}}), Json::parse(R"({"backupDatas": []})"));
}

TEST_F(BackendTest, StartingAllOverClearsBoardsAndMessagesButNoBackup) {
    PostScore("song", ANN, "_Ann_fox", 500);
    Json coins{{"data", "90"}, {"key", "coins"}, {"typeCode", 9}};
    Post("/clientData/backup", {{"backupDatas", Json::array({coins})}, {"backupDataId", ID}});
    Post("/supporter/feedback", {{"feedback", {{"userId", ANN}, {"type", 1}, {"email", "a@b.c"}, {"content", "Hello"}}}});
    // Closes the backend first, since ForgetPlayers works on the folder itself and not through an
    // open Backend.
    backend = nullptr;
    // This folder keeps the database from making its journal, as a full disk would.
    std::filesystem::create_directory(folder / "backend.db-shm");
    Backend::ForgetPlayers(folder.path);
    // A folder that doesn't exist must be passed over without an exception.
    Backend::ForgetPlayers(folder.path + "/none");
    backend = std::make_unique<Backend>(folder.path);
    // The two texts are joined, so this holds only if both the board and the messages are empty.
    EXPECT_EQ(Board("song") + backend->Feedback(), "");
    EXPECT_EQ(Get("/clientData/restore", {{"backupDataId", ID}})["backupDatas"], Json::array({coins}));
}

// Makes just enough of a picture for its size to be read, filled up with zeros to size bytes. The
// head takes 13 bytes and the sides 4, so size must be at least 17, or the subtraction wraps
// around.
static std::string Jpeg(int width, int height, std::size_t size = 500) {
    // The length is given because the text holds zero bytes, at the first of which the string
    // would otherwise end.
    std::string file("\xff\xd8\xff\xe0\0\x04zz\xff\xc0\0\x11\x08", 13);
    // Height goes before width, each with its high byte first: 256 becomes 1, 0.
    for (int side : {height, width}) file += {char(side >> 8), char(side)};
    return file + std::string(size - file.size(), '\0');
}

TEST_F(BackendTest, APictureIsTakenFromAFormAndComesBackWhole) {
    // The boundary holds a space and therefore stands in quotes. With the type image/jpeg the
    // picture is sent bare, without the form around it.
    auto upload = [this](const std::string& picture, const std::string& type = "multipart/form-data; boundary=\"x y\"") {
        std::string form =
            "--x y\r\nContent-Disposition: form-data; name=\"deviceId\"\r\n\r\nabc\r\n--x y\r\nContent-Disposition: form-data; "
            "name=\"avatar\"; filename=\"a.jpg\"\r\nContent-Type: image/jpeg\r\n\r\n" +
            picture + "\r\n--x y--\r\n";
        return backend->Ask({"POST", "/userAsset/avatar/file", {}, "", type, type == "image/jpeg" ? picture : form});
    };
    std::string id = Json::parse(upload(Jpeg(256, 256)).body)["avatarId"];
    EXPECT_TRUE(id.starts_with("custom"));
    EXPECT_EQ(Json::parse(upload(Jpeg(256, 256), "image/jpeg").body)["avatarId"], id) << "the same picture keeps its id";
    // One row fewer is another picture, so it may not share the id.
    EXPECT_NE(Json::parse(upload(Jpeg(256, 255)).body)["avatarId"], id);
    Answer picture = backend->Ask({"GET", "/avatars/" + id + ".jpeg", {}, "", "", ""});
    EXPECT_EQ(picture.type, "image/jpeg");
    EXPECT_EQ(picture.body, Jpeg(256, 256));
    // After the insertion the text is 0xc00a bytes long. Whoever misreads the filling byte finds
    // the size 0xc000 at byte 10 and goes on at 10 + 0xc000 = 0xc00a, just where the harmless 9 by
    // 9 head is appended. The real sides are 60,000, so the answer must be 400.
    std::string hidden = Jpeg(60'000, 60'000, 0xc009);
    hidden.insert(8, "\xff"); // a filling byte; whoever takes it for the kind of a part finds the size that follows here
    hidden += Jpeg(9, 9).substr(8);
    // Cutting at 15 bytes leaves the height but not the width. The others are nothing at all,
    // another format, sides too large, a width of 0 and the disguised picture above.
    for (auto& bad :
         {std::string(), std::string("GIF89a"), Jpeg(256, 256).substr(0, 15), Jpeg(60'000, 60'000), Jpeg(0, 9), hidden})
        EXPECT_EQ(upload(bad).status, 400);
    EXPECT_EQ(upload(Jpeg(256, 256, 70'000)).status, 413);
    // These fail for a boundary that is missing, one that doesn't occur in the form, and a type
    // that is neither form nor picture.
    for (auto type : {"multipart/form-data", "multipart/form-data; boundary=z", "text/plain"})
        EXPECT_EQ(upload(Jpeg(9, 9), type).status, 400);
}

TEST_F(BackendTest, MessagesWaitForWhoeverReadsThem) {
    auto send = [this](const std::string& content) {
        return Post(
            "/supporter/feedback",
            {{"feedback", {{"userId", ANN}, {"type", 1}, {"gamePackageId", "zuvo"}, {"email", "a@b.c"}, {"content", content}}}});
    };
    // The same message twice gets the same answer but is kept once, as the text compared below
    // shows.
    Json first = send("It is\n\x1b[2Jgreat, Zoë"), again = send("It is\n\x1b[2Jgreat, Zoë");
    EXPECT_EQ(first["success"], true);
    EXPECT_EQ(first, again);
    EXPECT_EQ(send("")["message"], "Please input your feedback!");
    EXPECT_EQ(send(std::string(30'000, 'x'))["success"], false);
    std::string all = backend->Feedback();
    // Compares everything from the first comma on, so the repeated, the empty and the overlong
    // message may not appear. The escape character has become a space, while line breaks and the ë
    // stay.
    EXPECT_EQ(all.substr(all.find(',')), ", a fault, from a@b.c\nIt is\n [2Jgreat, Zoë\n\n");

    std::map<std::string, std::string> me{{"deviceId", ANN}};
    EXPECT_EQ(Get("/supporter/user-information", me), Json::parse(R"({"subscribed": false})"));
    EXPECT_EQ(Post("/supporter/follow-us", {{"deviceId", ANN}, {"email", "a@b.c"}}),
              Json::parse(R"({"success": true, "subscribed": true})"));
    EXPECT_EQ(Get("/supporter/user-information", me), Json::parse(R"({"subscribed": true})"))
        << "the player's address is nobody's business";
    EXPECT_EQ(Post("/supporter/unsubscribe", {{"deviceId", ANN}}), Json::parse(R"({"success": true})"));
    EXPECT_EQ(Get("/supporter/user-information", me), Json::parse(R"({"subscribed": false})"));
}

TEST_F(BackendTest, BannersAreThoseOfTheFileAsItIsNow) {
    EXPECT_EQ(Get("/adsBanners", {}), Json::parse(R"({"banners": [], "bannerOrders": []})"));
    // The stream is a temporary and closes at the end of the statement, so the file is complete
    // before the next request reads it.
    std::ofstream(folder / "banners.json") << R"([{"id": "b1", "adsId": "support"}])";
    EXPECT_EQ(Get("/adsBanners", {})["banners"][0]["id"], "b1");
    // A file broken off in the middle gives an answer without success and a line in the log, and
    // it doesn't fall back on the banners read before.
    std::ofstream(folder / "banners.json") << R"([{"id": )";
    EXPECT_EQ(Get("/adsBanners", {})["success"], false);
    EXPECT_NE(errors.find("banners.json: expected a list of banners"), std::string::npos) << errors;
    // The click counts as one touch of b1 and the events add two more, which makes the 3 below.
    // The empty bannerId is counted as a banner of its own.
    Post("/adsBanners/click", {{"bannerId", "b1"}, {"bannerCounters", Json::array()}});
    Post("/adsBanners/events",
         {{"bannerCounters", {{{"bannerId", "b1"}, {"clicked", 2}, {"viewed", 30}}, {{"bannerId", ""}, {"viewed", 1}}}}});
    EXPECT_EQ(backend->Feedback(), "Banner : seen 1 times, touched 0 times\nBanner b1: seen 30 times, touched 3 times\n");
}

TEST_F(BackendTest, AWrongRequestIsRefusedWithAReason) {
    backend = std::make_unique<Backend>(folder.path, Backend::Tokens{"game", "songs", "support"});
    // Left without its closing brace so that the cases can add fields. Several repeat a key that
    // is already there, and the later value has to be the one that is checked.
    std::string good = R"({"deviceId": "d", "userKey": "d_A_b", "leaderboardKey": "l", "value": 1)";
    // A parser that called itself for each bracket could run out of stack on 100,000 levels, so
    // this must end in an answer and not in a crash.
    std::string deep = std::string(100'000, '[') + std::string(100'000, ']');

    // Each row sends one request with its token and names the status expected. A token that
    // belongs to another group of paths gives 401, while a missing or wrong field behind the right
    // token gives 400.
    struct {
        const char *method, *path, *token;
        std::string body;
        int status;
    } const cases[] = {
        {"POST", "/songLeaderboard/leaderboard", "songs", good + "}", 200},
        {"POST", "/songLeaderboard/leaderboard", "game", good + "}", 401},
        {"POST", "/songLeaderboard/leaderboard", "", good + "}", 401},
        {"GET", "/songLeaderboard/leaderboard", "songs", "", 400},
        {"GET", "/leaderboard/", "songs", "", 401},
        {"GET", "/supporter/user-information", "support", "", 400},
        {"GET", "/adsBanners", "game", "", 200},
        {"GET", "/avatars/../tokens", "", "", 404},
        {"GET", "/avatars/custom1.jpeg", "", "", 404},
        {"DELETE", "/adsBanners", "game", "", 404},
        {"GET", "", "", "", 404},
        {"POST", "/songLeaderboard/leaderboard", "songs", "", 400},
        {"POST", "/songLeaderboard/leaderboard", "songs", "[1]", 400},
        {"POST", "/songLeaderboard/leaderboard", "songs", std::string(60'000, '['), 400},
        {"POST", "/songLeaderboard/leaderboard", "songs", std::string(70'000, ' ') + good + "}", 413},
        {"POST", "/songLeaderboard/leaderboard", "songs", good + R"(, "value": 1e999})", 400},
        {"POST", "/songLeaderboard/leaderboard", "songs", good + R"(, "value": [1]})", 400},
        {"POST", "/songLeaderboard/leaderboard", "songs", good + R"(, "maxRank": 0})", 400},
        {"POST", "/songLeaderboard/leaderboard", "songs", good + R"(, "maxRank": -1})", 400},
        {"POST", "/songLeaderboard/leaderboard", "songs", good + R"(, "userKey": 7})", 400},
        {"POST", "/songLeaderboard/leaderboard", "songs", good + R"(, "userKey": ")" + std::string(500, 'x') + "\"}", 400},
        {"POST", "/songLeaderboard/leaderboard", "songs", good + ", \"userKey\": \"\xff\"}", 400},
        {"POST", "/leaderboard/player", "game", R"({"player": "d", "gameModeName": "m", "score": 1})", 400},
        {"POST", "/clientData/backup", "game", R"({"backupDataId": ")" + ID + R"(", "backupDatas": {"a": 1}})", 400},
        {"POST", "/clientData/backup", "game", R"({"backupDataId": "1", "backupDatas": []})", 400},
        {"POST", "/clientData/backup", "game", R"({"backupDataId": "1", "more": )" + deep + R"(, "backupDatas": []})", 400},
        {"POST", "/supporter/feedback", "support", R"({"feedback": []})", 400},
        {"POST", "/supporter/follow-us", "support", R"({"deviceId": "d", "email": "nobody"})", 400},
        {"POST", "/adsBanners/events", "game", R"({"bannerCounters": [{"bannerId": "b", "viewed": -3}]})", 400},
    };

    for (auto& c : cases) {
        Answer answer = backend->Ask({c.method, c.path, {}, c.token, "application/json", c.body});
        EXPECT_EQ(answer.status, c.status) << c.method << " " << c.path << " " << c.body.substr(0, 200) << "\n" << answer.body;
        // The checks below are for refusals, which must carry success false and a message.
        if (answer.status == 200) continue;
        EXPECT_EQ(Json::parse(answer.body)["success"], false);
        EXPECT_NE(Json::parse(answer.body)["message"], "");
    }
    // A player's wrong request is answered but not logged, unlike the broken banners file, which
    // is the host's own.
    EXPECT_EQ(errors, "");
}
