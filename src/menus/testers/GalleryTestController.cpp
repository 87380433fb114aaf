/*
 * Lets a tester pick pictures and steps through them in a circle. Pick replaces the list of paths
 * and calls Next, which moves the index and starts Show to load that picture into the image.
 */
#include "engine/Log.h"
#include "engine/ui/Image.h"
#include "menus/profile/GalleryPicker.h"

namespace {
// For testers: shows pictures of this device one after another, as the profile would take them.
class GalleryTestController : public Component {
public:
    Ref<Image> imgBase;
    Ref<GalleryPicker> galleryPicker;

    void Describe(Fields& fields) override {
        fields(FIELD(imgBase))(FIELD(galleryPicker));
        fields.Command("PickImages", &GalleryTestController::PickImages).Command("Next", &GalleryTestController::Next);
    }

    void PickImages() { StartRoutine(Pick()); }

    void Next() {
        if (imagePaths.empty()) return;
        currentIndex = (currentIndex + 1) % imagePaths.size();
        StartRoutine(Show(imagePaths[currentIndex]));
    }

private:
    Routine Pick() {
        auto picked = co_await galleryPicker->SelectImages();
        // Picking nothing keeps the earlier list and its place.
        if (picked.empty()) co_return;
        imagePaths = std::move(picked);
        // Set to the last picture so that Next wraps to the first: with three pictures, (2 + 1) %
        // 3 is 0.
        currentIndex = imagePaths.size() - 1;
        Next();
    }

    // The path is taken by value, since a new pick may replace imagePaths while the picture loads.
    Routine Show(std::string path) {
        constexpr int SIDE = 512;
        SquarePicture picture = co_await GalleryPicker::Load(path, SIDE);
        // After a failure the previous picture stays.
        if (!picture) co_return LogError("Couldn't load texture from ", path);
        imgBase->sprite = picture.ToSprite();
        LogInfo("Load Image success :: ", path);
    }

    std::vector<std::string> imagePaths;
    std::size_t currentIndex = 0;
};

COMPONENT(GalleryTestController, Component);
} // namespace
