#pragma once
#include "ads/AdsPacing.h"
#include "ads/FullScreenAd.h"
#include "engine/Component.h"
#include "engine/PerRun.h"
#include "engine/Time.h"
#include "engine/data/DateTime.h"
#include "engine/platform/AdsSdk.h"
#include <array>

// The one place where the game asks for ads. It keeps them loaded, decides when one may come unasked, and takes another kind when
// no rewarded ad is loaded. There are no ads before the ad network's library has started, and none without one. Screens ask
// through flow/Interstitial.h, flow/RewardedAd.h and ads/Banner.h.
class AdsManager : public Component {
public:
    using Kind = AdsSdk::Kind;
    using Running = std::shared_ptr<const FullScreenAd>; // null: no ad is shown

    inline static Ref<AdsManager> ins;
    inline static std::shared_ptr<AdsSdk> sdk = PerRun(sdk);
    inline static std::shared_ptr<AdsSdk> mediationSdk = PerRun(mediationSdk); // replaces `sdk` if the configuration wants it
    inline static Event<> onInterstitial; // an ad has opened that the player hasn't asked for

    void Init(bool mayUseData); // starts the ad network's library; ContextScreenManager calls this
    void OnLaunchCounted();     // call once the start of the game is counted, since new players see fewer ads

    // ---- ads that fill the screen, one at a time
    bool IsInterstitialShowable(bool isMain) const;
    Running ShowAdsAndLoading(bool isMain); // shows an ad between two screens, if it is time for one
    Running ShowRewardedAd();
    Running ShowRewardedInterstitialAd(); // for offers that come unasked
    bool IsRewardedInterstitialAdReady(); // asks for the next one if none is ready
    bool HasRewardedAd() const;           // false: nothing should be offered for an ad
    bool IsAppOpenOnItsWay() const;       // the network may still send an app-open ad
    bool HasAppOpen() const { return isInitAdmob && IsReady(AdsSdk::APP_OPEN); }
    Running ShowAppOpen(bool isStart); // shows an ad when the player comes to the game, if it is time for one
    bool IsShowing() const { return running != nullptr; }
    AdsPacing pacing;

    // ---- the strip at the bottom of the screen
    void showBannerView();
    void hideBannerView(bool force); // force: even if the configuration wants the banner during songs

    void Wake() override;
    void Update() override;
    void OnPaused(bool isLeaving) override;
    void OnDestroyed() override;

private:
    struct Loaded {
        bool isThere = false;
        bool isMissing = true;               // the network had no ad when it was last asked
        bool isAwaited = false;              // the network hasn't answered yet
        DateTime since = DateTime::UtcNow(); // when the ad was asked for; tells when it is too old
        double askedAt = Time::real;         // seconds of the run at which the ad was asked for; tells when to ask again
    };
    void OnNews(Kind kind, AdsSdk::News news, const std::string& error);
    void OnAdsSdkReady();
    void UpdateVolume();

    void Load(Kind kind);
    void Renew(Kind kind); // asks for an ad if there is none, or if the loaded one is too old
    void AskAgain();       // retries, after a while, kinds of which no fresh ad is loaded
    bool IsExpired(Kind kind) const;
    bool IsReady(Kind kind) const;

    Running ShowForReward(std::initializer_list<Kind> kinds); // shows the first of these kinds that is ready
    Running Show(Kind kind, bool isForReward);
    void OnOpened();
    void OnClosed(bool isFailed);
    void GiveUp(); // ends an ad that doesn't open in time, or doesn't close
    void End(FullScreenAd::Outcome outcome);
    void RefreshBanner();

    std::array<Loaded, AdsSdk::KINDS> ads;
    bool isInitAdmob = false; // the ad network's library is ready
    std::shared_ptr<FullScreenAd> running;
    Kind runningKind = AdsSdk::INTERSTITIAL;
    bool isForReward = false; // the running ad gives a reward, even if its kind usually doesn't
    bool isOpen = false;      // the running ad is on the screen
    float waited = 0;         // seconds that the player has waited for the running ad to open, or to close
    bool isMusicHeld = false; // the running ad has paused the music
    bool isPlayerAway = false;
    bool isBannerWanted = true;
    int bannerWidth = 0; // screen width for which the banner was measured, in pixels
};
