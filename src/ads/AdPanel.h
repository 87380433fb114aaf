#pragma once
#include "engine/Component.h"
#include "engine/platform/AdsSdk.h"

class Sheet;
class Text;
class TimeCountDown;

// Where there is no ad network, an ad is this: a panel that says what it stands for and counts some seconds down. It leaves by
// itself after them. The player can close it before, without the reward.
class AdPanel : public Component {
public:
    Ref<Sheet> sheet;
    Ref<TimeCountDown> countdown;
    Ref<Text> message;
    Ref<SceneObject> star; // takes the countdown's place when the reward is earned

    static AdPanel* Instance();
    void Open(AdsSdk::Kind kind, std::function<void()> onEarned, std::function<void()> onClosed);
    void Close();

    void Describe(Fields& fields) override;

private:
    Routine Finish();

    bool isForReward = false;
    std::function<void()> earned, closed;
    RoutineHandle finishing;
};
