#pragma once
#include "engine/Component.h"
#include "engine/platform/Input.h"
#include <array>

class Animator;
class BPMTick;
class Character;
class CharacterResource;
class Text;

// For testers: shows one singer after another, who follows the arrow keys. Key 0 lets the singer hold notes, 1 sing them, 2 miss
// them.
class TestCharacterController : public Component {
public:
    Ref<Animator> animator; // plays the special animations if no singer is shown
    std::vector<std::string> specialAnims{"jump"};
    std::vector<Input::Key> specialKeys{Input::SPACE}; // the key for each of specialAnims
    Ref<BPMTick> clock;                                // the beat to which the singer dances
    Ref<Text> txtName;
    std::vector<Ref<SceneObject>> others; // templates that are shown after the last singer

    void Describe(Fields& fields) override;
    void Start() override;
    void Update() override;
    void Next();
    void Previous();

private:
    void Show(int index);
    Routine ShowRoutine(int index);
    void PlaySpecial(const std::string& name);
    void Move(int lane);

    std::vector<Asset<CharacterResource>> singers;
    int index = 0; // what is shown, counted through `singers` and then `others`
    Ref<SceneObject> shown;
    Ref<Character> character;
    RoutineHandle showing;
    enum { HOLD, SING, MISS } mode = HOLD;
    std::array<bool, 4> isHeld{}; // one for each arrow key
};
