#include "ads/ContextScreenManager.h"
#include "ads/AdsManager.h"
#include "core/GameLog.h"
#include "core/config/GameConfig.h"
#include "engine/platform/ConsentSdk.h"

COMPONENT(ContextScreenManager, Component);

void ContextScreenManager::Init() {
    if (!std::exchange(isAsked, true)) Run(InitAds());
}
Routine ContextScreenManager::InitAds() {
    if (co_await MayStartAds() && AdsManager::ins) AdsManager::ins->Init();
}
RoutineOf<bool> ContextScreenManager::MayStartAds() {
    if (GameConfig::IS_GDPR_ENABLE <= 0 || !sdk) co_return true;
    GameLog::Log("OnConsentInfoUpdated start");
    std::string error = co_await sdk->Update();
    if (error.empty()) error = co_await sdk->ShowFormIfRequired();
    if (!error.empty()) {
        LogError("OnConsentInfoUpdated: ", error);
        co_return true;
    }
    LogInfo("OnConsentInfoUpdated Form Loaded canRequestAds : ", sdk->CanRequestAds() ? "True" : "False");
    co_return sdk->CanRequestAds();
}
