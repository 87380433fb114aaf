#pragma once
#include "engine/Component.h"

class AudioClip;

// The stage before which the menus stand, with the band that plays there. It is one place for all of them: it stays as it is, and
// nobody misses a beat, while scenes with a StageView follow one another. It goes with the last one.
class HomeStage : public Component {
public:
    Asset<AudioClip> music;
    Event<> onGreeted; // by the player's finger

    // What a camera sees of it.
    struct View {
        Vec at;
        float size; // half the height
    };
    std::optional<View> seen; // by the menu that is open, or was last

    void Describe(Fields& fields) override { fields(FIELD(music))(FIELD(onGreeted)); }
    void Wake() override;
};
