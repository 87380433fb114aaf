#pragma once
#include <functional>
#include <string>

// Unlocks something for coins, for an ad, or in an event. `give` must not need the screen that asked, which may be gone by then.
struct Unlock {
    enum Way : int { NONE, COINS, AD, EVENT };
    using Give = std::function<void()>;

    int coins = 0; // below 1: not for sale
    bool canUnlockByAds = true;
    std::string eventId{}; // scene of the event in which the item can be won; empty: none

    Way TheWay() const; // for things that can be unlocked in one way at most
    void Take(Way way, const std::string& item, Give give) const;

    static bool CanPay(int coins);                                         // false: too few coins; the player is told
    static bool Buy(int coins, const std::string& item, const Give& give); // false: too few coins
};
