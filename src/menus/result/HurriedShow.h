#pragma once
#include "engine/Component.h"
#include "engine/Routine.h"

// Something that is shown piece by piece after a song. A touch brings all of it at once.
class HurriedShow : public Component {
public:
    void Update() override;

protected:
    Wait Pause(float seconds) const; // until then, or a touch
    bool isHurried = false;
};
