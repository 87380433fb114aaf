#pragma once
#include "engine/Component.h"

class Image;

// The avatar of a player: a singer of the cast, or a picture of their own. Belongs to the template "profile/Face".
class PlayerFace : public Component {
public:
    Ref<Image> picture, photo;     // for a singer; for a player's own picture
    std::vector<std::string> cast; // sprites of singers who are in no song of the catalogue

    void Describe(Fields& fields) override;
    void Show(const std::string& avatarId); // if necessary, downloads the picture first
    void OnEnabled() override;

private:
    Routine Load(std::string avatarId);
    RoutineHandle loading;
    std::string wanted;
    std::optional<std::string> shown; // avatar that is shown; empty while a picture is being loaded
};
