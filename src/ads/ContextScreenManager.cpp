/*
 * Runs one routine that waits for the remote configuration, asks for consent if that is switched
 * on, and then hands the result to AdsManager::Init(). If consent doesn't permit requests, Init()
 * isn't called, and so no ad is loaded.
 */
#include "ads/ContextScreenManager.h"
#include "ads/AdsManager.h"
#include "core/GameLog.h"
#include "core/config/GameConfig.h"
#include "core/config/RemoteConfig.h"
#include "engine/Time.h"
#include "engine/platform/ConsentSdk.h"

COMPONENT(ContextScreenManager, Component);

void ContextScreenManager::Init() {
    if (isInitialised) return;
    isInitialised = true;
    StartRoutine(InitAds());
}

Routine ContextScreenManager::InitAds() {
    if (co_await AskForConsent() && AdsManager::ins) AdsManager::ins->Init(mayUseData);
}

// The remote configuration decides whether to ask the player, and for which ads.
static Routine AwaitConfiguration() {
    constexpr double PATIENCE = 10; // seconds
    double end = Time::real + PATIENCE;
    Ref<RemoteConfig> config = RemoteConfig::ins;
    // Waits until the configuration has loaded or is gone, but at most 10 seconds; after that the
    // present values of GameConfig count.
    if (config && !config->isLoad) co_yield Until([=] { return !config || config->isLoad || Time::real >= end; });
}

RoutineOf<bool> ContextScreenManager::AskForConsent() {
    co_await AwaitConfiguration();
    // Here mayUseData keeps its initial true, since nobody has to be asked.
    if (GameConfig::IS_GDPR_ENABLE <= 0 || !sdk) co_return true;
    GameLog::Log("OnConsentInfoUpdated start");
    std::string error = co_await sdk->Update();
    isAsking = error.empty();
    if (isAsking) error = co_await sdk->ShowFormIfRequired();
    isAsking = false;
    // Any error, from the update or from the form, forbids the use of data but still lets ads
    // start.
    mayUseData = error.empty() && sdk->MayUseData();
    if (!error.empty()) {
        LogError("OnConsentInfoUpdated: ", error);
        co_return true;
    }
    LogInfo("OnConsentInfoUpdated Form Loaded canRequestAds : ", sdk->CanRequestAds() ? "True" : "False");
    co_return sdk->CanRequestAds();
}
