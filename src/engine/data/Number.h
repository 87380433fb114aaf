#pragma once
#include <algorithm>
#include <charconv>
#include <limits>
#include <optional>
#include <string_view>

// The number that a text holds, written alike on every machine; none when there's anything else in the text.
template <class N> std::optional<N> ParseNumber(std::string_view text) {
    N number{};
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

// Cuts the fraction off, and what is beyond the last whole number that there is.
inline int ToInt(double number) {
    return int(std::clamp<double>(number, std::numeric_limits<int>::min(), std::numeric_limits<int>::max()));
}
