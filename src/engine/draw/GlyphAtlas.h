#pragma once
#include "engine/Vec.h"

class Font;
class Painter;
class Texture;

// The characters that texts show, each drawn once for its size in pixels, together in one texture, so that a screen full of text
// leaves in few calls. When the texture is full it starts anew with what is still needed.
namespace GlyphAtlas {
struct Glyph {
    Rect place; // in pixels from the pen on the baseline, y upwards
    Rect cut;   // of the texture
};
// Size, outline and shift in quarters of a pixel, as in Font::Draw. What the painter has gathered leaves before the texture
// starts anew.
const Glyph& Get(Font& font, char32_t character, int size, int outline, int shift, Painter& painter);
const Texture& Page();
int Age();   // a greater one than before: the glyphs got until then are gone
int Drawn(); // characters so far, since the program began

void StartAnew();
} // namespace GlyphAtlas
