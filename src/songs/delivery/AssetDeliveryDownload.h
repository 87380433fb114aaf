#pragma once
#include "core/Singleton.h"
#include "engine/Resources.h"
#include "songs/Song.h"
#include "songs/delivery/AssetBundleCenter.h"

// Downloads and loads the stage map of a song before the battle needs it. The map is the template "maps/SONG", built in or in a
// bundle of the content server. All functions mean the map for the difficulty that is chosen now.
class AssetDeliveryDownload : public Singleton<AssetDeliveryDownload> {
public:
    using Progress = std::function<void(float)>; // is called with 0 to 1; may be empty

    // Downloads the map if it is missing, and loads it in the background. Afterwards IsLoaded tells whether that succeeded.
    Routine CheckAndDownloadMap(SongRef song, Progress onProgress = {});
    RoutineOf<bool> DownloadMap(SongRef song, Progress onProgress = {}); // only downloads; false: the song can't be played

    bool IsLoaded(const Song& song) const;

    SceneObject* GetMap(const Song& song);                                         // the map's template; null if it isn't loaded
    SceneObject* GetMapAssetFromBunlde(const Song& song, const std::string& name); // template "maps/NAME" in the map's bundle
    std::string BesideMap(const Song& song, const std::string& name) const; // path of a file beside the map, such as a chart
    void UnloadAllCurrentAssets(const Song* kept = nullptr);                // unloads the maps of all songs except `kept`
    void Discard(const Song& song); // deletes a downloaded map that can't be played, so that the next play downloads it again

private:
    struct LoadedMap {
        std::string song, file; // id of the song, and path of the bundle in the data folder
        BundleRef bundle;       // null: the map is built in
        std::string path;       // path of the template
        std::shared_ptr<Resources::Preload> assets;
    };
    RoutineOf<bool> Download(SongRef song, Progress onProgress);
    BundleRef BundleOf(const Song& song) const;
    std::vector<LoadedMap> maps;
};
