#pragma once
#include "engine/Component.h"

class Character;
enum class CharacterRole : int;

// One of the battle's singers, as he looks on the stage, in a screen that lies over it.
class SingerPicture : public Component {
public:
    CharacterRole role{};
    std::string clip; // that he plays, again and again if it ends

    void Describe(Fields& fields) override;
    void OnEnabled() override;
    void OnDisabled() override;
    void Update() override;

    Ref<Character> Original() const; // none: nobody has that role on this stage

private:
    Ref<Character> shown;
};
