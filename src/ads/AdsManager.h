#pragma once
#include "ads/AdsPacing.h"
#include "ads/FullScreenAd.h"
#include "engine/Component.h"
#include "engine/PerRun.h"
#include "engine/Time.h"
#include "engine/data/DateTime.h"
#include "engine/platform/AdsSdk.h"
#include <array>

// The one place where the game asks for ads: it keeps them loaded, decides when one may come by itself, and finds another kind
// where there is none for a reward. Before the ad network's library has started, and without one, there are no ads. Screens ask
// through flow/Interstitial.h, flow/RewardedAd.h and ads/Banner.h.
class AdsManager : public Component {
public:
    using Kind = AdsSdk::Kind;
    using Running = std::shared_ptr<const FullScreenAd>; // none: nothing is shown, and nothing will be

    inline static Ref<AdsManager> ins;
    inline static std::shared_ptr<AdsSdk> sdk = PerRun(sdk);
    inline static std::shared_ptr<AdsSdk> mediationSdk = PerRun(mediationSdk); // takes its place where the configuration wants it
    inline static Event<> onInterstitial;                                      // one that nobody has asked for is on the screen

    void Init(bool mayUseData); // starts that library; ContextScreenManager does it
    void OnLaunchCounted();     // by the start screen: new players see fewer ads

    // ---- ads that fill the screen, one at a time
    bool IsInterstitialShowable(bool isMain) const;
    Running ShowAdsAndLoading(bool isMain); // between two screens, if it is time for it
    Running ShowRewardedAd();
    Running ShowRewardedInterstitialAd(); // for the offers that come by themselves, where there is one; else a rewarded ad
    bool IsRewardedInterstitialAdReady(); // where there is none, the next one is asked for
    bool HasRewardedAd() const;           // what is worth an ad may be offered
    bool IsAppOpenOnItsWay() const;       // the network hasn't answered yet
    bool HasAppOpen() const { return isInitAdmob && IsReady(AdsSdk::APP_OPEN); }
    Running ShowAppOpen(bool isStart); // when the player comes to the game, if it is time for it
    bool IsShowing() const { return running != nullptr; }
    AdsPacing pacing;

    // ---- the strip at the bottom of the screen
    void showBannerView();
    void hideBannerView(bool force = false); // else it stays where the configuration wants it during songs too

    void Wake() override;
    void Update() override;
    void OnPaused(bool isLeaving) override;
    void OnDestroyed() override;

private:
    struct Loaded {
        bool isThere = false;
        bool isMissing = true;               // the network had none when it was last asked
        bool isAwaited = false;              // it hasn't answered yet
        DateTime since = DateTime::UtcNow(); // when it was asked for
        double askedAt = Time::real;         // likewise
    };
    void OnNews(Kind kind, AdsSdk::News news, const std::string& error);
    void OnAdsSdkReady();
    void UpdateVolume();

    void Load(Kind kind);
    void Renew(Kind kind); // if there is none, or it has become too old
    void AskAgain();       // after a while, for what the network didn't have and for what nobody has seen
    bool IsExpired(Kind kind) const;
    bool IsReady(Kind kind) const;

    Running ShowForReward(std::initializer_list<Kind> kinds); // the first of them that there is
    Running Show(Kind kind, bool isForReward);
    void OnOpened();
    void OnClosed(bool isFailed);
    void GiveUp(); // an ad that doesn't come, or doesn't go
    void End(FullScreenAd::Outcome outcome);
    void RefreshBanner();

    std::array<Loaded, AdsSdk::KINDS> ads;
    bool isInitAdmob = false; // the library is ready
    std::shared_ptr<FullScreenAd> running;
    Kind runningKind = AdsSdk::INTERSTITIAL;
    bool isForReward = false; // the one that is running; it may be of a kind that has none itself
    bool isOpen = false;      // it is on the screen
    float waited = 0;         // seconds since it was asked for, or has come, in which the player was here
    bool isMusicHeld = false; // by it
    bool isAway = false;      // the player
    bool isBannerWanted = true;
    int bannerWidth = 0; // of the screen for which it was measured, in pixels
};
