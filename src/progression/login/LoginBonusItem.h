#pragma once
#include "engine/Component.h"
#include "progression/login/LoginBonusMaster.h"

class Image;
class Text;

// A day of the calendar.
class LoginBonusItem : public Component {
public:
    Ref<Text> txtDay, txtNum;
    Ref<Image> iconReward, iconDay;     // the second is its ground, coloured by what can be done with it
    Ref<SceneObject> iconRewardClaimed; // the stamp
    LoginBonusDayMaster day;

    void Init(const LoginBonusMaster& bonus, const LoginBonusDayMaster& day);
    void Show(const LoginBonusMaster& bonus);
    void Stamp();

    void Describe(Fields& fields) override;
};
