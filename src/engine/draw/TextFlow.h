#pragma once
#include "engine/Colour.h"
#include <limits>
#include <string_view>
#include <vector>

class Font;

// Places the characters of a text and breaks it into lines. Hebrew and Arabic run from the right, even between other words, and
// Arabic letters join. Measures are shares of the font's size.
class TextFlow {
public:
    static constexpr float ENDLESS = std::numeric_limits<float>::infinity();
    static constexpr float LINE = 1.25f;      // distance between lines
    static constexpr float CAPITALS = 0.714f; // height of capital letters, which look centred in their line

    struct Letter {
        char32_t character;
        bool hasColour; // a tag sets `colour`
        Colour colour;
        int turns = 0;   // nesting depth of the writing direction; odd: from the right
        float x = 0;     // left edge, as if the whole text were a single line from the left
        float place = 0; // distance of the left edge from that of the line, as drawn
        float width = 0;
    };
    struct Line {
        int first, end; // indices into `letters`
        float width;    // without spaces at the end
    };

    // A tag is <color=...> with a valid colour, or </color> after such a tag. Anything else is text. hasTags: false for texts
    // that players write.
    void Read(std::string_view text, Font& font, bool hasTags);
    // Breaks the text into lines of this width at most, between words if possible. False: a word had to be cut.
    bool Break(float limit);
    float Widest() const;
    // Distance of a caret before this character from the line's left edge.
    float PlaceBefore(int character, const Line& line) const;

    std::vector<Letter> letters;
    std::vector<Line> lines;    // never empty
    bool runsFromRight = false; // the text as a whole is written from the right, as in Hebrew and Arabic

private:
    void AddLine(int first, int end);
};
