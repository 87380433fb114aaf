#pragma once
#include <string_view>

// Walks through a text by whole characters. A byte that isn't UTF-8 counts as one, BROKEN.
namespace Utf8 {
constexpr char32_t BROKEN = 0xfffd;

char32_t Next(std::string_view text, std::size_t& at); // the character that begins at this byte; goes on to the one after it
int Count(std::string_view text);
std::size_t ByteOf(std::string_view text, int character); // where it begins; the text's end when there are fewer
} // namespace Utf8
