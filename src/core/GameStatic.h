#pragma once
#include "engine/Component.h"

// What every scene can reach.
struct GameStatic {
    // The running battle, or none. Battles lie in a higher room, so code of a lower room asks for an interface that it owns:
    // GameStatic::Battle<IStageBattle>().
    inline static Ref<Component> gameController;
    template <class T> static Ref<T> Battle() { return Handle::Make<T>(gameController.Get(), &TypeKey<T>::key); }

    inline static bool IsButtonBlinking = false; // only one button may blink at a time

    static void openStore();
};
