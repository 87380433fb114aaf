/*
 * Recomputes the scale in LateUpdate, so the object follows a parent that changes its size.
 */
#include "menus/select/preview/PreviewPlace.h"
#include <algorithm>

COMPONENT(PreviewPlace, Component);

void PreviewPlace::LateUpdate() {
    Vec room = object->Parent()->RectSize();
    // The smaller ratio wins: 280 by 560 for 5.6 by 5.6 units gives 50, not 100.
    float scale = std::min(room.x / shows.x, room.y / shows.y);
    object->scale = {scale, scale};
}
