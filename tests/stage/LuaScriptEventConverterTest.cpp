/*
 * Gives short Lua scripts to LuaScriptEventConverter::Convert and compares the events that come
 * back as text. Events writes out whole events, while Moments puts one call below a condition and
 * keeps just the times, so that a table can pair conditions with moments. The later tests cover
 * the start of the song and a script whose ranges are far too long to be written out in full.
 */
#include "stage/events/LuaScriptEventConverter.h"
#include "engine/Log.h"
#include <algorithm>
#include <gtest/gtest.h>

// An event a line: when|tag|name|values.
static std::string Events(std::string_view script) {
    std::string text;
    for (const NoteEventData& event : LuaScriptEventConverter::Convert(script)) {
        // These three fields are the same for each event of a script, so its moment lies in
        // curBeat or curStep alone.
        EXPECT_TRUE(event.id == -1 && event.mustHitSection && event.startTime == -1);
        text += event.curBeat >= 0 ? Join("beat ", event.curBeat) : Join("step ", event.curStep);
        text +=
            Join('|', event.tag, '|', event.eventName, '|', event.eventData1, '|', event.eventData2, '|', event.eventData3, '\n');
    }
    return text;
}

// The moments of one line below a condition.
static std::string Moments(const std::string& condition) {
    std::string text;
    // The larger of curBeat and curStep is the one in use, as the other must stay below it: a beat
    // of 4 gives "b4 ".
    for (const NoteEventData& event : LuaScriptEventConverter::Convert(condition + "\n\tgo()\nend"))
        text += Join(event.curBeat >= 0 ? "b" : "s", std::max(event.curBeat, event.curStep), " ");
    return text;
}

TEST(LuaScriptEventConverterTest, ConditionsSayWhenAnEventComes) {
    // A single step becomes its beat by whole division, 66 / 4 = 16 and 400 / 4 = 100, but a range
    // of steps stays in steps. Repeated moments come once, a range needs both ends and is cut at
    // 0, and a number too large to read drops only its own comparison. Of two nested conditions
    // the inner one counts.
    const std::pair<const char*, const char*> cases[] = {
        {"if curBeat == 4 or curBeat==8 or curBeat == 4 then", "b4 b8 "},
        {"elseif curStep == 66 then", "b16 "},
        {"if curBeat >= 8 and curBeat < 12 then", "b8 b9 b10 b11 "},
        {"if curBeat > 8 and curBeat <= 12 then", "b9 b10 b11 b12 "},
        {"if  curStep >= 5 and  curStep <= 6 then", "s5 s6 "},
        {"if curStep >= -3 and curStep < 2 then", "s0 s1 "},
        {"if curBeat == -1 then", ""},
        {"if curStep % 16 == 0 then", ""},
        {"if curBeat == 7 and isOver then", ""},
        {"if curBeat > 5 then", ""},
        {"if curBeat > x and curBeat < 5 then", ""},
        {"if curBeat == 99999999999999999999 or curBeat == 3", "b3 "},
        {"if curStep == 99999999999999999999 then", ""},
        {"if curBeat == 1 then\nif curStep == 400 then", "b100 "},
        {"if isReady then", ""},
    };
    for (auto& [condition, moments] : cases) EXPECT_EQ(Moments(condition), moments) << condition;
}

TEST(LuaScriptEventConverterTest, EachCallIsAnEventAndSomeAreKnownToTheBattle) {
    // The second text holds the events that come before the one for the call itself. An empty text
    // leaves just the call, and nullptr means that the line gives no event.
    const std::pair<const char*, const char*> cases[] = {
        {"setTextString('lyrics', \"Hey\")", "makeLuaText-lyrics- Hey|Lyric|lyrics| Hey|\n"},
        {"makeLuaText('sung','Hey','red')", "makeLuaText-Hey|Lyric|sung|Hey|red\n"},
        {"makeLuaText('box','Hey')", "makeLuaText-Hey|Lyric||Hey|\n"},
        {"cameraShake('game', 0.1, 0.5)", "Screen Shake- 0.1- 0.5|Screen Shake| 0.1| 0.5|\n"},
        {"cameraShake('game', 0.1)", ""},
        {"doTweenZoom('a', 'camGame', 1.2, 1)", "doTweenZoom- camGame- 1.2|Set Cam Zoom| 1.2| 1|\n"
                                                "doTweenZoom('a', 'camGame', 1.2, 1)|doTweenZoom| camGame| 1.2| 1\n"},
        {"doTweenZoom('a', 'camHUD', 1.2, 1)", "doTweenZoom('a', 'camHUD', 1.2, 1)|doTweenZoom| camHUD| 1.2| 1\n"},
        {"triggerEvent('Lyric', 'Hey', 'FF0000')",
         "makeLuaText- Hey- FF0000|Lyric| Hey| FF0000|\ntriggerEvent('Lyric', 'Hey', 'FF0000')|Lyric| Hey| FF0000|\n"},
        {"triggerEvent('Change Character', 'dad', 'heron')",
         "Change Character- dad- heron|Change Character|dad|heron|\n"
         "triggerEvent('Change Character', 'dad', 'heron')|Change Character| dad| heron|\n"},
        {"triggerEvent('Lights')", "triggerEvent('Lights')|Lights|||\n"},
        {"close)(", nullptr},
        {"local x = 5", nullptr},
    };
    for (auto& [line, known] : cases) {
        std::string text = Events(Join("if curBeat == 2 then\n  ", line, "  \r\nend")), expected;
        // Each known text must end with a newline: without one, find gives npos, npos + 1 wraps to
        // 0, and rest would never get shorter.
        for (std::string_view rest = known ? known : ""; !rest.empty(); rest.remove_prefix(rest.find('\n') + 1))
            expected += Join("beat 2|", rest.substr(0, rest.find('\n') + 1));
        EXPECT_TRUE(text.starts_with(expected)) << line << "\n" << text;
        // The one line more is the event of the call itself, which the table leaves out: for
        // setTextString 1 known line makes 2.
        EXPECT_EQ(std::ranges::count(text, '\n'), std::ranges::count(expected, '\n') + (known != nullptr)) << line << "\n"
                                                                                                           << text;
    }
}

TEST(LuaScriptEventConverterTest, TheStartOfTheSongComesOnce) {
    const std::string start = "function onSongStart()\n  show('a  b')\nend\nhide()\n";
    EXPECT_EQ(Events(start), "");
    EXPECT_EQ(Events(start + "if curBeat == 1 then\n go()"), "step 0|show('a  b')|show|a  b||\nbeat 1|go()|go|||\n");
    // The start of the song is not repeated for the second condition. It stands right before the
    // events of the first one, and those of the later condition come ahead of both.
    EXPECT_EQ(Events(start + "if curBeat == 1 then\n go()\nif curStep > 8 and curStep < 10 then\n  go()"),
              "step 9|go()|go|||\nstep 0|show('a  b')|show|a  b||\nbeat 1|go()|go|||\n");
}

TEST(LuaScriptEventConverterTest, AGreedyScriptIsCutOff) {
    std::string script;
    for (int i = 0; i < 3000; i++)
        script += "if curBeat >= 0 and curBeat <= 2000000000 then\n a(" + std::string(1000, ' ') + ")\n";
    int warnings = 0;
    Log::Listen([&](Log::Level level, std::string_view) { warnings += level == Log::WARNING; });
    // Written out in full, the script would make 3000 times 2,000,000,001 events, each with an
    // argument of 1000 spaces.
    EXPECT_LT(LuaScriptEventConverter::Convert(script).size(), 100'000);
    // The listener holds a reference to the local warnings, so it has to go before the test
    // returns.
    Log::Listen(nullptr);
    EXPECT_EQ(warnings, 1);
}
