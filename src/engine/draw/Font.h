#pragma once
#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

// A typeface of the content, and those beside it that stand in for the characters that it lacks. It measures in parts of the
// font's size, so that a text is laid out alike on every screen, and without one.
class Font {
public:
    // "bold" or "regular". One that can't be read is told of, has even widths and draws nothing.
    static Font& Get(std::string_view name);
    // "zh-CN" for simplified Chinese, "zh-TW" for traditional, "ko" or another: each draws some characters in its own way.
    static void SetLanguage(std::string_view code);

    float Width(char32_t character);                    // with the space around it
    float Kerning(char32_t before, char32_t character); // how much further apart they stand, mostly below 0

    // A character drawn in white: its coverage from the upper left on.
    struct Picture {
        int left, top, width, height; // pixels from the pen on the baseline; top counts upwards
        std::vector<std::uint8_t> coverage;
    };
    // Size, outline and shift of the pen are quarters of a pixel, so that it fits any size and a pen between two pixels. The
    // picture is valid until the next one.
    const Picture& Draw(char32_t character, int size, int outline, int shift);

    const int number; // no two have the same, ever
    ~Font();

private:
    struct Face;
    struct Measure {
        Face* face; // that draws it; none: all lack it
        float width;
    };
    explicit Font(std::string_view name);
    const Measure& Find(char32_t character);

    Face* StandIn(const std::string& file);

    const std::string name;
    std::unique_ptr<Face> face;
    std::map<std::string, std::unique_ptr<Face>> standIns; // by their files; only opened for a character that needs them
    std::unordered_map<char32_t, Measure> measures;
    std::unordered_map<std::uint64_t, float> kernings; // by both characters
    Picture picture;
};
