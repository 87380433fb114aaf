#pragma once
#include "engine/Component.h"

class Image;
struct RewardData;

// The rewards of one week of an event. Once the week is finished, a touch collects them.
class WeekEventRewardRegularItemUI : public Component {
public:
    Ref<Image> bg;
    Ref<SceneObject> gFinished;                          // shown once the rewards are collected
    Ref<SceneObject> gCollect;                           // shown while the rewards can be collected
    Ref<SceneObject> tRewardHolder, gTemplateRewardItem; // the template is a picture with a text "Num" below it

    void SetData(const std::vector<RewardData>& rewards);
    void UpdateReceivedRewardStatus(bool isReached, bool isReceived);

    void Describe(Fields& fields) override;
};
