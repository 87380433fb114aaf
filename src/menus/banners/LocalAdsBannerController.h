#pragma once
#include "menus/banners/CloudAdsBannerItemController.h"

// A poster in the hub, for something in here: an event that is on, or songs of the catalogue.
class LocalAdsBannerItemController : public CloudAdsBannerItemController {
public:
    Ref<SceneObject> rewardMark; // while rewards of the event can be collected

    void OnClick() override;
    void Describe(Fields& fields) override;

protected:
    bool Fill(const CloudAdsBanner& banner) override;
};

// Hangs them up in the hub's row, one beside the other.
class LocalAdsBannerController : public Component {
public:
    Ref<LocalAdsBannerItemController> adsBanner; // the first; the others are made like it

    void Describe(Fields& fields) override;
    void Start() override;
};
