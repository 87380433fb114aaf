#pragma once
#include "menus/banners/CloudAdsBannerItemController.h"

// A poster in the hub that leads to something within the game: a current event, or songs of the catalogue.
class LocalAdsBannerItemController : public CloudAdsBannerItemController {
public:
    Ref<SceneObject> rewardMark; // shown while the event has rewards to collect

    void OnClick() override;
    void Describe(Fields& fields) override;

protected:
    bool Fill(const CloudAdsBanner& banner) override;
};

// Fills the hub's row of posters.
class LocalAdsBannerController : public Component {
public:
    Ref<LocalAdsBannerItemController> adsBanner; // the first poster, copied for each further one

    void Describe(Fields& fields) override;
    void Start() override;
};
