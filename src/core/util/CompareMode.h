#pragma once
#include <string>

// How a count is compared with what a goal asks for. The numbers are part of stored data.
enum class CompareMode : int { EQUALS, LESS_THAN, MORE_THAN };

template <class N> bool CompareByOperator(CompareMode mode, N value, N target) {
    if (mode == CompareMode::MORE_THAN) return value > target;
    return mode == CompareMode::LESS_THAN ? value < target : value == target;
}

struct TextColorCodes { // Red: goals that aren't met; Green: goals that are
    static constexpr char Red[] = "#FF0000", Green[] = "#00FF00";
};

// For a label. Only the symbol gets the colour.
inline std::string GetComparisonSymbol(CompareMode mode, const std::string& colour = {}) {
    std::string symbol = mode == CompareMode::MORE_THAN ? ">" : mode == CompareMode::LESS_THAN ? "<" : "=";
    return colour.empty() ? symbol : "<color=" + colour + ">" + symbol + "</color>";
}
