/*
 * Turns a path, a bundle file or an address into a template. A place that has nothing answers with
 * an empty result, which lets FallbackResourceLoader go on to the next one. For the server, Find()
 * settles the bundle and the path inside it, and LoadObject() then loads the template from there.
 * Results from a bundle carry it along, so that it outlives the routine.
 */
#include "songs/delivery/ResourceLoaders.h"
#include "core/GameLog.h"
#include "engine/Resources.h"
#include "songs/delivery/FileDownloaderClient.h"
#include "songs/delivery/RemoteBundleSource.h"

RoutineOf<LoadedObjectResult> FallbackResourceLoader::LoadObject() {
    // The order of the AddLoader() calls decides; once one has found something, the later ones
    // aren't started.
    for (auto& loader : loaders)
        if (LoadedObjectResult found = co_await loader->LoadObject()) co_return found;
    LogInfo("LOAD OBJECT FAILED");
    co_return LoadedObjectResult();
}

RoutineOf<LoadedObjectResult> ResourcesLoader::LoadObject() {
    GameLog::Log("START LOAD OBJECT FROM RESOUCE: ", path);
    co_return LoadedObjectResult{Resources::Template(path), nullptr};
}

RoutineOf<LoadedObjectResult> StreamingAssetBundleLoader::LoadObject() {
    if (file.empty()) co_return LoadedObjectResult();
    GameLog::Log("START LOAD OBJECT FROM STREAMING ASSET: ", file);
    BundleRef bundle = AssetBundleCenter::OpenStreamingAsset(file);
    std::string path = bundle ? bundle->Find(name) : "";
    if (path.empty()) co_return LoadedObjectResult();
    co_return LoadedObjectResult{Resources::Template(path), bundle};
}

RoutineOf<LoadedObjectResult> AssetDeliveryLoader::LoadObject() {
    GameLog::Log("START LOAD BUNDLE FROM GG DELIVERY: ", name, ", ", pack);
    co_return LoadedObjectResult();
}

// ---- from the server
bool RemoteBundleSource::IsCached() const { return FileDownloaderClient::IsCached(address, hours); }

RoutineOf<RemoteBundleSource::Place> RemoteBundleSource::Find() {
    GameLog::Log("START LOAD BUNDLE FROM URL: ", address, ", ", name);
    if (address.empty() || name.empty()) co_return Place();
    Place place;
    // ONLY_KEPT is a marker, not an age, so it must be sorted out before hours reaches
    // DownloadBundle().
    if (hours == ONLY_KEPT)
        place.bundle = co_await FileDownloaderClient::LoadCachedBundle(address);
    else
        place.bundle = co_await FileDownloaderClient::DownloadBundle(address, hours);
    if (!place.bundle) {
        GameLog::Log("Couldn't load pack ", name, " : ", address, " from ", hours == ONLY_KEPT ? "cache" : "server");
        co_return place;
    }
    // The bundle stays in the result even if the path is empty, so callers have to test the path.
    place.path = place.bundle->Find(name);
    if (place.path.empty()) LogError("the bundle of ", address, " has no \"", name, "\"");
    co_return place;
}

RoutineOf<LoadedObjectResult> RemoteBundleSource::LoadObject() {
    Place place = co_await Find();
    if (place.path.empty()) co_return LoadedObjectResult();
    // The local place holds the bundle during this wait; Template() is asked only after the
    // preparation.
    co_yield Resources::PrepareTemplate(place.path);
    co_return LoadedObjectResult{Resources::Template(place.path), place.bundle};
}
