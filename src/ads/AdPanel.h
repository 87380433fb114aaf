#pragma once
#include "engine/Component.h"
#include "engine/platform/AdsSdk.h"

class Sheet;
class Text;
class TimeCountDown;

// Stands for an ad where there is no ad network: a panel that says so and counts some seconds down. Then it closes by itself. The
// player can close it before, without the reward.
class AdPanel : public Component {
public:
    Ref<Sheet> sheet;
    Ref<TimeCountDown> countdown;
    Ref<Text> message;
    Ref<SceneObject> star; // replaces the countdown once the reward is earned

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
