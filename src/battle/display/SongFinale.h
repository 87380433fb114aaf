#pragma once
#include "engine/Component.h"

class Character;

// The show at the end of a song: winners cheer in a spotlight, a loser hangs their head. A touch skips to the result.
class SongFinale : public Component {
public:
    Ref<SceneObject> spotlight; // template of a light behind a winner
    Ref<SceneObject> confetti;  // template
    float secondsToResult = 2.4f;

    void Describe(Fields& fields) override;
    void Start() override;
    void Update() override;
    bool IsOn() const { return secondsLeft > 0; } // true: the result screen still waits for the end of the show
    void TakeStageAlong();                        // keeps the stage in the result scene, where the singers go on

private:
    void Celebrate(bool isWon);
    void PutLightOn(Character& winner, bool isAlone); // isAlone: nobody else has won, and the rest of the stage gets dark

    std::vector<Ref<Character>> cheering;
    float secondsLeft = 0; // until the result screen may open
};
