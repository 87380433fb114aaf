#pragma once
#include "engine/Colour.h"
#include <limits>
#include <string_view>
#include <vector>

class Font;

// Where the characters of a text follow one another, and where its lines end. Hebrew and Arabic run from the right, also amid
// other words, which keep their order, and Arabic letters join. All measures are parts of the font's size.
class TextFlow {
public:
    static constexpr float ENDLESS = std::numeric_limits<float>::infinity();
    static constexpr float LINE = 1.25f;      // from line to line
    static constexpr float CAPITALS = 0.714f; // height of the capital letters, which look centred in their line

    struct Letter {
        char32_t character;
        bool hasColour; // of its own, by a tag
        Colour colour;
        int turns = 0;          // of the direction around it; odd: it runs from the right
        float x = 0, width = 0; // as if the text were one endless line from the left
        float place = 0;        // where its left end is drawn in its line
    };
    struct Line {
        int first, end; // in `letters`
        float width;    // without the spaces at its end
    };

    // A tag is <color=...> with a colour that exists, or </color> after one. Anything else is text. Without tags it is what a
    // player has written.
    void Read(std::string_view text, Font& font, bool hasTags);
    bool Break(float limit); // into lines of this width, between words if it can; false where a word had to be cut
    float Widest() const;
    float PlaceBefore(int character, const Line& line) const; // of a caret, from the line's left end

    std::vector<Letter> letters;
    std::vector<Line> lines;    // one at least
    bool runsFromRight = false; // as a whole

private:
    void AddLine(int first, int end);
};
