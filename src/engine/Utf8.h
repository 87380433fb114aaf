#pragma once
#include <string_view>

// Reads texts character by character. A byte that isn't valid UTF-8 counts as one character, BROKEN.
namespace Utf8 {
constexpr char32_t BROKEN = 0xfffd;

char32_t Next(std::string_view text, std::size_t& at); // gives the character that begins at byte `at`, and moves `at` behind it
int Count(std::string_view text);                      // number of characters
std::size_t ByteOf(std::string_view text, int character); // index of the character's first byte; the text's size if it is shorter
} // namespace Utf8
