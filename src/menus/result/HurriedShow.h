#pragma once
#include "engine/Component.h"
#include "engine/Routine.h"

// The base of screens that appear piece by piece after a song. A touch shows all the rest at once.
class HurriedShow : public Component {
public:
    void Update() override;

protected:
    Wait Pause(float seconds) const; // a touch ends the pause, and all that follow
    bool isHurried = false;          // the player has touched the screen, to see the rest at once
};
