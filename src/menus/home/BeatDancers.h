#pragma once
#include "engine/Component.h"
#include "songs/chart/TempoMap.h"

class Animator;
class AudioClip;

// Lets puppets dance to the music of the menus. Their animations follow the beats, which are read from a file beside the music.
// If there is no such file, the dancers keep the last tempo.
class BeatDancers : public Component {
public:
    std::vector<Ref<Animator>> dancers;

    void Describe(Fields& fields) override { fields(FIELD(dancers)); }
    void Update() override;

private:
    void LearnBeats(const Asset<AudioClip>& clip);

    Asset<AudioClip> music; // the music that `hasBeats` and `tempo` are about
    bool hasBeats = false;  // there is a file with the beats of `music`
    TempoMap tempo{100};
    double heardBeat = 0; // beat of the music in the last frame
};
