/*
 * Lets the player edit a line or several lines of text, with one field at a time having the
 * keyboard. Each frame, Update passes the typed text to TypeOn, which splits it at tabs, and Type
 * applies the pieces through Insert and Erase; then ReadKeys moves the caret, and ShowCaret slides
 * the label until the caret is visible. The caret counts characters, not bytes, and Utf8::ByteOf
 * translates it wherever the value is cut. Whoever changes the value calls Changed afterwards,
 * which updates the label and tells the listeners.
 */
#include "engine/ui/InputField.h"
#include "engine/Time.h"
#include "engine/Utf8.h"
#include "engine/draw/Text.h"
#include "engine/draw/TextFlow.h"
#include "engine/platform/Input.h"
#include "engine/platform/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include <SDL2/SDL.h>
#include <algorithm>
#include <limits>

COMPONENT(InputField, Control);

static Ref<InputField> focused;     // the field that has the keyboard
static std::uint32_t enteredAt = 0; // the frame in which a tab last led to a field, and gave it the rest of the typed text

void InputField::Describe(Fields& fields) {
    fields(FIELD(value))(FIELD(label))(FIELD(hint))(FIELD(limit))(FIELD(hasLines))(FIELD(isPlain))(FIELD(onChanged))(
        FIELD(onEnded));
}

void InputField::OnEnabled() {
    label->hasTags = false;
    label->wraps = hasLines;
    Show();
}

// ---- the keyboard
// Tells the system which place the keyboard must not cover.
static void TellPlace(const SceneObject& field) {
    Matrix toWindow = Canvas::ToPixels() * field.World();
    Rect rect = field.LocalRect();
    Vec a = toWindow * rect.low, b = toWindow * rect.high;
    int width = 0, height = 0; // of the window, in its own units
    SDL_GetWindowSize(Screen::Window(), &width, &height);
    float scale = float(width) / Screen::Width();
    // ToPixels turns y around, so b, the upper right corner, has the smaller y and gives the top
    // of the place. Pixels become window units by the ratio of the widths: 1200 pixels in a window
    // 400 wide are scaled by a third.
    SDL_Rect place{int(a.x * scale), int(b.y * scale), int((b.x - a.x) * scale), int((a.y - b.y) * scale)};
    SDL_SetTextInputRect(&place);
}

void InputField::Focus() {
    if (focused && focused != this) focused->Blur();
    // Only a field that is new to the keyboard gets its caret at the end; calling Focus again
    // leaves the caret where it is.
    if (!HasFocus()) caret = Utf8::Count(value);
    focused = this;
    caretMovedAt = Time::real;
    if (!Screen::Window()) return;
    TellPlace(*object);
    SDL_StartTextInput(); // needed even if the field has the focus: the player may have closed the keyboard
}

void InputField::Blur() {
    if (!HasFocus()) return;
    // Cleared before ShowCaret, which then hides the caret and slides the label back, as HasFocus
    // is already false. The listeners come last, so they find the field finished and may focus
    // another one.
    focused = nullptr;
    isAllSelected = false;
    ShowCaret();
    if (Screen::Window()) SDL_StopTextInput();
    onEnded.Raise(std::string(value));
}

bool InputField::HasFocus() const { return focused == this; }
bool InputField::IsAnyTyping() { return bool(focused); }

bool InputField::EndTyping() {
    bool hasTyped(focused);
    if (hasTyped) focused->Blur();
    return hasTyped;
}

// The field to which the tab key leads: the next one that is visible or in the same list.
InputField* InputField::Next() const {
    std::vector<InputField*> fields = object->Root()->GetAllBelow<InputField>();
    // Puts the fields after this one first and this one last: from A, B, C, seen from B, comes C,
    // A, B. The search thus wraps around at the end.
    std::ranges::rotate(fields, std::ranges::find(fields, this) + 1);
    auto* list = object->GetAbove<ScrollView>();
    auto isNear = [list](const InputField* field) {
        Vec middle = Canvas::ToPixels() * field->object->World() * field->object->LocalRect().Centre();
        return (list && field->object->GetAbove<ScrollView>() == list) || IsReachable(*field->object, middle);
    };
    InputField* next = *std::ranges::find_if(fields.begin(), fields.end() - 1, isNear); // this field itself if there is no other
    // A field of the same list counts as near even when it is scrolled out of sight, so it has to
    // be brought into view.
    if (list && next->object->GetAbove<ScrollView>() == list) list->Reveal(*next->object);
    return next;
}

void InputField::OnRelease(const Finger& finger) {
    if (!finger.isInside) return;
    Focus();
    isAllSelected = false;
    // Must follow Focus, which may put the caret at the end. The finger's place is in the field's
    // units and goes through world units to those of the label, which may have slid.
    caret = label->CharacterAt(label->object->World().Inverse() * (object->World() * finger.at));
}

// ---- the value
static bool IsPlain(char32_t c) { return c == ' ' || (c >= '0' && c <= '9') || (c >= 'A' && c <= 'Z') || (c >= 'a' && c <= 'z'); }

// Here `most` counts the characters that are kept, so dropped ones use up none of it: "a\tb" with
// 2 gives "ab". A negative number gives an empty text.
std::string InputField::Allowed(std::string_view text, int most) const {
    std::string allowed;
    for (std::size_t at = 0, next = 0; at < text.size() && most > 0; at = next) {
        char32_t character = Utf8::Next(text, next);
        if (character == Utf8::BROKEN || character == 0x7f || (character < ' ' && !(hasLines && character == '\n'))) continue;
        if (isPlain && !IsPlain(character)) continue;
        allowed += text.substr(at, next - at);
        most--;
    }
    return allowed;
}

void InputField::SetValue(const std::string& wanted) {
    std::string allowed = Allowed(wanted, limit > 0 ? limit : std::numeric_limits<int>::max());
    // Without a change no listener is called, so one that sets the same value again doesn't start
    // an endless round.
    if (allowed == value) return;
    value = std::move(allowed);
    isAllSelected = false;
    caret = std::min(caret, Utf8::Count(value));
    Changed();
}

void InputField::Changed() {
    Show();
    onChanged.Raise(std::string(value)); // copied, since a listener may change the value
}

void InputField::Show() {
    label->text = value;
    SetShown(hint, value.empty());
}

bool InputField::Insert(std::string_view text) {
    // Selected text is about to be replaced and takes no room. Otherwise, with a limit of 10 and 8
    // characters present, 2 more are let in.
    int kept = isAllSelected ? 0 : Utf8::Count(value);
    std::string allowed = Allowed(text, limit > 0 ? limit - kept : std::numeric_limits<int>::max());
    // Text that is refused entirely leaves the selection and the value alone.
    if (isAllSelected && !allowed.empty()) Erase(caret);
    value.insert(Utf8::ByteOf(value, caret), allowed);
    caret += Utf8::Count(allowed);
    if (isPlain && !std::ranges::all_of(text, [](unsigned char c) { return IsPlain(c); })) onRefused.Raise();
    return !allowed.empty();
}

// Erases this character, or everything if the text is selected.
bool InputField::Erase(int character) {
    int count = 1;
    if (isAllSelected) {
        character = 0;
        count = Utf8::Count(value);
    }
    isAllSelected = false;
    // A backspace at the start of the text arrives here as -1.
    if (character < 0) return false;
    std::size_t from = Utf8::ByteOf(value, character), to = Utf8::ByteOf(value, character + count);
    value.erase(from, to - from);
    caret = character;
    return from < to;
}

// Applies typed characters and deletions in the order in which they were typed.
bool InputField::Type(std::string_view typed) {
    // The control characters are backspace, delete and select all. Each call handles the text up
    // to the first one, then the character itself, then the rest: "ab\bc" inserts ab, erases b and
    // inserts c.
    std::size_t end = typed.find_first_of("\b\x7f\1");
    bool hasChanged = Insert(typed.substr(0, end));
    if (end == typed.npos) return hasChanged;
    if (typed[end] == '\1') {
        caret = Utf8::Count(value);
        isAllSelected = caret > 0;
    } else
        hasChanged |= Erase(typed[end] == '\b' ? caret - 1 : caret);
    // Type has to stand before the ||, or the rest of the text would be dropped once something had
    // changed.
    return Type(typed.substr(end + 1)) || hasChanged;
}

void InputField::TypeOn(std::string_view typed) {
    std::size_t tab = typed.find('\t');
    if (Type(typed.substr(0, tab))) Changed();
    if (tab == typed.npos) return;
    InputField* next = Next();
    next->Focus();
    // Makes the next field's Update skip this frame; it would otherwise read the same typed text
    // from the start, though it gets its share right here.
    enteredAt = Time::frame;
    next->TypeOn(typed.substr(tab + 1));
}

bool InputField::ReadKeys() {
    bool hasChanged = hasLines && Input::IsPressed(Input::ENTER) && Insert("\n");
    // With everything selected, the caret is at the end and a step is the whole length: of 5
    // characters, left leads to 0, and right to 10, which is clamped to 5. In text that runs from
    // the right, the two keys swap.
    int count = Utf8::Count(value), step = (isAllSelected ? count : 1) * (label->RunsFromRight() ? -1 : 1);
    if (Input::IsPressed(Input::LEFT)) caret -= step;
    if (Input::IsPressed(Input::RIGHT)) caret += step;
    if (Input::IsPressed(Input::HOME)) caret = 0;
    if (Input::IsPressed(Input::END)) caret = count;
    caret = std::clamp(caret, 0, count);
    for (auto key : {Input::LEFT, Input::RIGHT, Input::HOME, Input::END}) isAllSelected &= !Input::IsPressed(key);
    return hasChanged;
}

void InputField::Update() {
    // The mark is reset before any return, so that a touch counts for one frame only.
    bool isElsewhere = !std::exchange(isTouched, false) && Input::HasTouchBegun();
    if (!HasFocus() || enteredAt == Time::frame) return;
    int before = caret;
    TypeOn(Input::TypedText());
    // A tab or a listener may have taken the focus away, and this frame's keys are then no longer
    // for this field.
    if (!HasFocus()) return;
    if (ReadKeys()) Changed();
    if (isElsewhere || (!hasLines && Input::IsPressed(Input::ENTER))) return Blur();
    if (caret != before) caretMovedAt = Time::real;
    ShowCaret();
}

// ---- what is seen
// How far the label has to move so that the caret stays within its rectangle.
Vec InputField::SlideFor(Vec place) const {
    Rect room = label->object->LocalRect();
    Vec text = hasLines ? label->WrittenSize() : label->PreferredSize(), wanted;
    float above = label->size * (TextFlow::LINE + TextFlow::CAPITALS) / 2, below = label->size * TextFlow::LINE - above;
    if (!HasFocus()) return {};
    // Clamping the present slide moves the text no farther than needed. In a room from -100 to
    // 100, a caret at 130 changes a slide of 0 to -30; back at 110, it keeps -30, since it is
    // still inside.
    if (!hasLines && text.x > room.Size().x) wanted.x = std::clamp(slide.x, room.low.x - place.x, room.high.x - place.x);
    if (hasLines && text.y > room.Size().y)
        wanted.y = std::clamp(slide.y, room.low.y - place.y + below, room.high.y - place.y - above);
    return wanted;
}

void InputField::ShowCaret() {
    if (!caretMark) {
        caretMark = new SceneObject("Caret", label->object);
        caretMark->Add<Image>()->takesTouches = false;
    }
    // Visible for the first half of each second since the caret last moved, so it doesn't blink
    // away while moving.
    caretMark->SetActive(HasFocus() && (isAllSelected || std::fmod(Time::real - caretMovedAt, 1) < 0.5));

    Vec place = label->PlaceOf(caret);
    Vec wanted = SlideFor(place);
    // Only the difference is added, which keeps the label's own place intact beneath the slide.
    label->object->at += wanted - slide;
    slide = wanted;
    caretMark->size = isAllSelected ? label->WrittenSize() : Vec{3, label->size * 1.1f};
    caretMark->SetLocalAt(isAllSelected ? label->WrittenArea().Centre() : place + Vec{0, label->size * TextFlow::CAPITALS / 2});
    caretMark->graphic->colour = label->colour.Faded(isAllSelected ? 0.3f : 1);
}
