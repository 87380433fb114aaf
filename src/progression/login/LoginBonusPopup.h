#pragma once
#include "engine/Component.h"
#include "progression/login/LoginBonusMaster.h"

class LoginBonusItem;
class Sheet;
class Text;

// Shows the login calendar. Its button claims one day at a time.
class LoginBonusPopup : public Component {
public:
    Ref<Sheet> sheet;
    Ref<SceneObject> container;
    Ref<LoginBonusItem> itemTemplate;
    Ref<Text> loginDayTxt;
    Ref<SceneObject> btnClaim, hint; // one of the two is shown; the hint says to come back tomorrow

    void Show(const LoginBonusMaster& bonus);
    void Claim();

    void Describe(Fields& fields) override;

private:
    void ShowButton();

    LoginBonusMaster bonus;
    std::vector<Ref<LoginBonusItem>> items;
};
