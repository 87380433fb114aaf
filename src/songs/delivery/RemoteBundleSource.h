#pragma once
#include "core/config/GameConfig.h"
#include "engine/Resources.h"
#include "songs/delivery/ResourceLoaders.h"
#include <limits>

// Finds a template or record in a bundle of the content server: the first one whose path contains `name`. The bundle is
// downloaded unless a kept file is there that isn't older than `hours`.
class RemoteBundleSource : public IResourceLoader {
public:
    static constexpr int ONLY_KEPT = std::numeric_limits<int>::min(); // as `hours`: never download anything

    RemoteBundleSource(std::string address, std::string name, int hours = GameConfig::NUM_HOUR_EXPIRE_SONGDATA)
        : address(std::move(address)), name(std::move(name)), hours(hours) {}
    bool IsCached() const;
    RoutineOf<LoadedObjectResult> LoadObject() override;
    template <class T> RoutineOf<Asset<T>> LoadTyped() { // loads a record or another asset; null if it can't be found
        Place place = co_await Find();
        co_return place.path.empty() ? nullptr : Resources::Load<T>(place.path);
    }

private:
    struct Place {
        BundleRef bundle;
        std::string path; // empty: not found
    };
    RoutineOf<Place> Find();

    std::string address, name;
    int hours;
};

// Loads newer versions of the built-in collections, for example of characters, from the content server.
namespace CloudAssetExtensions {
template <class T> RoutineOf<Asset<T>> LoadCachedAsset(std::string name, std::string address) { // only what was downloaded before
    RemoteBundleSource source(address, name, RemoteBundleSource::ONLY_KEPT);
    co_return co_await source.LoadTyped<T>();
}
template <class T> RoutineOf<Asset<T>> DownloadAsset(std::string name, std::string address) {
    RemoteBundleSource source(address, name);
    co_return co_await source.LoadTyped<T>();
}
} // namespace CloudAssetExtensions
