/*
 * Decodes UTF-8 with Next, on which Count and ByteOf are built, so they agree on what one
 * character is. Next needs `at` below the text's size. On broken input it moves by a single byte,
 * so a loop over it ends.
 */
#include "engine/Utf8.h"

char32_t Utf8::Next(std::string_view text, std::size_t& at) {
    auto first = static_cast<unsigned char>(text[at++]);
    if (first < 0x80) return first;
    std::size_t more = first >= 0xf0 ? 3 : first >= 0xe0 ? 2 : 1; // bytes that belong to the character after the first
    if (first < 0xc2 || first > 0xf4 || at + more > text.size()) return BROKEN;
    // Keeps the first byte's payload: e2 82 ac has more = 2, mask 0x0f, and gives 0x20ac.
    char32_t character = first & (0x3f >> more);
    for (std::size_t i = 0; i < more; i++) {
        auto next = static_cast<unsigned char>(text[at + i]);
        if ((next & 0xc0) != 0x80) return BROKEN;
        character = character << 6 | (next & 0x3f);
    }
    constexpr char32_t LEAST[] = {0, 0x80, 0x800, 0x10000}; // lowest character that needs so many more bytes
    if (character < LEAST[more] || character > 0x10ffff || (character >= 0xd800 && character < 0xe000)) return BROKEN;
    at += more;
    return character;
}

int Utf8::Count(std::string_view text) {
    int count = 0;
    for (std::size_t at = 0; at < text.size(); count++) Next(text, at);
    return count;
}

std::size_t Utf8::ByteOf(std::string_view text, int character) {
    std::size_t at = 0;
    while (character-- > 0 && at < text.size()) Next(text, at);
    return at;
}
