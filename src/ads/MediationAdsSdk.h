#pragma once
#include "ads/PanelAdsSdk.h"

// Stands for a library that asks several ad networks for the best offer. It has one kind of rewarded ads, renews by itself what
// it has loaded, and its banner has one shape on every screen.
class MediationAdsSdk : public PanelAdsSdk {
public:
    std::string appKey; // under which it knows the game, once it has started

    void Start() override;
    void Load(Kind kind, const std::string& unit) override;
    bool KeepsFresh() const override { return true; }
    float BannerHeight(Kind kind) const override;
};
