/*
 * Drives the song list, the weeks and the current play through orders of events in which they
 * could lose each other. A short text such as "w1: a b; w2: c" becomes a catalogue, from which the
 * level builds listSong and weeksInfo for the mode in use; series then starts a play, scores it
 * and moves on. Catalogues, configuration and the clock may change at any moment, but while a song
 * is on the list stays put, and the menu brings it up to date. Weeks are counted from zero, and
 * their numbers shift with the order, while their ids don't.
 */
#include "progression/events/EventController.h"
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
    // The new catalogue and the new configuration arrive while the song is played, and again while
    // its result is shown. Neither may change what was chosen.
    for (const char* scene : {"Game", "GameResult"}) {
        SCOPED_TRACE(scene);
        Settings::DeleteAll();
        Open("Menu");
        level->PrepareListSong(Parse(Catalogue("w1: a b; w2: c d")));
        CurrentPlay::ins->ChooseDifficulty(DifficultMode::hard);
        series->StartGame(StoryMode, "c");
        Open(scene);
        // Song c is still there but has moved from first to second in its week, so a score that
        // went by position would reach the wrong song.
        level->PrepareListSong(Parse(Catalogue("w3: e f; w2: d c; w1: b")));
        Configure({{"LMODIS", "w2"}, {"DGDMODE", "0"}});
        EXPECT_EQ(Selected(), "c");
        EXPECT_EQ(CurrentPlay::ins->gameDifficultMode(), DifficultMode::hard);
        series->AddScore(500, false);
        EXPECT_EQ(Keys::GetHighScore(FreePlay, "c"), 500);
        EXPECT_EQ(Keys::GetHighScore(StoryMode, "week-w2"), 500);

        Open("Menu");
        // The catalogue's own order is e f, d c, b. The configuration puts w2 first, and the other
        // weeks keep their order behind it.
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
    // Arrives after the player has chosen, so the difficulty stays hard.
    Configure({{"DGDMODE", "1"}});
    EXPECT_EQ(CurrentPlay::ins->gameDifficultMode(), DifficultMode::hard);
}

TEST_F(LevelTest, LocksFollowTheWeeksThroughEveryOrder) {
    Start(Catalogue("w1: a; w2: b; w3: c"));
    Open("Menu");
    level->currentWeek = 1;
    Weeks::UnlockWeek(1, StoryMode);
    // The ids of the open weeks, in the order of the list.
    auto open = [this] {
        std::string ids;
        for (auto& week : level->weeksInfo)
            if (Weeks::IsWeekUnlocked(StoryMode, week.week)) ids += week.weekId;
        return ids;
    };
    EXPECT_EQ(open(), "w1w2");
    // Weeks that aren't named follow behind, so the order is w3, w2, w1. Locks go by id: w1 and w2
    // stay open at their new places, and the current week is still w2, whose number happens to be
    // 1 again.
    Configure({{"LMODIS", "w3,w2"}});
    EXPECT_EQ(open(), "w3w2w1"); // the first week is always open
    EXPECT_EQ(level->GetWeekIdByWeek(level->currentWeek), "w2");
    series->StartGame(StoryMode, "b");
    EXPECT_EQ(series->NextSong()->id, "a") << "the story follows the new order, too";

    // Without a sorted list the catalogue's own order counts. w3 is gone, and the new week is open
    // because it comes first.
    GameConfig::LIST_MOD_ID_SORTED.clear();
    level->PrepareListSong(Parse(Catalogue("new: n; w2: b; w1: a")));
    EXPECT_EQ(open(), "neww2w1");
    // Opening a week in one mode leaves it closed in another, and a number beyond the last week
    // counts as closed instead of failing.
    EXPECT_FALSE(Weeks::IsWeekUnlocked(StoryModeNoteUp, 1));
    EXPECT_FALSE(Weeks::IsWeekUnlocked(StoryMode, 7));
}

// ---- the song list, and game modes in which its songs are played
TEST_F(LevelTest, HoweverASongIsPlayedThePlayerStaysInItsList) {
    Start(R"({"listSong": [{"id": "a", "weekId": "w1"}, {"id": "b", "weekId": "w2", "isFreePlayOnly": true},
        {"id": "c", "weekId": "w3"}]})");
    for (GameMode way : {FreePlayNoteUp, PracticeFreePlay}) {
        SCOPED_TRACE(NameOf(way));
        series->StartGame(way, "b");
        Open("Game");
        EXPECT_EQ(Join(Selected(), " ", NameOf(CurrentPlay::ins->gameMode())), Join("b ", NameOf(way)));
        // The mode of the play and the mode of the list are separate: the song is played in
        // another way while the list remains that of free play.
        EXPECT_EQ(LevelController::ins->listMode(), FreePlay);
        EXPECT_EQ(Ids(level->listSong), "a b c");
        Open("Menu");
        EXPECT_EQ(CurrentPlay::ins->gameMode(), FreePlay);
    }
    level->SetGameMode(StoryMode);
    series->StartGame(StoryMode, "b"); // the story doesn't offer this song
    Open("Game");
    EXPECT_EQ(Selected(), "b");
    Open("Menu");
    // The song was played without ever joining the story's list, which still lacks it.
    EXPECT_EQ(Ids(level->listSong), "a c");
    EXPECT_EQ(errors, "");
}

TEST_F(LevelTest, ATouchedSongIsPlayedAlsoWhenANewCatalogueLacksIt) {
    for (GameMode mode : {FreePlay, StoryMode}) {
        SCOPED_TRACE(NameOf(mode));
        // Only the first round starts the level. The second one works on the same objects, so the
        // next line puts the full catalogue back.
        if (!level) Start(Catalogue("w1: a b; w2: c; w3: d"));
        level->PrepareListSong(Parse(Catalogue("w1: a b; w2: c; w3: d")));
        level->SetGameMode(mode);
        // The song is fetched before the catalogue changes and handed to StartGame, since its id
        // can no longer be found in the new list.
        SongRef touched = level->GetSong("c");
        level->PrepareListSong(Parse(Catalogue("w1: a; w4: e; w3: d")));
        series->StartGame(mode, "c", false, touched);
        EXPECT_EQ(Selected(), "c");
        EXPECT_FALSE(series->IsClearWeek()) << "the song's week is gone, so it can't be cleared";
        series->NextSong();
        // Going on from a song whose week is gone must not open a week by its number.
        EXPECT_FALSE(Weeks::IsWeekUnlocked(StoryMode, 2));
    }
    EXPECT_EQ(errors, "");
}

// ---- the story
TEST_F(LevelTest, ASongThatAStoryHasBroughtIsOpenInEveryMode) {
    Start(Catalogue("w1: a b extra; w2: c"));
    // Songs that cost coins are closed at first, so each one found open below was opened by a
    // story.
    for (auto& song : Catalogue::ins->listAllSong) song->unlockType = UnlockType::BY_COIN;
    level->GetSong("extra")->isFreePlayOnly = true; // no story has this song

    // Each case names only what differs from an ordinary play of the story; the rest comes from
    // the defaults. With w1 cleared before, "ab" is expected: "extra" belongs to w1 but not to its
    // story, and c is merely played in free play.
    struct {
        const char* what;
        GameMode mode = StoryMode;
        const char* song; // the song that is played
        bool isTry = false, isOn = true;
        const char *cleared = "", *opened = "";
    } const cases[] = {
        {.what = "the first one of a week", .song = "a", .opened = "a"},
        {.what = "with rising notes", .mode = StoryModeNoteUp, .song = "b", .opened = "b"},
        {.what = "as a try", .song = "b", .isTry = true},
        {.what = "elsewhere", .mode = FreePlay, .song = "b"},
        {.what = "by an older version of the game", .mode = FreePlay, .song = "c", .cleared = "w1", .opened = "ab"},
        {.what = "where stories open nothing", .song = "c", .isOn = false, .cleared = "w1"}};

    for (auto& c : cases) {
        Settings::DeleteAll();
        GameConfig::CAN_UNLOCK_SONG_WHEN_PLAY_STORY_MODE = c.isOn;
        // Written after the wipe, which would otherwise remove it, and before the play starts.
        if (*c.cleared) Keys::SetWeekCompleted(StoryMode, c.cleared, true);
        series->StartGame(c.mode, c.song, c.isTry);
        // The same songs are expected in all five modes, as a song is opened for every mode at
        // once, unlike a week.
        for (GameMode mode : {FreePlay, FreePlayNoteUp, PebblehopFreePlay, CharacterTestV2, FreePlayLandscape}) {
            std::string opened;
            for (auto& song : Catalogue::ins->listAllSong)
                if (song->IsUnlocked(mode)) opened += song->id;
            EXPECT_EQ(opened, c.opened) << c.what << ", " << NameOf(mode);
        }
    }
}

TEST_F(LevelTest, AStoryLeavesOutWeeksThatItHasNoSongsFor) {
    // The text lacks its closing brace, which each of the links below supplies. The second link
    // even points from w1 to the week that the story leaves out.
    const char* songs = R"({"listSong": [{"id": "a", "weekId": "w1"}, {"id": "b", "weekId": "imported", "isFreePlayOnly": true},
        {"id": "c", "weekId": "w2", "hasNoteUpMode": false}, {"id": "d", "weekId": "w3"}])";
    for (const char* links : {"}", R"(, "weeksRelationships": [{"weekId": "w1", "nextWeeksIdCanUnlock": ["imported"]}]})"}) {
        Start(Join(songs, links));

        // Numbers count every week of the catalogue, also those a story passes over: w1 is 0,
        // imported 1, w2 2 and w3 3. With rising notes w2 drops out as well, so passing week 0
        // opens 3.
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
            Keys::SetWeekUnlocked(story, opened == 2 ? "w2" : "w3", false); // as if the week had come to the catalogue only now
            // Preparing the list has to open the week again from the story's progress, but without
            // opening week 1, which has no song for it.
            level->PrepareListSong();
            EXPECT_TRUE(Weeks::IsWeekUnlocked(story, opened));
            EXPECT_FALSE(Weeks::IsWeekUnlocked(story, 1));
        }
        // Each round starts a level of its own, so the old one has to go at once.
        level->object->DestroyNow();
    }
}

// ---- lists
TEST_F(LevelTest, AnEventHasItsWeeksToItself) {
    Start(Catalogue("w1: a; w2: b c; w3: d", R"(, "eventDataMasters": [{"eventId": "fair", "startTime": "06/01/2026 11:00:00AM",
        "endTime": "06/02/2026 12:00:00AM", "eventWeeksData": [{"weekId": "w2"}, {"weekId": "w3"}, {"weekId": "w2"}]}])"));
    EXPECT_EQ(Ids(level->listSong), "a");
    EXPECT_EQ(level->weeksInfo.size(), 1u);
    Catalogue::ins->eventService.SelectCurrentEvent("fair");
    EventController::EnterEventMode();
    // The event names w2 twice, so its songs appear twice and the event has three weeks.
    EXPECT_EQ(Ids(level->listSong), "b c d b c");
    // The third week starts behind b c d, so an empty song id selects index 3, the second b. After
    // it comes c, and then the event has no next song.
    level->currentWeek = 2;
    series->StartGame(EventMode, "");
    EXPECT_EQ(level->currentSongId, 3);
    series->AddScore(4, false);
    series->NextSong();
    EXPECT_EQ(series->NextSong(), nullptr);
    series->PassEventWeek();
    EventController::QuitEventMode();
    EXPECT_EQ(level->currentWeek, 0);
    EXPECT_EQ(Keys::GetHighScore(EventMode, "b"), 0);
    // The score of an event is kept under the event's id followed by the song's, apart from the
    // song's other scores.
    EXPECT_EQ(Keys::GetHighScore(EventMode, "fairb"), 4);
    EventController::EnterEventMode();
    // One past the last index, 2, as all three weeks have been passed.
    EXPECT_EQ(level->currentWeek, 3);
    Catalogue::ins->eventService.currentEvent->eventWeeksData.pop_back();
    EventController::EnterEventMode(); // the event is entered again without having been left
    EXPECT_EQ(Ids(level->listSong), "b c d");
    EventController::QuitEventMode();

    // The very moment of the event's end. It no longer counts as running, so its weeks return to
    // the ordinary list.
    DateTime::SetClock(DateTime::Parse("2026-06-02 00:00"));
    level->PrepareListSong();
    EXPECT_EQ(Ids(level->listSong), "a b c d");
    EXPECT_EQ(level->weeksInfo.size(), 3u);
}

TEST_F(LevelTest, AnEventThatBeginsMeanwhileTakesItsWeeksOutOfTheStory) {
    Start(Catalogue("w1: a; w2: b; w3: c", R"(, "eventDataMasters": [{"eventId": "fair", "startTime": "06/02/2026 12:00:00AM",
        "eventWeeksData": [{"weekId": "w2"}]}])"));
    Open("Menu");
    // Also checks that each listed week has songs, since weeks and songs must be updated together.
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
    // The event has begun, but setting a mode during the game doesn't rebuild the weeks. In the
    // menu, the change of mode further down does.
    level->SetGameMode(StoryMode);
    EXPECT_EQ(weeks(), "w1w2w3");
    Open("Menu");
    level->SetGameMode(StoryModeNoteUp);
    EXPECT_EQ(weeks(), "w1w3");
}

TEST_F(LevelTest, AStageCanExchangeTheSongsThatFollow) {
    Start(Catalogue("w1: a b; w2: c; w3: d"));

    // A text names a week, or "all", and the songs to put there. Unknown songs are skipped. If the
    // song being played isn't among the new ones it is put before them, so "w1:d" gives b d. An
    // unknown week, a week left with no known song, or a text without a colon changes nothing.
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
        // Undoes the exchange of the case before, so each one starts from a b c d.
        level->UpdateListSong();
        series->StartGame(StoryMode, "b");
        level->ChangeListSongWeek(songs);
        EXPECT_EQ(Ids(level->listSong), list) << songs;
        EXPECT_EQ(Selected(), "b") << songs;
    }
    level->ChangeListSongWeek("all:b");
    // Even with an update waiting, the result scene keeps the exchanged list; the menu restores
    // the full one.
    level->needUpdateListSong = true;
    Open("GameResult");
    EXPECT_EQ(Ids(level->listSong), "b");
    Open("Menu");
    EXPECT_EQ(Ids(level->listSong), "a b c d");
}

TEST_F(LevelTest, WithoutSongsNothingBreaks) {
    Start("{}"); // a game without its catalogue
    EXPECT_EQ(level->GetCurrentSong(), nullptr);
    EXPECT_EQ(level->GetSongByIndex(3), nullptr);
    EXPECT_EQ(level->GetSong("a"), nullptr);
    EXPECT_EQ(series->NextSong(), nullptr);
    EXPECT_EQ(level->GetMaxWeekLocal(), 0);
    // Drops what the calls above may have logged, so that exactly one message for each of the
    // three starts remains.
    errors.clear();
    for (GameMode mode : {StoryMode, EventMode, CharacterTest}) series->StartGame(mode, "a");
    EXPECT_EQ(errors, "Can not find level id a\nCan not find level id a\nCan not find level id a\n");
    EXPECT_THROW(series->AddScore(1, false), NoneError); // the engine logs such an error and goes on
}

TEST_F(LevelTest, EachModeHasItsScene) {
    Start(Catalogue("w: a"));

    // The second mode matters only when the first is Challenge: Food with FreePlay gives
    // "GameFood", while Challenge with FreePlayNoteUp gives "GameChallengeDownToUp".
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
        CurrentPlay::ins->ChooseMode(mode);
        Change(&PlayChoices::gameModeChallenge, challenge);
        EXPECT_EQ(CurrentPlay::ins->GetSceneGameName(), scene);
        EXPECT_FALSE(level->CanUpdateListSongInScene(scene));
    }
}
