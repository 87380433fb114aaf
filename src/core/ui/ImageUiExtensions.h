#pragma once
#include "engine/ui/Image.h"

namespace ImageUiExtensions {
// As high as its sprite is at the image's width. Without a sprite it stays as it is.
inline void FitHeightToSprite(Image& image) {
    if (!image.sprite) return;
    Vec room = image.object->RectSize(), drawing = image.sprite->DrawingSize();
    image.object->size.y += room.x * drawing.y / drawing.x - room.y;
}
} // namespace ImageUiExtensions
