/*
 * Gives the delivery tests fresh files and settings, a local server, and a way to wait for a
 * routine's result.
 */
#pragma once
#include "MakeZip.h"
#include "core/util/DelayedCallHost.h"
#include "engine/EngineTest.h"
#include "engine/data/Settings.h"
#include "net/ContentServer.h"

// A new player, a content server, and routines that run to their end.
class DeliveryTest : public EngineTest {
protected:
    DeliveryTest() {
        Files::Open(folder / "files");
        Settings::Open(folder / "settings");
    }
    // Steps frames until the routine ends. It must end with a value: the result is taken without a
    // check.
    template <class T> T Await(RoutineOf<T> routine) {
        std::optional<T> result;
        auto keep = [](RoutineOf<T> awaited, std::optional<T>* kept) -> Routine { *kept = co_await awaited; };
        RoutineHandle running = DelayedCallHost::Instance()->StartRoutine(keep(std::move(routine), &result));
        while (running.IsRunning()) Step(1, 0.02);
        return std::move(*result);
    }
    ContentServer server;
};
