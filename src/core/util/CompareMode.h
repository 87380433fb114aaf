#pragma once
#include <string>

// How a count is compared with what a goal asks for. The numbers are part of stored data.
enum class CompareMode : int { EQUALS, LESS_THAN, MORE_THAN };

template <class N> bool CompareByOperator(CompareMode mode, N value, N target) {
    if (mode == CompareMode::MORE_THAN) return value > target;
    return mode == CompareMode::LESS_THAN ? value < target : value == target;
}

struct TextColorCodes {
    static constexpr char Red[] = "#FF0000";   // colour of goals that aren't met
    static constexpr char Green[] = "#00FF00"; // colour of goals that are met
};

// ">", "<" or "=" for a label, in this colour; empty: in the label's own.
inline std::string GetComparisonSymbol(CompareMode mode, const std::string& colour = {}) {
    std::string symbol = mode == CompareMode::MORE_THAN ? ">" : mode == CompareMode::LESS_THAN ? "<" : "=";
    return colour.empty() ? symbol : "<color=" + colour + ">" + symbol + "</color>";
}
