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
void End(Running& r) {
    r.isStopped = true;
    if (r.isExecuting || !r.outer) return;
    r.outer.destroy();
    r.outer = {};
}

void Complain(Running& r, const std::exception_ptr& error) {
    if (!r.host) return;
    Guarded(r.host.Get(), "in a routine", [&] { std::rethrow_exception(error); });
}

// Runs a routine to its next wait or its end. One that it awaits starts at once, and once that has ended, the routine goes on.
void Advance(Running& r) {
    r.isExecuting = true;
    r.lastFrame = Time::frame;
    while (!r.isStopped) {
        r.inner.resume();
        if (Coroutine child = r.inner.promise().child) {
            r.inner.promise().child = {};
            r.inner = child;
            continue;
        }
        if (!r.inner.done()) {
            const Wait& wait = r.inner.promise().wait;
            r.due = wait.seconds + (wait.kind == Wait::REAL_SECONDS ? Time::real : Time::game);
            break;
        }
        if (r.inner == r.outer) {
            r.isStopped = true;
            if (r.outer.promise().error) Complain(r, r.outer.promise().error);
        } else
            r.inner = r.inner.promise().parent;
    }
    r.isExecuting = false;
    if (r.isStopped) End(r);
}

bool IsDue(const Running& r, Wait::Kind moment) {
    const Wait& wait = r.inner.promise().wait;
    if (moment != Wait::FRAME) return wait.kind == moment;
    switch (wait.kind) {
    case Wait::FRAME: return r.lastFrame != Time::frame;
    case Wait::SECONDS: return r.lastFrame != Time::frame && Time::game >= r.due - 1e-9;
    case Wait::REAL_SECONDS: return r.lastFrame != Time::frame && Time::real >= r.due - 1e-9;
    case Wait::UNTIL: return r.lastFrame != Time::frame && wait.condition();
    default: return false;
    }
}

Running* Get(RoutineHandle handle) {
    Running* r = handle.place < places.size() ? places[handle.place].get() : nullptr;
    return r && r->number == handle.number && !r->isStopped ? r : nullptr;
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
    Running& r = *places[place];
    r = Running{};
    r.outer = r.inner = routine.Release();
    r.host = host;
    r.number = ++startedCount;
    if (!r.outer) r.isStopped = true;
    order.push_back(place);
    RoutineHandle handle{place, r.number};
    if (r.outer) Advance(r);
    return handle;
}

void RoutineRunner::Step(Wait::Kind moment) {
    for (std::size_t i = 0, count = order.size(); i < count; i++) {
        Running& r = *places[order[i]];
        if (r.isStopped || r.isExecuting) continue;
        bool isDue = false;
        try {
            isDue = IsDue(r, moment);
        } catch (...) { // the condition uses something that is gone
            Complain(r, std::current_exception());
            End(r);
        }
        if (isDue) Advance(r);
    }
    std::erase_if(order, [](std::uint32_t place) {
        Running& r = *places[place];
        if (!r.isStopped || r.isExecuting) return false;
        freePlaces.push_back(place);
        return true;
    });
}

void RoutineRunner::StopAll(const Component* host) {
    for (std::size_t i = 0; i < order.size(); i++)
        if (Running& r = *places[order[i]]; !r.isStopped && r.host == host) End(r);
}

bool RoutineHandle::IsRunning() const { return Get(*this) != nullptr; }

void RoutineHandle::Stop() {
    if (Running* r = Get(*this)) End(*r);
}
