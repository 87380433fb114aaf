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

static std::vector<BackKey*> enabled;
static std::uint32_t answeredFrame = 0; // frame of the last press, which must not go on to a screen that it uncovers

void BackKey::OnEnabled() { enabled.push_back(this); }
void BackKey::OnDisabled() { std::erase(enabled, this); }

// What lies on top has the greater list: the order of its canvas, then its place among siblings, from the root downwards.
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

bool BackKey::IsOnTop() const { return *std::ranges::max_element(enabled, {}, HeightOf) == this; }

void BackKey::Update() {
    if (!Input::IsPressed(Input::BACK) || answeredFrame == Time::frame || !IsOnTop()) return;
    answeredFrame = Time::frame;
    if (!InputField::EndTyping()) GoBack();
}

void BackButton::GoBack() {
    if (auto* button = Get<Button>()) button->Click();
}
