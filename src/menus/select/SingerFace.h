#pragma once
#include "engine/Component.h"

struct Sprite;
enum class CharacterRole : int;

// Shows the face of whom the player has chosen for a place on the stage, on an image that else shows the usual singer.
class SingerFace : public Component {
public:
    CharacterRole role{};

    void Describe(Fields& fields) override;
    void Update() override;
    void OnDisabled() override { id.clear(); } // his face may have been on its way

private:
    Routine Load();

    std::string id;             // in use when it was last looked at
    Asset<Sprite> chosen;       // none: the usual one stays
    Asset<Sprite> usual, shown; // as it was put there by others, and by this
};
