#pragma once
#include <functional>
#include <string>

// Unlocks something for coins, for an ad, or in an event. `give` must not need the screen that asked, which may be gone by then.
struct Unlock {
    enum Way : int { NONE, COINS, AD, EVENT };
    using Give = std::function<void()>;

    int coins = 0; // price; below 1: not for sale
    bool canUnlockByAds = true;
    std::string eventId{}; // scene of the event in which the thing can be won; empty: none

    Way OnlyWay() const;                                          // how to unlock a thing that has one way at most; NONE: no way
    void Take(Way way, const std::string& item, Give give) const; // `item` is the thing's name in analytics

    static bool CheckCoins(int coins);                                     // false: the player has too few coins, and is told so
    static bool Buy(int coins, const std::string& item, const Give& give); // false: the player has too few coins
};
