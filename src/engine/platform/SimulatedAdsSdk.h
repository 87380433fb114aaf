#pragma once
#include "engine/platform/AdsSdk.h"
#include <array>
#include <tuple>
#include <vector>

// Stands in for an ad network; its fields tell it what to do.
class SimulatedAdsSdk : public AdsSdk {
public:
    enum Answer : int { SUCCEED, SKIP, FAIL, NEVER_COME, NEVER_GO }; // what happens when an ad is shown

    std::array<bool, KINDS> hasAds{}; // kinds that can be loaded
    Answer answer = SUCCEED;
    float volume = 1;
    std::string units; // ids of all units that were asked for an ad, with a blank behind each

    void Tell(Kind kind, News news, const std::string& error = "") { untold.emplace_back(kind, news, error); }

    void Start() override { isStarted = true; }
    bool IsReady() const override { return isStarted; }
    void DeliverNews() override;
    void SetVolume(float wanted) override { volume = wanted; }
    void Load(Kind kind, const std::string& unit) override;
    bool CanShow(Kind kind) const override { return isLoaded[kind]; }
    void Show(Kind kind) override;
    void Drop(Kind kind) override;
    void HideBanner(Kind) override {}
    float BannerHeight(Kind kind) const override;

protected:
    virtual void Play(Kind kind); // plays an ad to its end

private:
    bool isStarted = false;
    std::array<bool, KINDS> isLoaded{};
    std::vector<std::tuple<Kind, News, std::string>> untold; // news for the next DeliverNews
};
