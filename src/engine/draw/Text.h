#pragma once
#include "engine/draw/Graphic.h"

// Text within its object's rectangle; a rectangle without width or height sets no limits. Parts of it take another colour between
// <color=#ffc83d>, or a name of the palette, and </color>.
class Text : public Graphic {
public:
    enum Side : int { LEFT, CENTER, RIGHT };
    enum Height : int { TOP, MIDDLE, BOTTOM };

    std::string text;
    std::string font = "bold"; // or "regular"
    float size = 28;           // of the font, in units of the object
    Side side = CENTER;
    Height height = MIDDLE;
    bool wraps = true;    // at the rectangle's width
    bool shrinks = false; // where it doesn't fit, down to half its size
    bool hasTags = true;  // off: tags are text like any other, as for what players write
    float lineGap = 0;    // more space between lines, in parts of a line
    Colour outlineColour{0, 0, 0, 0};
    float outline = 0; // width in units of the object
    Colour shadowColour{0, 0, 0, 0};
    Vec shadow;               // how far it falls
    int shownCharacters = -1; // for text that is typed in; -1 shows all

    void Describe(Fields& fields) override;
    void Paint(Painter& painter) override;
    Vec PreferredSize() const; // of the text in one piece, broken only where it breaks itself
    Rect Written() const;      // where its lines lie in the rectangle, which need not have a height
    Vec SizeInRect() const { return Written().Size(); }
    int CharacterCount() const; // without the tags

    bool RunsFromRight() const;       // as Hebrew and Arabic do, also if other words lie in it
    Vec PlaceOf(int character) const; // where it begins on the baseline, in units of the object; also of the end of the text
    int CharacterAt(Vec place) const; // before which a caret would stand, after a touch there

private:
    struct Layout;
    Layout& Letters() const; // worked out again only when something has changed
    Layout& Lines() const;
    mutable std::shared_ptr<Layout> layout;
};
