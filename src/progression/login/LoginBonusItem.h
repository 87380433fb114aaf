#pragma once
#include "engine/Component.h"
#include "progression/login/LoginBonusMaster.h"

class Image;
class Text;

// A day of the login calendar.
class LoginBonusItem : public Component {
public:
    Ref<Text> txtDay, txtNum;
    Ref<Image> iconReward, iconDay;     // iconDay: the background; its colour tells whether the day can be claimed
    Ref<SceneObject> iconRewardClaimed; // a stamp on days whose rewards are claimed
    LoginBonusDayMaster day;

    void Init(const LoginBonusMaster& bonus, const LoginBonusDayMaster& day);
    void Show(const LoginBonusMaster& bonus);
    void Stamp();

    void Describe(Fields& fields) override;
};
