#pragma once
#include "engine/Component.h"

struct Sprite;
enum class CharacterRole : int;

// Shows the face of the singer whom the player has chosen for a place on the stage. If none is chosen, the image keeps its own
// picture.
class SingerFace : public Component {
public:
    CharacterRole role{};

    void Describe(Fields& fields) override;
    void Update() override;
    void OnDisabled() override { id.clear(); } // loading may have been interrupted: start again next time

private:
    Routine Load();

    std::string id;             // of the singer in use, when last checked
    Asset<Sprite> chosen;       // null: the usual picture stays
    Asset<Sprite> usual, shown; // the picture that others have set; the one that this component has set
};
