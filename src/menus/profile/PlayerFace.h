#pragma once
#include "engine/Component.h"

class Image;

// The avatar of a player: a singer of the cast, or a picture of their own. Belongs to the template "profile/Face".
class PlayerFace : public Component {
public:
    Ref<Image> picture;            // shows a singer
    Ref<Image> photo;              // shows a player's own picture
    std::vector<std::string> cast; // sprites of singers who are in no song of the catalogue

    void Describe(Fields& fields) override;
    void Show(const std::string& avatarId); // a player's own picture appears once it is downloaded
    void OnEnabled() override;

private:
    Routine Load(std::string avatarId);
    RoutineHandle loading;
    std::string wanted;               // id of the avatar that Show was last called for
    std::optional<std::string> shown; // id of the avatar that is shown; none while a picture is being loaded
};
