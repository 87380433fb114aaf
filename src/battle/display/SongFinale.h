#pragma once
#include "engine/Component.h"

class Character;

// What the stage makes of the end of a song: light falls on the winner, or on both, who cheer, while a loser hangs his
// head. What the play has earned is stored by then, and a touch brings its result at once.
class SongFinale : public Component {
public:
    Ref<SceneObject> spotlight, confetti; // templates; the first one stands behind the winner
    float secondsToResult = 2.4f;

    void Describe(Fields& fields) override;
    void Start() override;
    void Update() override;
    bool IsOn() const { return secondsLeft > 0; } // the result waits
    void TakeStageAlong();                        // into the next scene: there the singers go on

private:
    void Celebrate(bool isWon);
    void PutLightOn(Character& singer, bool isAlone); // then it gets dark around him

    std::vector<Ref<Character>> cheering;
    float secondsLeft = 0;
};
