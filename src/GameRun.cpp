#include "GameRun.h"
#include "ads/AdsManager.h"
#include "ads/ContextScreenManager.h"
#include "ads/MediationAdsSdk.h"
#include "ads/PanelConsentSdk.h"
#include "audio/AudioManager2.h"
#include "core/SettingController.h"
#include "core/StartOptions.h"
#include "core/config/BackendSettings.h"
#include "core/config/RemoteConfig.h"
#include "core/config/Secrets.h"
#include "core/storage/UnsavedWarning.h"
#include "engine/Engine.h"
#include "engine/Log.h"
#include "engine/Resources.h"
#include "engine/Scenes.h"
#include "engine/data/Files.h"
#include "engine/data/Settings.h"
#include "engine/platform/Analytics.h"
#include "engine/platform/BluetoothAudioDetector.h"
#include "engine/platform/StoreReview.h"
#include "flow/AppOpenAds.h"
#include "menus/support/RatePopup.h"
#include "menus/testers/DebugList.h"
#include "online/client/BuiltInBackend.h"
#include "progression/achievements/AchievementEventHandler.h"
#include "progression/ads/AdAccumulateRewardController.h"
#include "progression/ads/AdBannerRewardController.h"
#include "progression/gacha/GachaMaster.h"
#include "songs/LevelController.h"
#include "songs/SongDataLoaderController.h"
#include <filesystem>

// An ad network that has the kinds of ads that the start option --ads names.
template <class Network> static std::shared_ptr<AdsSdk> MakeNetwork(StartOptions::Ads ads) {
    auto network = std::make_shared<Network>();
    for (int kind = 0; kind < AdsSdk::KINDS; kind++)
        network->hasAds[kind] = ads == StartOptions::ALL_ADS || (ads == StartOptions::BROKEN_ADS && kind < AdsSdk::BANNER);
    if (ads == StartOptions::REWARD_ADS) network->hasAds[AdsSdk::REWARDED] = true;
    if (ads == StartOptions::BROKEN_ADS) network->answer = SimulatedAdsSdk::FAIL;
    return network;
}

// Stands in for an ad network and an analytics service: ads are panels, and analytics events go to the log.
static void SimulateServices(const StartOptions& options) {
    AdsManager::sdk = MakeNetwork<PanelAdsSdk>(options.ads);
    AdsManager::mediationSdk = MakeNetwork<MediationAdsSdk>(options.ads);
    ContextScreenManager::sdk = std::make_shared<PanelConsentSdk>();
    auto* ads = new SceneObject("Ads", Scenes::KeptRoot());
    ads->Add<AdsManager>();
    ads->Add<AppOpenAds>();
    ads->Add<ContextScreenManager>()->Init();
    AdAccumulateRewardController::Instance();
    AdBannerRewardController::Instance();
    Analytics::WriteToLog();
}

// Adds the configured values of a file. Those that are there already are replaced.
static void AddValues(SimulatedRemoteValues& to, const std::string& file) {
    SimulatedRemoteValues read;
    read.Read(file);
    for (auto& [name, text] : read.values)
        if (auto key = RemoteConfig::SetUntilLoad(name, text, file + ": ")) to.values[*key] = text;
}

void GameRun::Start(const StartOptions& options, const std::string& data, bool isSimulated) {
    Files::Open(data + "/files");
    if (!Settings::IsOpen()) Settings::Open(data + "/settings"); // main opens them earlier, but tests don't
    Engine::Start(isSimulated ? Engine::SIMULATED : Engine::REAL);
    Secrets::Open(data + "/secrets");
    BackendSettings::RenameLegacyKeys();
    OpenBuiltInBackend(data + "/backend", Resources::ReadText("banners.json"));
    if (!GameConfig::GAME_URL().empty()) StoreReview::ask = RatePopup::RandomShow;
    auto values = std::make_shared<SimulatedRemoteValues>();
    AddValues(*values, Resources::Folder() + "/remote.json");
    AddValues(*values, data + "/remote.json"); // lets players and testers change configured values
    RemoteConfig::service = values;
    if (isSimulated) // simulated sound has no delay
        for (const char* delay : {"DELAY_TIME_PLAY_MUSIC", "DELAY_TIME_CUSTOM_DEFAULT"}) RemoteConfig::Override(delay, "0");
    else
        BluetoothAudioDetector::deviceList = "/proc/bus/input/devices";
    if (options.ads == StartOptions::ALL_ADS) RemoteConfig::Override("IS_GDPR_ENABLE", "1");
    for (auto& [name, value] : options.values) RemoteConfig::Override(name, value);
    (new SceneObject("RemoteConfig", Scenes::KeptRoot()))->Add<RemoteConfig>();
    (new SceneObject("LevelController", Scenes::KeptRoot()))->Add<LevelController>();
    (new SceneObject("SongDataLoader", Scenes::KeptRoot()))->Add<SongDataLoaderController>();
    (new SceneObject("UnsavedWarning", Scenes::KeptRoot()))->Add<UnsavedWarning>();
    (new SceneObject("AchievementJudge", Scenes::KeptRoot()))->Add<AchievementEventHandler>();
    SimulateServices(options);
    DebugList::Instance();
    AudioManager2::Instance(); // sets the volumes before the first sound
    GachaMasterCollection::EnableTicketsForSongs();
    SettingController::ApplySetting();
    Engine::Step(0, false); // delivers the remote configuration
}

void GameRun::End() {
    Engine::Stop();
    if (Engine::IsRestartingWithoutData()) {
        Settings::DeleteAll();
        std::error_code failed, none;
        std::filesystem::remove_all(Files::Folder(), failed);
        std::filesystem::create_directory(Files::Folder(), none); // remove_all has deleted the folder, too
        if (failed) LogError(Files::Folder(), " can't be deleted: ", failed.message());
        ForgetBuiltInPlayers();
    }
    if (Result saved = Settings::Save(); !saved)
        LogError(saved.error); // after Engine::Stop, since scenes store values when they end
}
