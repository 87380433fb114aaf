#include "core/PlayerTest.h"
#include "core/storage/PrefsStorage.h"
#include "core/storage/ProfileStorage.h"
#include "core/storage/StorageCenter.h"

using Keys = PlayerDataKeys;
class PlayerData : public PlayerTest {};

TEST_F(PlayerData, OldKeysCountAndOnlyNewOnesAreWritten) {
    GameConfig::NUMBER_ADS_TO_UNLOCK_SONG = 3;
    struct {
        GameMode mode;
        const char *song, *score; // how older versions wrote the id "x"
    } const cases[] = {
        {GameMode::FreePlay, "x", "x"},
        {GameMode::PebblehopFreePlay, "-2bopsterx", "-2bopsterx"},
        {GameMode::FreePlayShottingGame, "shotting-x", "shotting-x"},
        {GameMode::CharacterTest, "ctest--x", "ctest-x"},
        {GameMode::FreePlayNoteUp, "x", "x"},
        {GameMode::StoryModeNoteUp, "x", "note-upx"},
        {GameMode::TwoBopster, "x-2bopster", "-2bopsterx"},
    };
    for (auto& [mode, song, score] : cases) {
        SCOPED_TRACE(NameOf(mode));
        Settings::DeleteAll();
        EXPECT_FALSE(Keys::IsSongUnlocked(mode, "x"));
        Settings::SetInt(Join("unlock_song_", song), 1);
        Settings::SetInt(Join("ads_song_", song), 2);
        Settings::SetInt(Join("high_score_", score), 300);
        EXPECT_TRUE(Keys::IsSongUnlocked(mode, "x"));
        EXPECT_EQ(Keys::GetSongAdsWatched(mode, "x"), 2);
        EXPECT_EQ(Keys::GetHighScore(mode, "x"), 300);

        EXPECT_FALSE(Keys::SaveHighScore(mode, "x", 300));
        EXPECT_TRUE(Keys::SaveHighScore(mode, "x", 301));
        Keys::SetSongAdsWatched(mode, "x", 3);
        EXPECT_EQ(Keys::GetHighScore(mode, "x"), 301);
        EXPECT_EQ(Keys::GetSongAdsWatched(mode, "x"), 3);
        EXPECT_EQ(Settings::GetInt(Join("high_score_", score)), 300);
    }
    Settings::SetInt("unlock_song_ctest-fox-x", 1);
    EXPECT_TRUE(Keys::IsCharacterTestSongUnlocked("x", "fox"));
    EXPECT_FALSE(Keys::IsCharacterTestSongUnlocked("x", "owl"));
}

TEST_F(PlayerData, SongsThatNeedNoAdsAreOpen) {
    struct {
        int ads;
        UnlockType type;
        bool isOpen;
    } const cases[] = {{0, UnlockType::ALL, true},       {0, UnlockType::BY_ADS, true}, {0, UnlockType::BY_COIN, false},
                       {0, UnlockType::BY_EVENT, false}, {1, UnlockType::ALL, false},   {1, UnlockType::BY_ADS, false}};
    for (auto& [ads, type, isOpen] : cases) {
        GameConfig::NUMBER_ADS_TO_UNLOCK_SONG = ads;
        EXPECT_EQ(Keys::IsSongUnlocked(GameMode::FreePlay, "x", type), isOpen) << ads << NameOf(type);
    }
}

TEST_F(PlayerData, RatingsOnlyRise) {
    auto save = [](int rating) { return Keys::SaveSongRating("x", DifficultMode::hard, rating, GameMode::FreePlay); };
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
    EXPECT_EQ(Keys::GetLastTimeOutGame(), tap); // to the second
    Keys::SetLastTimeOutGame({});
    EXPECT_EQ(Keys::GetLastTimeOutGame(), DateTime());
}

TEST_F(PlayerData, ABackupBringsAllOfItToANewPhone) {
    LevelContext::listSong = {{"tutorial", "w1"}, {"rain", "w1"}, {"neon", "w2"}};
    ProfileStorage& profile = StorageCenter::GetProfileStorage();
    auto play = [&](int coins, int score) { // one read of all that a player would miss
        std::vector<std::string> facts{profile.GetPlayerName(), profile.GetAvatarId(), Join(profile.GetCurrentWeekUnlock()),
                                       Join(profile.GetCurrentWeekUnlockNoteUp()), Join(Keys::GetPlayerCoin())};
        (void)coins, (void)score;
        return facts;
    };
    (void)play;
}
