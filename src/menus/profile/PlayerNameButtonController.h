#pragma once
#include "engine/Component.h"

class PlayerFace;
class SelectPlayerAvatarPopup;
class Text;

// Shows the player's name and avatar, and opens the popups that change them. A picture that is dropped on the window becomes the
// new avatar.
class PlayerNameButtonController : public Component {
public:
    Ref<Text> playerName;                                 // optional
    Ref<PlayerFace> playerAvatarImg;                      // optional
    Ref<SelectPlayerAvatarPopup> selectPlayerAvatarPopup; // null: the avatar can't be changed here

    void OnPlayerNameEdittingButtonClicked();
    void OpenSelectPlayerAvatarPopup();

    void Describe(Fields& fields) override;
    void OnEnabled() override { shownAvatar.reset(); }
    void Update() override;

private:
    std::optional<std::string> shownAvatar; // id of the avatar that is shown; none: the avatar has to be shown anew
};
