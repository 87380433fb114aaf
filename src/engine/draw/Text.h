#pragma once
#include "engine/draw/Graphic.h"

// Text within its object's rectangle; a width or height of 0 sets no limit. The tags <color=#ffc83d>, or with a name of the
// palette, and </color> stand around coloured parts.
class Text : public Graphic {
public:
    enum Alignment : int { LEFT, CENTER, RIGHT };
    enum Height : int { TOP, MIDDLE, BOTTOM };

    std::string text;
    std::string font = "bold"; // or "regular"
    float size = 28;           // size of the font, in units of the object
    Alignment side = CENTER;
    Height height = MIDDLE;
    bool wraps = true;    // breaks lines at the rectangle's width
    bool shrinks = false; // makes a text that doesn't fit smaller, down to half its size
    bool hasTags = true;  // false: tags are shown as they are written, as in texts by players
    float lineGap = 0;    // room added between lines, as a share of a line's height
    Colour outlineColour{0, 0, 0, 0};
    float outline = 0; // width of the outline, in units of the object
    Colour shadowColour{0, 0, 0, 0};
    Vec shadow;               // distance of the shadow from the text
    int shownCharacters = -1; // number of characters that are seen, for a text that appears as if typed; -1: all

    void Describe(Fields& fields) override;
    void Paint(Painter& painter) override;
    Vec PreferredSize() const; // size without automatic line breaks
    Rect WrittenArea() const;  // the area that the lines cover, which may be higher than the rectangle
    Vec WrittenSize() const { return WrittenArea().Size(); }
    int CharacterCount() const; // without tags

    bool RunsFromRight() const; // the text as a whole is written from the right, as in Hebrew and Arabic
    // Where a character begins on its baseline, in units of the object. The number of all characters gives the end of the text.
    Vec PlaceOf(int character) const;
    int CharacterAt(Vec place) const; // the character before which a touch at this place puts the caret

private:
    struct Layout;
    Layout& LayoutWithLetters() const; // for the present text
    Layout& LayoutWithLines() const;   // for the present text and rectangle; has letters, too
    mutable std::shared_ptr<Layout> layout;
};
