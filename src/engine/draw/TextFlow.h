#pragma once
#include "engine/Colour.h"
#include <limits>
#include <string_view>
#include <vector>

class Font;

// Where the characters of a text follow one another, and where its lines end. All measures are parts of the font's size.
class TextFlow {
public:
    static constexpr float ENDLESS = std::numeric_limits<float>::infinity();
    static constexpr float LINE = 1.25f;      // from line to line
    static constexpr float CAPITALS = 0.714f; // height of the capital letters, which look centred in their line

    struct Letter {
        char32_t character;
        float x, width; // as if the text were one endless line
        bool hasColour; // of its own, by a tag
        Colour colour;
    };
    struct Line {
        int first, end; // in `letters`
        float width;    // without the spaces at its end
    };

    // A tag is <color=...> with a colour that exists, or </color> after one. Anything else is text.
    void Read(std::string_view text, Font& font, bool hasTags);
    bool Break(float limit); // into lines of this width, between words if it can; false where a word had to be cut
    float Widest() const;

    std::vector<Letter> letters;
    std::vector<Line> lines; // one at least

private:
    void AddLine(int first, int end);
};
