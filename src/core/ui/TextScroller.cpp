/*
 * Moves a label across its parent's rectangle at constant speed; MoveText is also the tween's end
 * callback, so each run starts the next. Init stores the label's own place and turns off wrapping
 * and shrinking before widths are measured. Stop ends the loop and restores that place. isNewText
 * lets the text be repeated once for each change, not again on every run.
 */
#include "core/ui/TextScroller.h"
#include "engine/Tween.h"
#include "engine/draw/Text.h"

COMPONENT(TextScroller, Component);

void TextScroller::Describe(Fields& fields) {
    fields(FIELD(uiText))(FIELD(speed))(FIELD(moveRight))(FIELD(numberTextDupplicate))(FIELD(offsetX));
    fields(FIELD(auToStart))(FIELD(offsetOverflow));
    fields.Command("Stop", &TextScroller::Stop).Command("OnTextChange", &TextScroller::OnTextChange);
}

void TextScroller::Init() {
    // A later call would take a place in mid-run for the label's own.
    if (isInitialised) return;
    isInitialised = true;
    startLocalPosition = uiText->object->at;
    uiText->wraps = uiText->shrinks = false;
}

void TextScroller::Start() {
    if (auToStart) MoveText();
}

static std::string Repeated(const std::string& text, int times) {
    // 3 times "ab" gives "ab ab ab"; 1 or less gives the text once.
    std::string row = text;
    while (--times > 0) row += " " + text;
    return row;
}

void TextScroller::MoveText() {
    constexpr float UNITS_A_SECOND = 200;
    SceneObject& label = *uiText->object;
    if (isNewText) uiText->text = Repeated(uiText->text, numberTextDupplicate);
    isNewText = false;
    float width = uiText->PreferredSize().x;
    Rect room = label.Parent()->LocalRect();
    // In a room from -100 to 100, a text 300 wide runs right from -400 to 100, or left from 100 +
    // offsetX to -400. At both ends it is just out of the room, apart from offsetX.
    float start = moveRight ? room.low.x - width : room.high.x + offsetX, end = moveRight ? room.high.x : room.low.x - width;
    label.at.x += start - (label.LocalAt().x + uiText->WrittenArea().low.x); // puts the text's left end at the start
    // A way of 500 units takes 500 / 1 / 200 = 2.5 seconds at speed 1.
    MoveX(&label, label.at.x + end - start, std::abs(end - start) / speed / UNITS_A_SECOND)
        .With(Ease::LINEAR)
        .OnEnd(this, &TextScroller::MoveText);
}

void TextScroller::Stop() {
    KillTweens(uiText->object);
    uiText->object->at = startLocalPosition;
}

void TextScroller::OnTextChange() {
    KillTweens(uiText->object);
    isNewText = true;
    MoveText();
}

// With a label 200 wide and an offsetOverflow of 10, a text of 210 still fits and one of 211
// doesn't.
bool TextScroller::IsOverflow() const { return uiText->PreferredSize().x > uiText->object->RectSize().x + offsetOverflow; }
