#include "songs/Catalogue.h"
#include "songs/Change.h"
#include "songs/CurrentPlay.h"
#include "songs/LevelTest.h"
#include "songs/Weeks.h"

using enum GameMode;
using Keys = PlayerDataKeys;

// ---- what arrives late
TEST_F(LevelTest, TheScoreFindsTheSongThatWasPlayed) {
    Start(Catalogue("w1: a b; w2: c d"));
    for (const char* scene : {"Game", "GameResult"}) {
        SCOPED_TRACE(scene);
        Settings::DeleteAll();
        Open("Menu");
        level->PrepareListSong(Parse(Catalogue("w1: a b; w2: c d")));
        CurrentPlay::ins->ChooseDifficulty(DifficultMode::hard);
        level->StartGame(StoryMode, "c");
        Open(scene);
        level->PrepareListSong(Parse(Catalogue("w3: e f; w2: d c; w1: b")));
        Configure({{"LMODIS", "w2"}, {"DGDMODE", "0"}});
        EXPECT_EQ(Selected(), "c");
        EXPECT_EQ(CurrentPlay::ins->gameDifficultMode(), DifficultMode::hard);
        level->AddScore(500, false);
        EXPECT_EQ(Keys::GetHighScore(FreePlay, "c"), 500);
        EXPECT_EQ(Keys::GetHighScore(StoryMode, "week-w2"), 500);

        Open("Menu");
        EXPECT_EQ(Ids(level->listSong), "d c e f b");
        EXPECT_EQ(Selected(), "c");
        EXPECT_FALSE(level->needUpdateListSong);
    }
}

TEST_F(LevelTest, ValuesThatArriveWhileASongIsFetchedLeaveItsDifficulty) {
    Start(Catalogue("w1: a"));
    Open("Menu");
    Configure({{"DGDMODE", "0"}});
    EXPECT_EQ(CurrentPlay::ins->gameDifficultMode(), DifficultMode::easy);
    CurrentPlay::ins->ChooseDifficulty(DifficultMode::hard);
    Configure({{"DGDMODE", "1"}});
    EXPECT_EQ(CurrentPlay::ins->gameDifficultMode(), DifficultMode::hard);
}

TEST_F(LevelTest, LocksFollowTheWeeksThroughEveryOrder) {
    Start(Catalogue("w1: a; w2: b; w3: c"));
    Open("Menu");
    level->currentWeek = 1;
    Weeks::UnlockWeek(1, StoryMode);
    auto open = [this] {
        std::string ids;
        for (auto& week : level->weeksInfo)
            if (Weeks::IsWeekUnlocked(StoryMode, week.week)) ids += week.weekId;
        return ids;
    };
    EXPECT_EQ(open(), "w1w2");
    Configure({{"LMODIS", "w3,w2"}});
    EXPECT_EQ(open(), "w3w2w1"); // the first one always is
    EXPECT_EQ(level->GetWeekIdByWeek(level->currentWeek), "w2");

    GameConfig::LIST_MOD_ID_SORTED.clear();
    level->PrepareListSong(Parse(Catalogue("new: n; w2: b; w1: a")));
    EXPECT_EQ(open(), "neww2w1");
    EXPECT_FALSE(Weeks::IsWeekUnlocked(StoryModeNoteUp, 1));
    EXPECT_FALSE(Weeks::IsWeekUnlocked(StoryMode, 7));
}

// ---- the song list, and game modes in which its songs are played
TEST_F(LevelTest, HoweverASongIsPlayedThePlayerStaysInItsList) {
    Start(R"({"listSong": [{"id": "a", "weekId": "w1"}, {"id": "b", "weekId": "w2", "isFreePlayOnly": true},
        {"id": "c", "weekId": "w3"}]})");
    for (GameMode way : {FreePlayNoteUp, PracticeFreePlay}) {
        SCOPED_TRACE(NameOf(way));
        level->StartGame(way, "b");
        Open("Game");
        EXPECT_EQ(Join(Selected(), " ", NameOf(CurrentPlay::ins->gameMode())), Join("b ", NameOf(way)));
        EXPECT_EQ(CurrentPlay::ins->listMode(), FreePlay);
        EXPECT_EQ(Ids(level->listSong), "a b c");
        Open("Menu");
        EXPECT_EQ(CurrentPlay::ins->gameMode(), FreePlay);
    }
    level->SetGameMode(StoryMode);
    level->StartGame(StoryMode, "b"); // which it doesn't offer
    Open("Game");
    EXPECT_EQ(Selected(), "b");
    Open("Menu");
    EXPECT_EQ(Ids(level->listSong), "a c");
    EXPECT_EQ(errors, "");
}

TEST_F(LevelTest, ATouchedSongIsPlayedAlsoWhenANewCatalogueLacksIt) {
    for (GameMode mode : {FreePlay, StoryMode}) {
        SCOPED_TRACE(NameOf(mode));
        if (!level) Start(Catalogue("w1: a b; w2: c; w3: d"));
        level->PrepareListSong(Parse(Catalogue("w1: a b; w2: c; w3: d")));
        level->SetGameMode(mode);
        SongRef touched = level->GetSong("c");
        level->PrepareListSong(Parse(Catalogue("w1: a; w4: e; w3: d")));
        level->StartGame(mode, "c", false, touched);
        EXPECT_EQ(Selected(), "c");
        EXPECT_FALSE(level->IsClearWeek()) << "there is none";
        level->NextSong();
        EXPECT_FALSE(Weeks::IsWeekUnlocked(StoryMode, 2));
    }
    EXPECT_EQ(errors, "");
}

// ---- the story
TEST_F(LevelTest, AStoryGoesFromWeekToWeek) {
    Start(Catalogue("w1: a b; w2: c; w3: d",
                    R"(, "weeksRelationships": [{"weekId": "w2", "nextWeeksIdCanUnlock": ["w9", "w3"]}])"));

    struct {
        GameMode mode;
        int week;
        const char* song;
        bool isTry;
        const char *next, *opened; // opened: besides the first
        int nextWeek;
    } const cases[] = {
        {StoryMode, 0, "", false, "b", "", 0},          {StoryMode, 0, "b", false, "c", "w2", 1},
        {StoryModeNoteUp, 0, "b", false, "c", "w2", 1}, {StoryMode, 0, "b", true, "", "", 0},
        {StoryMode, 1, "c", false, "d", "w9w3", 2},     {StoryMode, 2, "d", false, "d", "", 2},
        {FreePlay, 0, "b", false, "c", "", 1},          {FreePlay, 0, "d", false, "d", "", 2},
    };

    for (auto& [mode, week, song, isTry, next, opened, nextWeek] : cases) {
        SCOPED_TRACE(Join(NameOf(mode), " ", song, isTry ? " as a try" : ""));
        Settings::DeleteAll();
        level->currentWeek = week;
        level->StartGame(mode, song, isTry);
        bool isLast = CurrentPlay::ins->IsStoryMode() && song != std::string_view();
        EXPECT_EQ(level->IsClearWeek(), isLast);
        SongRef found = level->NextSong();
        EXPECT_EQ(found ? found->id : "", next);
        EXPECT_EQ(level->currentWeek, nextWeek);
        std::string ids;
        for (const char* id : {"w2", "w9", "w3"})
            for (GameMode story : {StoryMode, StoryModeNoteUp})
                if (Keys::IsWeekUnlocked(story, id)) ids += story == mode ? id : " in another mode";
        EXPECT_EQ(ids, opened);
    }
    EXPECT_EQ(errors, "");
}

TEST_F(LevelTest, ASongThatAStoryHasBroughtIsOpenInEveryMode) {
    Start(Catalogue("w1: a b extra; w2: c"));
    for (auto& song : Catalogue::ins->listAllSong) song->unlockType = UnlockType::BY_COIN;
    level->GetSong("extra")->isFreePlayOnly = true; // no story has it

    struct {
        const char* what;
        GameMode mode;
        const char* song; // that is played
        bool isTry;
        const char *cleared, *opened;
        bool isOn = true;
    } const cases[] = {{"the first one of a week", StoryMode, "a", false, "", "a"},
                       {"with rising notes", StoryModeNoteUp, "b", false, "", "b"},
                       {"as a try", StoryMode, "b", true, "", ""},
                       {"elsewhere", FreePlay, "b", false, "", ""},
                       {"by an older version of the game", FreePlay, "c", false, "w1", "ab"},
                       {"where stories open nothing", StoryMode, "c", false, "w1", "", false}};

    for (auto& c : cases) {
        Settings::DeleteAll();
        GameConfig::CAN_UNLOCK_SONG_WHEN_PLAY_STORY_MODE = c.isOn;
        if (*c.cleared) Keys::SetWeekCompleted(StoryMode, c.cleared, true);
        level->StartGame(c.mode, c.song, c.isTry);
        for (GameMode mode : {FreePlay, FreePlayNoteUp, PebblehopFreePlay, CharacterTestV2, FreePlayLandscape}) {
            std::string opened;
            for (auto& song : Catalogue::ins->listAllSong)
                if (song->IsUnlocked(mode)) opened += song->id;
            EXPECT_EQ(opened, c.opened) << c.what << ", " << NameOf(mode);
        }
    }
}

TEST_F(LevelTest, AStoryLeavesOutWeeksThatItHasNoSongsFor) {
    const char* songs = R"({"listSong": [{"id": "a", "weekId": "w1"}, {"id": "b", "weekId": "imported", "isFreePlayOnly": true},
        {"id": "c", "weekId": "w2", "hasNoteUpMode": false}, {"id": "d", "weekId": "w3"}])";
    for (const char* links : {"}", R"(, "weeksRelationships": [{"weekId": "w1", "nextWeeksIdCanUnlock": ["imported"]}]})"}) {
        Start(Join(songs, links));

        struct {
            GameMode story, played;
            const char* weeks;
            int opened;
        } const cases[] = {{StoryMode, StoryMode, "w1w2w3", 2},
                           {StoryModeNoteUp, StoryModeNoteUp, "w1w3", 3},
                           {StoryMode, FreePlay, "w1importedw2w3", 2}}; // a new player's first song

        for (auto& [story, played, weeks, opened] : cases) {
            SCOPED_TRACE(Join(NameOf(story), " in ", NameOf(played), links));
            Settings::DeleteAll();
            level->SetGameMode(played);
            std::string ids;
            for (auto& week : level->weeksInfo) ids += week.weekId;
            EXPECT_EQ(ids, weeks);
            EXPECT_EQ(Weeks::PassWeek(0, story), std::vector{opened});
            Keys::SetWeekUnlocked(story, opened == 2 ? "w2" : "w3", false); // it has come only now
            level->PrepareListSong();
            EXPECT_TRUE(Weeks::IsWeekUnlocked(story, opened));
            EXPECT_FALSE(Weeks::IsWeekUnlocked(story, 1));
        }
        level->object->DestroyNow();
    }
}

TEST_F(LevelTest, ARunKeepsItsScoresUntilANewOneBegins) {
    Start(Catalogue("w1: a b; w2: c"));
    level->StartGame(StoryMode, "a");
    level->AddScore(100, false);
    level->NextSong();
    level->AddScore(30, false); // lost
    level->ReplaySong(30);
    level->AddScore(200, false);
    EXPECT_EQ(level->currentScore, 300);
    level->ContinueGame(StoryMode, "c");
    level->AddScore(50, false);
    EXPECT_EQ(level->currentScore, 350);
    EXPECT_EQ(level->weekScore, 50);
    EXPECT_EQ(Keys::GetHighScore(StoryMode, "week-w1"), 300);
    EXPECT_EQ(level->GetHighScore(1, "c"), 350); // of the whole run

    level->StartGame(FreePlay, "a");
    EXPECT_EQ(level->currentScore, 0);
    level->AddScore(70, false);
    level->ReplaySong(0);
    EXPECT_EQ(level->currentScore, 0);
    EXPECT_EQ(Keys::GetHighScore(FreePlay, "a"), 100);
}

// ---- scores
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
        level->StartGame(mode, "a");
        level->AddScore(9, false);
        for (int other = 0; !NameOf(GameMode(other)).empty(); other++)
            EXPECT_EQ(Settings::GetInt(Join("high_score_", NameOf(GameMode(other)), "_a")), GameMode(other) == storedAs ? 9 : 0)
                << NameOf(mode) << " in " << NameOf(GameMode(other));
    }

    Settings::DeleteAll();
    level->StartGame(FreePlay, "a");
    level->AddScore(5, true);
    EXPECT_EQ(level->currentScore, 5);
    Change(&PlayChoices::isBotPlay, true);
    level->AddScore(6, false);
    CurrentPlay::ins->Choose({});
    level->StartGame(PracticeFreePlay, "a");
    level->AddScore(7, false);
    EXPECT_EQ(level->currentScore, 0);
    for (GameMode mode : {FreePlay, PracticeFreePlay}) EXPECT_EQ(Keys::GetHighScore(mode, "a"), 0);
}

TEST_F(LevelTest, AClearedWeekPaysForItsSongs) {
    Start(
        R"({"listSong": [{"id": "a", "weekId": "w", "numCoinBonusHard": 7}, {"id": "b", "weekId": "w"}, {"id": "c", "weekId": "x"}]})");
    level->StartGame(StoryMode, "b");
    level->AddScore(5, false);
    CurrentPlay::ins->ChooseDifficulty(DifficultMode::hard);
    int coins = Keys::GetPlayerCoin(), pay = 7 + GameConfig::NUM_COIN_BONUS_EACH_SONG_WEEK_CLEAR_HARD;
    EXPECT_EQ(level->ClearWeek(), pay);
    EXPECT_EQ(Keys::GetPlayerCoin(), coins + pay);
    EXPECT_EQ(level->weekScore, 5) << "the feast shows it";
    level->ReplaySong(0);
    level->AddScore(3, false);
    EXPECT_EQ(level->weekScore, 3);
    GameConfig::IS_COIN_SYSTEM_ENABLED = 0;
    EXPECT_EQ(level->ClearWeek(), 0);
}

// ---- lists
TEST_F(LevelTest, AnEventHasItsWeeksToItself) {
    Start(Catalogue("w1: a; w2: b c; w3: d", R"(, "eventDataMasters": [{"eventId": "fair", "startTime": "06/01/2026 11:00:00AM",
        "endTime": "06/02/2026 12:00:00AM", "eventWeeksData": [{"weekId": "w2"}, {"weekId": "w3"}, {"weekId": "w2"}]}])"));
    EXPECT_EQ(Ids(level->listSong), "a");
    EXPECT_EQ(level->weeksInfo.size(), 1u);
    Catalogue::ins->eventService.SelectCurrentEvent("fair");
    level->EnterEventMode();
    EXPECT_EQ(Ids(level->listSong), "b c d b c");
    level->currentWeek = 2;
    level->StartGame(EventMode, "");
    EXPECT_EQ(level->currentSongId, 3);
    level->AddScore(4, false);
    level->NextSong();
    EXPECT_EQ(level->NextSong(), nullptr);
    level->PassEventWeek();
    level->QuitEventMode();
    EXPECT_EQ(level->currentWeek, 0);
    EXPECT_EQ(Keys::GetHighScore(EventMode, "b"), 0);
    EXPECT_EQ(Keys::GetHighScore(EventMode, "fairb"), 4);
    level->EnterEventMode();
    EXPECT_EQ(level->currentWeek, 3);
    Catalogue::ins->eventService.currentEvent->eventWeeksData.pop_back();
    level->EnterEventMode(); // without having left the other
    EXPECT_EQ(Ids(level->listSong), "b c d");
    level->QuitEventMode();

    DateTime::SetClock(DateTime::Parse("2026-06-02 00:00"));
    level->PrepareListSong();
    EXPECT_EQ(Ids(level->listSong), "a b c d");
    EXPECT_EQ(level->weeksInfo.size(), 3u);
}

TEST_F(LevelTest, AnEventThatBeginsMeanwhileTakesItsWeeksOutOfTheStory) {
    Start(Catalogue("w1: a; w2: b; w3: c", R"(, "eventDataMasters": [{"eventId": "fair", "startTime": "06/02/2026 12:00:00AM",
        "eventWeeksData": [{"weekId": "w2"}]}])"));
    Open("Menu");
    auto weeks = [this] {
        std::string ids;
        for (auto& week : level->weeksInfo) {
            EXPECT_FALSE(level->GetWeekSong(week.week).empty()) << week.weekId;
            ids += week.weekId;
        }
        return ids;
    };
    EXPECT_EQ(weeks(), "w1w2w3");
    DateTime::SetClock(DateTime::Parse("2026-06-02 00:00"));
    Open("Game");
    level->SetGameMode(StoryMode);
    EXPECT_EQ(weeks(), "w1w2w3");
    Open("Menu");
    level->SetGameMode(StoryModeNoteUp);
    EXPECT_EQ(weeks(), "w1w3");
}

TEST_F(LevelTest, AStageCanExchangeTheSongsThatFollow) {
    Start(Catalogue("w1: a b; w2: c; w3: d"));

    struct {
        const char *songs, *list;
    } const cases[] = {{"w1:d,nobody,b,a", "d b a c d"},
                       {"w1:d", "b d c d"},
                       {"w2:a,b", "a b a b d"},
                       {"all:c,b", "c b"},
                       {"all:c,d", "b c d"},
                       {"w8:a", "a b c d"},
                       {"w1:nobody", "a b c d"},
                       {"w1", "a b c d"}};

    for (auto& [songs, list] : cases) {
        level->UpdateListSong();
        level->StartGame(StoryMode, "b");
        level->ChangeListSongWeek(songs);
        EXPECT_EQ(Ids(level->listSong), list) << songs;
        EXPECT_EQ(Selected(), "b") << songs;
    }
    level->ChangeListSongWeek("all:b");
    level->needUpdateListSong = true;
    Open("GameResult");
    EXPECT_EQ(Ids(level->listSong), "b");
    Open("Menu");
    EXPECT_EQ(Ids(level->listSong), "a b c d");
}

TEST_F(LevelTest, TheStageOfTheShownWeekIsReadAhead) {
    Write("maps/a.json", "{}");
    Write("maps/c.json", "{}");
    Start(Catalogue("w1: a b; w2: c"));
    level->LoadMapData();
    Step(5);
    level->currentWeek = 1; // the player looks on
    level->LoadMapData();
    Step(8);
    EXPECT_EQ(level->mapPreload, nullptr);
    Step(4);
    auto read = level->mapPreload;
    EXPECT_TRUE(read);
    level->LoadMapData();
    EXPECT_EQ(level->mapPreload, read);
}

TEST_F(LevelTest, WithoutSongsNothingBreaks) {
    Start("{}"); // a game without its catalogue
    EXPECT_EQ(level->GetCurrentSong(), nullptr);
    EXPECT_EQ(level->GetSongByIndex(3), nullptr);
    EXPECT_EQ(level->GetSong("a"), nullptr);
    EXPECT_EQ(level->NextSong(), nullptr);
    EXPECT_EQ(level->GetMaxWeekLocal(), 0);
    errors.clear();
    for (GameMode mode : {StoryMode, EventMode, CharacterTest}) level->StartGame(mode, "a");
    EXPECT_EQ(errors, "Can not find level id a\nCan not find level id a\nCan not find level id a\n");
    EXPECT_THROW(level->AddScore(1, false), NoneError); // which the engine logs
}

TEST_F(LevelTest, EachModeHasItsScene) {
    Start(Catalogue("w: a"));

    struct {
        GameMode mode, challenge;
        const char* scene;
    } const cases[] = {{FreePlay, Food, "Game"},
                       {StoryModeNoteUp, Food, "GameDownToUp"},
                       {Food, FreePlay, "GameFood"},
                       {FreePlayNoteUpLandscape, FreePlay, "GameDownToUpLandscape"},
                       {Challenge, StoryMode, "GameChallenge"},
                       {Challenge, FreePlayNoteUp, "GameChallengeDownToUp"},
                       {Challenge, CharacterTest, "GameChallengeCharacterTest"}};

    for (auto& [mode, challenge, scene] : cases) {
        CurrentPlay::ins->PlayAs(mode);
        Change(&PlayChoices::gameModeChallenge, challenge);
        EXPECT_EQ(CurrentPlay::ins->GetSceneGameName(), scene);
        EXPECT_FALSE(level->CanUpdateListSongInScene(scene));
    }
}
