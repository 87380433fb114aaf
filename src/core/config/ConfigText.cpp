/*
 * Parses configuration texts into the types that GameConfig holds. Numbers, flags and the pieces
 * of a list all pass through ReadNumber, so blanks, signs and infinities are treated alike.
 * Numbers are parsed into a temporary and assigned only on success, so a caller can pass a
 * variable that already holds its default.
 */
#include "core/config/ConfigText.h"
#include "engine/Palette.h"
#include "engine/data/Number.h"
#include <cmath>

template <class N> static bool ReadNumber(std::string_view text, N& value) {
    constexpr const char* BLANKS = " \t\r\n";
    std::size_t first = text.find_first_not_of(BLANKS);
    if (first == text.npos) return false;
    text = text.substr(first, text.find_last_not_of(BLANKS) + 1 - first);
    // The plus goes from "+5" but stays in "+-5", which would otherwise be read as -5.
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    std::optional<N> number = ParseNumber<N>(text);
    if (!number || !std::isfinite(double(*number))) return false;
    value = *number;
    return true;
}

bool ConfigText::Read(const std::string& text, int& value) { return ReadNumber(text, value); }

bool ConfigText::Read(const std::string& text, float& value) {
    std::string plain = text;
    // Every comma goes, wherever it stands: "-1,250.5" gives -1250.5, and "1,5" gives 15.
    std::erase(plain, ',');
    return ReadNumber(plain, value);
}

bool ConfigText::Read(const std::string& text, bool& value) {
    int number = 0;
    if (!Read(text, number)) return false;
    value = number > 0;
    return true;
}

bool ConfigText::Read(const std::string& text, std::string& value) {
    value = text;
    return true;
}

bool ConfigText::Read(const std::string& text, std::vector<float>& value) {
    std::vector<float> numbers;
    // The "<=" gives an empty last piece its own round, which ReadNumber refuses. So "1,2," and ""
    // both fail, while "1,2" ends after two numbers.
    for (std::size_t start = 0; start <= text.size();) {
        std::size_t end = std::min(text.find(',', start), text.size());
        if (!ReadNumber(std::string_view(text).substr(start, end - start), numbers.emplace_back())) return false;
        start = end + 1;
    }
    value = std::move(numbers);
    return true;
}

bool ConfigText::Read(const std::string& text, Colour& value) {
    static constexpr std::pair<std::string_view, std::uint32_t> COMMON[] = {
        {"black", 0x000000},  {"white", 0xffffff},  {"red", 0xff0000},     {"lime", 0x00ff00},   {"blue", 0x0000ff},
        {"yellow", 0xffff00}, {"cyan", 0x00ffff},   {"magenta", 0xff00ff}, {"silver", 0xc0c0c0}, {"grey", 0x808080},
        {"gray", 0x808080},   {"maroon", 0x800000}, {"olive", 0x808000},   {"green", 0x008000},  {"purple", 0x800080},
        {"teal", 0x008080},   {"navy", 0x000080},   {"orange", 0xffa500}};
    std::string code = text;
    if (text.starts_with('#') && text.size() <= 5) { // "#f80" is short for "#ff8800"
        code = "#";
        for (char digit : text.substr(1)) code.append(2, digit);
    }
    // The palette is asked first, so a name that it knows wins over the same name in COMMON. Names
    // in COMMON must match exactly, in lower case.
    if (Palette::Find(code, value)) return true;
    for (auto& [name, rgb] : COMMON)
        if (text == name) {
            value = Colour::Hex(rgb);
            return true;
        }
    return false;
}
