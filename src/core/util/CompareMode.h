#pragma once
#include <string>

// How a count is held against the one that a goal asks for. The numbers are part of stored data.
enum class CompareMode : int { EQUALS, LESS_THAN, MORE_THAN };

template <class N> bool CompareByOperator(CompareMode mode, N value, N target) {
    if (mode == CompareMode::MORE_THAN) return value > target;
    return mode == CompareMode::LESS_THAN ? value < target : value == target;
}

struct TextColorCodes { // of a goal that is met, and of one that isn't
    static constexpr char Red[] = "#FF0000", Green[] = "#00FF00";
};

// For a label, whose other text keeps its own colour.
inline std::string GetComparisonSymbol(CompareMode mode, const std::string& colour = {}) {
    std::string symbol = mode == CompareMode::MORE_THAN ? ">" : mode == CompareMode::LESS_THAN ? "<" : "=";
    return colour.empty() ? symbol : "<color=" + colour + ">" + symbol + "</color>";
}
