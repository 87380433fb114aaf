#pragma once
#include "engine/Component.h"
#include "engine/Event.h"

class Image;

// Shows the picture of a web address. Its object is hidden while there is none to show.
class ImageLoader : public Component {
public:
    Ref<Image> rawImage, image; // where to show the picture; either may be missing
    Event<> onLoaded;           // loading has ended, with or without a picture

    ~ImageLoader() override { loading.Stop(); }
    void Describe(Fields& fields) override;

    // Cancels the call before. A `file` in the data folder keeps the picture, which is used again for `cachedHours`.
    void LoadFromUrl(const std::string& address, const std::string& file = {}, int cachedHours = 0);

private:
    Routine Load(std::string address, std::string file, int cachedHours);
    RoutineHandle loading;
};
