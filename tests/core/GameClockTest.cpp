/*
 * The game's clock is moved by a stored offset while the device's clock stands still, so times can
 * be compared exactly; the debug log hangs on the same switch.
 */
#include "core/GameClock.h"
#include "core/GameLog.h"
#include "core/PlayerTest.h"

class GameClockTest : public PlayerTest {};

TEST_F(GameClockTest, MovesOnlyInDebugMode) {
    DateTime now = DateTime::Now(), target = now.Plus(-3600);
    GameClock::SetDebugNow(now.Plus(500));
    GameClock::SetDebugNow(target); // takes the place of the one before
    // The offset is counted from the real time in steps of 100 ns: -3600 s * 10,000,000 =
    // -36000000000. The 500 s set before don't add to it.
    EXPECT_EQ(Settings::GetText("debug-offset-time"), "-36000000000");
    EXPECT_EQ(GameClock::GetNow(), now);
    PlayerDataKeys::isDebugMode = true;
    EXPECT_EQ(GameClock::GetNow(), target);
    // Nothing, words and a number too large for 64 bits all count as no offset.
    for (const char* text : {"", "one hour", "99999999999999999999"}) {
        Settings::SetText("debug-offset-time", text);
        EXPECT_EQ(GameClock::GetNow(), now) << text;
    }
    GameClock::SetDebugNow(target);
    GameClock::ClearDebugOffset();
    EXPECT_EQ(GameClock::GetNow(), now);
}

TEST_F(GameClockTest, TheDebugLogSpeaksOnlyInDebugMode) {
    for (bool isOn : {false, true}) {
        PlayerDataKeys::isDebugMode = isOn;
        GameLog::Log();
        GameLog::LogError("lane ", 3);
    }
    EXPECT_EQ(log, "[DEBUG] \nerror: [DEBUG] lane 3\n");
}
