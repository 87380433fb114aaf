#pragma once
#include "songs/delivery/ResourceLoaders.h"

class Animator;
class BeatDancers;

// The front place of the menus' band, for the player's singer, or the fox if none is chosen. If that singer belongs to the band,
// the fox takes the place that has become free.
class FrontSinger : public Component {
public:
    Ref<Animator> usual;             // the fox at the front place
    std::vector<Ref<Animator>> band; // the singers behind the front place
    Ref<Animator> standIn;           // the fox in place of a member of the band
    Ref<BeatDancers> dancers;        // moves the puppets to the music

    void Describe(Fields& fields) override;
    void OnEnabled() override { Update(); }
    void Update() override;
    void OnDisabled() override;
    void Greet();

private:
    Routine Exchange();
    void Show(Animator* singer); // null: the place is empty

    std::string idInUse;       // id of the player's singer, when last checked; empty: none is chosen
    LoadedObjectResult chosen; // template of the player's singer
    Ref<Animator> shown;       // who stands at the front place
};
