/*
 * Checks that the bold and the regular font can draw the characters of sample texts in many
 * languages, by comparing each picture with that of a character no font has. It also checks
 * kerning and the width of digits.
 */
#include "engine/draw/Font.h"
#include "engine/Utf8.h"
#include "engine/draw/FontsTest.h"

using FontTest = FontsTest;

TEST_F(FontTest, EveryLanguageOfTheGameHasItsCharacters) {
    for (const char* name : {"bold", "regular"}) {
        Font& font = Font::Get(name);
        auto missing = font.Draw(0xffff, 128, 0, 0).coverage; // the box that stands for what no font has
        for (std::string_view text :
             {"Größe “ß”", "¿Qué canción?", "Où ça… « cœur »", "Perché così", "屋上リレーを遊ぼう！「今すぐ」",
              "새로운 곡이 추가되었습니다", "Não é só coração", "Объём, ещё жюри", "Bài hát mới đã được thêm vào Ẳ Ẫ Ệ Ộ Ữ",
              "全新歌曲现已上线，快来挑战吧。", "שלום", "ﺳﻼم", "नमसत", "สวสด", "❤✨🎵😀"}) // the last five in names of players
            for (std::size_t at = 0; at < text.size();) {
                std::size_t from = at;
                // Next moves at past one character, so the bytes between from and at are the ones
                // that the message shows.
                char32_t character = Utf8::Next(text, at);
                if (character == ' ') continue;
                EXPECT_GT(font.Width(character), 0.1f);
                EXPECT_NE(font.Draw(character, 128, 0, 0).coverage, missing) << name << ": " << text.substr(from, at - from);
            }
    }
}

TEST_F(FontTest, MeasuresLikeATypesetter) {
    Font& font = Font::Get("bold");
    // Kerning is negative where two letters move closer together, as o does under the arm of T.
    EXPECT_LT(font.Kerning('T', 'o'), -0.03f);
    EXPECT_EQ(font.Kerning('1', '2'), 0);
    EXPECT_EQ(font.Width('1'), font.Width('0')) << "numbers don't tremble while they count";
}
