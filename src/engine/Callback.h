/*
 * Holds one callable of whatever type behind the base Any and calls it through a virtual function.
 * The unique_ptr makes a Callback movable but not copyable.
 */
#pragma once
#include "engine/PooledMemory.h"
#include <memory>
#include <utility>

// A function to be called later. Unlike std::function it allocates nothing in a running scene.
class Callback {
public:
    Callback() = default;
    Callback(std::nullptr_t) {}
    // Callback itself is ruled out, so that moving one doesn't wrap it in another.
    template <class F>
    requires(!std::same_as<std::remove_cvref_t<F>, Callback>) && std::invocable<F&> Callback(F&& call)
        : held(new Held<std::remove_cvref_t<F>>(std::forward<F>(call))) {}

    explicit operator bool() const { return held != nullptr; }
    // Must not be called on an empty Callback; test it first.
    void operator()() const { held->Call(); }

private:
    struct Any : Pooled {
        virtual ~Any() = default;
        virtual void Call() = 0;
    };
    template <class F> struct Held : Any {
        explicit Held(F call) : call(std::move(call)) {}
        void Call() override { call(); }
        F call;
    };
    std::unique_ptr<Any> held;
};
