/*
 * Plays series of songs through SongSeries and checks which song follows, which weeks open, and
 * where scores and coins end up. StartGame begins a series at 0 and ContinueGame carries its score
 * on, AddScore and NextSong move it forward, and ReplaySong takes the last try back. The series
 * shares level->currentWeek, CurrentPlay and the stored settings with the rest of the game, so the
 * tests set or clear these before a new case.
 */
#include "songs/SongSeries.h"
#include "songs/Change.h"
#include "songs/LevelTest.h"
#include "songs/Weeks.h"

using enum GameMode;
using Keys = PlayerDataKeys;

TEST_F(LevelTest, AStoryGoesFromWeekToWeek) {
    Start(Catalogue("w1: a b; w2: c; w3: d",
                    R"(, "weeksRelationships": [{"weekId": "w2", "nextWeeksIdCanUnlock": ["w9", "w3"]}])"));

    struct {
        GameMode mode = StoryMode;
        int week = 0;
        const char* song;
        bool isTry = false;
        const char *next, *opened = ""; // opened: besides the first
        int nextWeek;
    } const cases[] = {
        {.song = "", .next = "b", .nextWeek = 0},
        {.song = "b", .next = "c", .opened = "w2", .nextWeek = 1},
        {.mode = StoryModeNoteUp, .song = "b", .next = "c", .opened = "w2", .nextWeek = 1},
        {.song = "b", .isTry = true, .next = "", .nextWeek = 0},
        {.week = 1, .song = "c", .next = "d", .opened = "w9w3", .nextWeek = 2},
        {.week = 2, .song = "d", .next = "d", .nextWeek = 2},
        {.mode = FreePlay, .song = "b", .next = "c", .nextWeek = 1},
        {.mode = FreePlay, .song = "d", .next = "d", .nextWeek = 2},
    };

    for (auto& [mode, week, song, isTry, next, opened, nextWeek] : cases) {
        SCOPED_TRACE(Join(NameOf(mode), " ", song, isTry ? " as a try" : ""));
        // Weeks that an earlier row opened would otherwise still be unlocked and show up in this
        // row's ids.
        Settings::DeleteAll();
        level->currentWeek = week;
        series->StartGame(mode, song, isTry);
        // The story rows that name a song name the last one of its week. IsClearWeek is asked
        // before NextSong, which may move currentWeek on to another week.
        bool isLast = CurrentPlay::ins->IsStoryMode() && song != std::string_view();
        EXPECT_EQ(series->IsClearWeek(), isLast);
        // Behind the last song of the last week nothing follows, so d gives d again and the week
        // stays 2.
        SongRef found = series->NextSong();
        EXPECT_EQ(found ? found->id : "", next);
        EXPECT_EQ(level->currentWeek, nextWeek);
        // The ids are joined in the order w2, w9, w3. After c, the relationship of w2 opens both
        // weeks that it lists, which gives "w9w3", although the catalogue has no w9. A week w1
        // without a relationship opens the one after it, w2.
        std::string ids;
        for (const char* id : {"w2", "w9", "w3"})
            for (GameMode story : {StoryMode, StoryModeNoteUp})
                if (Keys::IsWeekUnlocked(story, id)) ids += story == mode ? id : " in another mode";
        EXPECT_EQ(ids, opened);
    }
    EXPECT_EQ(errors, "");
}

TEST_F(LevelTest, AfterTheLastWeekAStoryGoesOnWithTheOneThatIsLeft) {
    Start(Catalogue("w1: a; w2: b c; w3: d"));
    // Weeks 0 and 2 are passed and week 1 is not, so from d, the last song, the story turns back
    // to b, the first song of w2.
    for (int week : {0, 2}) Weeks::PassWeek(week, StoryMode);
    level->currentWeek = 2;
    series->StartGame(StoryMode, "d");
    EXPECT_EQ(series->NextSong()->id, "b");
    EXPECT_EQ(level->currentWeek, 1);

    Weeks::PassWeek(1, StoryMode);
    level->currentWeek = 2;
    series->StartGame(StoryMode, "d");
    EXPECT_EQ(series->NextSong()->id, "d") << "the story is over";
}

TEST_F(LevelTest, ASeriesKeepsItsScoresUntilANewOneBegins) {
    Start(Catalogue("w1: a b; w2: c"));
    series->StartGame(StoryMode, "a");
    series->AddScore(100, false);
    series->NextSong();
    series->AddScore(30, false); // lost
    // The argument is the score of the lost try, which is taken back from the series: 100 + 30 -
    // 30 + 200 = 300.
    series->ReplaySong(30);
    series->AddScore(200, false);
    EXPECT_EQ(series->currentScore, 300);
    // Going on to w2 keeps the score of the series, 300 + 50 = 350, but starts the score of the
    // week anew at 50.
    series->ContinueGame(StoryMode, "c");
    series->AddScore(50, false);
    EXPECT_EQ(series->currentScore, 350);
    EXPECT_EQ(series->weekScore, 50);
    EXPECT_EQ(Keys::GetHighScore(StoryMode, "week-w1"), 300);
    EXPECT_EQ(series->GetHighScore("c"), 350); // the score of the whole series

    series->StartGame(FreePlay, "a");
    EXPECT_EQ(series->currentScore, 0);
    series->AddScore(70, false);
    series->ReplaySong(0);
    EXPECT_EQ(series->currentScore, 0);
    // The 100 come from the story above, since StoryMode stores the score of a song under
    // FreePlay. The 70 of this game don't beat it.
    EXPECT_EQ(Keys::GetHighScore(FreePlay, "a"), 100);
}

TEST_F(LevelTest, EachModeHasItsOwnScores) {
    Start(Catalogue("w1: a"));
    Write("SongDataCharacterTest.json", Catalogue("w1: a"));
    Catalogue::ins->songDataCharacterTest = Resources::Load<SongData>("SongDataCharacterTest");

    struct {
        GameMode mode, storedAs;
    } const cases[] = {{FreePlay, FreePlay},
                       {StoryMode, FreePlay},
                       {FreePlayNoteUp, FreePlayNoteUp},
                       {StoryModeNoteUp, FreePlayNoteUp},
                       {TwoBopster, TwoBopster},
                       {CharacterTest, CharacterTest},
                       {FreePlayLandscape, FreePlayLandscape}};

    for (auto& [mode, storedAs] : cases) {
        Settings::DeleteAll();
        series->StartGame(mode, "a");
        series->AddScore(9, false);
        // NameOf gives an empty text behind the last mode, which ends the loop. Reading every
        // mode's key shows both that the 9 was stored in the right place and that it was stored
        // nowhere else.
        for (int other = 0; !NameOf(GameMode(other)).empty(); other++)
            EXPECT_EQ(Settings::GetInt(Join("high_score_", NameOf(GameMode(other)), "_a")), GameMode(other) == storedAs ? 9 : 0)
                << NameOf(mode) << " in " << NameOf(GameMode(other));
    }

    Settings::DeleteAll();
    series->StartGame(FreePlay, "a");
    series->AddScore(5, true);
    EXPECT_EQ(series->currentScore, 5);
    Change(&PlayChoices::isBotPlay, true);
    series->AddScore(6, false);
    // Bot play has to be off again, or it could hide that practice by itself keeps a score from
    // counting.
    CurrentPlay::ins->Choose({});
    series->StartGame(PracticeFreePlay, "a");
    series->AddScore(7, false);
    EXPECT_EQ(series->currentScore, 0);
    // None of the three scores may be stored: not the 5 added with true, not the 6 of the bot and
    // not the 7 of the practice.
    for (GameMode mode : {FreePlay, PracticeFreePlay}) EXPECT_EQ(Keys::GetHighScore(mode, "a"), 0);
}

TEST_F(LevelTest, AClearedWeekPaysForItsSongs) {
    Start(R"({"listSong": [{"id": "a", "weekId": "w", "numCoinBonusHard": 7},
        {"id": "b", "weekId": "w"}, {"id": "c", "weekId": "x"}]})");
    series->StartGame(StoryMode, "b");
    series->AddScore(5, false);
    CurrentPlay::ins->ChooseDifficulty(DifficultMode::hard);
    // The whole week is paid although the series began at b: a brings its own bonus of 7, b has
    // none and gets the general one, and c belongs to another week.
    int coins = Keys::GetPlayerCoin(), pay = 7 + GameConfig::NUM_COIN_BONUS_EACH_SONG_WEEK_CLEAR_HARD;
    EXPECT_EQ(series->ClearWeek(), pay);
    EXPECT_EQ(Keys::GetPlayerCoin(), coins + pay);
    EXPECT_EQ(series->weekScore, 5) << "the feast shows the week's score";
    series->ReplaySong(0);
    series->AddScore(3, false);
    // The replay starts the week's score again, so it is 3 and not 5 + 3 = 8.
    EXPECT_EQ(series->weekScore, 3);
    GameConfig::IS_COIN_SYSTEM_ENABLED = 0;
    EXPECT_EQ(series->ClearWeek(), 0);
}
