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
        std::string path; // path of the template or record; empty: not found
    };
    RoutineOf<Place> Find();

    std::string address, name;
    int hours;
};
