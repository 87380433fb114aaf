#pragma once
#include "engine/Component.h"
#include "progression/login/LoginBonusMaster.h"
#include <optional>

class LoginBonusPopup;

// Brings the login calendar to a menu, and counts the days on which the player has come there.
class LoginBonusController : public Component {
public:
    Asset<LoginBonusCollection> loginBonusCollection;
    Ref<LoginBonusPopup> loginBonusPopup;
    Ref<SceneObject> button;    // is there while a calendar is open
    Ref<SceneObject> claimMark; // on it, while something can be claimed

    void ShowLoginBonusPopup();

    void Describe(Fields& fields) override;
    void Start() override;
    void Update() override;

private:
    void CalculateLoginBonusReward();
    Routine AutoOpen();

    std::optional<LoginBonusMaster> current;
};
