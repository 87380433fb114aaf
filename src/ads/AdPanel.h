#pragma once
#include "engine/Component.h"
#include "engine/platform/AdsSdk.h"

class Sheet;
class Text;
class TimeCountDown;

// Stands for an ad where there is no ad network: a panel that counts some seconds down and closes by itself. Players can close it
// earlier, without the reward.
class AdPanel : public Component {
public:
    Ref<Sheet> sheet;
    Ref<TimeCountDown> countdown;
    Ref<Text> message;
    Ref<SceneObject> star; // replaces the countdown once the reward is earned

    static AdPanel* Instance();
    void Open(AdsSdk::Kind kind, std::function<void()> earned, std::function<void()> closed);
    void Close();

    void Describe(Fields& fields) override;

private:
    Routine Finish();

    bool isForReward = false; // the ad that the panel stands for gives a reward
    std::function<void()> onEarned, onClosed;
    RoutineHandle finishing;
};
