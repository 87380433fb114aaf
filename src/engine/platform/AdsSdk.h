#pragma once
#include <functional>
#include <string>

// An ad network's library on the phone. It holds one ad of each kind, loaded ahead, and draws it over the game when it is told
// to.
class AdsSdk {
public:
    enum Kind : int { INTERSTITIAL, REWARDED, REWARDED_INTERSTITIAL, APP_OPEN, BANNER, BANNER_NO_REFRESH, KINDS };
    enum News : int { LOADED, NOT_LOADED, OPENED, NOT_SHOWN, EARNED, CLOSED, CLICKED };

    std::function<void(Kind, News, const std::string& error)> onNews;
    bool mayUseData = true; // of the player, to choose ads for him; known before it starts

    virtual ~AdsSdk() = default;
    virtual void Start() = 0;
    virtual bool IsReady() const = 0;  // it has started; nothing can be loaded before
    virtual void DeliverNews() = 0;    // once a frame, on the main thread; nobody hears anything in between
    virtual void SetVolume(float) = 0; // 0 to 1

    virtual void Load(Kind kind, const std::string& unit) = 0; // a unit is the place in the game that the network pays for
    virtual bool CanShow(Kind kind) const = 0;
    virtual void Show(Kind kind) = 0; // a full-screen one is used up then; a banner stays until it is hidden
    virtual void Drop(Kind kind) = 0; // a full-screen one that doesn't come or doesn't go: nothing is heard of it any more
    virtual bool KeepsFresh() const { return false; } // else what it has loaded becomes too old
    virtual void HideBanner(Kind kind) = 0;
    virtual float BannerHeight(Kind kind) const = 0; // in pixels; it is as wide as the screen
};
