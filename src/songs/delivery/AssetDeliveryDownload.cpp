/*
 * Brings a song's stage map from the server or the build into memory. Download fetches and checks
 * the bundle file, CheckAndDownloadMap opens it, preloads the template and enters both in `maps`,
 * and the getters find the map again through BundleOf and PathOf. The entries in `maps` hold the
 * references that keep the bundles loaded, so dropping an entry releases its map.
 */
#include "songs/delivery/AssetDeliveryDownload.h"
#include "core/SettingController.h"
#include "core/storage/ProfileStorage.h"
#include "core/text/TextTranslator.h"
#include "core/ui/LoadingText.h"
#include "engine/Document.h"
#include "engine/data/Files.h"
#include "songs/delivery/AssetClient.h"
#include <algorithm>

COMPONENT(AssetDeliveryDownload, Component);

// The map of this difficulty, and the one for all difficulties, which serves if the first is missing.
static std::array<std::string, 2> NamesOf(const Song& song) { return {"maps/" + song.GetMapName(), "maps/" + song.id}; }

// Path of the song's map template, in `bundle` or built in; empty: there is no map.
static std::string PathOf(const Song& song, const BundleRef& bundle) {
    // The map of the chosen difficulty wins over the common one. Without a bundle, only songs
    // included in the build can have a path.
    for (std::string path : NamesOf(song)) {
        if (bundle) path = bundle->At(path);
        if ((bundle || song.isIncludeInBuild) && Resources::Exists(path + ".json")) return path;
    }
    return {};
}

BundleRef AssetDeliveryDownload::BundleOf(const Song& song) const {
    // Compares the bundle's file, not the song's id, since the chosen difficulty may use another
    // file. Null means either a built-in map or none that is loaded.
    auto map = std::ranges::find(maps, song.GetCachedAssetPath(), &LoadedMap::file);
    return map == maps.end() ? nullptr : map->bundle;
}

// ---- downloading and loading
static void ShowProgress(const Song& song, float progress) {
    std::string status = Translated(song.HasCachedAsset() ? "Loading song from cached" : "Downloading map");
    std::string size = song.bundleFileSize > 0 ? Join(" (", song.bundleFileSize, " MB)") : "";
    LoadingText::onShow.Raise(Join(status, " ", song.songName, size), progress);
}

// Refuses a downloaded bundle if the battle couldn't read a stage map in it.
static Result CheckMap(const std::array<std::string, 2>& names, std::string_view bytes) {
    ZipFiles files;
    if (Result read = ReadZip(bytes, files); !read) return read;
    // Tries the names in the same order as PathOf, so the map checked is the one that will be
    // used.
    auto map = files.find(names[0] + ".json");
    if (map == files.end()) map = files.find(names[1] + ".json");
    if (map == files.end()) return Result::Failed(Join("it has no ", names[0]));
    std::string error;
    Document document = Document::Parse(map->second, error);
    // If parsing failed, the parser's own error stays.
    if (document && !document.Root().IsObject()) error = "expected an object";
    return error.empty() ? Result() : Result::Failed(Join(map->first, ": ", error));
}

// Fetches the bundle from the preferred server and remembers which address its version came from.
// It doesn't open the bundle. True means that a file is there, not that it is new.
RoutineOf<bool> AssetDeliveryDownload::Download(SongRef song, Progress onProgress) {
    std::string address = song->AssetUrl(), backup = song->BackupAssetUrl(), file = song->GetCachedAssetPath();
    // Taken before the swaps, so that changing the server doesn't look like a new version of the
    // map.
    std::string origin = address.empty() ? backup : address; // names the version of the map, whichever server sends it
    if (!SettingController::IsUseMainServer()) std::swap(address, backup);
    // If only one address is known, it has to come first: with the backup preferred but empty, the
    // line above leaves `address` empty, and this one swaps the main address back.
    if (address.empty()) std::swap(address, backup);
    if (!Files::Exists(file)) AskSlowServersAgain(); // the player is waiting for this song
    std::string known = ProfileStorage::GetSongAssetAddress(file);
    // A file without a saved address counts as the same version. Another address means another
    // version, so the file present is granted no hours.
    bool isSame = known.empty() || known == origin;
    auto check = [names = NamesOf(*song)](std::string& bytes) { return CheckMap(names, bytes); };
    Downloaded found =
        co_await AssetClient::Download({.address = address,
                                        .backup = backup,
                                        .file = file,
                                        .hours = isSame ? ::Download::FOREVER : 0, // Catalogue deletes expired maps
                                        .check = check,
                                        .onProgress = onProgress});
    // Also saved for a file that was kept, which gives an address to files that had none.
    if (found) ProfileStorage::SaveSongAssetAddress(file, origin);
    if (found && found.source != Downloaded::KEPT) {
        ProfileStorage::SaveSongAssetTime(song->id, DateTime::Now());
        // Otherwise the next load could share the still open bundle with the old contents.
        AssetBundleCenter::Instance()->Forget(file);
    }
    co_return found || Files::Exists(file); // if the download failed, an older map serves
}

// Goes from file to bundle to template, and leaves out what is there already. A failure is only
// logged, and onProgress still gets its final 1, so callers must ask IsLoaded for the outcome.
Routine AssetDeliveryDownload::CheckAndDownloadMap(SongRef song, Progress onProgress) {
    BundleRef bundle = BundleOf(*song);
    std::string file = song->GetCachedAssetPath();
    auto tell = [song, onProgress](float progress) {
        ShowProgress(*song, progress);
        if (onProgress) onProgress(progress);
    };
    // Loaded with manual release, so the bundle lives as long as this routine, an entry in `maps`
    // or another user refers to it.
    if (!bundle && song->NeedToDownloadAsset() && co_await Download(song, tell))
        bundle = co_await AssetBundleCenter::Instance()->LoadLocalAssetBundleAsync(file, true);
    std::string path = PathOf(*song, bundle);
    if (path.empty()) {
        LogError("there is no stage map for ", song->id);
    } else if (std::ranges::find(maps, path, &LoadedMap::path) == maps.end()) {
        // Loading goes on over several frames; the local `bundle` keeps the files open meanwhile.
        auto assets = Resources::PrepareTemplate(path);
        while (!assets->IsDone()) {
            if (bundle) ShowProgress(*song, assets->progress);
            co_yield NextFrame();
        }
        // Entered only after the assets are ready, so IsLoaded doesn't report a downloaded map too
        // early.
        maps.push_back({song->id, file, bundle, path, assets});
    }
    if (onProgress) onProgress(1);
}

RoutineOf<bool> AssetDeliveryDownload::DownloadMap(SongRef song, Progress onProgress) {
    // If no download is needed or it failed without an older file, the answer depends on whether a
    // map is built in or already loaded.
    if (song->NeedToDownloadAsset() && co_await Download(song, onProgress)) co_return true;
    co_return IsLoaded(*song);
}

// ---- loaded maps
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

std::string AssetDeliveryDownload::BesideMap(const Song& song, const std::string& name) const {
    return BundlePath::RootOf(PathOf(song, BundleOf(song))) + name;
}

void AssetDeliveryDownload::Discard(const Song& song) {
    song.ClearCachedAssets();
    // With both names cleared, BundleOf no longer finds the entry and the song's next play opens
    // the new file. UnloadAllCurrentAssets then removes the entry even if this song is the one
    // kept.
    for (LoadedMap& map : maps)
        if (map.bundle && map.song == song.id) map.song = map.file = ""; // the map stays loaded, since a battle may use it
}

void AssetDeliveryDownload::UnloadAllCurrentAssets(const Song* kept) {
    std::erase_if(maps, [&](auto& map) {
        if (kept && map.song == kept->id) return false;
        // A built-in template has no bundle whose last reference would free it, so it is unloaded
        // by its path.
        if (!map.bundle) Resources::Unload(map.path);
        return true;
    });
}
