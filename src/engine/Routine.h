#pragma once
#include "engine/PooledMemory.h"
#include <coroutine>
#include <cstdint>
#include <exception>
#include <functional>
#include <memory>
#include <optional>
#include <utility>

// Work that goes on in the background: a load, a file being written, a request.
struct Job {
    virtual ~Job() = default;
    virtual bool IsDone() const = 0;
};

// Refers to a started routine, or to none. A routine that has ended is no longer running, and stopping it changes nothing.
struct RoutineHandle {
    std::uint32_t place = 0, number = 0; // place in RoutineRunner's list, and the number of the routine there
    bool IsRunning() const;
    void Stop();
};

// What a routine waits for before it goes on. Every wait except END_OF_FRAME lasts one frame at least.
struct Wait {
    enum Kind : int { FRAME, SECONDS, REAL_SECONDS, FIXED_STEP, END_OF_FRAME, UNTIL } kind = FRAME;
    double seconds = 0;
    std::function<bool()> condition;

    Wait(Kind kind = FRAME, double seconds = 0) : kind(kind), seconds(seconds) {}
    Wait(std::function<bool()> condition) : kind(UNTIL), condition(std::move(condition)) {}
    Wait(RoutineHandle routine) : Wait([routine] { return !routine.IsRunning(); }) {}
    template <std::derived_from<Job> J> Wait(std::shared_ptr<J> job) : Wait([job] { return !job || job->IsDone(); }) {}
};
inline Wait NextFrame() { return Wait::FRAME; }
inline Wait EndOfFrame() { return Wait::END_OF_FRAME; } // after drawing
inline Wait NextFixedStep() { return Wait::FIXED_STEP; }
inline Wait Seconds(double s) { return {Wait::SECONDS, s}; } // game time, which stands still in a pause
inline Wait RealSeconds(double s) { return {Wait::REAL_SECONDS, s}; }
inline Wait Until(std::function<bool()> condition) { return Wait(std::move(condition)); }

// The part of a routine's state that doesn't depend on the type of its result.
struct RoutinePromise : Pooled {
    Wait wait;
    std::coroutine_handle<RoutinePromise> child;  // the routine that this one awaits; null: none
    std::coroutine_handle<RoutinePromise> parent; // the routine that awaits this one; null: none
    std::exception_ptr error;

    std::suspend_always initial_suspend() noexcept { return {}; }
    std::suspend_always final_suspend() noexcept { return {}; }
    void unhandled_exception() { error = std::current_exception(); }
    std::suspend_always yield_value(Wait w) {
        wait = std::move(w);
        return {};
    }
};

// Timed work that reads from top to bottom: `co_yield Seconds(2);` waits, `co_await Other()` runs another routine to its end and
// gives its result. Parameters are taken by value, since references would dangle after the first wait.
template <class T = void> class RoutineOf {
public:
    struct promise_type;
    using Coroutine = std::coroutine_handle<promise_type>;

    RoutineOf(Coroutine coroutine = {}) : coroutine(coroutine) {}
    RoutineOf(RoutineOf&& other) noexcept : coroutine(std::exchange(other.coroutine, {})) {}
    RoutineOf& operator=(RoutineOf&& other) noexcept {
        std::swap(coroutine, other.coroutine);
        return *this;
    }
    ~RoutineOf() {
        if (coroutine) coroutine.destroy();
    }

    bool await_ready() const noexcept { return !coroutine; }
    template <class P> void await_suspend(std::coroutine_handle<P> awaiting) noexcept {
        auto parent = Untyped(awaiting), child = Untyped(coroutine);
        parent.promise().child = child;
        child.promise().parent = parent;
    }
    T await_resume() {
        if (coroutine && coroutine.promise().error) std::rethrow_exception(coroutine.promise().error);
        if constexpr (!std::is_void_v<T>) return std::move(*coroutine.promise().result);
    }
    std::coroutine_handle<RoutinePromise> Release() { return Untyped(std::exchange(coroutine, {})); }

private:
    template <class P> static std::coroutine_handle<RoutinePromise> Untyped(std::coroutine_handle<P> any) {
        return std::coroutine_handle<RoutinePromise>::from_address(any.address());
    }
    Coroutine coroutine;
};
template <class T> struct RoutineOf<T>::promise_type : RoutinePromise {
    std::optional<T> result;
    RoutineOf get_return_object() { return Coroutine::from_promise(*this); }
    void return_value(T value) { result = std::move(value); }
};
template <> struct RoutineOf<void>::promise_type : RoutinePromise {
    RoutineOf get_return_object() { return Coroutine::from_promise(*this); }
    void return_void() {}
};
using Routine = RoutineOf<void>;
