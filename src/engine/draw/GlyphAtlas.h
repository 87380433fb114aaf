#pragma once
#include "engine/Vec.h"

class Font;
class Painter;
class Texture;

// The characters of all texts in one texture, so that a screen full of text needs few draw calls. Each is drawn once for each
// size in pixels. When the texture is full, it starts anew.
namespace GlyphAtlas {
struct Glyph {
    Rect place; // in pixels from the pen on the baseline, y upwards
    Rect cut;   // place in the texture, 0 to 1
};
// Size, outline and shift are in quarters of a pixel, as in Font::Draw. The painter is flushed before the texture is cleared.
const Glyph& Get(Font& font, char32_t character, int size, int outline, int shift, Painter& painter);
const Texture& Page();
// Grows when the texture starts anew, which makes all earlier glyphs invalid. Makes the texture if there is none.
int Generation();
int Drawn();      // number of characters drawn since the program began
void StartAnew(); // forgets all glyphs
} // namespace GlyphAtlas
