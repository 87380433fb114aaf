#pragma once
#include "engine/draw/Graphic.h"

// Text within its object's rectangle, which sets no limit without width or height. Text between <color=#ffc83d>, or a name of the
// palette, and </color> has that colour.
class Text : public Graphic {
public:
    enum Side : int { LEFT, CENTER, RIGHT };
    enum Height : int { TOP, MIDDLE, BOTTOM };

    std::string text;
    std::string font = "bold"; // or "regular"
    float size = 28;           // of the font, in units of the object
    Side side = CENTER;
    Height height = MIDDLE;
    bool wraps = true;    // into lines, at the rectangle's width
    bool shrinks = false; // down to half its size if it doesn't fit
    bool hasTags = true;  // off: shows tags as they are written, as in texts by players
    float lineGap = 0;    // added between lines, as a share of a line's height
    Colour outlineColour{0, 0, 0, 0};
    float outline = 0; // width in units of the object
    Colour shadowColour{0, 0, 0, 0};
    Vec shadow;               // distance from the text
    int shownCharacters = -1; // of a text that appears as if typed; -1: all

    void Describe(Fields& fields) override;
    void Paint(Painter& painter) override;
    Vec PreferredSize() const; // size without automatic line breaks
    Rect Written() const;      // the area that the lines cover, which may be higher than the rectangle
    Vec SizeInRect() const { return Written().Size(); }
    int CharacterCount() const; // without tags

    bool RunsFromRight() const; // as Hebrew and Arabic do, even with other words in it
    // Where a character begins on its baseline, in units of the object; also for the end of the text.
    Vec PlaceOf(int character) const;
    int CharacterAt(Vec place) const; // the character before which a touch at this place puts the caret

private:
    struct Layout;
    Layout& Letters() const; // calculated anew only after a change
    Layout& Lines() const;
    mutable std::shared_ptr<Layout> layout;
};
