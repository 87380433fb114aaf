#include "core/ui/BackKey.h"
#include "engine/Scenes.h"
#include "engine/Time.h"
#include "engine/platform/Input.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/InputField.h"
#include <algorithm>
#include <limits>

COMPONENT(BackKey, Component);
COMPONENT(BackButton, BackKey);

static std::vector<BackKey*> takers;
static std::uint32_t answered = 0; // the frame in which it was last taken: who comes to light by that waits for the next press

void BackKey::OnEnabled() { takers.push_back(this); }
void BackKey::OnDisabled() { std::erase(takers, this); }

// The order of its canvas, then the way to it from the root: at each step the later of two siblings lies on top.
static std::vector<int> HeightOf(const BackKey* key) {
    Canvas* canvas = key->object->GetAbove<Canvas>();
    std::vector<int> height;
    for (const SceneObject* at = key->object; at->Parent(); at = at->Parent()) {
        auto& siblings = at->Parent()->Children();
        height.push_back(int(std::ranges::find(siblings, at, &std::unique_ptr<SceneObject>::get) - siblings.begin()));
    }
    height.push_back(key->object->Root() == Scenes::KeptRoot());
    height.push_back(canvas ? canvas->sortingOrder : std::numeric_limits<int>::min());
    std::ranges::reverse(height);
    return height;
}
bool BackKey::IsOnTop() const { return *std::ranges::max_element(takers, {}, HeightOf) == this; }
void BackKey::Update() {
    if (!Input::IsPressed(Input::BACK) || answered == Time::frame || !IsOnTop()) return;
    answered = Time::frame;
    if (!InputField::EndTyping()) GoBack();
}

void BackButton::GoBack() {
    if (auto* button = Get<Button>()) button->Click();
}
