#include "ads/AdsManager.h"
#include "ads/AdsData.h"
#include "audio/SettingController.h"
#include "core/PlayMode.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/ui/BannerArea.h"
#include "engine/Scenes.h"
#include "engine/Time.h"
#include "engine/platform/Analytics.h"
#include "engine/platform/Screen.h"
#include <algorithm>

COMPONENT(AdsManager, Component);

using enum AdsSdk::Kind;

static constexpr AdsSdk::Kind FULL_SCREEN[] = {INTERSTITIAL, REWARDED, REWARDED_INTERSTITIAL};

// ---- the library
void AdsManager::Wake() {
    ins = this;
    SettingController::onVolumeChanged.Add(this, &AdsManager::UpdateVolume);
}
void AdsManager::OnDestroyed() {
    if (sdk) sdk->onNews = nullptr;
}
void AdsManager::Init() {
    if (!sdk) return;
    sdk->onNews = [this](Kind kind, AdsSdk::News news, const std::string& error) { OnNews(kind, news, error); };
    sdk->Start();
}
void AdsManager::Update() {
    if (bannerWidth != Screen::Width()) RefreshBanner(); // the phone has been turned
    if (!sdk) return;
    if (!isInitAdmob && sdk->IsReady()) OnAdsSdkReady();
    sdk->DeliverNews();
    AskAgain();
}
void AdsManager::OnAdsSdkReady() {
    isInitAdmob = true;
    UpdateVolume();
    for (Kind kind : {BANNER, BANNER_NO_REFRESH, INTERSTITIAL, REWARDED, REWARDED_INTERSTITIAL}) Load(kind);
}
void AdsManager::UpdateVolume() {
    if (isInitAdmob) sdk->SetVolume(GameConfig::ADMOB_ADS_VOLUME * SettingController::CurrentVolume());
}
void AdsManager::OnPaused(bool) { UpdateVolume(); }

// ---- what is loaded
void AdsManager::Load(Kind kind) {
    if (!isInitAdmob || (running && runningKind == kind)) return;
    if (kind == BANNER_NO_REFRESH && GameConfig::USE_BANNER_ADS_NO_REFRESH_IN_GAME <= 0) return;
    ads[kind] = {.isMissing = ads[kind].isMissing};
    sdk->Load(kind, AdsData::UnitId(kind));
}
bool AdsManager::IsExpired(Kind kind) const {
    return DateTime::UtcNow().SecondsSince(ads[kind].since) >= GameConfig::ADMOB_ADS_EXPIRED_MINUTES * 60;
}
bool AdsManager::IsReady(Kind kind) const { return ads[kind].isThere && !IsExpired(kind) && sdk->CanShow(kind); }
void AdsManager::Renew(Kind kind) {
    if (!ads[kind].isThere || IsExpired(kind)) Load(kind);
}
void AdsManager::AskAgain() {
    constexpr double PAUSE = 30; // seconds
    for (Kind kind : FULL_SCREEN) {
        bool isDue = ads[kind].isMissing || IsExpired(kind);
        if (isDue && Time::real - ads[kind].askedAt >= PAUSE) Load(kind);
    }
}

// ---- what becomes of them
static const char* NameOf(AdsSdk::Kind kind, bool isMissing = false) { // in events
    switch (kind) {
    case REWARDED: return isMissing ? "RewardedVideo" : "rewardBasedVideo";
    case REWARDED_INTERSTITIAL: return "rewardedInterstitialAd";
    case BANNER: return isMissing ? "bannerView" : "BannerView";
    case BANNER_NO_REFRESH: return isMissing ? "bannerViewNoRefresh" : "BannerViewNoRefresh";
    default: return "Interstitial";
    }
}
void AdsManager::OnNews(Kind kind, AdsSdk::News news, const std::string& error) {
    switch (news) {
    case AdsSdk::LOADED:
        ads[kind].isThere = true;
        ads[kind].isMissing = false;
        if (kind == BANNER || kind == BANNER_NO_REFRESH) RefreshBanner();
        break;
    case AdsSdk::NOT_LOADED:
        ads[kind].isMissing = true;
        LogInfo("no ad of kind ", NameOf(kind), ": ", error);
        Analytics::LogDesignEvent(Join("Ads:OnAdFailedToLoad:", NameOf(kind)));
        break;
    case AdsSdk::CLICKED: Analytics::LogDesignEvent(Join("Ads:OnAdClicked:", NameOf(kind))); break;
    case AdsSdk::EARNED:
        if (running) running->outcome = FullScreenAd::EARNED;
        break;
    case AdsSdk::NOT_SHOWN:
        LogInfo("an ad of kind ", NameOf(kind), " can't be shown: ", error);
        if (kind != REWARDED_INTERSTITIAL) Analytics::LogDesignEvent(Join("Ads:OnAdFailedToShow:", NameOf(kind)));
        [[fallthrough]];
    case AdsSdk::CLOSED: End(news == AdsSdk::NOT_SHOWN); break;
    }
}

// ---- ads that fill the screen
AdsManager::Running AdsManager::ShowAdsAndLoading(bool isMain) {
    if (running || !pacing.CanShowInterstitialNow(isMain, Time::real, PlayerDataKeys::GetSongPlayCount())) return nullptr;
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
bool AdsManager::HasRewardedAd() const {
    return isInitAdmob && std::ranges::any_of(FULL_SCREEN, [this](Kind kind) { return !ads[kind].isMissing; });
}
AdsManager::Running AdsManager::ShowRewardedAd() { return ShowForReward({REWARDED, REWARDED_INTERSTITIAL, INTERSTITIAL}); }
AdsManager::Running AdsManager::ShowRewardedInterstitialAd() {
    return ShowForReward({REWARDED_INTERSTITIAL, REWARDED, INTERSTITIAL});
}
AdsManager::Running AdsManager::ShowForReward(std::initializer_list<Kind> kinds) {
    if (running) return nullptr;
    for (Kind kind : kinds)
        if (isInitAdmob && IsReady(kind)) return Show(kind, true);
    Kind wanted = *kinds.begin();
    Analytics::LogDesignEvent(Join("Ads:FailedShow:", NameOf(wanted, true)));
    Renew(wanted);
    return nullptr;
}
AdsManager::Running AdsManager::Show(Kind kind, bool hasReward) {
    running = std::make_shared<FullScreenAd>();
    runningKind = kind;
    isForReward = hasReward;
    ads[kind].isThere = false;
    isForReward ? pacing.OnReward(Time::real) : pacing.OnInterstitial(Time::real);
    RefreshBanner();
    sdk->Show(kind);
    Analytics::LogAdShown(kind == INTERSTITIAL ? "interstitial" : "rewarded video", AdsData::UnitId(kind));
    return running;
}
void AdsManager::End(bool isFailed) {
    auto ad = std::exchange(running, nullptr);
    if (!ad) return;
    if (isFailed)
        ad->outcome = FullScreenAd::FAILED;
    else if (isForReward && runningKind == INTERSTITIAL)
        ad->outcome = FullScreenAd::EARNED;
    pacing.OnInterstitial(Time::real);
    if (isForReward) pacing.OnReward(Time::real);
    ad->isOver = true;
    Load(runningKind);
    RefreshBanner();
}

// ---- the strip
static bool IsUseBannerNoRefreshInGame() {
    return GameConfig::USE_BANNER_ADS_NO_REFRESH_IN_GAME > 0 && PlayMode::IsScene(Scenes::ActiveName());
}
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
void AdsManager::RefreshBanner() { // nothing lies over an ad that fills the screen
    bannerWidth = Screen::Width();
    if (!isInitAdmob) return;
    Kind kind = IsUseBannerNoRefreshInGame() && ads[BANNER_NO_REFRESH].isThere ? BANNER_NO_REFRESH : BANNER;
    bool isShown = isBannerWanted && !running && ads[kind].isThere;
    sdk->HideBanner(kind == BANNER ? BANNER_NO_REFRESH : BANNER);
    isShown ? sdk->Show(kind) : sdk->HideBanner(kind);
    BannerArea::heightDevideWidth = isShown ? sdk->BannerHeight(kind) / float(Screen::Width()) : 0;
}
