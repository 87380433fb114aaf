#pragma once
#include <string>

// The outcome of something that can fail for reasons outside the game. False: `error` says what failed, and why.
struct [[nodiscard]] Result {
    std::string error;

    explicit operator bool() const { return error.empty(); }
    static Result Failed(std::string why) { return {why.empty() ? "unknown error" : std::move(why)}; }
};
