#include "core/PlayerTest.h"

class KeysTest : public PlayerTest {};

TEST_F(KeysTest, RemembersTheLastUnlockedSongs) {
    struct {
        int most;
        std::string before, after;
    } const cases[] = {{2, "", "c"}, {2, "a", "a,c"}, {2, "a,b", "b,c"}, {2, "x,a,b", "a,b,c"}, {0, "", "c"}};
    for (auto& [most, before, after] : cases) {
        GameConfig::NUMBER_SONG_LAST_UNLOCK = most;
        PlayerDataKeys::setListLastSongsUnlock(before);
        PlayerDataKeys::setLastSongsUnlock("c");
        EXPECT_EQ(Settings::GetText("last_songs_unlock"), after);
    }
    EXPECT_EQ(PlayerDataKeys::getListSongsExtra(), std::vector<std::string>());
    PlayerDataKeys::addSongExtra("a");
    PlayerDataKeys::addSongExtra("b");
    EXPECT_EQ(Settings::GetText("list_song_extra_id"), "a,b");
    EXPECT_EQ(Settings::GetInt("recent_add_new_songs"), 1);
}

TEST_F(KeysTest, KeepsPurchasesUntilTheyAreReported) {
    Settings::SetText("log_buy_coin_data", "[{\"pack_id\": "); // can't be read
    PlayerDataKeys::logBuyCoin({.pack_id = "small", .transaction_id = "t1", .coin_add = 100, .player_coin = 150});
    PlayerDataKeys::logBuyCoin({.pack_id = "big", .transaction_id = "t2", .coin_add = 900, .player_coin = 1050});
    EXPECT_EQ(Settings::GetText("log_buy_coin_data"),
              R"([{"pack_id":"small","coin_add":100,"player_coin":150,"transaction_id":"t1"},)"
              R"({"pack_id":"big","coin_add":900,"player_coin":1050,"transaction_id":"t2"}])");
    EXPECT_EQ(PlayerDataKeys::getLogBuyCoinData()[1].pack_id, "big");
    PlayerDataKeys::clearLogBuyCoinData();
    EXPECT_TRUE(PlayerDataKeys::getLogBuyCoinData().empty());
}
