#pragma once
#include "engine/Component.h"
#include "engine/Event.h"

class Image;

// Shows the picture of a web address. Its object is hidden when there is none to show, and shown again with the next one.
class ImageLoader : public Component {
public:
    Ref<Image> rawImage, image; // either may be missing
    Event<> onLoaded;           // or it can't be had

    ~ImageLoader() override { loading.Stop(); }
    void Describe(Fields& fields) override;

    // A new call takes the place of the one before. A file of the data folder keeps the picture, and serves for so many hours.
    void LoadFromUrl(const std::string& address, const std::string& file = {}, int cachedHours = 0);

private:
    Routine Load(std::string address, std::string file, int cachedHours);
    RoutineHandle loading;
};
