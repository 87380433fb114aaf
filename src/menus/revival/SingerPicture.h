#pragma once
#include "engine/Component.h"

class Character;
enum class CharacterRole : int;

// Shows one of the battle's singers, with their look on the stage, on a screen that lies over the stage.
class SingerPicture : public Component {
public:
    CharacterRole role{};
    std::string clip; // animation that is played again and again

    void Describe(Fields& fields) override;
    void OnEnabled() override;
    void OnDisabled() override;
    void Update() override;

    Ref<Character> Original() const; // the singer on the stage; null: nobody has this role there

private:
    Ref<Character> copy; // the singer on the screen
};
