#include "engine/EngineTest.h"
#include "engine/Time.h"
#include "engine/Worker.h"

namespace {
std::string log;

void Say(const std::string& what) { log += what + " "; }
std::string Said() { return std::exchange(log, {}); }

struct Scoped {
    ~Scoped() { Say("released"); }
};

class Runner : public Component {
public:
    Ref<SceneObject> none;
    bool flag = false;

    void Describe(Fields& fields) override { fields(FIELD(none)); }

    void Update() override { Say("update"); }

    RoutineOf<std::string> Inner(std::string text) {
        Say("inner");
        if (text != "quick") co_yield NextFrame();
        co_return text + "!";
    }

    Routine Outer() {
        Scoped scoped;
        Say(co_await Inner("quick"));
        Say(co_await Inner("slow"));
        co_yield Until([this] { return flag; });
        Say("end");
    }

    Routine Waits(std::vector<Wait> waits) {
        for (auto& wait : waits) {
            co_yield wait;
            Say(Join(int(std::round(Time::real * 10))));
        }
    }

    Routine Fails() {
        try {
            co_await Breaks();
        } catch (const NoneError&) {
            Say("caught");
        }
        co_await Breaks();
        Say("never");
    }

    Routine Breaks() {
        co_yield NextFrame();
        none->SetActive(true);
    }

    Routine EndsItself() {
        Scoped scoped;
        object->DestroyNow();
        Say("last words");
        co_yield NextFrame();
        Say("never");
    }
};

COMPONENT(Runner, Component);

class RoutineTest : public EngineTest {
protected:
    Runner* runner = Spawn(R"({"name": "r", "Runner": {}})")->Get<Runner>();

    RoutineTest() { Said(); }
};
} // namespace

TEST_F(RoutineTest, RunsAtOnceToItsFirstWaitAndAwaitsOthers) {
    RoutineHandle handle = runner->StartRoutine(runner->Outer());
    EXPECT_EQ(Said(), "inner quick! inner ");
    Step();
    EXPECT_EQ(Said(), "update slow! ");
    runner->flag = true;
    EXPECT_TRUE(handle.IsRunning());
    Step();
    EXPECT_EQ(Said(), "update end released ");
    EXPECT_FALSE(handle.IsRunning());
}

TEST_F(RoutineTest, WaitsFollowTheirClocks) { // frames of 0.1 s, at half speed from the first on
    Time::scale = 0.5f;
    runner->StartRoutine(
        runner->Waits({Seconds(0.2), RealSeconds(0.2), NextFrame(), Seconds(0), NextFixedStep(), NextFixedStep(), EndOfFrame()}));
    Step(12);
    Time::scale = 1;
    std::string told;
    for (double at : {4, 6, 7, 8, 9, 9, 9}) told += Join(int(at), " ");
    std::string said = Said();
    for (std::size_t i; (i = said.find("update ")) != std::string::npos;) said.erase(i, 7);
    EXPECT_EQ(said, told);
}

TEST_F(RoutineTest, EndsWithItsHostWhateverItDoes) {
    runner->StartRoutine(runner->Outer());
    runner->object->SetActive(false);
    EXPECT_EQ(Said(), "inner quick! inner released ");
    runner->StartRoutine(runner->Outer()); // not while it is inactive
    EXPECT_EQ(Said(), "");
    EXPECT_NE(errors.find("can't run"), std::string::npos);
    runner->object->SetActive(true);
    RoutineHandle handle = runner->StartRoutine(runner->Outer());
    handle.Stop();
    EXPECT_EQ(Said(), "inner quick! inner released ");
    runner->StartRoutine(runner->EndsItself());
    EXPECT_EQ(Said(), "last words released ");
    Step(2);
    EXPECT_EQ(Said(), "");
}

TEST_F(RoutineTest, ErrorsReachWhoeverAwaitsAndThenTheLog) {
    runner->StartRoutine(runner->Fails());
    Step(3);
    EXPECT_EQ(Said(), "update caught update update ");
    EXPECT_NE(errors.find("r: Runner, in a routine: a reference to a SceneObject is none; none isn't set"), std::string::npos)
        << errors;
}

TEST_F(RoutineTest, WaitsForJobsAndRoutines) {
    auto other = runner->StartRoutine(runner->Waits({Seconds(0.3)}));
    auto job = Worker::Run([] { Say("worked"); });
    runner->StartRoutine(runner->Waits({Wait(job), Wait(other)}));
    Step(5);
    std::string said = Said();
    EXPECT_LT(said.find("worked"), said.find("update"));
    EXPECT_NE(said.find("update 3 3 "), std::string::npos) << said;
}

TEST_F(RoutineTest, JobsAreDoneFromTheNextFrameOn) {
    auto job = Worker::Run([] {});
    Worker::Finish();
    EXPECT_FALSE(job->IsDone()) << "how fast a thread is mustn't be seen in a simulated run";
    Step();
    EXPECT_TRUE(job->IsDone());
}
