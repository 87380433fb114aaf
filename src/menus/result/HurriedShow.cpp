/*
 * Remembers a touch for good, so the current pause and later ones end at once.
 */
#include "menus/result/HurriedShow.h"
#include "engine/Time.h"
#include "engine/platform/Input.h"

void HurriedShow::Update() { isHurried |= Input::IsContinuePressed(); }

Wait HurriedShow::Pause(float seconds) const {
    return Until([this, end = Time::game + seconds] { return isHurried || Time::game >= end; });
}
