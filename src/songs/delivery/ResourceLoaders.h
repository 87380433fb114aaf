#pragma once
#include "songs/delivery/AssetBundleCenter.h"

// A template that a loader has found; reads as false when it has found none. One that isn't built in stays as long as somebody
// holds this.
struct LoadedObjectResult {
    Ref<SceneObject> object;
    std::shared_ptr<const void> held; // the bundle that it lies in, or itself; none: it is built in

    explicit operator bool() const { return bool(object); }
};

// A place where the template of a character or of another thing on the stage may be had.
class IResourceLoader {
public:
    virtual ~IResourceLoader() = default;
    virtual RoutineOf<LoadedObjectResult> LoadObject() = 0;
};

// Asks one loader after the other:
//
//     FallbackResourceLoader loaders;
//     loaders.AddLoader(AssetDeliveryLoader(pack, id)).AddLoader(ResourcesLoader("chars/" + id));
//     LoadedObjectResult found = co_await loaders.LoadObject();
//
// Those below don't wait, so that the result is there in the same frame.
class FallbackResourceLoader : public IResourceLoader {
public:
    template <std::derived_from<IResourceLoader> L> FallbackResourceLoader& AddLoader(L loader) {
        loaders.push_back(std::make_unique<L>(std::move(loader)));
        return *this;
    }
    RoutineOf<LoadedObjectResult> LoadObject() override;

private:
    std::vector<std::unique_ptr<IResourceLoader>> loaders;
};

// Built in, by its path.
class ResourcesLoader : public IResourceLoader {
public:
    explicit ResourcesLoader(std::string path) : path(std::move(path)) {}
    RoutineOf<LoadedObjectResult> LoadObject() override;

private:
    std::string path;
};

// In a bundle that came with the game, below "streaming/" in the content: for trying out what is to be downloaded later.
class StreamingAssetBundleLoader : public IResourceLoader {
public:
    StreamingAssetBundleLoader(std::string bundleFile, std::string name) : file(std::move(bundleFile)), name(std::move(name)) {}
    RoutineOf<LoadedObjectResult> LoadObject() override;

private:
    std::string file, name;
};

// In a pack that the store delivers beside the game. No store does as yet.
class AssetDeliveryLoader : public IResourceLoader {
public:
    AssetDeliveryLoader(std::string pack, std::string name) : pack(std::move(pack)), name(std::move(name)) {}
    RoutineOf<LoadedObjectResult> LoadObject() override;

private:
    std::string pack, name;
};
