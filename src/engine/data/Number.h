#pragma once
#include <algorithm>
#include <charconv>
#include <limits>
#include <optional>
#include <string_view>

// The number that a text consists of, whatever the machine's language; none if there is anything else in the text.
template <class N> std::optional<N> ParseNumber(std::string_view text) {
    N number{};
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

// Cuts off the fraction. Numbers beyond the range of int become its lowest or highest.
inline int ToInt(double number) {
    return int(std::clamp<double>(number, std::numeric_limits<int>::min(), std::numeric_limits<int>::max()));
}
