#pragma once
#include "engine/Component.h"

class AudioClip;

// The stage behind the menus, with a band. Scenes with a StageView share it, so that band and music go on without a break. It is
// removed after the last of them.
class HomeStage : public Component {
public:
    Asset<AudioClip> music;
    Event<> onGreeted; // a touch on the stage; the band reacts
    Ref<SceneObject> logo;

    // What a camera sees of the stage.
    struct View {
        Vec at;
        float size;     // half the visible height
        float lift = 0; // by which the logo is raised
    };
    std::optional<View> seen; // the view of the current menu, or of the last one

    void Describe(Fields& fields) override { fields(FIELD(music))(FIELD(onGreeted))(FIELD(logo)); }
    void Wake() override;
};
