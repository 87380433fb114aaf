#pragma once
#include "engine/Component.h"

class Image;
struct RewardData;

// What a week of an event gives. Once the week is finished, a touch collects it.
class WeekEventRewardRegularItemUI : public Component {
public:
    Ref<Image> bg;
    Ref<SceneObject> gFinished;                          // it is collected
    Ref<SceneObject> gCollect;                           // it can be
    Ref<SceneObject> tRewardHolder, gTemplateRewardItem; // a picture with a text "Num" below it

    void SetData(const std::vector<RewardData>& rewards);
    void UpdateReceivedRewardStatus(bool isReached, bool isReceived);

    void Describe(Fields& fields) override;
};
