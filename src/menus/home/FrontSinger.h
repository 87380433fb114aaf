#pragma once
#include "songs/delivery/ResourceLoaders.h"

class Animator;
class BeatDancers;

// The place at the front of the menus' band: the fox stands there, or whoever sings for the player. One of the band who steps
// forward leaves his own place to the fox.
class FrontSinger : public Component {
public:
    Ref<Animator> usual;
    std::vector<Ref<Animator>> band;
    Ref<Animator> standIn;
    Ref<BeatDancers> dancers; // all of them

    void Describe(Fields& fields) override;
    void OnEnabled() override { Update(); }
    void Update() override;
    void OnDisabled() override;
    void Greet();

private:
    Routine Exchange();
    void Show(Animator* singer);

    std::string id;            // in use when it was last looked at
    LoadedObjectResult chosen; // his template
    Ref<Animator> shown;
};
