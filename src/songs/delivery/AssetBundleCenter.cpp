/*
 * Reads zip files into bundles and shares them by path. A load first asks Find for a living
 * bundle; otherwise Read and Unpack produce the files, and Add records them. Records refer weakly
 * to their bundles, and those without manual release also hold a reference, which the scene events
 * drop in time.
 */
#include "songs/delivery/AssetBundleCenter.h"
#include "engine/Resources.h"
#include "engine/data/Files.h"
#include <algorithm>

COMPONENT(AssetBundleCenter, Component);

void AssetBundleCenter::OnEnabled() {
    Scenes::onLoaded.Add(this, &AssetBundleCenter::OnSceneLoaded);
    Scenes::onUnloaded.Add(this, &AssetBundleCenter::OnSceneUnloaded);
}

// Null if reading or unpacking failed, which is logged.
static std::shared_ptr<const ZipFiles> Unpack(const std::string& file, Result read, const std::string& bytes) {
    auto files = std::make_shared<ZipFiles>();
    // A failed read skips the unpacking, so its own error is the one logged.
    if (read) read = ReadZip(bytes, *files);
    if (read) return files;
    LogError("the bundle ", file, " can't be used: ", read.error);
    return nullptr;
}

static std::shared_ptr<const ZipFiles> Read(const std::string& file) {
    std::string bytes;
    Result read = Files::Read(file, bytes);
    return Unpack(file, read, bytes);
}

BundleRef AssetBundleCenter::OpenStreamingAsset(const std::string& file) {
    Result read;
    std::string place = "streaming/" + file, bytes = Resources::ReadText(place, &read.error);
    auto files = Unpack(place, read, bytes);
    return files ? std::make_shared<Bundle>(place, files) : nullptr;
}

BundleRef AssetBundleCenter::LoadLocalAssetBundle(const std::string& file, bool isManualRelease) {
    // isManualRelease counts only if the file is read now; an open bundle keeps the terms it was
    // loaded with.
    BundleRef open = Find(file);
    return open ? open : Add(file, Read(file), isManualRelease);
}

RoutineOf<BundleRef> AssetBundleCenter::LoadLocalAssetBundleAsync(std::string file, bool isManualRelease) {
    if (BundleRef open = Find(file)) co_return open;
    auto files = std::make_shared<std::shared_ptr<const ZipFiles>>();
    // The worker shares ownership of the result and has its own copy of the path, and it leaves
    // `records` alone.
    co_yield Worker::Run([file, files] { *files = Read(file); });
    BundleRef open = Find(file); // somebody else may have loaded it meanwhile
    co_return open ? open : Add(file, *files, isManualRelease);
}

BundleRef AssetBundleCenter::Find(const std::string& file) const {
    auto record = std::ranges::find(records, file, &LoadedBundleRecord::path);
    // A record can outlive its bundle; lock then gives null, as if there were no record.
    return record == records.end() ? nullptr : record->bundle.lock();
}

BundleRef AssetBundleCenter::Add(const std::string& file, std::shared_ptr<const ZipFiles> files, bool isManualRelease) {
    if (!files) return nullptr;
    // Removes an expired record of this path, which Find would otherwise meet first.
    Forget(file);
    auto bundle = std::make_shared<Bundle>(file, std::move(files));
    records.push_back({file, Scenes::ActiveName(), bundle, isManualRelease ? nullptr : bundle});
    return bundle;
}

void AssetBundleCenter::Forget(const std::string& file) {
    // Whoever still holds the old bundle can go on using it.
    std::erase_if(records, [&](auto& record) { return record.path == file; });
}

void AssetBundleCenter::OnSceneLoaded(const std::string& scene) {
    for (auto& record : records) record.isSceneReloaded |= record.scene == scene;
}

void AssetBundleCenter::OnSceneUnloaded(const std::string& scene) {
    std::erase_if(records, [&](auto& record) {
        // A bundle loaded in scene A survives the first unloading of A, is flagged when A loads
        // again, and is let go when A unloads next.
        return record.bundle.expired() || (record.held && record.isSceneReloaded && record.scene == scene);
    });
}
