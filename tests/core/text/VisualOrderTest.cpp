/*
 * Checks the order and shapes in which letters are drawn: Hebrew is reversed, Arabic letters join,
 * and a stray byte becomes U+FFFD.
 */
#include "core/text/VisualOrder.h"
#include <gtest/gtest.h>

TEST(VisualOrderTest, LettersStandAsTheyAreDrawn) {
    for (auto [line, drawn] : {std::pair("Mina 2", "Mina 2"), {"屋上 ♪", "屋上 ♪"}, {"שלום", "םולש"}, {"Ada שלום", "Ada םולש"},
                               {"سلام", "\uFEE1\uFEFC\uFEB3"}, {"", ""}, {"\xd7", "\uFFFD"}})
        EXPECT_EQ(InVisualOrder(line), drawn) << line;
}
