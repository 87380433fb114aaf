#pragma once
#include "engine/Component.h"

// What every scene can reach.
struct GameStatic {
    inline static Ref<Component> gameController; // the running battle; none outside of battles
    // The running battle, as an interface that a lower room owns: GameStatic::Battle<IStageBattle>().
    template <class T> static Ref<T> Battle() { return RefAccess::Make<T>(gameController.Get()); }

    inline static bool IsButtonBlinking = false; // true: no other button may blink

    static void openStore();
};
