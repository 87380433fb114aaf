#include "engine/ui/ScrollView.h"
#include "engine/Time.h"
#include "engine/Tween.h"
#include "engine/ui/Layout.h"
#include <algorithm>
#include <cmath>

COMPONENT(ScrollView, Control);

// Seconds. Throws are calculated in steps of this length, so that the frame rate makes no difference.
static constexpr float TICK = 0.001f;
static constexpr float FRICTION = 2; // a throw slows down to a seventh of its speed in a second
// Spring that pulls the content back when it was moved beyond its end, as fast as possible without swinging.
static constexpr float PULL = 196, DAMPING = 28;
// Units per second: content slower than SLOW can be tapped, and a throw ends at STILL.
static constexpr float SLOW = 100, STILL = 10;

void ScrollView::Describe(Fields& fields) {
    fields(FIELD(content))(FIELD(isVertical))(FIELD(isHorizontal))(FIELD(isDragOn))(FIELD(isCentred))(FIELD(onScrolled))(
        FIELD(onStopped));
}

void ScrollView::Wake() { object->clips = true; }

// ---- where it stands
Vec ScrollView::Range() const {
    Vec more = content->RectSize() - object->RectSize();
    return {isHorizontal ? std::max(0.f, more.x) : 0, isVertical ? std::max(0.f, more.y) : 0};
}

Vec ScrollView::Inside(Vec any) const {
    Vec range = Range();
    return {std::clamp(any.x, 0.f, range.x), std::clamp(any.y, 0.f, range.y)};
}

void ScrollView::SetOffset(Vec wanted) {
    Stop();
    offset = pulled = Inside(wanted);
    Show();
}

Vec ScrollView::Position() const {
    Vec range = Range(), inside = Inside(offset);
    return {range.x > 0 ? inside.x / range.x : 0, range.y > 0 ? inside.y / range.y : 0};
}

void ScrollView::SetPosition(Vec position) {
    Vec wanted = Range() * position;
    if ((Inside(wanted) - Inside(offset)).Length() > 0.5f) SetOffset(wanted); // else a slider that follows a throw would end it
}

void ScrollView::Show() {
    Rect view = object->LocalRect(), own = content->LocalRect();
    Vec place = content->LocalAt(), spare;
    if (isCentred) spare = {std::max(0.f, view.Size().x - own.Size().x) / 2, std::max(0.f, view.Size().y - own.Size().y) / 2};
    if (isHorizontal) place.x = view.low.x - own.low.x + spare.x - offset.x;
    if (isVertical) place.y = view.high.y - own.high.y - spare.y + offset.y;
    content->SetLocalAt(place);
}

// ---- by itself
void ScrollView::ScrollTo(Vec wanted, float seconds) {
    if (seconds <= 0) return SetOffset(wanted);
    Stop();
    ride = {offset, Inside(wanted), 0, seconds};
}

void ScrollView::Reveal(const SceneObject& item) {
    if (auto* layout = content->Get<Layout>()) layout->Arrange();
    Rect all = content->LocalRect();
    Vec place = item.LocalAt();
    SetOffset(Vec{place.x - all.low.x, all.high.y - place.y} - object->RectSize() * 0.5f);
}

void ScrollView::Stop() {
    speed = {};
    ride = {};
}

bool ScrollView::IsMoving() const { return isHeld || ride.seconds > 0 || speed != Vec{} || offset != Inside(offset); }

void ScrollView::StepRide() {
    ride.time += Time::realDt;
    float part = std::min(1.f, ride.time / ride.seconds);
    offset = ride.from + (ride.to - ride.from) * Eased(ride.isOfWheel ? Ease::OUT_QUAD : Ease::IN_OUT_QUAD, part);
    if (part == 1) ride = {};
}

static float Beyond(float offset, float range) { return offset - std::clamp(offset, 0.f, range); }

static void CoastOneTick(float& offset, float& speed, float range) {
    float beyond = Beyond(offset, range);
    speed -= (beyond == 0 ? speed * FRICTION : beyond * PULL + speed * DAMPING) * TICK;
    offset += speed * TICK;
    if (std::abs(speed) > STILL || std::abs(beyond) > 0.5f) return;
    speed = 0;
    offset = std::clamp(offset, 0.f, range);
}

void ScrollView::Coast() {
    Vec range = Range();
    for (unspent += Time::realDt; unspent >= TICK; unspent -= TICK) {
        CoastOneTick(offset.x, speed.x, range.x);
        CoastOneTick(offset.y, speed.y, range.y);
    }
}

void ScrollView::LateUpdate() {
    if (Layout* layout = content->Get<Layout>()) layout->Arrange(); // the layout may change the range
    if (ride.seconds > 0)
        StepRide();
    else if (!isHeld)
        Coast();
    Show();
    if (offset != reportedOffset) {
        reportedOffset = offset;
        wasMoving = true;
        onScrolled.Raise();
    } else if (wasMoving && !IsMoving()) {
        wasMoving = false;
        onStopped.Raise();
    }
}

// ---- by a finger
// Beyond its ends the content follows the finger half as far, then less and less, and never by more than the view's length.
static float Softened(float pulled, float range, float view) {
    float beyond = Beyond(pulled, range);
    if (beyond == 0) return pulled;
    return pulled - beyond + beyond * view / (std::abs(beyond) + 2 * view);
}

static float Unsoftened(float offset, float range, float view) {
    float beyond = Beyond(offset, range);
    if (beyond == 0) return offset;
    return offset - beyond + 2 * view * beyond / std::max(view - std::abs(beyond), view * 0.1f);
}

// The distance that a finger has moved beyond the tremble before it was taken over, so that the content moves as far at any frame
// rate.
static float Missed(float moved, float step, float tremble) {
    return moved - std::copysign(std::min(std::abs(moved), tremble), moved) - step;
}

void ScrollView::OnPress(const Finger& finger) {
    Vec range = Range(), view = object->RectSize();
    Stop();
    isHeld = true;
    pulled = {Unsoftened(offset.x, range.x, view.x), Unsoftened(offset.y, range.y, view.y)};
    Vec moved = finger.at - finger.start;
    if (range.x > 0) pulled.x -= Missed(moved.x, finger.step.x, TREMBLE);
    if (range.y > 0) pulled.y += Missed(moved.y, finger.step.y, TREMBLE);
}

void ScrollView::OnDrag(const Finger& finger) {
    Vec range = Range(), view = object->RectSize();
    if (range.x > 0) pulled.x -= finger.step.x;
    if (range.y > 0) pulled.y += finger.step.y;
    offset = {Softened(pulled.x, range.x, view.x), Softened(pulled.y, range.y, view.y)};
}

void ScrollView::OnRelease(const Finger& finger) {
    Vec range = Range();
    isHeld = false;
    speed = {range.x > 0 ? -finger.speed.x : 0, range.y > 0 ? finger.speed.y : 0};
}

void ScrollView::OnCancel() { isHeld = false; }

// Touching a moving view stops it, and isn't a tap on what is just passing by.
bool ScrollView::TakesOver(const Finger& finger) {
    bool wasRunning = ride.seconds > 0 || speed.Length() > SLOW;
    Stop();
    Vec moved = finger.at - finger.start, range = Range();
    return wasRunning || (range.x > 0 && IsDrag(moved.x, range.y > 0 ? 0 : moved.y)) ||
           (range.y > 0 && IsDrag(moved.y, range.x > 0 ? 0 : moved.x));
}

// ---- by the wheel
bool ScrollView::OnWheel(Vec notches) {
    constexpr float STEP = 130, SECONDS = 0.16f; // units and duration per notch
    if (isHeld) return true;
    if (Range().y <= 0 && notches.x == 0) notches = {notches.y, 0}; // a horizontal view uses the vertical wheel
    Vec from = ride.isOfWheel ? ride.to : offset, to = Inside(from + notches * STEP);
    if (to == from) return false; // the view is at its end
    Stop();
    ride = {offset, to, 0, SECONDS, true};
    return true;
}
