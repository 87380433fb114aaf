#pragma once
#include "engine/Component.h"

class AudioClip;
class Image;
struct Sprite;

// Covers the screen with small pictures, one after another, and takes them away again: the way into and out of menus and results.
class SceneLoadingIcon : public Component {
public:
    Ref<SceneObject> bg, content;
    Event<> onShow, onHide, onBtnClick;
    float animTime = 0.2f;                      // real seconds in which all pictures come, or go
    float iconAnimTime = 0.05f;                 // real seconds in which a single picture comes, or goes
    float scaleTo = 1;                          // scale of a picture once it is there
    std::vector<Ref<Image>> loadingImage;       // places for pictures, in the order of their last use
    std::vector<Asset<Sprite>> loadingSprites;  // pictures, of which PickButLast chooses one for each place
    std::vector<Asset<AudioClip>> soundFxIcons; // sounds, of which PickButLast chooses one for each picture

    static SceneLoadingIcon* Instance();
    float AnimTime() const { return animTime; }
    void StartLoading();
    void EndLoading();
    void OnClick(); // makes one of the pictures disappear

    void Describe(Fields& fields) override;

private:
    Routine Show();
    Routine Hide();
    void PopUp(Image& icon);
    void Shrink(Image& icon);
    void PlaySound();

    RoutineHandle moving; // pictures are coming or going
};
