#pragma once
#include <string_view>

// The text without blanks and line ends around it.
inline std::string_view Trimmed(std::string_view text) {
    constexpr std::string_view BLANKS = " \t\r\n";
    std::size_t start = text.find_first_not_of(BLANKS);
    return start == text.npos ? std::string_view() : text.substr(start, text.find_last_not_of(BLANKS) - start + 1);
}
