#pragma once
#include "engine/Component.h"
#include "menus/songs/SongQuestion.h"

class Image;
class Sheet;

// Asks players who hold their phone sideways where their thumbs are. The choice lasts until the game is closed.
class SelectTapAreaControlMode : public Component, public SongQuestion {
public:
    inline static Ref<SelectTapAreaControlMode> ins;

    Ref<Sheet> container;
    Ref<SceneObject> tapAreaControl1, tapAreaControl2, tapAreaControl3; // pictures of the layouts; only the chosen one is shown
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
