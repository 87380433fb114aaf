#pragma once
#include "engine/ui/ListOf.h"
#include "engine/video/SquarePicture.h"
#include <deque>

class Image;
class Text;

struct GalleryPicture {
    std::string path;
    Asset<Sprite> sprite; // a small version; only the latest ones stay loaded
    bool isBroken = false, isChosen = false;
};
using GalleryPictureRef = std::shared_ptr<GalleryPicture>;

// Lets the player choose from the pictures on this device, newest first. Belongs on a sheet. Pictures are found and read in the
// background, those in sight first.
class GalleryPicker : public ListOf<GalleryPictureRef> {
public:
    Ref<Text> guide; // shown if there are no pictures

    RoutineOf<std::string> SelectImage(); // path; empty: the player has closed the picker
    RoutineOf<std::vector<std::string>> SelectImages() { return Select(true); }
    void OnChosen(const GalleryPictureRef& picture) override;
    static RoutineOf<SquarePicture> Load(std::string path, int side);

    void Describe(Fields& fields) override;
    void OnEnabled() override;

private:
    RoutineOf<std::vector<std::string>> Select(bool many);
    Routine FindAll();
    Routine ShowPictures();
    GalleryPictureRef NextInSight() const;

    bool isForMany = false;
    std::deque<GalleryPictureRef> shown; // pictures that are loaded, oldest first
};

class GalleryCell : public CellOf<GalleryPictureRef> {
public:
    Ref<Image> picture;
    Ref<SceneObject> broken, chosen;

    void Show() override;
    void Describe(Fields& fields) override;
};
