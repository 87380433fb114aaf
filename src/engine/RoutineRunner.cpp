#include "engine/RoutineRunner.h"
#include "engine/Lifecycle.h"
#include "engine/Time.h"

using Coroutine = std::coroutine_handle<RoutinePromise>;

// ---- the started routines
namespace {
struct Running {
    Coroutine outer; // the routine that was started
    Coroutine inner; // the routine that is at work: `outer`, or the innermost one that `outer` awaits
    Ref<Component> host;
    double due = 0;              // time at which a wait for seconds is over, on the clock of that wait
    std::uint32_t number = 0;    // counts all routines ever started
    std::uint32_t lastFrame = 0; // frame in which the routine last went on
    bool isExecuting = false;    // its code is running now, so that the routine can't be destroyed yet
    bool isStopped = false;
};

std::vector<std::unique_ptr<Running>> places; // never shrinks
std::vector<std::uint32_t> freePlaces;        // indices in `places` that new routines can take
std::vector<std::uint32_t> order;             // indices in `places` of the running routines, the oldest first
std::uint32_t startedCount = 0;

// Destroying the outer routine destroys those that it awaits, which live in its frame.
void End(Running& running) {
    running.isStopped = true;
    if (running.isExecuting || !running.outer) return;
    running.outer.destroy();
    running.outer = {};
}

void Complain(Running& running, const std::exception_ptr& error) {
    if (!running.host) return;
    Guarded(running.host.Get(), "in a routine", [&] { std::rethrow_exception(error); });
}

// Runs a routine to its next wait or its end. One that it awaits starts at once, and once that has ended, the routine goes on.
void Advance(Running& running) {
    running.isExecuting = true;
    running.lastFrame = Time::frame;
    while (!running.isStopped) {
        running.inner.resume();
        if (Coroutine child = running.inner.promise().child) {
            running.inner.promise().child = {};
            running.inner = child;
            continue;
        }
        if (!running.inner.done()) {
            const Wait& wait = running.inner.promise().wait;
            running.due = wait.seconds + (wait.kind == Wait::REAL_SECONDS ? Time::real : Time::game);
            break;
        }
        if (running.inner == running.outer) {
            running.isStopped = true;
            if (running.outer.promise().error) Complain(running, running.outer.promise().error);
        } else
            running.inner = running.inner.promise().parent;
    }
    running.isExecuting = false;
    if (running.isStopped) End(running);
}

bool IsDue(const Running& running, Wait::Kind moment) {
    const Wait& wait = running.inner.promise().wait;
    if (moment != Wait::FRAME) return wait.kind == moment;
    switch (wait.kind) {
    case Wait::FRAME: return running.lastFrame != Time::frame;
    case Wait::SECONDS: return running.lastFrame != Time::frame && Time::game >= running.due - 1e-9;
    case Wait::REAL_SECONDS: return running.lastFrame != Time::frame && Time::real >= running.due - 1e-9;
    case Wait::UNTIL: return running.lastFrame != Time::frame && wait.condition();
    default: return false;
    }
}

Running* Get(RoutineHandle handle) {
    Running* running = handle.place < places.size() ? places[handle.place].get() : nullptr;
    return running && running->number == handle.number && !running->isStopped ? running : nullptr;
}
} // namespace

RoutineHandle RoutineRunner::Start(Component* host, Routine routine) {
    std::uint32_t place = std::uint32_t(places.size());
    if (freePlaces.empty())
        places.push_back(std::make_unique<Running>());
    else {
        place = freePlaces.back();
        freePlaces.pop_back();
    }
    Running& running = *places[place];
    running = Running{};
    running.outer = running.inner = routine.Release();
    running.host = host;
    running.number = ++startedCount;
    if (!running.outer) running.isStopped = true;
    order.push_back(place);
    RoutineHandle handle{place, running.number};
    if (running.outer) Advance(running);
    return handle;
}

void RoutineRunner::Step(Wait::Kind moment) {
    for (std::size_t i = 0, count = order.size(); i < count; i++) {
        Running& running = *places[order[i]];
        if (running.isStopped || running.isExecuting) continue;
        bool isDue = false;
        try {
            isDue = IsDue(running, moment);
        } catch (...) { // the condition uses something that is gone
            Complain(running, std::current_exception());
            End(running);
        }
        if (isDue) Advance(running);
    }
    std::erase_if(order, [](std::uint32_t place) {
        Running& running = *places[place];
        if (!running.isStopped || running.isExecuting) return false;
        freePlaces.push_back(place);
        return true;
    });
}

void RoutineRunner::StopAll(const Component* host) {
    for (std::size_t i = 0; i < order.size(); i++)
        if (Running& running = *places[order[i]]; !running.isStopped && running.host == host) End(running);
}

bool RoutineHandle::IsRunning() const { return Get(*this) != nullptr; }

void RoutineHandle::Stop() {
    if (Running* running = Get(*this)) End(*running);
}
