#pragma once
#include "engine/Component.h"

class PlayerFace;
class SelectPlayerAvatarPopup;
class Text;

// Shows the player's name and avatar, and opens the popups that change them. A picture that is dropped on the window becomes the
// new avatar.
class PlayerNameButtonController : public Component {
public:
    // All three are optional.
    Ref<Text> playerName;
    Ref<PlayerFace> playerAvatarImg;
    Ref<SelectPlayerAvatarPopup> selectPlayerAvatarPopup;

    void OnPlayerNameEdittingButtonClicked();
    void OpenSelectPlayerAvatarPopup();

    void Describe(Fields& fields) override;
    void OnEnabled() override { shownAvatar.reset(); }
    void Update() override;

private:
    std::optional<std::string> shownAvatar;
};
