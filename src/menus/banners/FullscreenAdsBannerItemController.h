#pragma once
#include "menus/banners/CloudAdsBannerItemController.h"

// A poster that fills the start screen, at most once a run, if the configuration asks for it.
class FullscreenAdsBannerItemController : public CloudAdsBannerItemController {
public:
    void Close() override;

protected:
    bool Fill(const CloudAdsBanner& banner) override;
};
