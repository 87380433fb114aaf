#pragma once
#include "engine/ui/ListOf.h"
#include "engine/video/SquarePicture.h"
#include <deque>

class Image;
class Text;

struct GalleryPicture {
    std::string path;
    Asset<Sprite> sprite; // small; none while it is out of sight
    bool isBroken = false, isChosen = false;
};
using GalleryPictureRef = std::shared_ptr<GalleryPicture>;

// Lets the player choose one of the pictures that he keeps on this device, from the newest one on. Lies on a sheet. However many
// there are, and however large, they are found and read beside the game, those in sight first.
class GalleryPicker : public ListOf<GalleryPictureRef> {
public:
    Ref<Text> guide; // where there are none

    RoutineOf<std::string> SelectImage(); // its path; empty: he has closed it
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
    std::deque<GalleryPictureRef> shown; // with their sprites
};

class GalleryCell : public CellOf<GalleryPictureRef> {
public:
    Ref<Image> picture;
    Ref<SceneObject> broken, chosen;

    void Show() override;
    void Describe(Fields& fields) override;
};
