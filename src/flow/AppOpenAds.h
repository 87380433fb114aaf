#pragma once
#include "engine/Component.h"

// Shows an ad when the player starts the game or comes back to it. There is none during a song or on the way to one, and none
// after a web page that the game itself has opened.
class AppOpenAds : public Component {
public:
    static RoutineOf<bool> Load(); // waits until an ad for the start of the game is loaded; false: none will come
    static void ShowIfAvailable(); // shows the ad for the start of the game, if it is time for one
    static void HoldBack();        // no app-open ad comes for a while
    void OnPaused(bool isAway) override;

private:
    double leftAt = 0; // real time at which the player last left the game
};
