/*
 * Checks how progress is stored, read back and carried to another phone. The tests write raw
 * values through Settings, as older versions and other devices left them, and read them through
 * Keys, or save through Keys and look at the raw keys. For a backup, progress becomes BackupData
 * entries that go through JSON and are applied to an empty store. GameConfig and LevelContext are
 * shared globals that change the answers, so tests set them before they ask.
 */
#include "core/PlayerTest.h"
#include "core/storage/BackupData.h"
#include "core/storage/ProfileStorage.h"
#include "engine/data/Json.h"

using Keys = PlayerDataKeys;

class PlayerData : public PlayerTest {};

// An update that spells one of these differently loses what players have.
TEST_F(PlayerData, OldKeysCountAndOnlyNewOnesAreWritten) {
    GameConfig::NUMBER_ADS_TO_UNLOCK_SONG = 3;
    // The old CharacterTest key has the tried singer between its dashes, so an empty one gives
    // "ctest--x".
    LevelContext::triedSinger.clear();

    struct {
        std::string name, oldSong, oldScore; // how older versions wrote the id "x"
    } const modes[] = {
        {"FreePlay", "x", "x"},
        {"StoryMode", "x", "x"},
        {"EventMode", "x", "x"},
        {"Challenge", "x", "x"},
        {"PebblehopFreePlay", "-2bopsterx", "-2bopsterx"},
        {"FreePlayShottingGame", "shotting-x", "shotting-x"},
        {"CharacterTest", "ctest--x", "ctest-x"},
        {"FreePlayNoteUp", "x", "x"},
        {"StoryModeNoteUp", "x", "note-upx"},
        {"TwoBopster", "x-2bopster", "-2bopsterx"},
        {"Food", "x", "x"},
        {"CharacterTestV2", "x", "x"},
        {"FreePlayLandscape", "x", "x"},
        {"FreePlayNoteUpLandscape", "x", "x"},
        {"PracticeFreePlay", "x", "x"},
    };

    // The row number is turned into the GameMode, so the rows must keep the order of the enum.
    for (int i = 0; i < int(std::size(modes)); i++) {
        auto& [name, oldSong, oldScore] = modes[i];
        SCOPED_TRACE(name);
        GameMode mode = GameMode(i);
        // Many modes share the old key "x". Without this, what FreePlay left behind would already
        // open the song in StoryMode.
        Settings::DeleteAll();
        EXPECT_FALSE(Keys::IsSongUnlocked(mode, "x"));
        Settings::SetInt("unlock_song_" + oldSong, 1);
        Settings::SetInt("ads_song_" + oldSong, 2);
        Settings::SetInt("high_score_" + oldScore, 300);
        EXPECT_TRUE(Keys::IsSongUnlocked(mode, "x"));
        EXPECT_EQ(Keys::GetSongAdsWatched(mode, "x"), 2);
        EXPECT_EQ(Keys::GetHighScore(mode, "x"), 300);

        // The 300 under the old key is the record to beat: an equal score is refused, and 301 goes
        // under the new key. From then on the new key answers, while the old one still holds 300.
        EXPECT_FALSE(Keys::SaveHighScore(mode, "x", 300));
        EXPECT_TRUE(Keys::SaveHighScore(mode, "x", 301));
        Keys::SetSongAdsWatched(mode, "x", 3);
        Keys::SetSongUnlocked(mode, "x", true);
        Keys::SaveSongRating("x", DifficultMode::hell, 4, mode);
        EXPECT_EQ(Keys::GetHighScore(mode, "x"), 301);
        EXPECT_EQ(Settings::GetInt("high_score_" + oldScore), 300);
        EXPECT_EQ(Settings::GetInt("high_score_" + name + "_x"), 301);
        EXPECT_EQ(Settings::GetInt("ads_song_" + name + "_x"), 3);
        EXPECT_EQ(Settings::GetInt("unlock_song_" + name + "_x"), 1);
        EXPECT_EQ(Settings::GetInt("Rating_" + name + "_x_hell"), 4);
    }
    Settings::SetInt("unlock_song_ctest-fox-x", 1);
    for (const char* singer : {"owl", "fox"}) {
        LevelContext::triedSinger = singer;
        EXPECT_EQ(Keys::IsSongUnlocked(GameMode::CharacterTest, "x"), singer == std::string("fox"));
    }
}

TEST_F(PlayerData, SongsThatNeedNoAdsAreOpen) {
    struct {
        int ads;
        UnlockType type;
        bool isOpen;
    } const cases[] = {{0, UnlockType::ALL, true},       {0, UnlockType::BY_ADS, true}, {0, UnlockType::BY_COIN, false},
                       {0, UnlockType::BY_EVENT, false}, {1, UnlockType::ALL, false},   {1, UnlockType::BY_ADS, false}};

    // Nothing is stored here, so the answer comes from the limit and the type alone: 0 ads open a
    // song for ALL and BY_ADS, but not for BY_COIN or BY_EVENT.
    for (auto& [ads, type, isOpen] : cases) {
        GameConfig::NUMBER_ADS_TO_UNLOCK_SONG = ads;
        EXPECT_EQ(Keys::IsSongUnlocked(GameMode::FreePlay, "x", type), isOpen) << ads << NameOf(type);
    }
}

TEST_F(PlayerData, RatingsOnlyRise) {
    auto save = [](int rating) { return Keys::SaveSongRating("x", DifficultMode::hard, rating, GameMode::FreePlay); };
    // A first rating counts as a rise even when it is 0. After 4, a second 4 and a 2 are refused
    // and 4 stays.
    EXPECT_TRUE(save(0));
    EXPECT_TRUE(save(4));
    EXPECT_FALSE(save(4));
    EXPECT_FALSE(save(2));
    EXPECT_EQ(Keys::GetSongRating("x", DifficultMode::hard, GameMode::FreePlay), 4);
    EXPECT_EQ(Keys::GetSongRating("x", DifficultMode::easy, GameMode::FreePlay), 0);
}

// As if the phone had been given another language, or the file another owner.
TEST_F(PlayerData, UnreadableValuesReadAsNotThere) {
    for (const char* text : {"", "1.6.2026 12:00:00", "6/1/2026 12:00:00 PM", "2026年6月1日", "01/06/26", "soon"}) {
        Settings::SetText("last-time-login", text);
        EXPECT_EQ(Keys::GetLastLoginTime(), DateTime()) << text;
    }
    Settings::SetText("PlayerCoin", "many");
    Settings::SetInt("country_code", 49);
    Settings::SetText("debug-offset-time", "one hour");
    EXPECT_EQ(Keys::GetPlayerCoin(), GameConfig::DEFAULT_PLAYER_COIN);
    EXPECT_EQ(Keys::GetCountryCode(), "");
    EXPECT_EQ(Keys::GetDebugOffsetTime(), 0);

    DateTime tap = DateTime::Now().Plus(7);
    Keys::SetLastTimeOutGame(tap);
    EXPECT_EQ(Keys::GetLastTimeOutGame(), tap); // exact to the second
    Keys::SetLastTimeOutGame({});
    EXPECT_EQ(Keys::GetLastTimeOutGame(), DateTime());
}

// Collects progress as one list of texts, labelled but for the player's name and avatar, so that a
// failed comparison shows what differs. It leaves LevelContext::eventId at "winter-", and what a
// caller reads or saves next runs under that event.
static std::vector<std::string> Progress() {
    std::vector<std::string> all{ProfileStorage::GetPlayerName(), ProfileStorage::GetAvatarId(),
                                 Join("coins ", Keys::GetPlayerCoin())};
    for (std::string event : {"", "winter-"}) {
        LevelContext::eventId = event;
        all.push_back(Join(event, "week ", ProfileStorage::GetCurrentWeekUnlock()));
        for (GameMode mode : {GameMode::StoryMode, GameMode::TwoBopster, GameMode::StoryModeNoteUp})
            for (std::string item : {"mode-story", "week-w1", "week-w2", "rain", "dawn"})
                all.push_back(Join(event, NameOf(mode), item, Keys::GetHighScore(mode, event + item)));
    }
    for (const char* song : {"rain", "dawn"}) all.push_back(Join(song, Keys::IsSongUnlocked(GameMode::Food, song)));
    for (const char* week : {"w1", "w2"})
        all.push_back(Join(week, Keys::IsWeekUnlocked(GameMode::StoryMode, week), Keys::IsWeekCompleted(GameMode::Food, week)));
    return all;
}

TEST_F(PlayerData, ABackupMovesAllProgressToANewPhone) {
    GameConfig::NUMBER_ADS_TO_UNLOCK_SONG = 3;
    LevelContext::listSong = {{"rain", "w1"}, {"neon", "w1"}, {"dawn", "w2"}};
    std::vector<std::string> fresh = Progress();
    ProfileStorage::SetPlayerName("Zoë, \"the fox\"");
    ProfileStorage::SetAvatarId("owl");
    Keys::SetPlayerCoin(-50);
    // Counting up keeps the stored numbers distinct, so that swapped entries show: without an
    // event the week gets 1000, the scores 1001 to 1010 and the old note-up scores 1011 to 1015;
    // "winter-" goes on from 1016.
    int points = 1000;
    for (std::string event : {"", "winter-"}) {
        LevelContext::eventId = event;
        ProfileStorage::SetCurrentWeekUnlock(points++);
        for (GameMode mode : {GameMode::StoryMode, GameMode::TwoBopster})
            for (std::string item : {"mode-story", "week-w1", "week-w2", "rain", "dawn"})
                Keys::SaveHighScore(mode, event + item, points++);
        for (std::string item : {"mode-story", "week-w1", "week-w2", "rain", "dawn"}) // scores as an older version stored them
            Settings::SetInt("high_score_note-up" + event + item, points++);
    }
    for (const char* song : {"rain", "dawn"}) Keys::SetSongUnlocked(GameMode::Food, song, true);
    for (const char* week : {"w1", "w2"}) {
        Keys::SetWeekUnlocked(GameMode::StoryMode, week, true);
        Keys::SetWeekCompleted(GameMode::Food, week, true);
    }
    std::vector<std::string> played = Progress();
    // A value that is the same before and after would prove nothing about the backup, so a line
    // that the setup leaves unchanged stops the test here.
    for (std::size_t i = 0; i < played.size(); i++) ASSERT_NE(played[i], fresh[i]);

    std::vector<BackupData> sent = BackupData::All(), received;
    // Deleting by the entries shows that they cover the old spellings too; a key they missed would
    // still show in Progress().
    for (auto& entry : sent) entry.DeleteFromSettings();
    EXPECT_EQ(Progress(), fresh) << "no progress stays on the old phone";

    Settings::Open(folder / "new phone");
    ASSERT_TRUE(FromJson(ToJson(sent), received));
    for (auto& entry : received) entry.Apply();
    EXPECT_EQ(Progress(), played);
}

TEST_F(PlayerData, ARestoreTakesWhatOtherDevicesWrote) {
    std::vector<BackupData> received;
    // Either decimal mark makes a float: "0,5" gives 0.5. The entry without a typeCode is kept as
    // text, so the comma of "2,5" stays.
    ASSERT_TRUE(FromJson(R"([{"data": "0,5", "key": "NOTE-Color-R-comma", "typeCode": 13},
                             {"data": "-2.5e-1", "key": "NOTE-Color-R-point", "typeCode": 13},
                             {"data": "many", "key": "high_score_word", "typeCode": 9},
                             {"data": "7", "key": "high_score_long", "typeCode": 11},
                             {"data": "2,5", "key": "PlayerNameKey"}])",
                         received));
    for (auto& entry : received) entry.Apply();
    EXPECT_EQ(Settings::GetFloat("NOTE-Color-R-comma"), 0.5f);
    EXPECT_EQ(Settings::GetFloat("NOTE-Color-R-point"), -0.25f);
    // With a fallback of 1, a result of 0 shows that "many" was stored as 0 and not left out.
    EXPECT_EQ(Settings::GetInt("high_score_word", 1), 0);
    EXPECT_EQ(Settings::GetInt("high_score_long"), 7);
    EXPECT_EQ(Settings::GetText("PlayerNameKey"), "2,5");
}
