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
    float animTime = 0.2f;                      // real seconds in which all come or go
    float iconAnimTime = 0.05f;                 // of one
    float scaleTo = 1;                          // of one that is there
    std::vector<Ref<Image>> loadingImage;       // the places, in the order in which they were last filled
    std::vector<Asset<Sprite>> loadingSprites;  // what comes there; never the last one, unless it is alone
    std::vector<Asset<AudioClip>> soundFxIcons; // likewise

    static SceneLoadingIcon* Instance();
    float AnimTime() const { return animTime; }
    void StartLoading();
    void EndLoading();
    void OnClick(); // one of them goes

    void Describe(Fields& fields) override;

private:
    Routine Show();
    Routine Hide();
    void PopUp(Image& icon);
    void Shrink(Image& icon);
    void PlaySound();

    RoutineHandle running;
};
