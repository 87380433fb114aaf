#pragma once
#include "core/Singleton.h"
#include "engine/Bundle.h"

using BundleRef = std::shared_ptr<Bundle>; // it is there as long as somebody holds it

// Opens the bundles of the data folder. A file that is still open isn't read again: whoever asks gets the same bundle.
class AssetBundleCenter : public Singleton<AssetBundleCenter> {
public:
    // None when it isn't there or isn't whole. With manual release it goes with its last holder. Else it also stays here, for
    // those who ask next, until its scene has been opened once more and left: the one that was on when it was loaded.
    BundleRef LoadLocalAssetBundle(const std::string& file, bool isManualRelease);
    RoutineOf<BundleRef> LoadLocalAssetBundleAsync(std::string file, bool isManualRelease); // reads beside the game

    void Forget(const std::string& file); // there is a newer one under this name

    static BundleRef OpenStreamingAsset(const std::string& file); // came with the game: "streaming/" and its name in the content

    void OnEnabled() override;

private:
    struct LoadedBundleRecord {
        std::string path, scene;
        std::weak_ptr<Bundle> bundle;
        BundleRef held; // none with manual release
        bool isSceneSeenLoaded = false;
    };
    BundleRef Find(const std::string& file) const;
    BundleRef Add(const std::string& file, std::shared_ptr<const ZipFiles> files, bool isManualRelease);
    void OnSceneLoaded(const std::string& scene);
    void OnSceneUnloaded(const std::string& scene);

    std::vector<LoadedBundleRecord> records;
};
