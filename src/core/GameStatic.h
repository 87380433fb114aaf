#pragma once
#include "engine/Component.h"

// What every scene can reach.
struct GameStatic {
    // The running battle; none outside of one. It lies in a higher room, so a lower one asks for an interface of its own:
    // GameStatic::Battle<IStageBattle>().
    inline static Ref<Component> gameController;
    template <class T> static Ref<T> Battle() { return Handle::Make<T>(gameController.Get(), &TypeKey<T>::key); }

    inline static bool IsButtonBlinking = false; // one button at a time

    static void openStore(); // on the page of this game
};
