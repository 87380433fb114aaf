#pragma once
#include "engine/Component.h"
#include "songs/chart/LevelData.h"

class Character;
class MenuClock;

// Lets a singer sing along with the menus' music: two bars of singing, two bars of listening.
class SingAlong : public Component {
public:
    void Start() override;
    void Update() override;

private:
    Ref<Character> singer;
    Ref<MenuClock> clock;
    LevelData melody;
    double begin = 0; // seconds of the music at which the singer has appeared
    double heard = 0; // seconds of the music in the last frame
};
