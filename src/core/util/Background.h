#pragma once
#include "core/util/DelayedCallHost.h"
#include "engine/Time.h"
#include <algorithm>
#include <vector>

// Work for which the player waits, but not for long: after PATIENCE the game goes on, and the work ends in the background.
template <class T> class Background {
public:
    static constexpr double PATIENCE = 5; // real seconds

    explicit Background(RoutineOf<T> work) : running(DelayedCallHost::Instance()->StartRoutine(Keep(std::move(work), result))) {}
    const T& Result() const { return *result; } // T() until the work is done

    static Routine WaitFor(std::vector<Background> all) { // waits until all work is done, or PATIENCE is over
        auto areDone = [all] { return std::ranges::none_of(all, [](auto& work) { return work.running.IsRunning(); }); };
        double end = Time::real + PATIENCE;
        if (!areDone()) co_yield Until([areDone, end] { return areDone() || Time::real >= end; });
    }

private:
    static Routine Keep(RoutineOf<T> work, std::shared_ptr<T> result) { *result = co_await work; }

    std::shared_ptr<T> result = std::make_shared<T>();
    RoutineHandle running;
};
