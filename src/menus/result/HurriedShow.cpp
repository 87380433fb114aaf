#include "menus/result/HurriedShow.h"
#include "engine/Time.h"
#include "engine/platform/Input.h"
#include <algorithm>

void HurriedShow::Update() {
    isHurried |= std::ranges::any_of(Input::Touches(), [](auto& touch) { return touch.phase == Touch::BEGAN; });
}
Wait HurriedShow::Pause(float seconds) const {
    return Until([this, end = Time::game + seconds] { return isHurried || Time::game >= end; });
}
