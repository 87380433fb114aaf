#pragma once
#include "ads/PanelAdsSdk.h"

// Stands for a library that asks several ad networks for the best offer. Such a library has only one kind of rewarded ads, renews
// loaded ads by itself, and has a banner of the same shape on every screen.
class MediationAdsSdk : public PanelAdsSdk {
public:
    std::string appKey; // the game's key for the library; empty before Start()

    void Start() override;
    void Load(Kind kind, const std::string& unit) override;
    bool RenewsAds() const override { return true; }
    float BannerHeight(Kind kind) const override;
};
