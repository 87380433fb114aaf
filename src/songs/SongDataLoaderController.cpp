#include "songs/SongDataLoaderController.h"
#include "core/GameLog.h"
#include "core/SceneNames.h"
#include "core/config/RemoteConfig.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/storage/ProfileStorage.h"
#include "core/text/TextTranslator.h"
#include "core/ui/LoadingText.h"
#include "engine/Resources.h"
#include "engine/Scenes.h"
#include "songs/LevelController.h"
#include "songs/delivery/AssetClient.h"
#include <cstdio>

COMPONENT(SongDataLoaderController, Component);

void SongDataLoaderController::Wake() {
    if (ins) return object->Destroy(); // a scene contains a second loader
    ins = this;
    Scenes::Keep(object);
}

void SongDataLoaderController::Start() { StartRoutine(Load()); }

namespace {
// A catalogue on the content server, and how its kept copy is stored.
struct CloudCatalogue {
    const char *builtIn, *file;
    const std::string &address, &backup; // configured addresses; if empty, those in the built-in catalogue are used
    bool (*isExpired)();
    bool (*isOfThisVersion)();
    void (*saveTime)(DateTime);
    std::string (*lastAddress)();
    void (*saveAddress)(const std::string&);
};
} // namespace

using Keys = PlayerDataKeys;
using Profile = ProfileStorage;
static const CloudCatalogue SONGS = {"SongData",
                                     SongData::ResourceCachedSongDataAssetPath,
                                     GameConfig::SONG_DATA_URL,
                                     GameConfig::SONG_DATA_BACKUP_URL,
                                     Profile::IsCachedSongDataExpired,
                                     Profile::IsCachedSongDataOfThisVersion,
                                     Profile::SaveCachedSongDataTime,
                                     Keys::GetSongDataUrlDownloaded,
                                     Keys::SetSongDataUrlDownloaded};
static const CloudCatalogue ADS = {"SongDataAds",
                                   SongData::ResourceCachedSongDataAdsAssetPath,
                                   GameConfig::SONG_DATA_ADS_URL,
                                   GameConfig::SONG_DATA_BACKUP_URL,
                                   Profile::IsCachedSongDataAdsExpired,
                                   Profile::IsCachedSongDataAdsOfThisVersion,
                                   Profile::SaveCachedSongDataAdsTime,
                                   Keys::GetSongDataAdsUrlDownloaded,
                                   Keys::SetSongDataAdsUrlDownloaded};

static void ShowProgress(float progress) {
    bool isAwaited = SongDataLoaderController::ins->isAwaited && Scenes::ActiveName() == SceneNames::SCENE_HOME;
    if (progress > 0 && isAwaited) LoadingText::onShow.Raise(Translated("Loading Song Data"), progress);
}

// Null if the server has no newer catalogue than the kept one, or if the download failed.
static RoutineOf<Asset<SongData>> FindNewer(CloudCatalogue what, std::function<void(float)> onProgress) {
    Asset<SongData> builtIn = Resources::Exists(Join(what.builtIn, ".json")) ? Resources::Load<SongData>(what.builtIn) : nullptr;
    std::string address = what.address, backup = what.backup;
    if (address.empty() && builtIn) address = builtIn->cloudSongDataUrl;
    if (backup.empty() && builtIn) backup = builtIn->cloudSongDataBackupUrl;
    if (address.empty() || GameConfig::IS_CALL_API_REQUEST < 1) co_return nullptr;

    bool isFresh = !what.isExpired() && what.isOfThisVersion() && what.lastAddress() == address;
    GameLog::Log("START DOWNLOAD ", what.builtIn, isFresh ? ", the kept one may serve" : "");
    Downloaded found = co_await AssetClient::Download({.address = address,
                                                       .backup = backup,
                                                       .file = what.file,
                                                       .hours = isFresh ? Download::FOREVER : 0,
                                                       .check = [](std::string& bytes) { return SongData::CheckBundle(bytes); },
                                                       .onProgress = onProgress,
                                                       .isTooSlow = [] { return false; }}); // never asks the player
    if (found && found.source == Downloaded::KEPT) co_return nullptr;
    Asset<SongData> catalogue = found ? SongData::LoadBundle(what.file) : nullptr;
    if (!catalogue) co_return LogError("Load song data failed: ", address), nullptr;
    what.saveTime(DateTime::Now());
    what.saveAddress(address);
    catalogue->ClearExpiredSongAssets();
    co_return catalogue;
}

Routine SongDataLoaderController::Load() {
    co_yield Until([] { return RemoteConfig::ins && RemoteConfig::ins->isLoad; });
    if (GameConfig::ENABLE_TO_LOAD_SONG_DATA > 0)
        if (Asset<SongData> songs = co_await FindNewer(SONGS, ShowProgress)) {
            LevelController::ins->PrepareListSong(songs);
            onDownloadedSongData.Raise();
        }
    isDownloadedSongData = true;
    if (GameConfig::ENABLE_TO_LOAD_SONG_DATA_ADS > 0)
        if (Asset<SongData> ads = co_await FindNewer(ADS, nullptr)) Catalogue::ins->UpdateSongDataAds(ads);
    isDownloadedSongDataAds = true;
}
