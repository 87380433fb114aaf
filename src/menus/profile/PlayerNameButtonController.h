#pragma once
#include "engine/Component.h"

class PlayerFace;
class SelectPlayerAvatarPopup;
class Text;

// Shows who plays here, also when that changes, and leads to where it can be changed. A picture that is dropped on the window is
// his new face.
class PlayerNameButtonController : public Component {
public:
    Ref<Text> playerName; // each of these may be missing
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
