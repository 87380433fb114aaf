#include "engine/RoutineRunner.h"
#include "engine/Lifecycle.h"
#include "engine/Time.h"

using Any = std::coroutine_handle<RoutinePromise>;

// ---- the started routines
namespace {
struct Running {
    Any outer, inner; // the routine that was started, and the innermost one that it awaits
    Ref<Component> host;
    double due = 0;
    std::uint32_t number = 0, lastFrame = 0;
    bool isInside = false, isStopped = false;
};

std::vector<std::unique_ptr<Running>> places; // never shrinks; freePlaces are used again
std::vector<std::uint32_t> order, freePlaces; // order: places of the running ones, as they were started
std::uint32_t started = 0;

// Destroying the outer routine destroys those that it awaits, which live in its frame.
void End(Running& r) {
    r.isStopped = true;
    if (r.isInside || !r.outer) return;
    std::exchange(r.outer, {}).destroy();
}

void Complain(Running& r, const std::exception_ptr& error) {
    if (!r.host) return;
    Guarded(r.host.Get(), "in a routine", [&] { std::rethrow_exception(error); });
}

// Runs the routine to its next wait or its end. What it awaits starts at once, and when that ends, it goes on at once.
void Advance(Running& r) {
    r.isInside = true;
    r.lastFrame = Time::frame;
    while (!r.isStopped) {
        r.inner.resume();
        if (Any child = std::exchange(r.inner.promise().child, {})) {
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
    r.isInside = false;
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
    r.number = ++started;
    if (!r.outer) r.isStopped = true;
    order.push_back(place);
    RoutineHandle handle{place, r.number};
    if (r.outer) Advance(r);
    return handle;
}

void RoutineRunner::Step(Wait::Kind moment) {
    for (std::size_t i = 0, count = order.size(); i < count; i++) {
        Running& r = *places[order[i]];
        if (r.isStopped || r.isInside) continue;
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
        if (!r.isStopped || r.isInside) return false;
        freePlaces.push_back(place);
        return true;
    });
}

void RoutineRunner::StopAll(const Component* host) {
    for (std::size_t i = 0; i < order.size(); i++)
        if (Running& r = *places[order[i]]; !r.isStopped && r.host == host) End(r);
}

void RoutineRunner::Stop(RoutineHandle handle) {
    if (Running* r = Get(handle)) End(*r);
}

bool RoutineRunner::IsRunning(RoutineHandle handle) { return Get(handle) != nullptr; }

bool RoutineHandle::IsRunning() const { return RoutineRunner::IsRunning(*this); }
void RoutineHandle::Stop() { RoutineRunner::Stop(*this); }
