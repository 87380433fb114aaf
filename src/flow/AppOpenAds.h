#pragma once
#include "engine/Component.h"

// The ad that greets whoever starts the game or comes back to it. It leaves alone who sings or is on his way to a song, and who
// has only looked at a page that the game itself has opened.
class AppOpenAds : public Component {
public:
    static RoutineOf<bool> Load(); // the first one; false: there is none
    static void ShowIfAvailable(); // at the start
    static void HoldBack();        // something else has its moment
    void OnPaused(bool isAway) override;

private:
    double leftAt = 0; // real seconds
};
