/*
 * Steps through a list of sprites by time and puts them on the object's image, its sprite
 * renderer, or both. Begin copies the list to play into current and shows its first picture;
 * Update then counts time and moves on. As current is a copy, a change to spriteList shows only
 * after another Play.
 */
#include "stage/scenery/ImageAnimate.h"
#include "engine/Time.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/Image.h"
#include <algorithm>

COMPONENT(ImageAnimate, Component);

void ImageAnimate::Describe(Fields& fields) {
    fields(FIELD(spriteList))(FIELD(dataList))(FIELD(timeChange))(FIELD(isLoop))(FIELD(autoPlay));
    fields.Command("Play", static_cast<void (ImageAnimate::*)()>(&ImageAnimate::Play));
    fields.Command("Play", static_cast<void (ImageAnimate::*)(std::string)>(&ImageAnimate::Play));
    fields.Command("Stop", &ImageAnimate::Stop);
}

void ImageAnimate::Wake() {
    image = Get<Image>();
    renderer = Get<SpriteRenderer>();
    // Gives Stop a list to take its last picture from, even if nothing has been played yet.
    current = spriteList;
}

void ImageAnimate::Start() {
    if (autoPlay) Play();
}

void ImageAnimate::Begin(const Sprites& sprites) {
    current = sprites;
    sinceChange = 0;
    frame = 0;
    isPlaying = true;
    Show(0);
}

void ImageAnimate::Play(std::string name) {
    auto found = std::ranges::find(dataList, name, &ImageAnimateData::name);
    // The first entry with the name wins if several share it.
    Begin(found == dataList.end() ? spriteList : found->spriteList);
}

void ImageAnimate::UpdateSpriteList(Sprites sprites) {
    spriteList = std::move(sprites);
    Play();
}

void ImageAnimate::Stop() {
    isPlaying = false;
    // For an empty list this gives -1, which Show never uses because it returns first.
    frame = int(current.size()) - 1;
    Show(frame);
}

void ImageAnimate::Show(int i) {
    if (current.empty()) return;
    // A looping animation never sets frame back, so the remainder wraps it: with 3 pictures, frame
    // 7 shows index 1.
    auto& sprite = current[std::size_t(i) % current.size()];
    if (image) image->sprite = sprite;
    if (renderer) renderer->sprite = sprite;
}

void ImageAnimate::Update() {
    if (!isPlaying || current.empty() || timeChange <= 0) return;
    sinceChange += Time::dt;
    if (sinceChange <= timeChange) return;
    // Keeping the remainder holds the average pace steady. At most one picture is passed in a
    // call, so a long frame is caught up over the next ones.
    sinceChange -= timeChange;
    Show(frame++);
    if (frame >= int(current.size()) && !isLoop) isPlaying = false;
}
