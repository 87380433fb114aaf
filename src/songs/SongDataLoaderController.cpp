/*
 * Brings two downloadable catalogues up to date once a run, the songs first and then the promoted
 * songs. Start launches the coroutine Load, which waits for the remote configuration and then
 * passes one CloudCatalogue record after the other to FindNewer. FindNewer yields a catalogue if a
 * new copy has arrived and can be read; Load hands it on, and otherwise leaves the catalogue in
 * use alone. The two isDownloaded flags turn true after failure or with the update switched off as
 * well, so waiting for them doesn't depend on success.
 */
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
// A catalogue on the content server, and how its downloaded copy is stored.
struct CloudCatalogue {
    const char* builtIn;                 // path of the built-in catalogue in the content
    const char* file;                    // path of the downloaded copy in the data folder
    // References, so the values are read when FindNewer runs, after the remote configuration has
    // arrived, and not when the static records are built.
    const std::string &address, &backup; // configured addresses; if empty, those in the built-in catalogue are used
    // The kept copy counts as fresh if it is not expired, is of this version and came from the
    // address in use now.
    bool (*isExpired)();
    bool (*isOfThisVersion)();
    void (*saveTime)(DateTime);
    std::string (*lastAddress)();
    void (*saveAddress)(const std::string&);
};
} // namespace

using Keys = PlayerDataKeys;
using Profile = ProfileStorage;
static const CloudCatalogue SONGS = {.builtIn = "SongData",
                                     .file = SongData::ResourceCachedSongDataAssetPath,
                                     .address = GameConfig::SONG_DATA_URL,
                                     .backup = GameConfig::SONG_DATA_BACKUP_URL,
                                     .isExpired = Profile::IsCachedSongDataExpired,
                                     .isOfThisVersion = Profile::IsCachedSongDataOfThisVersion,
                                     .saveTime = Profile::SaveCachedSongDataTime,
                                     .lastAddress = Keys::GetSongDataUrlDownloaded,
                                     .saveAddress = Keys::SetSongDataUrlDownloaded};
static const CloudCatalogue ADS = {.builtIn = "SongDataAds",
                                   .file = SongData::ResourceCachedSongDataAdsAssetPath,
                                   .address = GameConfig::SONG_DATA_ADS_URL,
                                   .backup = GameConfig::SONG_DATA_BACKUP_URL,
                                   .isExpired = Profile::IsCachedSongDataAdsExpired,
                                   .isOfThisVersion = Profile::IsCachedSongDataAdsOfThisVersion,
                                   .saveTime = Profile::SaveCachedSongDataAdsTime,
                                   .lastAddress = Keys::GetSongDataAdsUrlDownloaded,
                                   .saveAddress = Keys::SetSongDataAdsUrlDownloaded};

// Stays silent once the start screen has stopped waiting or another scene is active, so a late
// download doesn't cover other screens with loading text.
static void ShowProgress(float progress) {
    bool isAwaited = SongDataLoaderController::ins->isAwaited && Scenes::ActiveName() == SceneNames::SCENE_HOME;
    if (progress > 0 && isAwaited) LoadingText::onShow.Raise(Translated("Loading Song Data"), progress);
}

// Downloads a catalogue. Null if the server has no newer one than the last download, or if the download has failed.
static RoutineOf<Asset<SongData>> FindNewer(CloudCatalogue what, std::function<void(float)> onProgress) {
    // Without a built-in catalogue there are no addresses to fall back on, and the configured ones
    // must do.
    Asset<SongData> builtIn = Resources::Exists(Join(what.builtIn, ".json")) ? Resources::Load<SongData>(what.builtIn) : nullptr;
    std::string address = what.address, backup = what.backup;
    if (address.empty() && builtIn) address = builtIn->cloudSongDataUrl;
    if (backup.empty() && builtIn) backup = builtIn->cloudSongDataBackupUrl;
    if (address.empty() || GameConfig::IS_CALL_API_REQUEST < 1) co_return nullptr;

    // A changed address makes even a recent copy stale, so that pointing the configuration at
    // another catalogue takes effect at once.
    bool isFresh = !what.isExpired() && what.isOfThisVersion() && what.lastAddress() == address;
    GameLog::Log("START DOWNLOAD ", what.builtIn, isFresh ? ", the kept one may serve" : "");
    Downloaded found = co_await AssetClient::Download({.address = address,
                                                       .backup = backup,
                                                       .file = what.file,
                                                       .hours = isFresh ? Download::FOREVER : 0,
                                                       .check = [](std::string& bytes) { return SongData::CheckBundle(bytes); },
                                                       .onProgress = onProgress,
                                                       .isTooSlow = [] { return false; }}); // never asks the player
    // The kept file has served, so there is nothing newer. The saved time is left as it is, and
    // the copy's age still counts from its real download.
    if (found && found.source == Downloaded::KEPT) co_return nullptr;
    Asset<SongData> catalogue = found ? SongData::LoadBundle(what.file) : nullptr;
    // Reached after a failed download and after a file that can't be loaded. Time and address stay
    // unsaved, so this attempt doesn't make the kept copy count as fresh.
    if (!catalogue) {
        LogError("Load song data failed: ", address);
        co_return nullptr;
    }
    what.saveTime(DateTime::Now());
    what.saveAddress(address);
    catalogue->ClearExpiredSongAssets();
    co_return catalogue;
}

Routine SongDataLoaderController::Load() {
    // The component may start before RemoteConfig exists, hence the test of `ins`.
    co_yield Until([] { return RemoteConfig::ins && RemoteConfig::ins->isLoad; });
    if (GameConfig::ENABLE_TO_LOAD_SONG_DATA > 0)
        if (Asset<SongData> songs = co_await FindNewer(SONGS, ShowProgress)) {
            // The new list is prepared before the event is raised, so listeners already find the
            // new songs.
            LevelController::ins->PrepareListSong(songs);
            onDownloadedSongData.Raise();
        }
    isDownloadedSongData = true;
    // Begins after the songs are done, and reports no progress.
    if (GameConfig::ENABLE_TO_LOAD_SONG_DATA_ADS > 0)
        if (Asset<SongData> ads = co_await FindNewer(ADS, nullptr)) Catalogue::ins->UpdateSongDataAds(ads);
    isDownloadedSongDataAds = true;
}
