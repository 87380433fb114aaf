#pragma once
#include <functional>
#include <string>

// An ad network's library on the phone. It loads one ad of each kind ahead, and draws it over the game.
class AdsSdk {
public:
    enum Kind : int { INTERSTITIAL, REWARDED, REWARDED_INTERSTITIAL, APP_OPEN, BANNER, BANNER_NO_REFRESH, KINDS };
    enum News : int { LOADED, NOT_LOADED, OPENED, NOT_SHOWN, EARNED, CLOSED, CLICKED };

    std::function<void(Kind, News, const std::string& error)> onNews;
    bool mayUseData = true; // ads may be chosen by the player's data; set it before Start

    virtual ~AdsSdk() = default;
    virtual void Start() = 0;
    virtual bool IsReady() const = 0;  // false: the library hasn't started yet, and can't load anything
    virtual void DeliverNews() = 0;    // calls onNews for all that has happened; once a frame, on the main thread
    virtual void SetVolume(float) = 0; // volume of ads, 0 to 1

    virtual void Load(Kind kind, const std::string& unit) = 0; // unit: the ad network's id for a place in the game
    virtual bool CanShow(Kind kind) const = 0;
    virtual void Show(Kind kind) = 0; // uses up a full-screen ad; a banner stays until HideBanner
    // Gives up a full-screen ad that doesn't appear or doesn't close; nothing is reported of it any more.
    virtual void Drop(Kind kind) = 0;
    virtual bool RenewsAds() const { return false; } // true: the library replaces loaded ads before they are outdated
    virtual void HideBanner(Kind kind) = 0;
    virtual float BannerHeight(Kind kind) const = 0; // pixels; a banner is as wide as the screen
};
