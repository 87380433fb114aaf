#pragma once
#include <string>

// How something went that can fail for reasons outside the game. Reads as true when it worked; else the error says what did not,
// and why.
struct [[nodiscard]] Result {
    std::string error;

    explicit operator bool() const { return error.empty(); }
    static Result Failed(std::string why) { return {why.empty() ? "unknown error" : std::move(why)}; }
};
