/*
 * Drives running numbers and countdowns step by step and compares what their label shows. Both
 * take a callback for the end, which may start the next run, and a countdown also tells the
 * seconds left. Running numbers are mostly stepped by 0.05 seconds, so 2 seconds are 40 steps.
 */
#include "core/ui/NumberRunning.h"
#include "core/ui/TimeCountDown.h"
#include "engine/EngineTest.h"
#include "engine/Time.h"
#include "engine/draw/Text.h"

class CounterTest : public EngineTest {
protected:
    template <class T> T* Make(const std::string& fields) {
        SceneObject* made = Spawn(Join(R"({ "Text": {}, ")", TypeName<T>(), R"(": )", fields, " }"));
        label = made->Get<Text>();
        return made->Get<T>();
    }

    int StepsUntil(const bool& isOver) {
        int steps = 0;
        while (!isOver && steps < 1000) Step(1, 0.05), steps++;
        return steps;
    }

    Text* label = nullptr;
};

TEST_F(CounterTest, ANumberRunsToItsTargetAndSlowsDownOnce) {
    auto* counter = Make<NumberRunning>(R"({ "prefix": "+", "suffix": "%", "isSlowDownAtEnd": true, "slowDownOffset": 10 })");
    bool isOver = false;
    int calls = 0;
    auto done = [&] { isOver = true, calls++; };
    counter->startRun(0, 87, 2, done);
    // 0.1 of 2 seconds is a twentieth of the way: 87 / 20 = 4.35, shown as 4.
    Step(2, 0.05);
    EXPECT_EQ(label->text, "+4%");
    // The 2 are the steps made above. Slowed, the run takes at least 44 steps instead of 40; the
    // next one takes about 40 again.
    int slow = StepsUntil(isOver) + 2;
    EXPECT_EQ(label->text, "+87%");
    EXPECT_GE(slow, 44);

    isOver = false;
    counter->startRun(87, 0, 2, done);
    EXPECT_NEAR(StepsUntil(isOver), 40, 1);
    EXPECT_EQ(label->text, "+0%");
    counter->isDotFormat = true;
    counter->startRun(12345, 12345, 0, done);
    EXPECT_EQ(calls, 3) << "a number that is at its target has nothing to wait for";
    Step(3);
    EXPECT_EQ(label->text, "+12,345%");
    EXPECT_EQ(calls, 3);
}

TEST_F(CounterTest, ANumberMayStartTheNextWhenItArrives) {
    auto* counter = Make<NumberRunning>("{}");
    // The first run ends inside its own callback and must leave the new one alone: 50 to 60 in 100
    // seconds is still at 50.
    counter->startRun(0, 1, 0.1f, [&] { counter->startRun(50, 60, 100); });
    Step(5);
    EXPECT_EQ(label->text, "50");
}

TEST_F(CounterTest, ACountdownRunsInRealTimeAndCanBeStartedAgainFromItsEnd) {
    Write("TextTranslator.json", R"({ "Go in ": { "en": "Go in " } })");
    auto* countdown = Make<TimeCountDown>(R"({ "prefixTxt": "Go in ", "endTxt": "" })");
    Time::scale = 0;
    std::string told;
    countdown->StartRun(
        3, [&] { told += "end ", countdown->StartRun(70); }, [&](int left) { told += Join(left, " "); });
    EXPECT_EQ(label->text, "Go in 3");
    Step(11);
    EXPECT_EQ(label->text, "Go in 2");
    Step(22);
    // The starting 3 isn't told, and 0 is told before the end.
    EXPECT_EQ(told, "2 1 0 end ");
    EXPECT_EQ(label->text, "Go in 70");
    countdown->isTimeFormat = true;
    Step(11);
    EXPECT_EQ(label->text, "Go in 1m 9sec");
    // 100 seconds with 69 left stop at 0 and show no negative time.
    Step(1, 100); // a long halt
    EXPECT_EQ(label->text, "Go in 0sec");
    countdown->StartRun(1, [&] { told += "never"; });
    countdown->Stop();
    Step(30);
    EXPECT_EQ(told, "2 1 0 end ");
    EXPECT_EQ(errors, "");
}

TEST_F(CounterTest, ContentCanStartACountdown) {
    // A "time" in the template is enough, without StartRun; 2.5 shows as 2, not 3.
    Make<TimeCountDown>(R"({ "time": 2.5 })");
    Step();
    EXPECT_EQ(label->text, "2");
}
