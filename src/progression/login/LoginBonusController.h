#pragma once
#include "engine/Component.h"
#include "progression/login/LoginBonusMaster.h"
#include <optional>

class LoginBonusPopup;

// Shows the login calendar in a menu, and counts the days on which the player comes to that menu.
class LoginBonusController : public Component {
public:
    Asset<LoginBonusCollection> loginBonusCollection;
    Ref<LoginBonusPopup> loginBonusPopup;
    Ref<SceneObject> button;    // shown while a calendar is active
    Ref<SceneObject> claimMark; // shown while a reward can be claimed

    void ShowLoginBonusPopup();

    void Describe(Fields& fields) override;
    void Start() override;
    void Update() override;

private:
    void CalculateLoginBonusReward();
    Routine AutoOpen();

    std::optional<LoginBonusMaster> current; // the active calendar; none: the button is hidden
};
