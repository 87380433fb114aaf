#pragma once
#include "core/Singleton.h"
#include "engine/Resources.h"
#include "songs/Song.h"
#include "songs/delivery/AssetBundleCenter.h"

// Has the stage map of a song ready before the battle needs it: the template "maps/ID", built in or in a bundle of the content
// server. All is meant for the difficulty that is chosen now.
class AssetDeliveryDownload : public Singleton<AssetDeliveryDownload> {
public:
    using Progress = std::function<void(float)>; // 0 to 1; may be none

    // Downloads what is missing, and reads the map beside the game. IsLoaded then tells whether it can be had.
    Routine CheckAndDownloadMap(SongRef song, Progress onProgress = {});
    RoutineOf<bool> DownloadMap(SongRef song, Progress onProgress = {}); // for later; false: it can't be had

    bool IsLoaded(const Song& song) const;

    SceneObject* GetMap(const Song& song);                                         // a template; none when it isn't loaded
    SceneObject* GetMapAssetFromBunlde(const Song& song, const std::string& name); // another of its bundle, "maps/NAME"
    std::string BesideMap(const Song& song, const std::string& name) const; // its music or chart, as those who read them take it
    void UnloadAllCurrentAssets(const Song* kept = nullptr);                // of all songs but this one
    void Discard(const Song& song); // what was downloaded of it can't be played: the next time it is fetched anew

private:
    struct LoadedMap {
        std::string song, file; // its id, and the bundle's place in the data folder
        BundleRef bundle;       // none: built in
        std::string path;
        std::shared_ptr<Resources::Preload> assets;
    };
    RoutineOf<bool> Download(SongRef song, Progress onProgress);
    BundleRef BundleOf(const Song& song) const;
    std::vector<LoadedMap> maps;
};
