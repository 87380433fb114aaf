#pragma once
#include "engine/Component.h"

// Shows an ad when the player starts the game or comes back to it. There is none during a song or on the way to one, and none
// after a web page that the game itself has opened.
class AppOpenAds : public Component {
public:
    static RoutineOf<bool> Load(); // waits for the first ad; false: there is none
    static void ShowIfAvailable(); // for the start of the game
    static void HoldBack();        // starts the pause before the next app-open ad anew
    void OnPaused(bool isAway) override;

private:
    double leftAt = 0; // when the player left the game, in real seconds
};
