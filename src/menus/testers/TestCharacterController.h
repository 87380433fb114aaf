#pragma once
#include "engine/Component.h"
#include "engine/platform/Input.h"
#include <array>

class Animator;
class BPMTick;
class Character;
class CharacterResource;
class Text;

// Shows one singer after another, who does what the arrows say: 0 lets him hold notes, 1 sing them, 2 miss them.
class TestCharacterController : public Component {
public:
    Ref<Animator> animator; // moves where there is no singer
    std::vector<std::string> specialAnims{"jump"};
    std::vector<Input::Key> specialKeys{Input::SPACE}; // one for each of these
    Ref<BPMTick> clock;                                // to which he dances
    Ref<Text> txtName;
    std::vector<Ref<SceneObject>> others; // templates that come after all singers

    void Describe(Fields& fields) override;
    void Start() override;
    void Update() override;
    void Next();
    void Previous();

private:
    void Show(int index);
    Routine ShowRoutine(int index);
    void PlaySpecial(const std::string& name);

    std::vector<Asset<CharacterResource>> singers;
    int index = 0;
    Ref<SceneObject> shown;
    Ref<Character> character;
    RoutineHandle showing;
    enum { HOLD, SING, MISS } mode = HOLD;
    std::array<bool, 4> isHeld{}; // the arrows
};
