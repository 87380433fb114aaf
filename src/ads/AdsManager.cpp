/*
 * Drives ads from request to close. Update() polls the library until it is ready and has it
 * deliver its news to OnNews(), which keeps one LoadState per kind and moves the running ad on.
 * Show() creates the shared FullScreenAd that a caller can wait for; OnClosed() and GiveUp() lead
 * to End(), which fills in the outcome and marks the ad as over. One such ad runs at a time, and
 * `running` also keeps the banner hidden and its own kind from being loaded. Nothing loads before
 * isInitAdmob is set.
 */
#include "ads/AdsManager.h"
#include "ads/AdsData.h"
#include "ads/Banner.h"
#include "audio/AudioManager2.h"
#include "core/PlayMode.h"
#include "core/SettingController.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/ui/BannerArea.h"
#include "engine/Scenes.h"
#include "engine/Time.h"
#include "engine/platform/Analytics.h"
#include "engine/platform/Browser.h"
#include "engine/platform/Screen.h"
#include <algorithm>

COMPONENT(AdsManager, Component);

using enum AdsSdk::Kind;

static constexpr AdsSdk::Kind FOR_REWARD[] = {INTERSTITIAL, REWARDED, REWARDED_INTERSTITIAL};

// ---- the library
void AdsManager::Wake() {
    ins = this;
    SettingController::onVolumeChanged.Add(this, &AdsManager::UpdateVolume);
}

void AdsManager::OnDestroyed() {
    // The callback captures this component, while the static `sdk` can outlive it.
    if (sdk) sdk->onNews = nullptr;
    BannerArea::heightDevideWidth = 0;
}

void AdsManager::Init(bool mayUseData) {
    if (GameConfig::IS_FORCE_SHOW_MEDIATION_ADS >= 1 && mediationSdk) sdk = mediationSdk;
    if (!sdk) return;
    sdk->onNews = [this](Kind kind, AdsSdk::News news, const std::string& error) { OnNews(kind, news, error); };
    sdk->mayUseData = mayUseData;
    sdk->Start();
}

void AdsManager::Update() {
    if (bannerWidth != Screen::Width()) RefreshBanner(); // the phone has been turned
    if (!sdk) return;
    if (!isInitAdmob && sdk->IsReady()) OnAdsSdkReady();
    // News comes before GiveUp(), so that a close reported in this frame still counts if the time
    // limit runs out in it.
    sdk->DeliverNews();
    GiveUp();
    AskAgain();
}

void AdsManager::OnAdsSdkReady() {
    isInitAdmob = true;
    UpdateVolume();
    for (Kind kind : {BANNER, BANNER_NO_REFRESH, INTERSTITIAL, REWARDED, REWARDED_INTERSTITIAL, APP_OPEN}) Load(kind);
}

// Both calls depend on the counted starts: Load() refuses APP_OPEN below the configured number,
// and the banner stays hidden while the count is 1.
void AdsManager::OnLaunchCounted() {
    Renew(APP_OPEN);
    RefreshBanner();
}

void AdsManager::UpdateVolume() {
    if (isInitAdmob) sdk->SetVolume(GameConfig::ADMOB_ADS_VOLUME * SettingController::CurrentVolume());
}

void AdsManager::OnPaused(bool isLeaving) {
    isPlayerAway = isLeaving;
    UpdateVolume();
    if (isPlayerAway && sdk) sdk->DeliverNews(); // the game may end before its next frame
}

// ---- what is loaded
static bool IsAppOpenWanted() { // only for players who have started the game often enough
    return PlayerDataKeys::GetGamePlayCount() >= GameConfig::NUMBER_TIME_PLAY_GAME_CAN_SHOW_OPEN_ADS;
}

void AdsManager::Load(Kind kind) {
    if (!isInitAdmob || (running && runningKind == kind)) return;
    if (kind == BANNER_NO_REFRESH && GameConfig::USE_BANNER_ADS_NO_REFRESH_IN_GAME <= 0) return;
    if (kind == APP_OPEN && !IsAppOpenWanted()) return;
    // The new state clears isThere and takes the present time for since and askedAt. isMissing
    // carries over, so that a mere request doesn't change the answer of HasRewardedAd().
    ads[kind] = {.isMissing = ads[kind].isMissing, .isAwaited = true};
    sdk->Load(kind, AdsData::UnitId(kind));
}

// Needs `sdk`, so callers test isThere first. APP_OPEN lasts 4 * 60 = 240 minutes and is too old
// from 14400 seconds on. Ads of a library that renews them itself don't expire here.
bool AdsManager::IsExpired(Kind kind) const {
    constexpr int MINUTES_OF_APP_OPEN = 4 * 60;
    int minutes = kind == APP_OPEN ? MINUTES_OF_APP_OPEN : GameConfig::ADMOB_ADS_EXPIRED_MINUTES;
    return !sdk->RenewsAds() && DateTime::UtcNow().SecondsSince(ads[kind].since) >= minutes * 60;
}

bool AdsManager::IsReady(Kind kind) const { return ads[kind].isThere && !IsExpired(kind) && sdk->CanShow(kind); }

void AdsManager::Renew(Kind kind) {
    if (!ads[kind].isAwaited && (!ads[kind].isThere || IsExpired(kind))) Load(kind);
}

// An ad asked for at 100 s and still unanswered at 130 s counts as missing and is asked for again.
// Banners aren't in this list; showBannerView() asks for them again.
void AdsManager::AskAgain() {
    constexpr double PAUSE = 30; // seconds
    for (Kind kind : {INTERSTITIAL, REWARDED, REWARDED_INTERSTITIAL, APP_OPEN}) {
        bool isDue = !ads[kind].isThere || IsExpired(kind);
        if (!isDue || Time::real - ads[kind].askedAt < PAUSE) continue;
        ads[kind].isMissing |= ads[kind].isAwaited; // no answer also means no ad
        Load(kind);
    }
}

// ---- news of the network
// The kind's name in analytics. Some kinds have another name in events about an ad that is missing.
static const char* NameOf(AdsSdk::Kind kind, bool isMissing = false) {
    switch (kind) {
    case REWARDED: return isMissing ? "RewardedVideo" : "rewardBasedVideo";
    case REWARDED_INTERSTITIAL: return "rewardedInterstitialAd";
    case APP_OPEN: return "AppOpen";
    case BANNER: return isMissing ? "bannerView" : "BannerView";
    case BANNER_NO_REFRESH: return isMissing ? "bannerViewNoRefresh" : "BannerViewNoRefresh";
    default: return "Interstitial";
    }
}

void AdsManager::OnNews(Kind kind, AdsSdk::News news, const std::string& error) {
    bool isOfRunning = running && kind == runningKind; // false: the news have come late, or twice
    switch (news) {
    case AdsSdk::LOADED:
        ads[kind].isThere = true;
        ads[kind].isMissing = ads[kind].isAwaited = false;
        if (kind >= BANNER) RefreshBanner();
        break;
    case AdsSdk::NOT_LOADED:
        ads[kind].isMissing = true;
        ads[kind].isAwaited = false;
        LogInfo("no ad of kind ", NameOf(kind), ": ", error);
        Analytics::LogDesignEvent(Join("Ads:OnAdFailedToLoad:", NameOf(kind)));
        break;
    case AdsSdk::CLICKED:
        Analytics::LogDesignEvent(Join("Ads:OnAdClicked:", NameOf(kind)));
        pageOpenedAt = Time::real;
        if (kind >= BANNER) Banner::onTouched.Raise();
        break;
    case AdsSdk::OPENED:
        if (isOfRunning) OnOpened();
        break;
    case AdsSdk::EARNED:
        // Only noted here: OnClosed() reads it, so the reward waits until the ad closes.
        if (isOfRunning) running->outcome = FullScreenAd::EARNED;
        break;
    case AdsSdk::NOT_SHOWN:
        LogInfo("an ad of kind ", NameOf(kind), " can't be shown: ", error);
        if (kind != REWARDED_INTERSTITIAL) Analytics::LogDesignEvent(Join("Ads:OnAdFailedToShow:", NameOf(kind)));
        [[fallthrough]];
    case AdsSdk::CLOSED:
        if (isOfRunning) OnClosed(news == AdsSdk::NOT_SHOWN);
        break;
    }
}

// ---- ads that fill the screen
static bool IsTimeFor(const AdsPacing& pacing, bool isMain) {
    return pacing.CanShowInterstitialNow(isMain, Time::real, PlayerDataKeys::GetSongPlayCount());
}

bool AdsManager::IsInterstitialShowable(bool isMain) const {
    return isInitAdmob && !running && IsTimeFor(pacing, isMain) && IsReady(INTERSTITIAL);
}

// An event is logged only when an ad was due but none was ready, not when it is too early or
// another ad runs.
AdsManager::RunningAd AdsManager::ShowAdsAndLoading(bool isMain) {
    if (running || !IsTimeFor(pacing, isMain)) return nullptr;
    if (!isInitAdmob || !IsReady(INTERSTITIAL)) {
        Analytics::LogDesignEvent(Join("Ads:FailedShow:", NameOf(INTERSTITIAL, true)));
        Renew(INTERSTITIAL);
        return nullptr;
    }
    if (!isMain) Analytics::LogDesignEvent("Ads:ShowAds:NotMain", 1);
    return Show(INTERSTITIAL, false);
}

bool AdsManager::IsRewardedInterstitialAdReady() {
    if (isInitAdmob && IsReady(REWARDED_INTERSTITIAL)) return true;
    Renew(REWARDED_INTERSTITIAL);
    return false;
}

// False until an ad of these kinds has loaded, since isMissing starts as true. Interstitials count
// because ShowForReward() falls back on them.
bool AdsManager::HasRewardedAd() const {
    return isInitAdmob && std::ranges::any_of(FOR_REWARD, [this](Kind kind) { return !ads[kind].isMissing; });
}

AdsManager::RunningAd AdsManager::ShowRewardedAd() { return ShowForReward({REWARDED, REWARDED_INTERSTITIAL, INTERSTITIAL}); }

AdsManager::RunningAd AdsManager::ShowRewardedInterstitialAd() {
    return ShowForReward({REWARDED_INTERSTITIAL, REWARDED, INTERSTITIAL});
}

// Tries the kinds in the given order. If none is ready, only the first is reported and renewed;
// AskAgain() looks after the others.
AdsManager::RunningAd AdsManager::ShowForReward(std::initializer_list<Kind> kinds) {
    if (running) return nullptr;
    for (Kind kind : kinds)
        if (isInitAdmob && IsReady(kind)) return Show(kind, true);
    Kind wanted = *kinds.begin();
    Analytics::LogDesignEvent(Join("Ads:FailedShow:", NameOf(wanted, true)));
    Renew(wanted);
    return nullptr;
}

AdsManager::RunningAd AdsManager::ShowAppOpen(bool isStart) {
    return !running && pacing.CanShowAppOpenNow(isStart, Time::real) && HasAppOpen() ? Show(APP_OPEN, false) : nullptr;
}

bool AdsManager::IsAppOpenOnItsWay() const { return sdk && IsAppOpenWanted() && (!isInitAdmob || ads[APP_OPEN].isAwaited); }

// Callers have checked that no ad runs and that this kind is ready. `running` must be set before
// RefreshBanner(), which hides the banner because of it. The loaded ad is used up, so isThere is
// cleared.
AdsManager::RunningAd AdsManager::Show(Kind kind, bool hasReward) {
    running = std::make_shared<FullScreenAd>();
    runningKind = kind;
    isForReward = hasReward;
    isOpen = false;
    waited = 0;
    ads[kind].isThere = false;
    RefreshBanner();
    sdk->Show(kind);
    return running;
}

void AdsManager::OnOpened() {
    isOpen = true;
    // From here GiveUp() allows 180 seconds instead of 5, counted from the opening.
    waited = 0;
    if (runningKind == INTERSTITIAL && !isForReward) onInterstitial.Raise();
    if (runningKind != APP_OPEN)
        return Analytics::LogAdShown(runningKind == INTERSTITIAL ? "interstitial" : "rewarded video",
                                     AdsData::UnitId(runningKind));
    pacing.appOpenAdShownCount++;
    // Remembered so that End() doesn't start music that wasn't playing before.
    isMusicHeld = AudioManager2::Instance()->IsPlayingBGM();
    if (isMusicHeld) AudioManager2::Instance()->PauseBGM();
}

// A failure outweighs all else. An interstitial shown for a reward earns it merely by closing,
// even if no EARNED news came.
void AdsManager::OnClosed(bool isFailed) {
    pacing.OnInterstitial(Time::real);
    if (isForReward) pacing.OnReward(Time::real);
    if (runningKind == APP_OPEN) pacing.lastTimeShowAppOpenAd = Time::real;
    bool isEarned = running->outcome == FullScreenAd::EARNED || (isForReward && runningKind == INTERSTITIAL);
    End(isFailed ? FullScreenAd::FAILED : isEarned ? FullScreenAd::EARNED : FullScreenAd::SKIPPED);
    // This must follow End(), since Load() refuses the kind of a running ad. runningKind keeps its
    // value when `running` is cleared.
    Load(runningKind);
}

// A frame adds at most 1 second, so one of 60 seconds after a pause doesn't use up the limit. An
// ad that never opened bypasses OnClosed(), and so the pauses in `pacing` don't start again.
void AdsManager::GiveUp() {
    constexpr float UNTIL_OPEN = 5, UNTIL_CLOSED = 180; // seconds
    constexpr float LONGEST_FRAME = 1;                  // seconds; the first frame after a pause counts no longer
    if (!isPlayerAway) waited += std::min(Time::realDt, LONGEST_FRAME);
    if (!running || waited < (isOpen ? UNTIL_CLOSED : UNTIL_OPEN)) return;
    LogInfo("nobody waits any longer for an ad of kind ", NameOf(runningKind));
    sdk->Drop(runningKind);
    if (isOpen) return OnClosed(false);
    ads[runningKind] = {}; // the kind counts as missing
    End(FullScreenAd::FAILED);
}

// Callers share the FullScreenAd and can still read its outcome after `running` is cleared. That
// must happen before RefreshBanner(), or the banner would stay hidden.
void AdsManager::End(FullScreenAd::Outcome outcome) {
    running->outcome = outcome;
    running->isOver = true;
    running = nullptr;
    if (isMusicHeld) AudioManager2::Instance()->PlayBGM();
    isMusicHeld = false;
    RefreshBanner();
}

// ---- the strip
static bool IsUseBannerNoRefreshInGame() {
    return GameConfig::USE_BANNER_ADS_NO_REFRESH_IN_GAME > 0 && PlayMode::IsScene(Scenes::ActiveName());
}

// Looks first for the kind without refresh, where the scene allows it. A kind that isn't loaded is
// reported and asked for, and the loop goes on to the plain banner.
void AdsManager::showBannerView() {
    isBannerWanted = true;
    for (Kind kind : {BANNER_NO_REFRESH, BANNER}) {
        if (!isInitAdmob || (kind == BANNER_NO_REFRESH && !IsUseBannerNoRefreshInGame())) continue;
        if (ads[kind].isThere) break;
        Analytics::LogDesignEvent(Join("Ads:FailedShow:", NameOf(kind, true)));
        Load(kind);
    }
    RefreshBanner();
}

void AdsManager::hideBannerView(bool force) {
    bool staysInGame =
        GameConfig::IS_SHOW_BANNER_IN_GAME > 0 || PlayerDataKeys::GetSongPlayCount() >= GameConfig::NUM_LEVEL_SHOW_BANNER_IN_GAME;
    if (staysInGame && !force) return;
    isBannerWanted = false;
    RefreshBanner();
}

void AdsManager::RefreshBanner() { // no banner while an ad fills the screen
    // Stored even before the library is ready, or Update() would call this method in each frame
    // until then.
    bannerWidth = Screen::Width();
    if (!isInitAdmob) return;
    Kind kind = IsUseBannerNoRefreshInGame() && ads[BANNER_NO_REFRESH].isThere ? BANNER_NO_REFRESH : BANNER;
    bool isFirstLaunch = PlayerDataKeys::GetGamePlayCount() == 1;
    bool isShown = isBannerWanted && !isFirstLaunch && !running && ads[kind].isThere;
    // The other kind is hidden before Show(), because a library may use one strip for both kinds,
    // as PanelAdsSdk does; hiding it afterwards would remove the banner just shown.
    sdk->HideBanner(kind == BANNER ? BANNER_NO_REFRESH : BANNER);
    if (isShown)
        sdk->Show(kind);
    else
        sdk->HideBanner(kind);
    // A share of the screen's width: 150 pixels on a screen 960 wide give 0.15625. A hidden banner
    // gives 0.
    BannerArea::heightDevideWidth = isShown ? sdk->BannerHeight(kind) / Screen::Width() : 0;
}
