#pragma once
#include "engine/draw/Graphic.h"

// Text within its object's rectangle. Parts of it take another colour between <color=#ffc83d> and </color>.
class Text : public Graphic {
public:
    enum Side : int { LEFT, CENTER, RIGHT };
    enum Height : int { TOP, MIDDLE, BOTTOM };

    std::string text;
    std::string font = "bold"; // or "regular"
    float size = 28;           // of the font, in units of the object
    Side side = CENTER;
    Height height = MIDDLE;
    bool wraps = true;      // at the rectangle's width
    bool shrinks = false;   // where it doesn't fit, down to half its size
    float lineGap = 0;      // more space between lines, in parts of a line
    Colour outlineColour{0, 0, 0, 0};
    float outline = 0;      // width in units of the object
    Colour shadowColour{0, 0, 0, 0};
    Vec shadow;             // how far it falls
    int shownCharacters = -1; // for text that is typed in; -1 shows all

    void Describe(Fields& fields) override;
    void Paint(Painter& painter) override;
    Vec PreferredSize() const; // of the text in one piece, broken only where it breaks itself
    int CharacterCount() const; // without the tags

private:
    struct Layout;
    std::shared_ptr<Layout> layout; // of what was drawn last
    const Layout& UpToDate();
};
