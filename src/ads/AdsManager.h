#pragma once
#include "ads/AdsPacing.h"
#include "ads/FullScreenAd.h"
#include "engine/Component.h"
#include "engine/PerRun.h"
#include "engine/Time.h"
#include "engine/data/DateTime.h"
#include "engine/platform/AdsSdk.h"
#include <array>

// The one place where the game asks the ad network for ads. It keeps ads loaded, and decides when one may come unasked. Screens
// don't call it, but flow/Interstitial.h, flow/RewardedAd.h and ads/Banner.h.
class AdsManager : public Component {
public:
    using Kind = AdsSdk::Kind;
    using RunningAd = std::shared_ptr<const FullScreenAd>; // an ad that fills the screen; null: there is none to show

    inline static Ref<AdsManager> ins;
    inline static std::shared_ptr<AdsSdk> sdk = PerRun(sdk);                   // the ad network's library; null: there are no ads
    inline static std::shared_ptr<AdsSdk> mediationSdk = PerRun(mediationSdk); // replaces `sdk` if the configuration says so
    inline static Event<> onInterstitial; // raised when an ad opens that the player hasn't asked for

    void Init(bool mayUseData); // starts the ad network's library; mayUseData: the player has allowed ads to use their data
    void OnLaunchCounted();     // call once the start of the game is counted, since new players see fewer ads

    // ---- ads that come unasked, between two screens. isMain: before or after a song, not between menus.
    bool IsInterstitialShowable(bool isMain) const;
    RunningAd ShowAdsAndLoading(bool isMain);
    AdsPacing pacing;

    // ---- ads that the player watches for a reward. If no ad of the wanted kind is loaded, another kind is shown.
    RunningAd ShowRewardedAd();
    RunningAd ShowRewardedInterstitialAd(); // for an offer that comes unasked
    bool IsRewardedInterstitialAdReady();   // false: such an ad is now asked for
    bool HasRewardedAd() const;             // false: nothing should be offered for an ad

    // ---- ads that greet the player at the start of the game, or when they come back to it
    bool IsAppOpenOnItsWay() const; // the network may still send such an ad
    bool HasAppOpen() const { return isInitAdmob && IsReady(AdsSdk::APP_OPEN); }
    RunningAd ShowAppOpen(bool isStart);

    bool IsShowing() const { return running != nullptr; } // an ad fills the screen

    // ---- the strip at the bottom of the screen
    void showBannerView();
    void hideBannerView(bool force); // force: hides the banner even if the configuration keeps it during songs

    void Wake() override;
    void Update() override;
    void OnPaused(bool isLeaving) override;
    void OnDestroyed() override;

private:
    // What the network has said to the last request for an ad of one kind.
    struct LoadState {
        bool isThere = false;                // an ad is loaded
        bool isMissing = true;               // the network had no ad
        bool isAwaited = false;              // the network hasn't answered yet
        DateTime since = DateTime::UtcNow(); // time of the request, which tells when the ad is too old
        double askedAt = Time::real;         // real time of the request in this run, which tells when to ask again
    };
    void OnNews(Kind kind, AdsSdk::News news, const std::string& error);
    void OnAdsSdkReady();
    void UpdateVolume();

    void Load(Kind kind);
    void Renew(Kind kind); // loads an ad if there is none, or if the loaded one is too old
    void AskAgain();       // some time after a request that brought no ad, or one that is too old by now, loads again
    bool IsExpired(Kind kind) const;
    bool IsReady(Kind kind) const;

    RunningAd ShowForReward(std::initializer_list<Kind> kinds); // shows the first of these kinds that is ready
    RunningAd Show(Kind kind, bool isForReward);
    void OnOpened();
    void OnClosed(bool isFailed);
    void GiveUp(); // ends an ad that doesn't open in time, or doesn't close
    void End(FullScreenAd::Outcome outcome);
    void RefreshBanner();

    std::array<LoadState, AdsSdk::KINDS> ads;
    bool isInitAdmob = false; // the ad network's library is ready
    std::shared_ptr<FullScreenAd> running;
    Kind runningKind = AdsSdk::INTERSTITIAL;
    bool isForReward = false; // the running ad was asked for to earn a reward
    bool isOpen = false;      // the running ad is on the screen
    float waited = 0;         // seconds since the running ad was asked for, or since it has opened
    bool isMusicHeld = false; // the running ad has paused the music
    bool isPlayerAway = false;
    bool isBannerWanted = true; // the present scene shows the banner
    int bannerWidth = 0;        // screen width for which the banner was measured, in pixels
};
