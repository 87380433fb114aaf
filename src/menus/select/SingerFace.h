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
    void OnDisabled() override { id.clear(); } // the next Update loads the face anew, as loading may have been interrupted

private:
    Routine Load();

    std::string id;       // id of the singer in use, as of the last frame
    Asset<Sprite> chosen; // face of the singer in use; null: the image keeps its own picture
    Asset<Sprite> usual;  // the image's own picture
    Asset<Sprite> shown;  // the picture that this component has given the image
};
