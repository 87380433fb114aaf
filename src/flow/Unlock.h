#pragma once
#include <functional>
#include <string>

// How the player comes by something that is locked: for coins, for an ad, or in an event. What he gets is given at once, and also
// if the screen that asked has gone meanwhile, so `give` must not need it.
struct Unlock {
    enum Way : int { NONE, COINS, AD, EVENT };
    using Give = std::function<void()>;

    int coins = 0; // below 1: it has no price
    bool canUnlockByAds = true;
    std::string eventId{}; // the scene in which it is won; empty: none

    Way TheWay() const; // of things that have one way at most
    void Take(Way way, const std::string& item, Give give) const;

    static bool CanPay(int coins);                                         // false: he has too few, and has been told so
    static bool Buy(int coins, const std::string& item, const Give& give); // false: likewise
};
