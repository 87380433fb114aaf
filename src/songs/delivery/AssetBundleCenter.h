#pragma once
#include "core/Singleton.h"
#include "engine/Bundle.h"

using BundleRef = std::shared_ptr<Bundle>; // a bundle stays loaded as long as somebody holds a reference

// Opens bundles in the data folder. A bundle that is still loaded is shared instead of being read again.
class AssetBundleCenter : public Singleton<AssetBundleCenter> {
public:
    // Null if the file is missing or damaged. With isManualRelease, the bundle is unloaded with its last reference. Without it,
    // the bundle stays loaded at least until the present scene has been loaded once more and left.
    BundleRef LoadLocalAssetBundle(const std::string& file, bool isManualRelease);
    RoutineOf<BundleRef> LoadLocalAssetBundleAsync(std::string file, bool isManualRelease); // reads in the background

    void Forget(const std::string& file); // call when the file was replaced, so that it is read again

    static BundleRef OpenStreamingAsset(const std::string& file); // a built-in bundle, below "streaming/" in the content

    void OnEnabled() override;

private:
    struct LoadedBundleRecord {
        std::string path, scene; // scene: the active one when the bundle was loaded
        std::weak_ptr<Bundle> bundle;
        BundleRef held;               // keeps the bundle loaded; null with isManualRelease
        bool isSceneReloaded = false; // `scene` was loaded once more after the bundle
    };
    BundleRef Find(const std::string& file) const;
    BundleRef Add(const std::string& file, std::shared_ptr<const ZipFiles> files, bool isManualRelease);
    void OnSceneLoaded(const std::string& scene);
    void OnSceneUnloaded(const std::string& scene);

    std::vector<LoadedBundleRecord> records;
};
