#pragma once
#include "songs/delivery/ResourceLoaders.h"

class Animator;
class BeatDancers;

// The front place of the menus' band, for the player's singer, or the fox if none is chosen. If that singer belongs to the band,
// the fox takes the place that has become free.
class FrontSinger : public Component {
public:
    Ref<Animator> usual;
    std::vector<Ref<Animator>> band;
    Ref<Animator> standIn;
    Ref<BeatDancers> dancers; // moves the puppets to the music

    void Describe(Fields& fields) override;
    void OnEnabled() override { Update(); }
    void Update() override;
    void OnDisabled() override;
    void Greet();

private:
    Routine Exchange();
    void Show(Animator* singer);

    std::string id;            // of the singer in use, when last checked
    LoadedObjectResult chosen; // template of the player's singer
    Ref<Animator> shown;
};
