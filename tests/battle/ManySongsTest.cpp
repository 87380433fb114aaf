/*
 * Plays the whole catalogue at every difficulty, once with the bot and once with nobody; the
 * DISABLED_ prefix makes GoogleTest skip it by default.
 */
#include "battle/SongTest.h"
#include "songs/Catalogue.h"

// Takes a while: ./test --songs
class DISABLED_ManySongs : public SongTest {};

TEST_F(DISABLED_ManySongs, EachSongIsWonByPerfectFingersAndLostWithoutAny) {
    for (const SongRef& song : Catalogue::ins->listAllSong)
        for (const char* difficulty : {"easy", "normal", "hard", "hell"}) {
            SCOPED_TRACE(Join(song->id, ", ", difficulty));
            Open(Bot(), difficulty, 0, 0, song->id);
            Play();
            EXPECT_EQ(Counts(), Join(GameController::THIS->Score().perfectCount, " 0 0 0 0"));
            // Without this, a song with no notes would pass the count above.
            EXPECT_GT(GameController::THIS->Score().perfectCount, 20);
            EXPECT_GT(GameController::THIS->GetHealth(), 0.98f);
            Open(Nobody, difficulty, 0, 0, song->id);
            Play();
            EXPECT_EQ(GameController::THIS->gameState, GameController::GAME_OVER) << Counts();
        }
}
