/*
 * Checks songs from three sides: the files and addresses of a single song, the reading of a whole
 * catalogue, and the lists that the menus make from it. SongData::Parse gives either a catalogue,
 * whose mistakes name the entries left out, or null with an error. The functions of SongLists
 * order, price and filter the songs of such a catalogue. Songs are shared by reference, so a test
 * that changes one through a list changes it for later calls too.
 */
#include "songs/CurrentPlay.h"
#include "songs/LevelTest.h"
#include "songs/SongLists.h"
#include "songs/Weeks.h"
#include <set>

// ---- files
TEST_F(LevelTest, ADifficultyWithoutItsOwnStageSharesTheNormalOne) {
    // Only normal and hell have an address. The entry for hard names none, so it counts like the
    // missing one for easy, and both share the file of normal. A backup address alone is enough
    // for hell to have a file of its own.
    Start(R"({"listSong": [{"id": "s", "isIncludeInBuild": false, "songUrlCollection": {"songUrls": [
        {"difficultMode": "normal", "assetUrl": "n"}, {"difficultMode": "hard"},
        {"difficultMode": "hell", "backupAssetUrl": "h"}]}}]})");
    SongRef song = level->GetSong("s");

    struct {
        DifficultMode difficulty;
        const char *map, *address, *backup, *file;
    } const cases[] = {{DifficultMode::easy, "s-easy", "n", "", "bundles/s"},
                       {DifficultMode::normal, "s", "n", "", "bundles/s"},
                       {DifficultMode::hard, "s-hard", "n", "", "bundles/s"},
                       {DifficultMode::hell, "s-hard", "", "h", "bundles/s-hell"}};

    for (auto& [difficulty, map, address, backup, file] : cases) {
        SCOPED_TRACE(NameOf(difficulty));
        // The names and addresses below take no difficulty as an argument; they follow the one
        // chosen here.
        CurrentPlay::ins->ChooseDifficulty(difficulty);
        EXPECT_EQ(song->GetMapName(), map);
        EXPECT_EQ(song->AssetUrl(), address);
        EXPECT_EQ(song->BackupAssetUrl(), backup);
        EXPECT_EQ(song->GetCachedAssetPath(difficulty), file);
        EXPECT_TRUE(song->NeedToDownloadAsset());
        EXPECT_FALSE(song->IsOnDevice());
        ASSERT_TRUE(Files::Write(file, "map"));
        EXPECT_TRUE(song->IsOnDevice());
        // The file looks like the easy stage of s, but easy shares "bundles/s", so this path can
        // belong to a song with the id "s-easy". Clearing s must not delete files by their
        // beginning.
        ASSERT_TRUE(Files::Write("bundles/s-easy", "of another song"));
        song->ClearCachedAssets();
        EXPECT_FALSE(song->IsOnDevice());
        EXPECT_TRUE(Files::Exists("bundles/s-easy"));
    }
}

TEST_F(LevelTest, APreviewComesFromTheServerThatThePlayerPrefers) {
    Song song;

    struct {
        const char *main, *backup;
        bool isMain;
        const char* found;
    } const cases[] = {{"a.mp3", "b.ogg", true, "a.mp3"},
                       {"a.mp3", "b.ogg", false, "b.ogg"},
                       {"page", "b.ogg", true, "b.ogg"},
                       {"page", "", false, ""}};

    // An address that names no audio file, such as "page", is passed over even if the player
    // prefers its server, so b.ogg is found there.
    for (auto& [main, backup, isMain, found] : cases) {
        song.musicPreviewAssetUrl = main;
        song.musicPreviewAssetBackupUrl = backup;
        Settings::SetInt("is_use_main_server", isMain);
        EXPECT_EQ(song.MusicPreviewAssetUrl(), found);
    }
}

TEST_F(LevelTest, RisingNotesOfASongAreUnlockedInOneModeAlone) {
    Song song;
    song.id = "x";
    EXPECT_FALSE(song.IsSwapCharacterUnlocked());
    song.UnlockSwapCharacter();
    EXPECT_TRUE(song.IsSwapCharacterUnlocked());
    song.UnlockNoteUp(GameMode::FreePlay);
    EXPECT_TRUE(song.IsNoteUpUnlocked(GameMode::FreePlay));
    EXPECT_FALSE(song.IsNoteUpUnlocked(GameMode::FreePlayNoteUp));
    // The key for FreePlay carries no name of a mode. Unlocks are stored under it, so with another
    // key the player would lose them.
    EXPECT_EQ(Settings::GetInt("unlock-note_up-x"), 1);
}

// ---- the catalogue
TEST(SongData, OnlyACatalogueWithSongsIsOne) {
    // A reader that calls itself for each bracket would run out of stack on a million of them, so
    // the depth has to end in an error.
    std::string deep = R"({"listSong": [)" + std::string(1'000'000, '[') + std::string(1'000'000, ']') + "]}";

    // No text has more than one song. A mistake in the only song leaves none, so its reason comes
    // back as the error of the whole catalogue. An unknown member is no mistake. An id or fileId
    // becomes part of a path, so one that leads out of the folder with "../" is refused.
    struct {
        const char *text, *error;
    } const cases[] = {
        {deep.c_str(), "in one another"},
        {R"({"listSong": [{"id": "a", "unlockType": "BY_COIN", "fromALaterVersion": 1}]})", ""},
        {"", "parse error"},
        {"<html>Log in first.</html>", "parse error"},
        {R"({"listSong": [{"id": "a"})", "parse error"},
        {"[]", "expected {"},
        {"{}", "no songs"},
        {R"({"listSong": []})", "no songs"},
        {R"({"listSong": {"id": 5}})", "expected {"},
        {R"({"listSong": [{"id": 5}]})", "expected a text"},
        {R"({"listSong": [{"id": "a", "startTime": "soon"}]})", "expected a number"},
        {R"({"listSong": [{"id": "a", "unlockType": 9}]})", "expected one of"},
        {R"({"listSong": [{"songName": "First"}]})", "First"},
        {R"({"listSong": [{"id": "../gamedata.dat"}]})", "name of a file"},
        {R"({"listSong": [{"id": "a", "fileId": "x/../../y"}]})", "name of a file"},
    };

    for (auto& [text, expected] : cases) {
        std::string error;
        // The first text is two million characters long, so the trace shows only its beginning.
        SCOPED_TRACE(std::string_view(text).substr(0, 100));
        EXPECT_EQ(bool(SongData::Parse(text, error)), expected == std::string_view());
        // An empty text is found in any error, so this line tests only the rows that expect one.
        EXPECT_NE(error.find(expected), std::string::npos) << error;
    }
}

TEST(SongData, AWrongEntryIsLeftOutAndNamed) {
    struct {
        const char *songs, *more, *found, *mistake;
    } const cases[] = {
        {R"({"id": "b", "unlockType": "BY_MOON"})", "", "a c", "BY_MOON"},
        {R"({"id": "b", "isIncludeInBuild": false})", "", "a c", "no address"},
        {R"({"id": "b", "weekId": "w1", "isIncludeInBuild": false, "songAdsUrl": "https://example.com"})", "", "a b c", ""},
        {R"({"id": "a", "songName": "Second"})", "", "a c", "Second"},
        {R"(7)", "", "a c", "7"},
        {R"({"id": "b", "weekId": "w2"})", "", "a b c", "the week \"w1\" returns with \"c\""},
        {R"({"id": "b", "weekId": "w1"})", R"(, "listHotSongsID": [[]])", "a b c", "expected a text"},
        {R"({"id": "b", "weekId": "w1"})",
         R"(, "eventDataMasters": [{"eventId": "fair", "startTime": "soon"}, {"eventId": "e"}])", "a b c", "fair"},
    };

    // The entry stands between a and c, which are both in w1. If b is in w2, it splits that week:
    // all three songs stay, but the return of w1 is noted. A second song with the id a is dropped
    // and the first one stays.
    for (auto& [song, more, found, mistake] : cases) {
        SCOPED_TRACE(Join(song, more));
        std::string error, ids;
        Asset<SongData> data = SongData::Parse(
            Join(R"({"listSong": [{"id": "a", "weekId": "w1"}, )", song, R"(, {"id": "c", "weekId": "w1"}])", more, "}"), error);
        ASSERT_TRUE(data) << error;
        for (auto& one : data->listSong) ids += Join(ids.empty() ? "" : " ", one->id);
        EXPECT_EQ(ids, found);
        ASSERT_EQ(data->mistakes.size(), *mistake ? 1u : 0u);
        if (*mistake) EXPECT_NE(data->mistakes[0].find(mistake), std::string::npos) << data->mistakes[0];
        // Events are left out one by one like songs: "fair" has a wrong time and goes, "e" stays,
        // which makes 1.
        EXPECT_EQ(data->eventDataMasters.size(), mistake == std::string_view("fair") ? 1u : 0u);
    }
}

// ---- lists
class SongListsTest : public LevelTest {
protected:
    // The tests reach the songs by their index: 0 and 1 are a1 and a2, 2 is b1, 3 is c1, 4 is a3,
    // with which week a comes back, and 5 and 6 are d1 and d2.
    void SetUp() override { songs = Parse(Catalogue("a: a1 a2; b: b1; c: c1; a: a3; d: d1 d2"))->listSong; }

    SongList songs;
};

TEST_F(SongListsTest, ModsComeInTheConfiguredOrder) {
    songs[2]->modId = "mod";
    EXPECT_EQ(Ids(SongLists::SortByMods(songs, "")), "a1 a2 b1 c1 a3 d1 d2");
    // A configured name can be a modId or a weekId. Here d brings d1 and d2, and mod brings b1,
    // which b doesn't bring a second time. Songs that no name fits follow in their old order.
    EXPECT_EQ(Ids(SongLists::SortByMods(songs, "d,mod,b")), "d1 d2 b1 a1 a2 c1 a3");

    // The weeks are counted in the order of songs itself, which SortByMods has left as it was.
    SongLists::NumberWeeks(songs);
    std::string weeks;
    for (auto& song : songs) weeks += Join(song->week);
    EXPECT_EQ(weeks, "0012344"); // a week that comes back is another one
}

TEST_F(SongListsTest, EveryFewSongsOneCostsCoins) {
    struct {
        int each, most;
        const char* prices;
    } const cases[] = {{2, 200, "-1 -1 120 -1 180 -1 200"}, {2, 0, "-1 -1 120 -1 180 -1 240"}, {5, 300, "-1 -1 -1 -1 -1 120 -1"}};

    // With 2 free songs before each paid one, the prices fall on the indexes 2, 4 and 6: 120, 180
    // and 240, the last cut to 200 by the limit. A limit of 0 means none.
    for (auto& [each, most, expected] : cases) {
        GameConfig::NUM_SONG_BEFORE_SONG_MUST_UNLOCK_BY_COIN = each;
        GameConfig::MAX_COIN_NEED_TO_UNLOCK_SONG = most;
        songs[0]->unlockType = UnlockType::BY_EVENT;
        SongLists::SetPrices(songs);
        std::string prices;
        for (auto& song : songs) {
            prices += Join(prices.empty() ? "" : " ", song->NumCoinUnlockRuntime);
            // The same songs are priced in every round, so BY_COIN from the last round has to go
            // where a song costs nothing now. The first song is left out because its BY_EVENT must
            // stay.
            if (song != songs[0]) EXPECT_EQ(song->unlockType == UnlockType::BY_COIN, song->NumCoinUnlockRuntime > 0);
        }
        EXPECT_EQ(prices, expected);
        EXPECT_EQ(songs[0]->unlockType, UnlockType::BY_EVENT);
    }
    GameConfig::NUM_SONG_BEFORE_SONG_MUST_UNLOCK_BY_COIN = 1;
    // With the largest int as the increase, adding it up for seven songs would overflow an int.
    // The price must still end at 300, the limit of the last row.
    GameConfig::NUM_COIN_INCREASE_FOR_EACH_SONG_NEED_UNLOCK = 2147483647;
    SongLists::SetPrices(songs);
    EXPECT_EQ(songs.back()->NumCoinUnlockRuntime, 300) << "the most that a song costs";
}

TEST_F(SongListsTest, WithoutCoinsNoSongCostsAny) {
    songs[0]->unlockType = UnlockType::BY_COIN;
    SongLists::SetPrices(songs);
    GameConfig::IS_COIN_SYSTEM_ENABLED = 0; // coins are switched off while the game runs
    // The second call has to undo both the BY_COIN that the first one gave and the one that a1 had
    // before.
    SongLists::SetPrices(songs);
    for (auto& song : songs) EXPECT_EQ(song->unlockType, UnlockType::BY_ADS) << song->id;
}

TEST_F(SongListsTest, EachModeHasTheSongsThatItCanPlay) {
    songs[0]->isFreePlayOnly = true;
    songs[2]->hasNoteUpMode = false;
    songs[3]->hasOpponent = false;
    // The last argument of OfMode, d, holds back the songs of that week. The unlock brings d2 back
    // in FreePlay but not in StoryMode.
    for (GameMode mode : {GameMode::FreePlay, GameMode::StoryMode}) PlayerDataKeys::SetSongUnlocked(mode, "d2", true);

    // a1, for free play only, is missing in FreePlayNoteUp as well as in the story modes. b1 is
    // missing in FreePlayNoteUp and StoryModeNoteUp but not in FreePlayNoteUpLandscape. c1 has no
    // opponent, so TwoBopster can't use it. FreePlayNoteUp lists d1 and d2 although d is held back
    // elsewhere.
    struct {
        GameMode mode;
        const char* songs;
    } const cases[] = {{GameMode::FreePlay, "a1 a2 b1 c1 a3 d2"},    {GameMode::StoryMode, "a2 b1 c1 a3"},
                       {GameMode::StoryModeNoteUp, "a2 c1 a3"},      {GameMode::TwoBopster, "a1 a2 b1 a3"},
                       {GameMode::FreePlayNoteUp, "a2 c1 a3 d1 d2"}, {GameMode::FreePlayNoteUpLandscape, "a1 a2 b1 c1 a3"}};

    for (auto& [mode, expected] : cases) EXPECT_EQ(Ids(SongLists::OfMode(songs, mode, {"d"})), expected) << NameOf(mode);
}

TEST_F(SongListsTest, RecommendsOthersAndNoneTwice) {
    songs[1]->createdDate = "2026-05-01";
    songs[5]->createdDate = "05/02/2026";
    songs[6]->createdDate = "one day";
    // Both ways to write a date compare alike, so d1 is a day newer than a2. The text of d2 is no
    // date, so it counts like a missing one, and a1 takes the third place as the first such song
    // in the list.
    EXPECT_EQ(Ids(SongLists::Newest(songs, 3)), "d1 a2 a1");

    // Only the beginning is fixed: d2, which is passed in, then a2 and a3 from the week of a1. The
    // order of the other three is left open, so the call is repeated. The song a1 itself must not
    // appear, which leaves 6 of 7.
    for (int i = 0; i < 20; i++) {
        SongList found = SongLists::Recommend(songs, *songs[0], songs[6], {"a1", "c1"});
        EXPECT_TRUE(Ids(found).starts_with("d2 a2 a3")) << Ids(found);
        EXPECT_EQ(found.size(), songs.size() - 1);
        EXPECT_EQ(std::set(found.begin(), found.end()).size(), found.size());
    }
}

TEST_F(SongListsTest, AWeekIsCalledAfterItsOpponentNotAfterTheTutorial) {
    // SetUp only parses a catalogue, so the level and its weeks exist only after this call.
    Start(
        R"({"listSong": [{"id": "tutorial", "weekId": "w", "singer": "Owl"}, {"id": "pack_a", "weekId": "w", "singer": "Badger"},
        {"id": "b", "weekId": "x", "singer": "Heron", "modId": "m", "modName": "Mod"}, {"id": "c", "weekId": "y", "modId": "m"},
        {"id": "d", "weekId": "z", "modId": "m"}]})");
    std::string weeks;
    for (auto& week : level->weeksInfo) weeks += Join(week.week, week.weekName, ",", week.modId, ",", week.modName, " ");
    // The first week has no modId, so the part of "pack_a" before the underscore serves as one,
    // and the singer stands in for the missing modName.
    EXPECT_EQ(weeks, "0Badger,pack,Badger 1Heron,m,Mod 2,m, 3,m, ");
    EXPECT_TRUE(Weeks::IsWeekUnlocked(GameMode::StoryMode, 1)); // a mod of three weeks is open from its first one on
    EXPECT_FALSE(Weeks::IsWeekUnlocked(GameMode::StoryMode, 2));
    GameConfig::MIN_WEEK_IN_MOD_TO_UNLOCK_FIRST_WEEK = 4;
    // The mod m has the weeks 1 to 3. That is fewer than the 4 now needed, so its first week is
    // locked too.
    EXPECT_FALSE(Weeks::IsWeekUnlocked(GameMode::StoryMode, 1));
}
