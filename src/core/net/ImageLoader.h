#pragma once
#include "engine/Component.h"
#include "engine/Event.h"

class Image;

// Shows a picture from the web. Its object is hidden while there is no picture.
class ImageLoader : public Component {
public:
    Ref<Image> rawImage, image; // images that show the picture; either may be missing
    Event<> onLoaded;           // loading has ended, with or without a picture

    ~ImageLoader() override { loading.Stop(); }
    void Describe(Fields& fields) override;

    // Shows the picture at this address in place of any earlier one. With a `file` in the data folder the picture is kept there,
    // and used again until it is `cachedHours` old.
    void LoadFromUrl(const std::string& address, const std::string& file = {}, int cachedHours = 0);

private:
    Routine Load(std::string address, std::string file, int cachedHours);
    RoutineHandle loading;
};
