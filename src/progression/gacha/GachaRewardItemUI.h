#pragma once
#include "engine/Component.h"

class Image;
class Text;
struct GachaRewardMaster;

// A slot of the prize wheel.
class GachaRewardItemUI : public Component {
public:
    Ref<Image> icon, backgroundImg;
    Ref<Image> selected; // the highlight, which fades out after it has moved on
    Ref<Text> numText;

    void SetInfo(const GachaRewardMaster& reward);
    bool isHighlighted = false;

    void Describe(Fields& fields) override;
    void Update() override;
};
