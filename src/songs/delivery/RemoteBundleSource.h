#pragma once
#include "core/config/GameConfig.h"
#include "engine/Resources.h"
#include "songs/delivery/ResourceLoaders.h"
#include <limits>

// What lies in a bundle of the content server: the template or record whose path holds the name. The bundle kept from the last
// time serves while it isn't older than the hours.
class RemoteBundleSource : public IResourceLoader {
public:
    static constexpr int ONLY_KEPT = std::numeric_limits<int>::min(); // serves whatever its age, and the server isn't asked

    RemoteBundleSource(std::string address, std::string name, int hours = GameConfig::NUM_HOUR_EXPIRE_SONGDATA)
        : address(std::move(address)), name(std::move(name)), hours(hours) {}
    bool IsCached() const;
    RoutineOf<LoadedObjectResult> LoadObject() override;
    template <class T> RoutineOf<Asset<T>> LoadTyped() { // a record, or another asset; none when it can't be had
        Place place = co_await Find();
        co_return place.path.empty() ? nullptr : Resources::Load<T>(place.path);
    }

private:
    struct Place {
        BundleRef bundle;
        std::string path; // empty: it can't be had
    };
    RoutineOf<Place> Find();

    std::string address, name;
    int hours;
};

// The collections of characters and other things that the server may have newer than the game.
namespace CloudAssetExtensions {
template <class T> RoutineOf<Asset<T>> LoadCachedAsset(std::string name, std::string address) { // never asks the server
    RemoteBundleSource source(address, name, RemoteBundleSource::ONLY_KEPT);
    co_return co_await source.LoadTyped<T>();
}
template <class T> RoutineOf<Asset<T>> DownloadAsset(std::string name, std::string address) {
    RemoteBundleSource source(address, name);
    co_return co_await source.LoadTyped<T>();
}
} // namespace CloudAssetExtensions
