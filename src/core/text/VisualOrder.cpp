/*
 * Turns a line from reading order into drawing order with FriBidi, by way of a list of code
 * points. If nothing needs turning, or FriBidi fails, the line comes back unchanged.
 */
#include "core/text/VisualOrder.h"
#include "engine/Utf8.h"
#include <algorithm>
#include <fribidi.h>
#include <vector>

std::string InVisualOrder(const std::string& line) {
    constexpr char32_t FIRST = 0x590; // all that lies before runs from the left
    std::vector<FriBidiChar> letters;
    for (std::size_t at = 0; at < line.size();) letters.push_back(Utf8::Next(line, at));
    if (std::ranges::none_of(letters, [](FriBidiChar letter) { return letter >= FIRST; })) return line;

    auto count = FriBidiStrIndex(letters.size());
    std::vector<FriBidiChar> drawn(letters.size() + 1);
    FriBidiParType direction = FRIBIDI_PAR_ON; // as its first letter has it
    if (!fribidi_log2vis(letters.data(), count, &direction, drawn.data(), nullptr, nullptr, nullptr)) return line;
    drawn.resize(letters.size());
    // Must come before the conversion, or the fillers would end up in the text.
    std::erase(drawn, FriBidiChar(FRIBIDI_CHAR_FILL)); // where two have become one
    // A code point takes at most 4 bytes in UTF-8, and one more is for the closing zero: 13 for
    // three letters. The text is then cut to the length written.
    std::string text(drawn.size() * 4 + 1, '\0');
    text.resize(
        std::size_t(fribidi_unicode_to_charset(FRIBIDI_CHAR_SET_UTF8, drawn.data(), FriBidiStrIndex(drawn.size()), text.data())));
    return text;
}
