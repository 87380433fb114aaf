#pragma once
#include "engine/Component.h"
#include "songs/chart/TempoMap.h"

class Animator;
class AudioClip;

// Lets puppets dance to the music of the menus. Their animations follow its beats, which are read from a file beside the music.
// If there is no such file, they keep the last tempo.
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
    double heard = 0; // beat that the dancers have reached in the music
};
