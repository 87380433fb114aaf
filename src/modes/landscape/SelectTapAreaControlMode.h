#pragma once
#include "engine/Component.h"
#include "menus/songs/SongQuestion.h"

class Image;
class Sheet;

// Asks where the player's thumbs are on a phone that is held sideways. The choice holds until the game ends.
class SelectTapAreaControlMode : public Component, public SongQuestion {
public:
    inline static Ref<SelectTapAreaControlMode> ins; // the one of the scene

    Ref<Sheet> container;
    Ref<SceneObject> tapAreaControl1, tapAreaControl2, tapAreaControl3; // a picture of each layout; the chosen one is shown
    Ref<Image> imageButtonControl1, imageButtonControl2, imageButtonControl3;

    bool IsFor(GameMode mode) const override { return mode == GameMode::FreePlayLandscape; }
    void Ask(const SongRef& song, std::function<void()> play) override;
    void OnPlaySong();

    void Describe(Fields& fields) override;
    void Wake() override { ins = this; }
    void Start() override;

private:
    template <int Layout> void Choose();
    void ShowControlMode(int layout);

    std::function<void()> play;
};
