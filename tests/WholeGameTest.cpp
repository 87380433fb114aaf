#include "GameRun.h"
#include "TestFolder.h"
#include "ads/AdsManager.h"
#include "battle/GameController.h"
#include "battle/touch/BotTouches.h"
#include "core/StartOptions.h"
#include "core/config/GameConfig.h"
#include "core/config/RemoteConfig.h"
#include "core/storage/PlayerDataKeys.h"
#include "engine/Engine.h"
#include "engine/Log.h"
#include "engine/Resources.h"
#include "engine/Scenes.h"
#include "engine/data/Settings.h"
#include "engine/debug/Script.h"
#include "engine/platform/Screen.h"
#include "match/DataTransaction.h"
#include "menus/hub/ModeSelectController.h"
#include "menus/songs/ListSongController.h"
#include "songs/LevelController.h"
#include <gtest/gtest.h>

namespace {
// What a player never loses, as numbers that only grow: what is open to him, how far he is, and his best scores and ratings.
std::vector<int> Possessions() {
    const LevelController& level = *LevelController::ins;
    std::vector<int> all;
    for (GameMode mode : {GameMode::FreePlay, GameMode::FreePlayNoteUp, GameMode::StoryMode}) {
        all.push_back(level.GetMaxWeekUnlocked(mode));
        for (const SongRef& song : level.songData->listSong) {
            all.insert(all.end(), {song->IsUnlocked(mode), song->IsSwapCharacterUnlocked(), song->IsNoteUpUnlocked(mode),
                                   PlayerDataKeys::GetHighScore(mode, song->id)});
            for (int difficulty = 0; difficulty < 4; difficulty++)
                all.push_back(PlayerDataKeys::GetSongRating(song->id, DifficultMode(difficulty), mode));
        }
    }
    return all;
}

// All of the game, as `./play` starts it, for a player who has never seen it.
class WholeGameTest : public testing::Test {
protected:
    WholeGameTest() {
        std::string error;
        Resources::Open(CONTENT_FOLDER);
        Screen::Open(Screen::NONE, 540, 960, error);
        Log::Listen([this](Log::Level level, std::string_view text) {
            if (level != Log::INFO) complaints += Join(text, "\n");
        });
        Start();
    }
    ~WholeGameTest() override {
        GameRun::End();
        Log::Listen(nullptr);
        ForgetSession();
        GameController::makeTouchSource = nullptr;
        AdsManager::sdk = nullptr;
        RemoteConfig::service = nullptr;
        Settings::Open("");
        Screen::Close();
    }

    static void ForgetSession() { // what a new process wouldn't know
        PlayerDataKeys::isFirstOpenInSession = true;
        PlayerDataKeys::isPlayingTutorial = PlayerDataKeys::isFreeReplayUsed = false;
        ModeSelectController::preSubscene.clear();
        RemoteConfig::overrides.clear();
        GameConfig::Reset();
    }
    void Start() {
        ForgetSession();
        GameRun::Start({}, folder.path, true);
        GameController::makeTouchSource = [] { return std::make_unique<BotTouches>(); };
        for (const SongRef& song : LevelController::ins->songData->listSong) { // some seconds are all of it
            song->startTime = 20;
            song->endTime = 28;
        }
        Scenes::Load("Home");
    }
    void Restart() {
        GameRun::End();
        Start();
    }
    static void Follow(const char* script) {
        Result followed = Script(script).Run();
        ASSERT_TRUE(followed) << followed.error;
    }

    TestFolder folder;
    std::string complaints;
};
} // namespace

TEST_F(WholeGameTest, FromAColdStartToTheNextSongAndTheNextDay) {
    Follow(R"(
        tap "Tap to start"
        wait "Skip"
        tap "Tap to start"
        tap "Free play"
        drag "Bin Lid Shuffle" by 0 300 for 0.3
        tap FreePlay/Difficulty
        tap FreePlay/Play
        wait Result/Next)");
    LevelController& level = *LevelController::ins;
    SongRef played = level.GetCurrentSong(), next = level.GetNextSong();
    int score = level.currentScore, coins = PlayerDataKeys::GetPlayerCoin();
    EXPECT_NE(played->id, level.listSong[0]->id) << "the list had been moved";
    EXPECT_EQ(level.gameDifficultMode, DifficultMode::hard);
    EXPECT_GT(score, 0);
    EXPECT_EQ(coins, GameConfig::DEFAULT_PLAYER_COIN + DataTransaction::Instance()->coinBonus);
    Follow(R"(
        tap Result/Next
        tap Pause
        tap PauseMenu/Home
        wait "Tin Roof Thunder")");
    EXPECT_EQ(level.GetCurrentSong(), next);
    float place = Scenes::Find<ListSongController>()->scroller->Offset().y;
    EXPECT_GT(place, 0);
    std::vector<int> had = Possessions();

    Restart();
    Follow(R"(
        tap "Tap to start"
        wait "Tin Roof Thunder")");
    EXPECT_EQ(Scenes::Find<ListSongController>()->scroller->Offset().y, place);
    EXPECT_EQ(PlayerDataKeys::GetHighScore(GameMode::FreePlay, played->id), score);
    EXPECT_EQ(PlayerDataKeys::GetSongRating(played->id, DifficultMode::hard, GameMode::FreePlay), int(RatingLevel::PerfectGold));
    EXPECT_EQ(PlayerDataKeys::GetPlayerCoin(), coins);
    EXPECT_EQ(Possessions(), had);
    EXPECT_EQ(complaints, "");
}
