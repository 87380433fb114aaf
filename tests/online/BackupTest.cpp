/*
 * Moves a player's progress into a backend and back, and checks that it isn't lost or overwritten
 * on the way. The requests stay in the process: the fixture's handler in HttpRequest::builtIn
 * passes them to a Backend on a folder of the test, "own" for the one built into the phone and
 * "shared" for the one that Join() selects. Play() makes progress, Move() sends it away,
 * BringBack() fetches it, and Progress() puts it into words that can be compared. Flags of the
 * fixture make the handler fail in different ways.
 */
#include "KilledProcess.h"
#include "backend/Backend.h"
#include "core/config/BackendLosses.h"
#include "core/config/BackendSettings.h"
#include "core/config/ConfigTest.h"
#include "core/storage/PlayerDataKeys.h"
#include "engine/Worker.h"
#include "engine/net/HttpRequest.h"
#include "online/PlayerPPSystem.h"
#include "online/backup/BackupService.h"
#include "online/client/ApplicationClient.h"

using Keys = PlayerDataKeys;

namespace {
// A player with a phone of his own, the backend built into it, and a shared one that he can join.
class BackupTest : public ConfigTest {
protected:
    BackupTest() {
        StartRun({}, false);
        HttpRequest::builtIn = [this](const BuiltInRequest& request) {
            bool isShared = !request.path.starts_with("/clientData"); // the shared backend's name stands before the path
            // Status 0 stands for no answer. The built-in backend can still be reached while the
            // shared one is cut off.
            if (isShared && isCut) return BuiltInAnswer{0};
            // A refusal comes with status 200 and says no in its body, so the status alone doesn't
            // tell that a backup has failed.
            if (isRefused) return BuiltInAnswer{200, R"({ "success": false })"};
            // Opened for each request, as if the server had just been started.
            Backend backend(data / (isShared ? "shared" : "own"));
            Answer answer = backend.Ask({.method = request.method,
                                         .path = request.path.substr(isShared ? request.path.find('/', 1) : 0),
                                         .query = request.query,
                                         .token = "",
                                         .type = "",
                                         .body = request.body});
            asked++;
            // The backend has done its work by now, and the phone doesn't learn of it.
            return isAnswerLost ? BuiltInAnswer{0} : BuiltInAnswer{answer.status, answer.body};
        };
    }

    ~BackupTest() override {
        // Requests are stopped before the handler goes, as it holds `this`. The environment
        // belongs to the process and would otherwise lead later tests to the shared backend.
        HttpRequest::Stop();
        HttpRequest::builtIn = nullptr;
        unsetenv("ZUVO_BACKEND_URL");
        unsetenv("ZUVO_BACKEND_TOKEN");
    }

    static void Join(const char* address = "builtin:/shared") { setenv("ZUVO_BACKEND_URL", address, 1); }

    // A phone is a file of settings, and "settings" is the one that a test begins with. The state
    // of the current phone is saved before the other is opened.
    void TakePhone(const char* name) {
        ASSERT_TRUE(Settings::Save());
        Settings::Open(data / name);
    }

    template <class T> static Routine Hear(RoutineOf<T> asking, std::optional<T>* answer) { *answer = co_await asking; }

    // Runs frames until the routine has answered. The routine writes through a pointer to the
    // local `answer`, which is valid because the loop doesn't end before that.
    template <class T> T Await(RoutineOf<T> asking) {
        std::optional<T> answer;
        ApplicationClient::Instance()->StartRoutine(Hear(std::move(asking), &answer));
        while (!answer) Step();
        return *answer;
    }

    bool Move() { return Await(BackupService::Backup()); }

    std::string BringBack(const std::string& code = BackupService::Code()) {
        // The result of Restore() is the index, so the order here must be that of its values.
        static const char* const ANSWERS[] = {"restored", "not found", "no connection"};
        return ANSWERS[int(Await(BackupService::Restore(code)))];
    }

    static void Play(int score, int coins, const char* unlocked) {
        Keys::SaveHighScore(GameMode::FreePlay, "rain", score);
        Keys::SetPlayerCoin(coins);
        Keys::SetCharacterUnlocked("", unlocked, true);
    }

    static std::string Progress() {
        // The fixture's own Join() hides the global function, hence the `::`.
        std::string all = ::Join(Keys::GetHighScore(GameMode::FreePlay, "rain"), " points, ", Keys::GetPlayerCoin(), " coins");
        for (const char* singer : {"owl", "fox"})
            if (Keys::IsCharacterUnlocked("", singer)) all += ::Join(", ", singer);
        return all;
    }

    // What Progress() gives for a player who has done nothing yet; the 100 coins are there from
    // the start.
    static constexpr char NEW[] = "0 points, 100 coins";

    std::atomic<bool> isCut = false, isRefused = false, isAnswerLost = false;
    std::atomic<int> asked = 0;
};
} // namespace

TEST_F(BackupTest, ProgressLeavesOnlyOnceItHasArrived) {
    Keys::SetWeekUnlocked(GameMode::StoryMode, "first", true); // each start of the game unlocks the first week
    EXPECT_TRUE(Move());
    EXPECT_FALSE(BackupService::IsMovedAway()) << "a new player has nothing to bring back";
    Play(500, 700, "owl");
    const std::string all = Progress();
    Join();
    // When the answer is lost, the shared backend already holds the backup, but the phone can't
    // know that and must keep its progress. The move that succeeds below has to cope with that
    // earlier copy.
    for (auto* trouble : {&isCut, &isRefused, &isAnswerLost}) {
        *trouble = true;
        EXPECT_FALSE(Move());
        *trouble = false;
        EXPECT_EQ(Progress(), all);
        EXPECT_FALSE(BackupService::IsMovedAway());
    }
    GameConfig::IS_CALL_API_REQUEST = 0;
    EXPECT_FALSE(Move());
    EXPECT_EQ(Progress(), all);
    GameConfig::IS_CALL_API_REQUEST = 1;
    EXPECT_TRUE(Move()) << "a backup succeeds after failed ones";
    EXPECT_EQ(Progress(), NEW);
    EXPECT_TRUE(BackupService::IsMovedAway());
    // Whoever has the code can fetch the progress, so it may not appear among the errors.
    EXPECT_EQ(errors.find(BackupService::Code()), errors.npos);
}

TEST_F(BackupTest, AButtonPressedTwiceMovesTheProgressOnceAndNothingThatIsEarnedMeanwhile) {
    Join();
    Play(500, 700, "owl");
    Settings::SetInt("VolumeLevel", 3);
    std::optional<bool> first, second;
    ApplicationClient::Instance()->StartRoutine(Hear(BackupService::Backup(), &first));
    // Started before the first one has its answer; it must end with false and without a request of
    // its own.
    ApplicationClient::Instance()->StartRoutine(Hear(BackupService::Backup(), &second));
    Keys::SetPlayerCoin(750); // the player earns coins while the backup is on its way
    while (!first) Step();
    EXPECT_TRUE(*first && second && !*second);
    EXPECT_EQ(asked, 1);
    // The score is as it was when the backup began, so it leaves. The coins have changed from 700
    // to 750 meanwhile and stay, with their new value.
    EXPECT_EQ(Progress(), "0 points, 750 coins");
    EXPECT_EQ(Settings::GetInt("VolumeLevel"), 3);
}

TEST_F(BackupTest, ProgressComesBackAsOftenAsWantedAndTheBestOfBothStays) {
    Join();
    Play(500, 700, "owl");
    PlayerPPSystem::UpdateTopPP({"rain", 40});
    Settings::SetFloat("NOTE-Color-R-koi", 0.5f);
    EXPECT_TRUE(Move());

    Play(40, 60, "fox");
    PlayerPPSystem::UpdateTopPP({"neon", 20});
    EXPECT_FALSE(Move()) << "new progress would replace the backup";
    // Still the one request of the first move: the phone itself has turned the second one down.
    EXPECT_EQ(asked, 1);
    isCut = true;
    EXPECT_EQ(BringBack(), "no connection");
    isCut = false;
    EXPECT_EQ(Progress(), "40 points, 60 coins, fox");
    EXPECT_TRUE(BackupService::IsMovedAway());
    for (int time = 0; time < 2; time++) {
        EXPECT_EQ(BringBack(), "restored");
        // The higher number wins and nothing is added up: 500 and 40 points give 500, 700 and 60
        // coins give 700. Singers unlocked on either side stay unlocked. A second restore
        // therefore changes nothing.
        EXPECT_EQ(Progress(), "500 points, 700 coins, owl, fox");
        EXPECT_EQ(Settings::GetFloat("NOTE-Color-R-koi"), 0.5f);
        // 40 + 20 * 0.95 = 59.
        EXPECT_EQ(PlayerPPSystem::GetTotalPP(), 40 + 19) << "the second song counts 95 %";
    }
    Play(900, 900, "fox");
    EXPECT_EQ(BringBack(), "restored");
    EXPECT_EQ(Progress(), "900 points, 900 coins, owl, fox");
    EXPECT_TRUE(Move()) << "progress that is here again can go again";
    EXPECT_EQ(errors.find(BackupService::Code()), errors.npos);
}

TEST_F(BackupTest, OtherPhonesAndBackendsFindTheProgress) {
    Play(500, 700, "owl");
    EXPECT_TRUE(Move()); // moves the progress into the built-in backend
    Join();
    // The progress still lies in the built-in backend, and joining another one doesn't change that
    // it is away.
    EXPECT_FALSE(Move());
    isCut = true;
    for (int time = 0; time < 2; time++)
        EXPECT_EQ(BringBack(), "restored") << "what the built-in backend keeps comes back without the shared one";
    isCut = false;
    EXPECT_EQ(Progress(), "500 points, 700 coins, owl");
    EXPECT_TRUE(Move());
    std::string code = BackupService::Code();

    TakePhone("second phone");
    Play(1, 2, "fox");
    EXPECT_TRUE(Move());
    // One character longer than a code, and then one of the right length that nobody has.
    EXPECT_EQ(BringBack("0" + code.substr(1) + "0"), "not found");
    EXPECT_EQ(BringBack(std::string(32, 'a')), "not found");
    EXPECT_EQ(BringBack(code), "restored");
    // The fox is missing, because it lies under the second phone's own code.
    EXPECT_EQ(Progress(), "500 points, 700 coins, owl");
    EXPECT_TRUE(BackupService::IsMovedAway()) << "the second phone's own progress is still away";
    EXPECT_EQ(BringBack(), "restored");
    EXPECT_EQ(Progress(), "500 points, 700 coins, owl, fox");

    TakePhone("settings");
    // The first phone gave its progress away with its last move, and what the second one fetched
    // doesn't show here.
    EXPECT_EQ(Progress(), NEW);
    std::filesystem::remove_all(data / "shared"); // the servers may delete old backups
    std::filesystem::remove_all(data / "own");
    // After this answer the phone no longer counts its progress as away, or the move below would
    // be refused.
    EXPECT_EQ(BringBack(), "not found");
    Play(1, 2, "fox");
    EXPECT_TRUE(Move()) << "nothing is there that could be lost";
}

TEST_F(BackupTest, ProgressIsAwayAlsoWhenTheServerHasMoved) {
    setenv("ZUVO_BACKEND_TOKEN", "of the group", 1);
    for (bool isOlderGame : {false, true}) { // older games told backends apart by their address
        Join();
        Play(500, 700, "owl");
        EXPECT_TRUE(Move());
        // The mark now has the older form of key, with an address behind it, and must still be
        // recognised.
        if (isOlderGame) Settings::Rename(BackendSettings::KeyForBackend("IsProgressAway"), "IsProgressAway@12345");
        // Another name, but the handler opens the same folder for it: the data are the same and
        // the address is new.
        Join("builtin:/elsewhere");
        Play(40, 60, "fox");
        EXPECT_TRUE(BackupService::IsMovedAway());
        EXPECT_FALSE(Move());
        EXPECT_EQ(BringBack(), "restored");
        EXPECT_EQ(Progress(), "500 points, 700 coins, owl, fox");
        EXPECT_FALSE(BackupService::IsMovedAway());
    }
}

TEST_F(BackupTest, ProgressIsAwayAlsoAfterTheBuiltInBackendHasLostItsData) {
    BACKEND_LOSSES.Set(1);
    Play(500, 700, "owl");
    EXPECT_TRUE(Move());
    EXPECT_TRUE(BackupService::IsMovedAway());
    EXPECT_EQ(BringBack(), "restored");
    EXPECT_FALSE(BackupService::IsMovedAway());
}

TEST_F(BackupTest, OnlyProgressIsTakenFromAnAnswer) {
    HttpRequest::builtIn = [](const BuiltInRequest&) {
        return BuiltInAnswer{
            200,
            R"({"backupDatas": [{"key": "GetBackupDataIdKey", "data": "me", "typeCode": 18}, {"key": "PlayerCoin", "data": ""},
            {"key": "high_score_FreePlay_rain", "data": "7", "typeCode": 18},
            {"key": "WeekUnlock-w1-FreePlay", "data": "x", "typeCode": 9}]})"};
    };
    EXPECT_EQ(BringBack(std::string(32, 'a')), "restored");
    // The code isn't progress, so an answer may not replace it. Coins without a value leave the
    // key unset, and the player keeps the 100 of the start.
    EXPECT_FALSE(BackupService::Code() == "me" || Settings::Has("PlayerCoin"));
    EXPECT_EQ(Progress(), "7 points, 100 coins");
    HttpRequest::builtIn = [](const BuiltInRequest&) { return BuiltInAnswer{200, "<html>"}; };
    // A page that can't be read must not pass for "not found", after which the phone would give up
    // its backup.
    EXPECT_EQ(BringBack(std::string(32, 'a')), "no connection");
}

TEST_F(BackupTest, CodesAreReadAsPeopleTypeThem) {
    const std::string code = "0a1b2c3d-4e5f-6789-abcd-ef0123456789";
    // The 32 digits without hyphens, four to a group and four groups to a line.
    EXPECT_EQ(BackupService::InGroups(code), "0a1b 2c3d 4e5f 6789\nabcd ef01 2345 6789");
    for (auto typed : {code, BackupService::InGroups(code), std::string(" 0A1B2C3D 4E5F\t6789ABCD-EF01 23456789\n")})
        EXPECT_EQ(BackupService::FromGroups(typed), code);
    // Nothing at all, a digit too many, one too few, a letter that is no hexadecimal digit, and a
    // character from outside ASCII.
    for (auto typed : {std::string(), code + "0", code.substr(1), "g" + code.substr(1), "é" + code})
        EXPECT_EQ(BackupService::FromGroups(typed), "") << typed;
}

// The score grows, is moved and brought back, over and over, until the game is killed in the middle of it.
TEST_F(BackupTest, AKilledGameHasItsProgressHereOrThere) {
    // The code is asked for and saved before the first round, so that the killed processes and
    // this one use the same.
    BackupService::Code();
    ASSERT_TRUE(Settings::Save());
    HttpRequest::Stop();
    Worker::Stop();
    // Shared with the process that gets killed: the highest score that it is known to have saved.
    SharedNumber promised;
    int here = 0, there = 0;
    for (int round = 0; round < 25; round++) {
        // The limits are spread from 0, 1597 and 3194 up to 38328, so that the kills fall into
        // different steps of the work.
        DoUntilKilled(round * 1597 % 40000, [&] {
            Keys::SaveHighScore(GameMode::FreePlay, "rain", promised.value + 1);
            // Raised after the save, so a kill between the two leaves a score one higher than
            // promised, which the check below allows.
            if (Settings::Save()) promised.value++;
            // A failure in the other process is passed on as a number that the score doesn't
            // reach, so the check after the kill fails.
            if (!Move() || BringBack() != "restored") promised.value = 1 << 30;
        });
        Settings::Open(data / "settings");
        int score = Keys::GetHighScore(GameMode::FreePlay, "rain");
        here += score > 0;
        there += score == 0;
        if (score == 0) EXPECT_TRUE(BackupService::IsMovedAway());
        EXPECT_EQ(BringBack(), "restored");
        score = Keys::GetHighScore(GameMode::FreePlay, "rain");
        ASSERT_TRUE(score == promised.value || score == promised.value + 1) << score << " instead of " << promised.value;
        promised.value = score;
        // The next process starts from what is in the file, so the score that was brought back has
        // to be there.
        ASSERT_TRUE(Settings::Save());
        HttpRequest::Stop(); // a process that is forked off has no threads but its own
        Worker::Stop();
    }
    // Kills must have met the progress in both places, or half of the cases would be untested.
    EXPECT_TRUE(here > 0 && there > 0) << here << " here, " << there << " there";
}
