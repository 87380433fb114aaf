#include "core/ui/BackKey.h"
#include "engine/Time.h"
#include "engine/platform/Input.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/InputField.h"
#include <algorithm>
#include <limits>

COMPONENT(BackKey, Component);
COMPONENT(BackButton, BackKey);

static std::vector<BackKey*> takers; // in the order in which they came
static std::uint32_t answered = 0;   // the frame in which it was last taken: who comes to light by that waits for the next press

void BackKey::OnEnabled() { takers.push_back(this); }
void BackKey::OnDisabled() { std::erase(takers, this); }

int BackKey::Height() const {
    Canvas* canvas = object->GetAbove<Canvas>();
    return canvas ? canvas->sortingOrder : std::numeric_limits<int>::min();
}
bool BackKey::IsOnTop() const {
    auto above = std::ranges::max_element(takers.rbegin(), takers.rend(), {}, &BackKey::Height); // of equals the last one
    return *above == this;
}
void BackKey::Update() {
    if (!Input::IsPressed(Input::BACK) || answered == Time::frame || !IsOnTop()) return;
    answered = Time::frame;
    if (!InputField::EndTyping()) GoBack();
}

void BackButton::GoBack() {
    if (auto* button = Get<Button>()) button->Click();
}
