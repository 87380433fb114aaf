/*
 * Reads byte strings with Utf8::Next until their end and compares the characters, and their number
 * from Utf8::Count, with what each case expects.
 */
#include "engine/Utf8.h"
#include <gtest/gtest.h>
#include <vector>

TEST(Utf8Test, ReadsWholeCharactersAndSingleBrokenBytes) {
    using Characters = std::vector<char32_t>;

    struct Case {
        std::string_view bytes;
        Characters characters;
    };

    // One X stands for one unusable byte, not for a whole broken sequence, so a good byte behind
    // it is still read: 0xc3 before a parenthesis gives X and then the parenthesis.
    constexpr char32_t X = Utf8::BROKEN;
    for (auto& [bytes, characters] : std::initializer_list<Case>{{"aé犬🦊", {'a', 0xe9, 0x72ac, 0x1f98a}},
                                                                 {"\xe7\x8a", {X, X}}, // cut off
                                                                 {"\xc3(", {X, '('}},
                                                                 {"\x80z\xff", {X, 'z', X}},
                                                                 {"\xc0\xaf", {X, X}},                  // longer than it need be
                                                                 {"\xed\xa0\x80", {X, X, X}},           // half of a pair
                                                                 {"\xf4\x90\x80\x80", {X, X, X, X}}}) { // beyond the last one
        Characters read;
        for (std::size_t at = 0; at < bytes.size();) read.push_back(Utf8::Next(bytes, at));
        EXPECT_EQ(read, characters);
        EXPECT_EQ(Utf8::Count(bytes), int(characters.size()));
    }
    // é takes two bytes and 犬 three, so character 2 begins at byte 5; an index past the end gives
    // the length.
    EXPECT_EQ(Utf8::ByteOf("é犬x", 2), 5u);
    EXPECT_EQ(Utf8::ByteOf("é", 7), 2u);
}
