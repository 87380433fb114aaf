#pragma once
#include "engine/Component.h"

class Animator;
class AudioClip;

// Lets puppets dance to the menus' music: their clips pass as its beats do, and stay with it for as long as it plays.
class BeatDancers : public Component {
public:
    Asset<AudioClip> music; // has a file of beats beside it
    std::string beats;      // path of that file
    std::vector<Ref<Animator>> dancers;

    void Describe(Fields& fields) override;
    void Wake() override;
    void Update() override;

private:
    double tempo = 0; // beats a second
    double heard = 0; // how far into the music the dancers are
};
