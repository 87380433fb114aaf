/*
 * Plays the game's online side against a running server process: scores are posted, boards and
 * profiles fetched, and progress backed up and restored. The fixture opens fresh storage and
 * connects the game to `server`, whose fields let a test make answers fail. BoardPosts::Post only
 * starts the posting, so the tests step the game afterwards and then fetch the boards through
 * Await(). The second test swaps the settings folder to act as several phones that share one
 * server.
 */
#include "backend/BackendProcess.h"
#include "core/LevelContext.h"
#include "core/config/ConfigTest.h"
#include "core/storage/BinaryFileStore.h"
#include "core/storage/PlayerDataKeys.h"
#include "online/backup/BackupService.h"
#include "online/board/BoardPosts.h"
#include "online/board/LeaderboardClient.h"
#include "online/client/ApplicationClient.h"
#include "online/profile/PlayerStatisticsSummary.h"

// A game that has joined the server of a group.
class JoinedBackendTest : public ConfigTest {
protected:
    JoinedBackendTest() {
        Files::Open(data / "files");
        StartRun({}, false);
        Settings::SetText("PlayerNameKey", "Ada");
        LevelContext::listSong = {{"lesson", "w0", 0}, {"rain_1", "w1", 1}, {"neon", "w1", 1}};
        server.ConnectGame();
    }

    ~JoinedBackendTest() override { LevelContext::listSong.clear(); }

    // Runs a question as a routine and steps the game until it has answered, so every question
    // must come to an end, also when its request fails. T may be an optional itself, as for the
    // boards: the outer one says that an answer has come, the inner one whether there is a board
    // in it.
    template <class T> T Await(RoutineOf<T> question) {
        std::optional<T> answer;
        // The lambda captures nothing. The question moves into the routine's own frame, and
        // `answer` outlives the routine's use of it because the loop below waits until it is set.
        auto ask = [](RoutineOf<T> question, std::optional<T>& answer) -> Routine { answer = co_await question; };
        ApplicationClient::Instance()->StartRoutine(ask(std::move(question), answer));
        while (!answer) Step(1, 0.01);
        return *answer;
    }

    template <class Rows> static std::string Read(const Rows& rows) {
        std::string text;
        for (auto& row : rows) text += Join(row.index, " ", row.score, " ");
        return text;
    }

    BackendProcess server;
};

TEST_F(JoinedBackendTest, AScoreThatABadNetworkSwallowedArrivesLaterAndStandsOnce) {
    PlayerDataKeys::SaveHighScore(GameMode::FreePlay, "rain_1", 10);
    PlayerPPSystem::Keep({"rain_1", 40, 50, DifficultMode::hell, 1.5});
    auto post = [this] {
        BoardPosts::Post();
        Step(60, 0.05);
    };
    // While the server refuses, a fetched board is an empty optional and the scores stay unposted.
    server.status = 503;
    post();
    EXPECT_FALSE(Await(LeaderboardClient::GetTotalPPLeaderboard()));
    server.status = 0;
    server.cutAfter = 5; // heard, but not confirmed
    // The server may have stored this post, yet the game has no confirmation and must send it
    // again. The boards below therefore prove that a repeated post doesn't add a second row.
    post();
    server.cutAfter = BackendProcess::ALL;
    EXPECT_FALSE(PlayerDataKeys::IsHighScorePosted(GameMode::FreePlay, "rain_1", 10));
    post();
    EXPECT_TRUE(PlayerDataKeys::IsHighScorePosted(GameMode::FreePlay, "rain_1", 10));

    auto song = Await(LeaderboardClient::GetSongLeaderboard("rain_1", GameMode::FreePlay));
    auto all = Await(LeaderboardClient::GetTotalPPLeaderboard());
    auto own = Await(LeaderboardClient::GetPlayerPPLeaderboard(""));
    auto mode = Await(LeaderboardClient::GetGameModeLeaderboard(GameMode::FreePlay));
    auto profile = Await(PlayerInfoService::GetPlayerInfoTable(""));
    ASSERT_TRUE(song && all && own && mode && profile);
    EXPECT_EQ(Read(song->board), "1 10 ");
    // The total board carries the player's own position apart from the top list; here both hold
    // first place with 40.
    EXPECT_EQ(Read(all->board) + Read(all->playerPosition), "1 40 1 40 ");
    EXPECT_EQ(Read(own->board), "1 40 ");
    EXPECT_EQ(own->board[0].SongId(), "rain_1");
    EXPECT_EQ(PlayerStatisticsSummary(profile->board).totalPP, 40) << "others see the points beside the ranking";
    ASSERT_EQ(mode->topPlayers.size(), 1);
    EXPECT_TRUE(mode->topPlayers[0].IsMainPlayer() && song->board[0].IsMainPlayer() && all->board[0].IsMainPlayer());
}

TEST_F(JoinedBackendTest, RestoredProgressHasItsFormerPlaceOnTheBoards) {
    // Gives both songs and the points the same number, so the boards for the song, the mode and
    // the points must show the same rows. board() relies on this when it compares them.
    auto play = [](const char* name, int score) {
        Settings::SetText("PlayerNameKey", name);
        for (const char* song : {"rain_1", "neon"}) PlayerDataKeys::SaveHighScore(GameMode::FreePlay, song, score);
        PlayerPPSystem::UpdateTopPP({"neon", score});
    };
    auto board = [this] {
        BoardPosts::Post();
        Step(60, 0.05);
        auto text = [](auto& rows) {
            std::string text;
            for (auto& row : rows) text += Join(row.Name(), row.IsMainPlayer() ? " (I) " : " ", row.score, " ");
            return text;
        };
        auto song = Await(LeaderboardClient::GetSongLeaderboard("neon", GameMode::FreePlay));
        auto mode = Await(LeaderboardClient::GetGameModeLeaderboard(GameMode::FreePlay));
        auto points = Await(LeaderboardClient::GetTotalPPLeaderboard());
        EXPECT_EQ(text(mode->topPlayers), text(song->board));
        EXPECT_EQ(text(points->board), text(song->board));
        return text(song->board);
    };
    // The code is taken before anything is played, and it stays valid for the later backups and
    // for restoring on other phones.
    std::string code = BackupService::Code();
    play("Ida", 10);
    EXPECT_EQ(board(), "Ida (I) 10 ");
    EXPECT_TRUE(Await(BackupService::Backup()));
    play("Ida", 12);
    // After a backup, new scores go into a row of their own, while the row with 10 stays as it
    // was. Restoring on the same phone joins the two and keeps the higher score, 12.
    EXPECT_EQ(board(), "Ida (I) 12 Ida 10 ");
    EXPECT_EQ(Await(BackupService::Restore(code)), BackupService::Answer::RESTORED);
    EXPECT_EQ(board(), "Ida (I) 12 ") << "Ida has one row, with the best of before and after the backup";

    // This second backup holds the 12, so the phones below start with it and not with the 10 of
    // the first one.
    EXPECT_TRUE(Await(BackupService::Backup()));
    play("Mia", 7);
    EXPECT_EQ(board(), "Ida 12 Mia (I) 7 ") << "the phone is Mia's now";
    for (const char* phone : {"second", "third"}) {
        // An empty settings folder acts as a new phone, while the server keeps its rows. Both
        // phones take over Ida's existing row, so there is no second Ida.
        Settings::Open(data / phone);
        EXPECT_EQ(Await(BackupService::Restore(code)), BackupService::Answer::RESTORED);
        EXPECT_EQ(board(), "Ida (I) 12 Mia 7 ") << phone;
    }

    Settings::Open(data / "fourth");
    // These settings have a code of their own, which from here on stands for Eve's backup and no
    // longer for Ida's.
    code = BackupService::Code();
    play("Eve", 5);
    EXPECT_EQ(board(), "Ida 12 Mia 7 Eve (I) 5 ");
    EXPECT_TRUE(Await(BackupService::Backup()));
    // The third phone already holds Ida's 12. Eve's backup brings her name and a 5, and the higher
    // score stays, so Eve moves up from 5 to 12.
    Settings::Open(data / "third");
    EXPECT_EQ(Await(BackupService::Restore(code)), BackupService::Answer::RESTORED);
    EXPECT_EQ(board(), "Ida 12 Eve (I) 12 Mia 7 ") << "Ida still plays on the second phone";
}
