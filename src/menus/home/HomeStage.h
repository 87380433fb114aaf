#pragma once
#include "engine/Component.h"

class AudioClip;

// The stage before which the menus stand, with the band that plays there. It is one place for all of them: it stays as it is, and
// nobody misses a beat, while scenes with a StageView follow one another. It goes with the last one.
class HomeStage : public Component {
public:
    Asset<AudioClip> music;
    Event<> onGreeted; // by the player's finger
    Ref<SceneObject> logo;

    // What a camera sees of it.
    struct View {
        Vec at;
        float size;     // half the height
        float lift = 0; // of the logo
    };
    std::optional<View> seen; // by the menu that is open, or was last

    void Describe(Fields& fields) override { fields(FIELD(music))(FIELD(onGreeted))(FIELD(logo)); }
    void Wake() override;
};
