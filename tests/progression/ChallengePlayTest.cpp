/*
 * Plays songs under a challenge and checks how the play ends, what is paid and whether the
 * challenge is marked as passed. Each test builds its challenge as JSON, opens it with fingers
 * that hit or miss, and steps the engine until the play is over. Results are read at that moment,
 * and in some tests again on the result scene, so that a second payment or count would show. The
 * last test mixes endings at random and compares the stored mark with its own account.
 */
#include "progression/ChallengePlayTest.h"
#include "core/storage/PlayerDataKeys.h"
#include "engine/Worker.h"
#include "match/GameActivityCenter.h"
#include "songs/Change.h"
#include <random>

namespace {
// A test registers just the handler that it needs, so the other count stays 0 whatever happens.
struct SongCounter : Component {
    int won = 0, lost = 0;

    void OnWon(const FinishedSongActivity&) { won++; }

    void OnLost(const LostSongActivity&) { lost++; }
};

COMPONENT(SongCounter, Component);
} // namespace

// The filters go into the achievement's array, several of them parted by commas. What is in `more`
// follows that array inside the same object, so it has to begin with a comma, as in `, "rewards":
// [...]`.
static std::string Challenge(const std::string& filters, const std::string& more = "") {
    return Join(R"({ "id": "c", "challengeAchievements": [{ "id": "a", "difficultMode": "easy",
                     "songFilter": { "songId": "rooftop-relay" }, "filters": [)",
                filters, "]", more, "}] }");
}

// Keeps the order of the filters, so two of them give a text such as "MET AT_END".
static std::string States(const std::vector<ConditionStatus>& conditions) {
    std::string all;
    for (auto& condition : conditions) all += Join(all.empty() ? "" : " ", NameOf(condition.state));
    return all;
}

// Waits up to 600 frames for the result, then 60 more so that the result scene has time to do its
// own work. If the result doesn't come, the name of the other scene is returned and the caller's
// comparison fails.
static std::string SceneAfter() {
    for (int frame = 0; frame < 600 && Scenes::ActiveName() != SceneNames::SCENE_CHALLENGE_GAME_RESULT; frame++)
        Engine::Step(1. / 60, false);
    for (int frame = 0; frame < 60; frame++) Engine::Step(1. / 60, false);
    return Scenes::ActiveName();
}

TEST_F(ChallengePlayTest, ABrokenChallengeEndsTheSongAtOnce) {
    // Hangs under the kept root because it has to outlive the scenes that are loaded between the
    // plays.
    auto* counter = (new SceneObject("Counter", Scenes::KeptRoot()))->Add<SongCounter>();
    GameActivityCenter::Instance()->Register(counter, &SongCounter::OnLost);
    ChallengeRef challenge = Read(Challenge(R"({ "MissFilter": { "totalMiss": 3 } },
                                               { "AccuracyFilter": { "accuracy": 50, "compareModes": "MORE_THAN" } })"));
    const ChallengeAchievement& asked = challenge->challengeAchievements[0];
    int coins = PlayerDataKeys::GetPlayerCoin();
    for (int play = 0; play < 2; play++) { // the second play hears nothing of the first
        Open(challenge, Nobody);
        // Good only until SceneAfter() leaves the game's scene, so the state is checked before
        // that call.
        const GameController& game = *GameController::THIS;
        std::string seen;
        for (int misses = -1; !DirectPlay::IsOver(); Engine::Step(1. / 60, false))
            if (std::exchange(misses, game.matchRecord->MissCount) != misses)
                seen += States(asked.GetConditions(*game.matchRecord)) + ", ";
        // One entry each for 0, 1, 2 and 3 misses: with a limit of 3, the second miss is the last
        // warning and the third breaks the challenge. Accuracy can still change until the last
        // note, so it stays open to the end.
        EXPECT_EQ(seen, "MET AT_END, MET AT_END, NEARLY_BROKEN AT_END, BROKEN AT_END, ");
        EXPECT_EQ(game.gameState, GameController::PRE_GAME_OVER);
        EXPECT_EQ(DataTransaction::Instance()->gameResult, GameResult::CHALLENGE_BROKEN);
        EXPECT_EQ(SceneAfter(), SceneNames::SCENE_CHALLENGE_GAME_RESULT);
    }
    EXPECT_FALSE(challenge->IsGotOver());
    EXPECT_EQ(PlayerDataKeys::GetPlayerCoin(), coins);
    // A broken challenge isn't reported as a lost song.
    EXPECT_EQ(counter->lost, 0);
}

TEST_F(ChallengePlayTest, ABrokenChallengeShowsTheScoreSoFar) {
    // The bot's own good hits break this one, since a fifth perfect is no longer less than 5. So
    // there is a score by the time the defeat comes.
    Open(Read(Challenge(R"({ "PerfectFilter": { "perfect": 5, "compareModes": "LESS_THAN" } })")), Bot());
    PlayToEnd();
    EXPECT_EQ(DataTransaction::Instance()->gameResult, GameResult::CHALLENGE_BROKEN);
    EXPECT_GT(SongSeries::ins->currentScore, 0);
}

// Behind the last note all is granted, whatever the player does then, and nothing is counted again by those who show it.
TEST_F(ChallengePlayTest, AVictoryIsJudgedOnce) {
    auto* counter = (new SceneObject("Counter", Scenes::KeptRoot()))->Add<SongCounter>();
    GameActivityCenter::Instance()->Register(counter, &SongCounter::OnWon);
    // Counts plays without a miss and wants fewer than 3 of them. The bot doesn't miss, so the
    // first two plays win with counts 1 and 2, and the third reaches 3 and fails although the song
    // itself is won.
    ChallengeRef challenge = Read(Challenge(
        R"({ "VolatineCountableFilter": { "count": 3, "compareModes": "LESS_THAN",
            "targets": [{ "MissFilter": { "totalMiss": 1 } }] } })",
        R"(, "rewards": [{ "rewardType": "GET_COIN", "num": 7 }])"));
    const ChallengeAchievement& asked = challenge->challengeAchievements[0];

    struct {
        const char* what;
        // The coins that the play adds, and the filter's count after it. The 7 coins of the reward
        // come with the first victory only.
        int coins, count;
        bool isWon;
        GameMode mode = GameMode::FreePlay;
    } const plays[] = {
        {"the first time", GameConfig::NUM_COIN_BONUS_EACH_SONG_CHALLENGE_EASY + 7, 1, true},
        {"once more, hopping", GameConfig::NUM_COIN_BONUS_EACH_SONG_CHALLENGE, 2, true, GameMode::PebblehopFreePlay},
        {"the song is won, the challenge isn't", 0, 3, false}};

    for (auto& play : plays) {
        SCOPED_TRACE(play.what);
        int coins = PlayerDataKeys::GetPlayerCoin();
        Open(challenge, Bot(), play.mode);
        while (!DirectPlay::IsOver()) Engine::Step(1. / 30, false);
        EXPECT_EQ(PlayerDataKeys::GetPlayerCoin(), coins + play.coins);
        EXPECT_EQ(asked.filters[0]->Progress().Current, play.count);
        // Stays true in the third play too: a later failure doesn't take the mark away.
        EXPECT_TRUE(challenge->IsGotOver());
        EXPECT_EQ(SceneAfter(), SceneNames::SCENE_CHALLENGE_GAME_RESULT);
        EXPECT_EQ(DataTransaction::Instance()->IsWin(), play.isWon);
        // The same values as before the result scene, which would differ if showing the result
        // judged or paid once more.
        EXPECT_EQ(asked.filters[0]->Progress().Current, play.count);
        EXPECT_EQ(PlayerDataKeys::GetPlayerCoin(), coins + play.coins);
    }
    EXPECT_EQ(counter->won, 2) << "achievements hear only of victories";
}

TEST_F(ChallengePlayTest, AnEmptyChallengePaysAndIsNeverPassed) {
    std::string empty = R"({ "kind": "EmptyChallenge",)";
    // substr(1) cuts the opening brace of the challenge, so that its members follow "kind" within
    // the one object begun in `empty`.
    ChallengeRef challenge = Read(empty + Challenge(R"({ "MissFilter": { "totalMiss": 1 } })").substr(1));
    int coins = PlayerDataKeys::GetPlayerCoin();
    Open(challenge, Bot());
    PlayToEnd();
    EXPECT_TRUE(DataTransaction::Instance()->IsWin());
    EXPECT_EQ(PlayerDataKeys::GetPlayerCoin(), coins + GameConfig::NUM_COIN_BONUS_EACH_SONG_CHALLENGE_EASY);
    EXPECT_FALSE(challenge->IsGotOver());
}

TEST_F(ChallengePlayTest, NewsOfAnotherPlayIsNotHeard) {
    ChallengeRef challenge = Read(Challenge(R"({ "MissFilter": { "totalMiss": 1 } })"));
    Open(challenge, Bot());
    // A record that isn't the running play's. Its 5 misses would break the limit of 1, and the
    // second activity even names the same challenge, so only the record tells the two plays apart.
    auto left = std::make_shared<MatchRecord>();
    left->MissCount = 5;
    GameActivityCenter::Instance()->PushActivity(std::make_shared<MatchProgressActivity>(left));
    GameActivityCenter::Instance()->PushActivity(std::make_shared<BrokeChallengeActivity>(challenge, left));
    GameActivityCenter::Instance()->PushActivity(std::make_shared<FinishedSongActivity>(left));
    Play(12);
    EXPECT_EQ(GameController::THIS->gameState, GameController::PLAYING);
    EXPECT_FALSE(challenge->IsGotOver());
}

// Each play is left, begun anew or paused at a random moment, and the game may be closed right after it.
TEST_F(ChallengePlayTest, HoweverAChallengeEndsNoMarkIsLostOrGivenWrongly) {
    // The seed is in the trace of each play, so a failing row of plays can be run again.
    unsigned seed = unsigned(testing::UnitTest::GetInstance()->random_seed());
    std::mt19937 chance(seed);
    ChallengeRef challenge = Read(Challenge(R"({ "MissFilter": { "totalMiss": 1 } })"));
    ChoosePart(20, 25);
    Settings::Open(folder / "settings");
    bool isPassed = false;
    auto playFor = [&](int frames) {
        auto game = GameController::THIS;
        while (frames-- > 0 && !DirectPlay::IsOver()) Engine::Step(1. / 30, false);
        // A broken challenge ends in PRE_GAME_OVER as well, so the misses decide: the limit is 1,
        // and only a play without any passes. Once set, the mark stays for this player.
        isPassed |= DirectPlay::IsOver() && game->gameState == GameController::PRE_GAME_OVER && game->Score().missCount == 0;
    };
    for (int play = 0; play < 18 && !HasFailure(); play++) {
        SCOPED_TRACE(Join("seed ", seed, ", play ", play));
        if (play % 6 == 0) Settings::DeleteAll(), isPassed = false; // another player
        Open(challenge, chance() % 3 ? Fingers(Nobody) : Fingers(Bot()));
        // At most 249 steps of 1/30 s, a little over 8 seconds, so the play may be cut short or be
        // over before the deed below.
        playFor(int(chance() % 250));
        Ref<GameController> game = GameController::THIS;
        switch (chance() % 3) {
        case 0:
            game->flow.GoToHome();
            // The reference turns empty when the game's object is gone, which shows that the scene
            // has been left.
            for (int frame = 0; frame < 600 && game; frame++) Engine::Step(1. / 30, false);
            break;
        case 1:
            game->flow.ReplayLevel();
            while (game || !GameController::THIS || !GameController::THIS->isLevelLoaded) Engine::Step(1. / 30, false);
            // Open() has set this for the first game; the one begun anew needs it again once its
            // level is loaded.
            LoseAtOnce();
            playFor(1000);
            break;
        default:
            game->PauseGame();
            Engine::Step(1. / 30, false);
            game->ResumeGame();
            playFor(1000);
        }
        // Pending writes are finished first, so that opening the settings again finds all that was
        // handed over for saving.
        Worker::Finish();
        if (chance() % 2) Settings::Open(folder / "settings"); // what isn't on the disk is gone
        EXPECT_EQ(challenge->IsGotOver(), isPassed);
    }
    Settings::Open("");
}
