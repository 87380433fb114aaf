/*
 * Checks which scores and points the game sends to a leaderboard backend, when they count as
 * delivered and when they are sent again. The fixture puts its own handler into
 * HttpRequest::builtIn, which writes each score it is sent into `posts` and returns `answer`. A
 * test stores scores, sets `answer`, and lets Posted() run BoardPosts::Post and take the text that
 * has gathered. One test puts a built-in backend with a database file in the handler's place, and
 * another starts routines of its own to fetch and post. The last test needs no backend and only
 * takes keys apart.
 */
#include "online/board/BoardPosts.h"
#include "backend/Backend.h"
#include "core/LevelContext.h"
#include "core/config/BackendSettings.h"
#include "core/config/ConfigTest.h"
#include "core/storage/PlayerDataKeys.h"
#include "engine/data/Hash.h"
#include "engine/net/HttpRequest.h"
#include "online/board/GameModeLeaderboard.h"
#include "online/board/LeaderboardClient.h"
#include "online/client/ApplicationClient.h"
#include "online/client/BuiltInBackend.h"
#include <fstream>
#include <mutex>
#include <nlohmann/json.hpp>

// A backend that notes down what it is sent, and answers as it is told.
class BoardPostsTest : public ConfigTest {
protected:
    BoardPostsTest() {
        StartRun({}, false);
        GameConfig::PLAYER_INFO_CLOUD_ENABLE = 0; // ProfileTest has what would be posted as well
        Settings::SetText("PlayerNameKey", "Ada");
        Settings::SetText("DeviceId", "me");
        LevelContext::listSong = {{"lesson", "w0", 0}, {"rain_1", "w1", 1}, {"neon", "w1", 1}};
        HttpRequest::builtIn = [this](const BuiltInRequest& request) {
            // The handler and the tests share `posts`, so both sides touch it only under `guard`.
            std::lock_guard lock(guard);
            // With these arguments the parser doesn't throw on a body that isn't JSON. It returns
            // a discarded value, for which contains() is false, so such a request leaves no line
            // but is still answered.
            auto sent = nlohmann::json::parse(request.body, nullptr, false);
            if (sent.contains("leaderboardKey"))
                posts +=
                    Join(std::string(sent["leaderboardKey"]), " ", std::string(sent["userKey"]), " ", int(sent["value"]), "\n");
            else if (sent.contains("gameModeName"))
                posts += Join(std::string(sent["gameModeName"]), " ", int(sent["score"]), "\n");
            return answer;
        };
    }

    ~BoardPostsTest() override {
        // Requests are stopped before the handler is taken away, since the handler uses members of
        // this fixture. The environment variables belong to the whole process and would otherwise
        // reach the next test.
        HttpRequest::Stop();
        HttpRequest::builtIn = nullptr;
        unsetenv("ZUVO_BACKEND_URL");
        unsetenv("ZUVO_BACKEND_TOKEN");
        LevelContext::listSong.clear();
    }

    std::string Posted() {
        BoardPosts::Post();
        // The frames give the posting routines time to send and to hear the answers. The exchange
        // empties `posts`, so each call returns only what was sent since the one before.
        for (int frame = 0; frame < 200; frame++) Step();
        std::lock_guard lock(guard);
        return std::exchange(posts, "");
    }

    std::mutex guard;
    std::string posts;
    BuiltInAnswer answer{200, R"({"success": true})"};
};

TEST_F(BoardPostsTest, ScoresThatABackendLacksArePostedUntilItHasThem) {
    PlayerDataKeys::SaveHighScore(GameMode::FreePlay, "lesson", 9);
    PlayerDataKeys::SaveHighScore(GameMode::FreePlay, "rain_1", 10);
    PlayerDataKeys::SaveHighScore(GameMode::StoryMode, "mode-story", 30);
    PlayerPPSystem::UpdateTopPP({"rain_1", 40, 50, DifficultMode::hell, 1.5});
    // The song id turns from rain_1 into rain+1 in a points key because underscores separate the
    // fields there: song, difficulty (hell is 3), maximum score 50 and speed 1.5. The 9 for
    // "lesson" is in no line, and mode-story appears only as the score of its mode.
    const std::string all = "zuvo_FreePlay_rain_1 me_Ada_ 10\nStoryMode 30\nFreePlay 10\n"
                            "zuvo_pp10_me rain+1_3_50_1.5 40\nzuvo_pp10 me_Ada_ 40\n";
    // Nothing is sent under this name, but the scores aren't marked as posted either: they go out
    // once the player is Ada again.
    Settings::SetText("PlayerNameKey", "Anonymous");
    EXPECT_EQ(Posted(), "");
    Settings::SetText("PlayerNameKey", "Ada");
    // None of these answers confirms a post: a 500 even if its body claims success, a 200 that
    // denies it, and a 200 that isn't JSON. Each time the same five lines must come again.
    for (BuiltInAnswer bad : {BuiltInAnswer{500, R"({"success": true})"}, {200, R"({"success": false})"}, {200, "<html>"}}) {
        answer = bad;
        EXPECT_EQ(Posted(), all) << bad.status << bad.body;
    }
    // A 200 with a JSON object that has no "success" field is enough, so these lines are sent one
    // last time.
    answer = {200, "{}"};
    EXPECT_EQ(Posted(), all);
    EXPECT_EQ(Posted(), "");
    // Only the song and its mode have a new best, so the story score and the points stay unsent.
    PlayerDataKeys::SaveHighScore(GameMode::FreePlay, "rain_1", 11);
    EXPECT_EQ(Posted(), "zuvo_FreePlay_rain_1 me_Ada_ 11\nFreePlay 11\n");
    Settings::SetText("PlayerNameKey", "Eve");
    EXPECT_EQ(Posted(), "zuvo_FreePlay_rain_1 me_Eve_ 11\n") << "one row tells all boards the new name";
    EXPECT_EQ(Posted(), "");
}

TEST_F(BoardPostsTest, EachBackendHasItsOwnPosts) {
    PlayerDataKeys::SaveHighScore(GameMode::FreePlay, "rain_1", 10);
    Posted();
    // The answer depends on the backend that is set at the moment of the call, so the same
    // question can turn from true to false when the URL changes.
    auto isPosted = [] { return PlayerDataKeys::IsHighScorePosted(GameMode::FreePlay, "rain_1", 10); };
    EXPECT_TRUE(isPosted());
    setenv("ZUVO_BACKEND_URL", "https://example.org/", 1);
    EXPECT_FALSE(isPosted());

    // Builds the state that an older game left behind: the value is stored under today's key and
    // then moved to the old key, which is a hash of the URL alone, without the slash at its end.
    PlayerDataKeys::SetPostedWho("me_Ada_");
    Settings::Rename(BackendSettings::KeyForBackend("PostedWho"),
                     Join("PostedWho@", HashOf("https://example.org"))); // of an older game
    setenv("ZUVO_BACKEND_TOKEN", "first", 1);
    BackendSettings::RenameLegacyKeys();
    EXPECT_EQ(PlayerDataKeys::GetPostedWho(), "me_Ada_");
    setenv("ZUVO_BACKEND_TOKEN", "second", 1); // the host has set up the server anew
    // The first call has already moved the old entry to the key for the first token. If the entry
    // were still there, or the key ignored the token, the second token would find me_Ada_ too.
    BackendSettings::RenameLegacyKeys();
    EXPECT_NE(PlayerDataKeys::GetPostedWho(), "me_Ada_");
}

TEST_F(BoardPostsTest, ABackendThatIsDamagedOnTheDeviceBeginsAnewWithWhatThePlayerHas) {
    PlayerDataKeys::SaveHighScore(GameMode::FreePlay, "rain_1", 10);
    std::string folder = data / "backend", file = folder + "/backend.db";
    auto board = [&] { // the board that a new start of the game finds
        OpenBuiltInBackend(folder, "[]");
        Posted();
        // The requests end and the handler goes before Backend opens the same folder, so the board
        // is read from what was stored there.
        HttpRequest::Stop();
        HttpRequest::builtIn = nullptr;
        return Backend(folder).Ask({"GET", "/songLeaderboard/leaderboard", {{"leaderboardKey", "zuvo_FreePlay_rain_1"}}}).body;
    };
    const std::string whole = board();
    EXPECT_NE(whole.find("me_Ada_"), whole.npos) << whole;
    for (int from : {0, 5000}) { // damages the file's head, or only its tables
        // Opening for reading and writing keeps the file's content, while writing alone would
        // empty it. The 8000 bytes cover 0 to 7999 or 5000 to 12999, and the temporary stream
        // closes at the end of the statement.
        std::fstream(file, std::ios::in | std::ios::out).seekp(from) << std::string(8000, 'x');
        // The score was marked as posted before the damage, so the board can only be whole again
        // if the new database makes the game post it once more.
        EXPECT_EQ(board(), whole) << from;
        EXPECT_TRUE(std::filesystem::exists(file + ".damaged"));
        // Takes the set-aside file away, so that the check below shows that a second start finds
        // nothing damaged.
        std::filesystem::remove(file + ".damaged");
        EXPECT_EQ(board(), whole);
        EXPECT_FALSE(std::filesystem::exists(file + ".damaged"));
    }
}

TEST_F(BoardPostsTest, ABoardOfAWayToPlayIsAskedOnceAndTakesWhatCanChangeIt) {
    GameModeLeaderboard& board = GameModeLeaderboard::GetLeaderboard(GameMode::FreePlayNoteUp);
    nlohmann::json full{{"topPlayers", nlohmann::json::array()}};
    // Scores run from 5000 to 5049, each held by two players: p49 and p99 share the top, p0 and
    // p50 the bottom.
    for (int i = 0; i < 100; i++)
        full["topPlayers"].push_back({{"name", Join("p", i)}, {"playerId", Join(i)}, {"score", 5000 + i % 50}});
    answer.body = full.dump();
    std::optional<GameModeLeaderboard::Players> players;
    // A coroutine lambda reaches its captures through the lambda object, so both are named
    // variables that outlive the routines they start.
    auto fetch = [&]() -> Routine { players = co_await board.FetchBoard(); };
    auto post = [&](int score) -> Routine { co_await board.PostScore(score); };
    auto run = [&](Routine routine) {
        ApplicationClient::Instance()->StartRoutine(std::move(routine));
        for (int frame = 0; frame < 60; frame++) Step();
        std::lock_guard lock(guard);
        return std::exchange(posts, "");
    };
    run(fetch());
    ASSERT_TRUE(players && players->size() == 100);
    EXPECT_EQ((*players)[0].Name() + (*players)[1].Name(), "p49p99") << "of equal players, the first one stands above";
    // The board is full and its lowest score is 5000, so an equal score can't change it and isn't
    // sent. 5001 can, but only the first time.
    EXPECT_EQ(run(post(5000)), "");
    EXPECT_EQ(run(post(5001)), "FreePlayNoteUp 5001\n");
    EXPECT_EQ(run(post(5001)), "");
}

TEST(LeaderboardPlayerTest, KeysAreReadBack) {
    LeaderboardPlayer player;
    // The first two underscores separate id, name and avatar; the rest belongs to the avatar,
    // which may have underscores itself.
    player.playerId = "D1_Alice_av_7";
    EXPECT_EQ(Join(player.PlayerId(), "|", player.Name(), "|", player.AvatarId()), "D1|Alice|av_7");
    player = {"Bo", "D1", "", "owl"};
    EXPECT_EQ(Join(player.PlayerId(), "|", player.Name(), "|", player.AvatarId()), "D1|Bo|owl");
    // Reading turns the plus back into an underscore and takes a comma as a decimal point, so 1,5
    // becomes 1.5. A key with only a song gets 0, 0 and speed 1.
    LeaderboardSongPP song{"my+song_3_270_1,5"};
    EXPECT_EQ(Join(song.SongId(), " ", song.GameDifficult(), " ", song.MaxScore(), " ", song.Speed()), "my_song 3 270 1.5");
    song = {"neon"};
    EXPECT_EQ(Join(song.SongId(), " ", song.GameDifficult(), " ", song.MaxScore(), " ", song.Speed()), "neon 0 0 1");
}
