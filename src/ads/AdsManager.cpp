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

COMPONENT(AdsManager, Component);

using enum AdsSdk::Kind;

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
    if (!sdk) return;
    if (!isInitAdmob && sdk->IsReady()) OnAdsSdkReady();
    sdk->DeliverNews();
}
void AdsManager::OnAdsSdkReady() {
    isInitAdmob = true;
    UpdateVolume();
    for (Kind kind : {BANNER, BANNER_NO_REFRESH, INTERSTITIAL, REWARDED, REWARDED_INTERSTITIAL}) Load(kind);
}
void AdsManager::UpdateVolume() {
    if (isInitAdmob) sdk->SetVolume(GameConfig::ADMOB_ADS_VOLUME * SettingController::CurrentVolume());
}
void AdsManager::OnPaused(bool isAway) {
    UpdateVolume();
    if (isAway) return;
    for (Kind kind : {INTERSTITIAL, REWARDED, REWARDED_INTERSTITIAL})
        if (IsExpired(kind)) Load(kind);
}

// ---- what is loaded
void AdsManager::Load(Kind kind) {
    if (!isInitAdmob || (running && runningKind == kind)) return;
    if (kind == BANNER_NO_REFRESH && GameConfig::USE_BANNER_ADS_NO_REFRESH_IN_GAME <= 0) return;
    ads[kind] = {};
    sdk->Load(kind, AdsData::UnitId(kind));
}
bool AdsManager::IsExpired(Kind kind) const {
    return DateTime::UtcNow().SecondsSince(ads[kind].since) >= GameConfig::ADMOB_ADS_EXPIRED_MINUTES * 60;
}
bool AdsManager::IsReady(Kind kind) const { return ads[kind].isThere && !IsExpired(kind) && sdk->CanShow(kind); }
void AdsManager::Renew(Kind kind) {
    if (!ads[kind].isThere || IsExpired(kind)) Load(kind);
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
        if (kind == BANNER || kind == BANNER_NO_REFRESH) RefreshBanner();
        break;
    case AdsSdk::NOT_LOADED:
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
AdsManager::Running AdsManager::ShowRewardedAd() {
    if (running) return nullptr;
    for (Kind kind : {REWARDED, REWARDED_INTERSTITIAL, INTERSTITIAL})
        if (isInitAdmob && IsReady(kind)) return Show(kind, true);
    Analytics::LogDesignEvent(Join("Ads:FailedShow:", NameOf(REWARDED, true)));
    Renew(REWARDED);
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
    if (isForReward && runningKind == INTERSTITIAL) ad->outcome = FullScreenAd::EARNED; // also if it couldn't be shown
    if (isFailed && runningKind == REWARDED_INTERSTITIAL) ad->outcome = FullScreenAd::FAILED;
    if (!isForReward || ad->outcome == FullScreenAd::EARNED) pacing.OnInterstitial(Time::real);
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
    if (!isInitAdmob) return;
    Kind kind = IsUseBannerNoRefreshInGame() && ads[BANNER_NO_REFRESH].isThere ? BANNER_NO_REFRESH : BANNER;
    bool isShown = isBannerWanted && !running && ads[kind].isThere;
    sdk->HideBanner(kind == BANNER ? BANNER_NO_REFRESH : BANNER);
    isShown ? sdk->Show(kind) : sdk->HideBanner(kind);
    BannerArea::heightDevideWidth = isShown ? sdk->BannerHeight(kind) / float(Screen::Width()) : 0;
}
