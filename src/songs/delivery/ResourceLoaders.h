#pragma once
#include "songs/delivery/AssetBundleCenter.h"

// The template that a loader has found; converts to false if there is none. A template from a bundle stays loaded as long as this
// result, or a copy of it, exists.
struct LoadedObjectResult {
    Ref<SceneObject> object;
    std::shared_ptr<const void> held; // keeps the template or its bundle loaded; null: the template is built in

    explicit operator bool() const { return bool(object); }
};

// A place from which the template of a character, or of another thing on the stage, can be loaded.
class IResourceLoader {
public:
    virtual ~IResourceLoader() = default;
    virtual RoutineOf<LoadedObjectResult> LoadObject() = 0;
};

// Tries several loaders in turn, until one finds the template:
//
//     FallbackResourceLoader loaders;
//     loaders.AddLoader(AssetDeliveryLoader(pack, id)).AddLoader(ResourcesLoader("chars/" + id));
//     LoadedObjectResult found = co_await loaders.LoadObject();
//
// The loaders in this file never wait: the result is there in the same frame.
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

// Finds a built-in template by its path.
class ResourcesLoader : public IResourceLoader {
public:
    explicit ResourcesLoader(std::string path) : path(std::move(path)) {}
    RoutineOf<LoadedObjectResult> LoadObject() override;

private:
    std::string path;
};

// Finds a template in a built-in bundle below "streaming/" in the content: for trying out what will be downloaded later.
class StreamingAssetBundleLoader : public IResourceLoader {
public:
    StreamingAssetBundleLoader(std::string bundleFile, std::string name) : file(std::move(bundleFile)), name(std::move(name)) {}
    RoutineOf<LoadedObjectResult> LoadObject() override;

private:
    std::string file, name;
};

// Finds a template in a pack that an app store delivers along with the game. No store does so yet, so it finds nothing.
class AssetDeliveryLoader : public IResourceLoader {
public:
    AssetDeliveryLoader(std::string pack, std::string name) : pack(std::move(pack)), name(std::move(name)) {}
    RoutineOf<LoadedObjectResult> LoadObject() override;

private:
    std::string pack, name;
};
