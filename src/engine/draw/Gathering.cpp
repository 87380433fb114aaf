/*
 * Flattens the scene trees into items, clips and sortable keys, from which painting and the search
 * for a touched object then work. Collect has to run first, and again once objects change, since
 * items hold pointers and matrices from the moment of the walk. Keys of the stage are lower than
 * those of canvases, so after sorting the stage comes first. Painting runs upwards through the
 * keys, once for each camera and once for the canvases; the search runs downwards and stops at the
 * topmost match.
 */
#include "engine/draw/Gathering.h"
#include "engine/Scenes.h"
#include "engine/draw/Layers.h"
#include "engine/draw/Painter.h"
#include "engine/platform/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Control.h"
#include <algorithm>

// With 16 bits for the order of the canvas these fill all 64. There is room for 1048576 items and
// 4095 canvases, which count from 1.
static constexpr int ITEM_BITS = 20, ORDER_BITS = 16, SHEET_BITS = 12;
static constexpr std::uint64_t ITEM = (1ull << ITEM_BITS) - 1;

// Shifts an order, which may be negative, so that all count from 1.
static std::uint64_t Counted(int order) { return std::uint64_t(std::clamp(order, -32766, 32767) + 32767); }

static bool IsOnCanvas(std::uint64_t key) { return key >> (ITEM_BITS + ORDER_BITS) != 0; }

bool Gathering::IsWanted(const SceneObject& object) const {
    // A graphic decides alone: if it is inactive or transparent, a control on the same object
    // doesn't count.
    return object.graphic ? object.graphic->IsActive() && object.graphic->colour.a > 0 : wantsControls && object.Get<Control>();
}

void Gathering::Walk(SceneObject& object, const Above& above) {
    if (!object.isInScene) return;
    Above here;
    here.size = object.size;
    Vec at = object.at;
    // Under a parent 100 wide with pivot 0.5, anchors 0 and 1 add 100 to the width; anchors that
    // are both 1 add none, but move the object by 100 * (1 - 0.5) = 50, to the right edge.
    if (above.size != Vec{}) {
        here.size += above.size * (object.anchorHigh - object.anchorLow);
        at += above.size * (object.anchorLow + (object.anchorHigh - object.anchorLow) * object.pivot - above.pivot);
    }
    here.pivot = object.pivot;
    here.world = above.world * Placed(at, object.angle, object.scale);
    here.sheet = above.sheet;
    here.clip = above.clip;
    // The running number keeps canvases of equal order apart, so that their graphics don't mix. A
    // canvas inside another replaces its sheet.
    if (object.canvas) here.sheet = Counted(object.canvas->sortingOrder) << SHEET_BITS | ++canvasCount;
    if (IsWanted(object)) {
        // The index in the lowest bits makes each key unique and keeps equal orders in the tree's
        // order, parents before children.
        order.push_back((here.sheet << ORDER_BITS | Counted(object.graphic ? object.graphic->order : 0)) << ITEM_BITS |
                        items.size());
        items.push_back({here.world, &object, here.clip});
    }
    // Comes after the object's own item, which is thus cut off only by the clips above it and not
    // by its own.
    if (object.clips) {
        clips.push_back({here.world, {Vec{} - here.size * object.pivot, here.size * (Vec{1, 1} - object.pivot)}, above.clip});
        here.clip = int(clips.size()) - 1;
    }
    for (auto& child : object.children) Walk(*child, here);
}

void Gathering::Collect(bool withControls) {
    wantsControls = withControls;
    items.clear();
    clips.clear();
    order.clear();
    canvasCount = 0;
    for (SceneObject* root : {Scenes::Root(), Scenes::KeptRoot()}) Walk(*root, {});
    if (!std::is_sorted(order.begin(), order.end())) std::sort(order.begin(), order.end());
}

static Rect Common(const Rect& a, const Rect& b) {
    return {{std::max(a.low.x, b.low.x), std::max(a.low.y, b.low.y)},
            {std::min(a.high.x, b.high.x), std::min(a.high.y, b.high.y)}};
}

Rect Gathering::PixelsOf(const Clip& clip, const Matrix& toPixels) const {
    Matrix place = toPixels * clip.world;
    // toPixels turns y over, so the low corner may have the larger y; hence the minima and maxima.
    Vec a = place * clip.rect.low, b = place * clip.rect.high;
    Rect pixels{{std::min(a.x, b.x), std::min(a.y, b.y)}, {std::max(a.x, b.x), std::max(a.y, b.y)}};
    // Clips that don't meet give a rectangle with low beyond high, which SetClip turns into an
    // empty one.
    return clip.outer < 0 ? pixels : Common(pixels, PixelsOf(clips[clip.outer], toPixels));
}

std::size_t Gathering::FindCurtain() const {
    Matrix toPixels = Canvas::ToPixels();
    for (std::size_t i = order.size(); i-- > 0 && IsOnCanvas(order[i]);) {
        const Item& item = items[order[i] & ITEM];
        if (item.clip >= 0 || item.world.b != 0 || !item.object->graphic->HidesAll()) continue;
        Rect hidden = BoundsOf(item.object->LocalRect(), toPixels * item.world);
        if (hidden.Contains({}) && hidden.Contains({float(Screen::Width()), float(Screen::Height())})) return i;
    }
    // 0 can't be mistaken: a curtain at index 0 has nothing below it, so painting everything gives
    // the same picture.
    return 0;
}

void Gathering::PaintItems(Painter& painter, const Matrix& toPixels, const Camera* camera, std::size_t first) {
    std::uint64_t layers = 0;
    // One bit per layer, which is enough for the 64 ids that Layers gives out.
    for (std::size_t i = 0; camera && i < camera->layers.size(); i++) layers |= 1ull << Layers::Id(camera->layers[i]);
    Vec screen{float(Screen::Width()), float(Screen::Height())};
    Rect window{{}, screen};
    if (camera)
        window = {screen * Vec{camera->window.low.x, 1 - camera->window.high.y},
                  screen * Vec{camera->window.high.x, 1 - camera->window.low.y}};
    painter.SetClip(&window);
    int clip = -1;
    for (std::size_t i = first; i < order.size(); i++) {
        Item& item = items[order[i] & ITEM];
        bool isSeen = camera ? !IsOnCanvas(order[i]) && (layers >> item.object->layer & 1) : IsOnCanvas(order[i]);
        if (!isSeen) continue;
        // Set only on a change, because SetClip flushes and so costs a draw call.
        if (item.clip != clip) {
            clip = item.clip;
            Rect pixels = clip < 0 ? window : Common(window, PixelsOf(clips[clip], toPixels));
            painter.SetClip(&pixels);
        }
        painter.SetPlace(toPixels * item.world);
        item.object->graphic->Paint(painter);
    }
    painter.SetClip(nullptr);
}

void Gathering::Paint(Painter& painter) {
    std::size_t curtain = FindCurtain();
    cameras.clear();
    auto isDeeper = [](Camera* a, Camera* b) { return a->depth < b->depth; };
    // A curtain hides the stage, so no camera needs to paint. upper_bound leaves cameras of equal
    // depth in the order in which they were enabled.
    for (Camera* c : Camera::active)
        if (!curtain) cameras.insert(std::upper_bound(cameras.begin(), cameras.end(), c, isDeeper), c);
    for (Camera* camera : cameras) {
        painter.SetLight(camera->light);
        PaintItems(painter, camera->ToPixels(), camera);
    }
    // Canvases aren't dimmed by the light of the last camera.
    painter.SetLight(1);
    PaintItems(painter, Canvas::ToPixels(), nullptr, curtain);
}

SceneObject* Gathering::FindOnCanvas(Vec pixel, const std::function<bool(SceneObject&)>& isMeant) const {
    Matrix toPixels = Canvas::ToPixels();
    Vec at = toPixels.Inverse() * pixel;
    for (auto key = order.rbegin(); key != order.rend() && IsOnCanvas(*key); ++key) {
        const Item& item = items[*key & ITEM];
        const Matrix& world = item.world;
        // Without area the matrix has no inverse, which is needed below.
        if (world.a * world.d == world.b * world.c) continue; // scaled to nothing
        Rect rect = item.object->graphic ? item.object->graphic->LocalBounds() : item.object->LocalRect();
        if (!rect.Contains(world.Inverse() * at) || !isMeant(*item.object)) continue;
        if (item.clip < 0 || PixelsOf(clips[item.clip], toPixels).Contains(pixel)) return item.object;
    }
    return nullptr;
}
