#pragma once
#include "engine/Component.h"

class AudioClip;

// The stage behind the menus, with a band. All scenes with a StageView share one, so that band and music go on without a break. A
// scene without a StageView removes the stage.
class HomeStage : public Component {
public:
    Asset<AudioClip> music;
    Event<> onGreeted; // the player has touched the stage, and the band reacts
    Ref<SceneObject> logo;

    // What a camera sees of the stage.
    struct View {
        Vec at;
        float size;     // half the visible height, in stage units
        float lift = 0; // by how much the logo is raised, in stage units
    };
    std::optional<View> seen; // the view of the current menu, or of the last one

    void Describe(Fields& fields) override { fields(FIELD(music))(FIELD(onGreeted))(FIELD(logo)); }
    void Wake() override;
};
