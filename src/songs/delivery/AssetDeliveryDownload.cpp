#include "songs/delivery/AssetDeliveryDownload.h"
#include "audio/SettingController.h"
#include "core/storage/ProfileStorage.h"
#include "core/storage/StorageCenter.h"
#include "core/text/TextTranslator.h"
#include "core/ui/LoadingText.h"
#include "songs/LevelController.h"
#include "songs/delivery/AssetClient.h"
#include <algorithm>

COMPONENT(AssetDeliveryDownload, Component);

static std::string FileOf(const Song& song) {
    auto& level = LevelController::ins;
    return song.GetCachedAssetPath(level ? level->gameDifficultMode : DifficultMode::normal);
}
// A map may be the same for all difficulties.
static std::array<std::string, 2> NamesOf(const Song& song) { return {"maps/" + song.GetMapName(), "maps/" + song.id}; }

// Empty when it isn't there.
static std::string PathOf(const Song& song, const BundleRef& bundle) {
    for (std::string path : NamesOf(song)) {
        if (bundle) path = bundle->At(path);
        if ((bundle || song.isIncludeInBuild) && Resources::Exists(path + ".json")) return path;
    }
    return {};
}
BundleRef AssetDeliveryDownload::BundleOf(const Song& song) const {
    auto map = std::ranges::find(maps, FileOf(song), &LoadedMap::file);
    return map == maps.end() ? nullptr : map->bundle;
}

// ---- getting one ready
static void ShowProgress(const Song& song, float progress) {
    std::string status = Translated(song.HasCachedAsset() ? "Loading song from cached" : "Downloading map");
    std::string size = song.bundleFileSize > 0 ? Join(" of ", song.bundleFileSize, "MB") : "";
    LoadingText::onShow.Raise(Join(status, " ", song.songName, "...", int(progress * 100), "%", size));
}

RoutineOf<bool> AssetDeliveryDownload::Download(SongRef song, Progress onProgress) {
    std::string address = song->AssetUrl(), backup = song->BackupAssetUrl();
    if (!SettingController::IsUseMainServer()) std::swap(address, backup);
    if (address.empty()) std::swap(address, backup);
    auto hasMap = [names = NamesOf(*song)](std::string& bytes) {
        ZipFiles files;
        Result read = ReadZip(bytes, files);
        bool isThere = std::ranges::any_of(names, [&](auto& name) { return files.contains(name + ".json"); });
        return !read || isThere ? read : Result::Failed(Join("it has no ", names[0]));
    };
    Downloaded found = co_await AssetClient::Download({.address = address,
                                                       .backup = backup,
                                                       .file = FileOf(*song),
                                                       .hours = ::Download::FOREVER, // the catalogue clears out the old ones
                                                       .check = hasMap,
                                                       .onProgress = onProgress});
    if (found && found.source != Downloaded::KEPT)
        StorageCenter::GetProfileStorage().SaveSongAssetTime(song->id, DateTime::Now());
    co_return bool(found);
}

Routine AssetDeliveryDownload::CheckAndDownloadMap(SongRef song, Progress onProgress) {
    BundleRef bundle = BundleOf(*song);
    std::string file = FileOf(*song);
    auto tell = [song, onProgress](float progress) {
        ShowProgress(*song, progress);
        if (onProgress) onProgress(progress);
    };
    if (!bundle && song->NeedToDownloadAsset() && co_await Download(song, tell))
        bundle = co_await AssetBundleCenter::Instance()->LoadLocalAssetBundleAsync(file, true);
    std::string path = PathOf(*song, bundle);
    if (path.empty()) {
        LogError("there is no stage map for ", song->id);
    } else if (std::ranges::find(maps, path, &LoadedMap::path) == maps.end()) {
        auto assets = Resources::PrepareTemplate(path);
        while (!assets->IsDone()) {
            if (bundle) ShowProgress(*song, assets->progress);
            co_yield NextFrame();
        }
        maps.push_back({song->id, file, bundle, path, assets});
    }
    if (onProgress) onProgress(1);
}

RoutineOf<bool> AssetDeliveryDownload::DownloadMap(SongRef song, Progress onProgress) {
    if (song->NeedToDownloadAsset() && co_await Download(song, onProgress)) co_return true;
    co_return IsLoaded(*song);
}

// ---- what is ready
bool AssetDeliveryDownload::IsLoaded(const Song& song) const { return !PathOf(song, BundleOf(song)).empty(); }
SceneObject* AssetDeliveryDownload::GetMap(const Song& song) {
    std::string path = PathOf(song, BundleOf(song));
    return path.empty() ? nullptr : Resources::Template(path);
}
SceneObject* AssetDeliveryDownload::GetMapAssetFromBunlde(const Song& song, const std::string& name) {
    BundleRef bundle = BundleOf(song);
    std::string path = bundle ? bundle->At("maps/" + name) : "";
    return bundle && Resources::Exists(path + ".json") ? Resources::Template(path) : nullptr;
}
void AssetDeliveryDownload::UnloadAllCurrentAssets(const Song* kept) {
    std::erase_if(maps, [&](auto& map) {
        if (kept && map.song == kept->id) return false;
        if (!map.bundle) Resources::Unload(map.path);
        return true;
    });
}
