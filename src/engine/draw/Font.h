#pragma once
#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

// A typeface of the content, with others that stand in for characters it lacks. Measures are shares of the font's size, so that
// the layout is the same on every screen, or without one.
class Font {
public:
    // name: "bold" or "regular". A font that can't be read is logged; its characters have equal widths and aren't drawn.
    static Font& Get(std::string_view name);
    // Some Chinese characters are drawn differently in each language: "zh-CN" is simplified Chinese, "zh-TW" traditional, "ko"
    // Korean.
    static void SetLanguage(std::string_view code);

    float Width(char32_t character);                    // of the character with the space around it
    float Kerning(char32_t before, char32_t character); // correction of the distance between two characters, mostly below 0

    // A character's coverage, row by row from the upper left.
    struct Picture {
        int left, top, width, height; // pixels from the pen on the baseline; top counts upwards
        std::vector<std::uint8_t> coverage;
    };
    // Size, outline and shift of the pen are in quarters of a pixel, since the pen may stand between two. The picture is valid
    // until the next call.
    const Picture& Draw(char32_t character, int size, int outline, int shift);

    const int number; // identifies the font in a key; never used again, even after the font is gone
    ~Font();

private:
    struct Face;
    struct Measure {
        Face* face; // the face that has the character; null: no face has it
        float width;
    };
    explicit Font(std::string_view name);
    const Measure& MeasureOf(char32_t character);
    Face* StandIn(const std::string& file);

    const std::string name;
    std::unique_ptr<Face> face;
    std::map<std::string, std::unique_ptr<Face>> standIns; // by file; opened for the first character that needs the file
    std::unordered_map<char32_t, Measure> measures;
    std::unordered_map<std::uint64_t, float> kernings; // by both characters
    Picture picture;                                   // the result of the last Draw
};
