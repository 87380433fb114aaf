#pragma once
#include "engine/Component.h"

class Image;

// The face of a player, as everybody sees it: one of the cast, or a picture of his own. Lies on "profile/Face".
class PlayerFace : public Component {
public:
    Ref<Image> picture, photo;     // of the cast; of his own
    std::vector<std::string> cast; // sprites of those who sing, and are in no song of the catalogue

    void Describe(Fields& fields) override;
    void Show(const std::string& avatarId); // what isn't here yet comes when it is
    void OnEnabled() override;

private:
    Routine Load(std::string avatarId);
    RoutineHandle loading;
    std::string wanted;
    std::optional<std::string> shown; // none while his own is on its way
};
