/*
 * Checks the comma-separated list of last unlocked songs: a new id joins at the end, the oldest
 * drop off the front, and a limit of 0 still keeps the newest.
 */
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
}
