#pragma once
#include "menus/banners/CloudAdsBannerItemController.h"

// A poster that fills the start screen, once a run, where the configuration wants it.
class FullscreenAdsBannerItemController : public CloudAdsBannerItemController {
public:
    void Close() override;

protected:
    bool Fill(const CloudAdsBanner& banner) override;
};
