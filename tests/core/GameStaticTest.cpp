/*
 * Lists that live in the settings as text are changed and read back: ids of songs joined by
 * commas, and purchases as a JSON array. The checks look at the stored text itself, so a change of
 * format shows here.
 */
#include "core/GameStatic.h"
#include "core/PlayerTest.h"

class GameStaticTest : public PlayerTest {};

TEST_F(GameStaticTest, RemembersTheLastUnlockedSongs) {
    // A full list loses its oldest entry, at the front, for the new one at the end. Just one goes
    // even if the list is over the limit, so "x,a,b" with a limit of 2 still keeps three. With a
    // limit of 0 the new song is stored all the same.
    struct {
        int most;
        std::string before, after;
    } const cases[] = {{2, "", "c"}, {2, "a", "a,c"}, {2, "a,b", "b,c"}, {2, "x,a,b", "a,b,c"}, {0, "", "c"}};
    for (auto& [most, before, after] : cases) {
        GameConfig::NUMBER_SONG_LAST_UNLOCK = most;
        GameStatic::setListLastSongsUnlock(before);
        GameStatic::setLastSongsUnlock("c");
        EXPECT_EQ(Settings::GetText("last_songs_unlock"), after);
    }
    // Without stored text the list is empty, not a list of one empty id.
    EXPECT_EQ(GameStatic::getListSongsExtra(), std::vector<std::string>());
    GameStatic::addSongExtra("a");
    GameStatic::addSongExtra("b");
    EXPECT_EQ(Settings::GetText("list_song_extra_id"), "a,b");
    // Still 1 after two songs: a mark that there are new ones, not their number.
    EXPECT_EQ(Settings::GetInt("recent_add_new_songs"), 1);
}

TEST_F(GameStaticTest, KeepsPurchasesUntilTheyAreReported) {
    // Unreadable text must not stop a purchase from being kept; the list starts afresh.
    Settings::SetText("log_buy_coin_data", "[{\"pack_id\": "); // can't be read
    GameStatic::logBuyCoin({.pack_id = "small", .transaction_id = "t1", .coin_add = 100, .player_coin = 150});
    GameStatic::logBuyCoin({.pack_id = "big", .transaction_id = "t2", .coin_add = 900, .player_coin = 1050});
    EXPECT_EQ(Settings::GetText("log_buy_coin_data"),
              R"([{"pack_id":"small","coin_add":100,"player_coin":150,"transaction_id":"t1"},)"
              R"({"pack_id":"big","coin_add":900,"player_coin":1050,"transaction_id":"t2"}])");
    EXPECT_EQ(GameStatic::getLogBuyCoinData()[1].pack_id, "big");
    GameStatic::clearLogBuyCoinData();
    EXPECT_TRUE(GameStatic::getLogBuyCoinData().empty());
}
