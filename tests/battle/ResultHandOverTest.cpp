/*
 * Plays short songs to their end and checks what the player is handed for them: coins, gacha
 * items, ratings, points, week and story progress, and the events reported to analytics. A test
 * starts a song with Begin, Open or BeginLastOfWeek, usually runs it with PlayToResult, and then
 * reads the shared transaction through `last` and the stored values through PlayerDataKeys or
 * PlayerPPSystem. What one song stores is still there for the next one in the same test, so
 * several tests depend on the order of their songs.
 */
#include "battle/ResultHandOver.h"
#include "battle/ShortSongTest.h"
#include "core/storage/InUseSlot.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/storage/ProfileStorage.h"
#include "engine/data/Json.h"
#include "engine/platform/Analytics.h"
#include "online/PlayerInfoController.h"
#include "songs/Change.h"
#include "songs/SongSeries.h"

class ResultHandOverTest : public ShortSongTest {
protected:
    ResultHandOverTest() {
        // Each event becomes one line, such as "Complete:name 1200". The progress value is the
        // index into the three words, so their order has to match that of the enum.
        Analytics::progressService = [this](Analytics::Progress progress, const std::string& name, int value) {
            events += Join(std::array{"Start:", "Complete:", "Fail:"}[progress], name, " ", value, "\n");
        };
    }

    ~ResultHandOverTest() override {
        // The hook holds a pointer to this fixture and would otherwise outlive it.
        Analytics::progressService = nullptr;
        ResultHandOver::GetActiveGachaItems = nullptr;
    }

    // The last seconds of a song that ends its week.
    void BeginLastOfWeek(const char* id, bool isTry = false) {
        // This starts the story mode and loads the scene itself instead of calling Open, so the
        // touch source is set here and the listeners for a defeat stay in place.
        LevelController& level = *LevelController::ins;
        song = level.GetSong(id);
        song->startTime = 20;
        song->endTime = 36;
        GameController::makeTouchSource = Bot();
        level.currentWeek = song->week;
        SongSeries::ins->StartGame(GameMode::StoryMode, id, isTry);
        Scenes::Load("Game");
        Wait(100);
        Game().SkipAnimationOld(); // the conversation before it, and the one after it
    }

    // Bound once to the shared instance, so it shows the values of whichever song was handed over
    // last.
    const DataTransaction& last = *DataTransaction::Instance();
    std::string events;
};

TEST_F(ResultHandOverTest, SkillsAndGachasAddToWhatAWonSongPays) {
    GameConfig::ENABLE_CHARACTER_SKILL = 1;
    AddContent("characters/collections/boyfriends.json",
               R"({ "characterResources": [{ "id": "heron", "templateFolder": "cast",
            "skills": ["skills/Healing", "skills/CoinBonus"] }] })");
    Settings::SetText(InUseSlot::BOYFRIEND.Key(), "heron");
    auto ticket = [](const char* id) { return std::make_shared<const ItemMaster>(ItemMaster{id, nullptr}); };
    // The ticket maker is captured by copy because the hook stays set until the fixture's
    // destructor, when the locals of this test are gone.
    ResultHandOver::GetActiveGachaItems = [=] { return std::vector<Asset<ItemMaster>>{ticket("star"), ticket("moon")}; };
    GameConfig::GACHA_SYSTEM_ENABLE = 1;
    GameConfig::MAX_NUM_ITEM_BONUS_EACH_SONG = 3;
    GameConfig::NUM_COIN_BONUS_EACH_SONG_HARD = 20;
    song->numCoinBonusHard = -1;
    int coins = PlayerDataKeys::GetPlayerCoin();
    LevelController::ins->listSong = {song}; // first in its list; only the very first song gives no tickets
    Begin();
    PlayToResult();
    // 20 coins for a hard song, from the setting above, times the 2 of the coin skill.
    EXPECT_EQ(last.coinBonus, 40);
    EXPECT_EQ(last.xCoinTimes, 2);
    EXPECT_EQ(PlayerDataKeys::GetPlayerCoin() - coins, 40);
    ASSERT_EQ(last.listGachaItemRewards.size(), 2u);
    for (auto& [item, num] : last.listGachaItemRewards) {
        // How the tickets are split between the two items isn't fixed, so the test takes one or
        // two of either and compares that number with the stored one.
        EXPECT_TRUE(num == 1 || num == 2) << num;
        EXPECT_EQ(PlayerDataKeys::GetGachaItemCount(item->id), num);
    }

    // The same song is lost this time. The coins are still measured from before the first play, so
    // 40 means that nothing was added or taken.
    Begin(Nobody);
    PlayToResult();
    EXPECT_EQ(last.coinBonus, 0);
    EXPECT_TRUE(last.listGachaItemRewards.empty());
    EXPECT_EQ(PlayerDataKeys::GetPlayerCoin() - coins, 40);
}

// What a game mode leaves out by itself takes nothing from the player.
TEST_F(ResultHandOverTest, APartOfASongThatThePlayerHasChosenIsPracticeAndPaysNothing) {
    ResultHandOver::GetActiveGachaItems = [] {
        return std::vector<Asset<ItemMaster>>{std::make_shared<const ItemMaster>(ItemMaster{"star", nullptr})};
    };
    auto rating = [&] { return PlayerDataKeys::GetSongRating(song->id, DifficultMode::hard, GameMode::FreePlay); };
    // The practice run has to come first: it expects an empty rating, high score and ticket count,
    // and the paid run after it fills all of them.
    for (bool isChosen : {true, false}) {
        SCOPED_TRACE(isChosen ? "by the player" : "by the game mode");
        int coins = PlayerDataKeys::GetPlayerCoin();
        Change(&PlayChoices::isCustomSong, isChosen);
        Open(Bot(), "hard", 22, 30);
        PlayToResult();
        EXPECT_TRUE(last.IsWin());
        EXPECT_GT(SongSeries::ins->currentScore, 0);
        EXPECT_EQ(PlayerDataKeys::GetPlayerCoin() == coins, isChosen);
        EXPECT_EQ(PlayerDataKeys::GetGachaItemCount("star") == 0, isChosen);
        EXPECT_EQ(rating() == 0, isChosen);
        EXPECT_EQ(last.songIdNewRatingFreePlay.empty(), isChosen);
        EXPECT_EQ(PlayerDataKeys::GetHighScore(GameMode::FreePlay, song->id) == 0, isChosen);
    }
}

// The cases build on each other, since each play is compared with the best one stored so far.
// Nobody scores 0, which doesn't beat 0; the bot's first score does; the bot then repeats the same
// score, and a tie is no new best.
TEST_F(ResultHandOverTest, OnlyMorePointsThanEverAreANewBest) {
    struct {
        const char* what;
        bool isPlayed, isNewBest;
    } const cases[] = {{"no points", false, false}, {"the first ones", true, true}, {"as many again", true, false}};

    for (auto& c : cases) {
        c.isPlayed ? Begin() : Begin(Nobody);
        PlayToResult();
        EXPECT_EQ(last.isNewBest, c.isNewBest) << c.what;
    }
}

TEST_F(ResultHandOverTest, AClearedWeekPaysWithItsLastNoteAndOpensTheNextOneIfItIsThePlayersOwn) {
    // The try comes first, because the week that the player's own run unlocks stays unlocked.
    for (bool isTry : {true, false}) {
        BeginLastOfWeek("tin-roof-thunder", isTry);
        int coins = PlayerDataKeys::GetPlayerCoin();
        // Play stops when the song is over, before the result is shown, and the coins are already
        // there by then. The conversation after the song comes later.
        Play();
        EXPECT_GT(last.weekBonus, 0);
        EXPECT_EQ(PlayerDataKeys::GetPlayerCoin(), coins + last.coinBonus + last.weekBonus);
        Wait(100);
        Game().SkipAnimationOld();
        PlayToResult();
        EXPECT_TRUE(last.IsWin());
        EXPECT_EQ(PlayerDataKeys::IsWeekUnlocked(GameMode::StoryMode, "heron"), !isTry);
    }
}

// An ad may have opened the last week before the others were cleared.
TEST_F(ResultHandOverTest, TheStoryIsOverWithTheWeekThatWasLeftAndAgainWithItsLastOne) {
    // The first song belongs to the heron week, the last one, and the second to the badger week.
    // With only the tutorial cleared, heron leaves badger open: not over. With tutorial and heron
    // cleared, badger was the one left: over. With all cleared, playing badger again ends nothing,
    // but playing heron does.
    struct {
        const char* song;
        std::vector<const char*> cleared; // before
        bool isOver;
    } const cases[] = {{"power-line-flight", {"tutorial"}, false},
                       {"tin-roof-thunder", {"tutorial", "heron"}, true},
                       {"tin-roof-thunder", {"tutorial", "badger", "heron"}, false},
                       {"power-line-flight", {"tutorial", "badger", "heron"}, true}};

    for (auto& c : cases) {
        // Each week is set or unset anew, so that weeks completed by an earlier case don't count
        // in this one.
        for (auto& week : LevelController::ins->weeksInfo)
            PlayerDataKeys::SetWeekCompleted(GameMode::StoryMode, week.weekId, std::ranges::count(c.cleared, week.weekId) > 0);
        BeginLastOfWeek(c.song);
        Play();
        EXPECT_EQ(last.isStoryOver, c.isOver) << c.song << " after " << c.cleared.size();
    }
}

TEST_F(ResultHandOverTest, GoodPlaysOfPlayersWithANameEarnPoints) {
    song->maxPP = 50;
    Begin();
    PlayToResult();
    EXPECT_EQ(last.playerPP, 0);
    EXPECT_EQ(PlayerPPSystem::GetTotalPP(), 100) << "the points wait for a name";

    ProfileStorage::SetPlayerName("Wren");
    Begin();
    PlayToResult();
    EXPECT_EQ(last.playerPP, 100); // hard counts twice
    // The nameless play and this one are of the same song, which has a single entry: 50 points at
    // most, doubled to 100 for hard.
    ASSERT_EQ(PlayerPPSystem::LoadTopPPList().size(), 1u);
    PlayerPPData best = PlayerPPSystem::LoadTopPPList()[0];
    EXPECT_EQ(Join(best.songId, " ", best.pp, " of ", best.cappedMaxPP), "rooftop-relay 100 of 100");
    EXPECT_EQ(best.speed, Game().speed.GetSpeedRate());

    Begin(); // no better
    PlayToResult();
    // The equal play reports 100 again but adds nothing; the sum at the end is still 100.
    EXPECT_EQ(last.playerPP, 100);
    Change(&PlayChoices::isCustomSong, true);
    Open(Bot(), "hard", 22, 30); // a part of it
    PlayToResult();
    EXPECT_EQ(last.playerPP, 0);
    EXPECT_EQ(PlayerPPSystem::GetAllSongPPSum(), 100);
}

TEST_F(ResultHandOverTest, TheMakersLearnHowSongsGo) {
    Begin(Nobody);
    PlayToResult();
    std::string name = Join("FreePlay_song_index_", LevelController::ins->currentSongId);
    // The whole text is compared, so an event that is sent twice or in another order fails too.
    EXPECT_EQ(events, Join("Start:", name, " 0\nFail:", name, " 0\n"));
    events.clear();
    Begin();
    PlayToResult();
    std::string won = Join("Start:", name, " 0\nComplete:", name, " ", Game().Score().points, "\n");
    EXPECT_EQ(events, won) << "wherever the player goes from here";
    Game().flow.NextLevel();
    EXPECT_EQ(events, won);
}

TEST_F(ResultHandOverTest, EachStartOfASongIsCounted) {
    for (const char* name : {"rooftop-relay", "neon-canal", "rooftop-relay"}) Open(Nobody, "hard", 0, 0, name);
    std::vector<PlayerPPData> counts = PlayerInfoController::GetNumTimePlaySongData().listPlayerPP;
    ASSERT_EQ(counts.size(), 2u);
    // The field pp holds the number of starts here. The second start of rooftop-relay raises its
    // entry instead of adding a third.
    EXPECT_EQ(Join(counts[0].songId, " ", counts[0].pp, ", ", counts[1].songId, " ", counts[1].pp),
              "rooftop-relay 2, neon-canal 1");
}
