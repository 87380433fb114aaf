#pragma once
#include "engine/Component.h"
#include "songs/chart/TempoMap.h"

class Animator;
class AudioClip;

// Lets puppets dance to the music of the menus, whichever is heard: their clips pass as its beats do, and stay with it for as
// long as it plays. Music has a file of its beats beside it; to any other they go on as before.
class BeatDancers : public Component {
public:
    std::vector<Ref<Animator>> dancers;

    void Describe(Fields& fields) override { fields(FIELD(dancers)); }
    void Update() override;

private:
    void Learn(const Asset<AudioClip>& clip);

    Asset<AudioClip> music;
    bool hasBeats = false;
    TempoMap tempo{100};
    double heard = 0; // beats of the music that the dancers have passed
};
