#pragma once
#include "engine/ui/ListOf.h"
#include "engine/video/SquarePicture.h"
#include <deque>

class Image;
class Text;

// A picture on this device.
struct GalleryPicture {
    std::string path;
    Asset<Sprite> sprite;  // the picture, made small; null while it isn't loaded
    bool isBroken = false; // the file can't be read as a picture
    bool isChosen = false;
};
using GalleryPictureRef = std::shared_ptr<GalleryPicture>;

// Lets the player choose from the pictures on this device, newest first. Belongs on a sheet. Pictures are found and read in the
// background, those in sight first.
class GalleryPicker : public ListOf<GalleryPictureRef> {
public:
    Ref<Text> guide; // shown if there are no pictures

    RoutineOf<std::string> SelectImage(); // gives the path of the chosen picture; empty: the player has chosen none
    RoutineOf<std::vector<std::string>> SelectImages() { return Select(true); }
    void OnChosen(const GalleryPictureRef& picture) override;
    static RoutineOf<SquarePicture> Load(std::string path, int side); // reads a file in the background; side: in pixels

    void Describe(Fields& fields) override;
    void OnEnabled() override;

private:
    RoutineOf<std::vector<std::string>> Select(bool many); // gives the paths of the chosen pictures
    Routine FindAll();
    Routine ShowPictures();
    GalleryPictureRef NextInSight() const;

    bool isForMany = false;               // the player can choose several pictures, and closes the picker
    std::deque<GalleryPictureRef> loaded; // pictures in the order in which they were loaded; only the latest ones stay
};

// A picture in the GalleryPicker.
class GalleryCell : public CellOf<GalleryPictureRef> {
public:
    Ref<Image> picture;
    Ref<SceneObject> broken, chosen; // signs on the picture

    void Show() override;
    void Describe(Fields& fields) override;
};
