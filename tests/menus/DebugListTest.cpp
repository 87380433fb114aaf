/*
 * Types commands into the debug console and checks what they do to the player's data and the
 * game's clock. The fixture starts a catalogue of four weeks with one song each, then creates
 * DebugList and steps once before a command is run.
 */
#include "menus/testers/DebugList.h"
#include "battle/GameController.h"
#include "core/GameClock.h"
#include "engine/debug/Console.h"
#include "songs/LevelTest.h"
#include "songs/Weeks.h"

class DebugListTest : public LevelTest {
protected:
    DebugListTest() {
        Start(Catalogue("w0: a; w1: b; w2: c; w3: d"));
        DebugList::Instance();
        Step();
    }
};

TEST_F(DebugListTest, CommandsChangeWhatThePlayerHas) {
    // Opens the weeks up to and including 2, so week 3 stays shut; the note-up story is not
    // touched.
    EXPECT_TRUE(Console::Run("uw 2"));
    for (int week : {0, 1, 2, 3}) EXPECT_EQ(Weeks::IsWeekUnlocked(GameMode::StoryMode, week), week < 3) << week;
    EXPECT_TRUE(PlayerDataKeys::IsWeekCompleted(GameMode::StoryMode, "w2"));
    EXPECT_FALSE(Weeks::IsWeekUnlocked(GameMode::StoryModeNoteUp, 1));
    Console::Run("un -1");
    EXPECT_FALSE(Weeks::IsWeekUnlocked(GameMode::StoryModeNoteUp, 1));
    Console::Run("dsc 7");
    EXPECT_EQ(PlayerDataKeys::GetPlayerCoin(), 7);
    Console::Run("duac 4");
    Console::Run("duac 11");
    EXPECT_TRUE(PlayerDataKeys::IsCharacterUnlocked("MAP-", "d"));
    EXPECT_FALSE(PlayerDataKeys::IsCharacterUnlocked("SONG-", "d"));
    Console::Run("kc 0");
    EXPECT_TRUE(Hits::notDie);
    Console::Run("kc -1");
    EXPECT_FALSE(Hits::notDie);
}

TEST_F(DebugListTest, TheClockMovesToATimeInItsExactForm) {
    PlayerDataKeys::isDebugMode = true;
    Console::Run("dct 31/12/2026 21:00:00");
    EXPECT_EQ(GameClock::GetNow().Format("yyyy-MM-dd HH:mm"), "2026-12-31 21:00");
    // Neither command may move the clock: read day first, the one has a month 31, and the other
    // lacks its time.
    Console::Run("dct 12/31/2026 21:00:00");
    Console::Run("dct 01/12/2026");
    EXPECT_EQ(GameClock::GetNow().Format("yyyy-MM-dd HH:mm"), "2026-12-31 21:00");
    Console::Run("drt");
    EXPECT_EQ(GameClock::GetNow(), DateTime::Now());
}
