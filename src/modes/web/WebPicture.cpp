/*
 * Runs a web page off screen and shows it as a texture. Open fixes the page's size and creates the
 * view; without a view, Update does nothing. Each update steps the page, hands over touches and
 * then copies a new picture, if there is one, into the texture that Paint draws. Place is shared
 * by Paint and HandOver, so touches land where the page is seen.
 */
#include "modes/web/WebPicture.h"
#include "engine/draw/Painter.h"
#include "engine/platform/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Control.h"
#include <algorithm>

COMPONENT(WebPicture, Graphic);

// The picture's size is limited, since the web engine draws without a graphics card.
void WebPicture::Open(const std::string& file) {
    constexpr float LONGEST = 1280;
    Vec room = object->RectSize() * Canvas::PixelsPerUnit();
    // The factor is at most 1, so small pages aren't enlarged: 2560 by 1440 becomes 1280 by 720.
    room = room * std::min(1.f, LONGEST / std::max(room.x, room.y));
    pictureSize = {std::round(room.x), std::round(room.y)};
    texture = nullptr;
    isOnPage = {};
    view = WebView::Open(file, int(pictureSize.x), int(pictureSize.y));
}

void WebPicture::SetPaused(bool wanted) {
    if (!view || wanted == isPaused) return;
    isPaused = wanted;
    view->SetPaused(wanted);
}

void WebPicture::Update() {
    if (!view) return;
    view->Step();
    for (const Touch& touch : Input::Touches())
        if (touch.finger < FINGERS) HandOver(touch);
    if (!view->TakePicture(pixels)) return;
    if (!texture) texture = std::make_shared<Texture>(int(pictureSize.x), int(pictureSize.y), Texture::Pixels());
    if (Screen::IsOpen()) texture->Change(0, 0, int(pictureSize.x), int(pictureSize.y), pixels);
}

// A touch that began on the page belongs to it until the finger is lifted.
void WebPicture::HandOver(const Touch& touch) {
    bool& isOurs = isOnPage[touch.finger];
    // This is decided once, when the touch begins, so a finger may slide off the page and still be
    // followed.
    if (touch.phase == Touch::BEGAN) isOurs = !isPaused && Control::IsReachable(*object, touch.at);
    if (!isOurs) return;
    Rect place = Place();
    Vec at = (Canvas::ToPixels() * object->World()).Inverse() * touch.at - place.low, room = place.Size();
    Touch onPage = touch;
    // The page counts y from the top, this object from the bottom: a quarter of the way up becomes
    // three quarters of the way down.
    onPage.at = {at.x / room.x * pictureSize.x, (1 - at.y / room.y) * pictureSize.y};
    view->Put(onPage);
    if (touch.phase == Touch::ENDED || touch.phase == Touch::CANCELLED) isOurs = false;
}

Rect WebPicture::Place() const {
    Rect all = object->LocalRect();
    // The tighter side decides: 1280 by 720 in a square of 1000 is drawn 1000 wide and 562.5 high.
    Vec room = all.Size(), half = pictureSize * (std::min(room.x / pictureSize.x, room.y / pictureSize.y) / 2),
        middle = all.Centre();
    return {middle - half, middle + half};
}

void WebPicture::Paint(Painter& painter) {
    if (texture) painter.Quad(*texture, Place(), {{0, 0}, {1, 1}}, colour);
}
