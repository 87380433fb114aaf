#pragma once
#include "engine/ui/Image.h"

namespace ImageUiExtensions {
// Makes the image as high as its sprite is at the image's width. Without a sprite nothing changes.
inline void FitHeightToSprite(Image& image) {
    if (!image.sprite) return;
    Vec room = image.object->RectSize(), drawing = image.sprite->DrawingSize();
    image.object->size.y += room.x * drawing.y / drawing.x - room.y;
}
} // namespace ImageUiExtensions
