#pragma once
#include "ads/ConsentPanel.h"
#include "engine/platform/ConsentSdk.h"

// Asks for consent with a panel of the game's own, where there is no library for it.
class PanelConsentSdk : public ConsentSdk {
public:
    RoutineOf<std::string> Update() override { co_return ""; }
    RoutineOf<std::string> ShowFormIfRequired() override {
        if (!CanRequestAds()) co_await ConsentPanel::Instance()->Ask();
        co_return "";
    }
    bool CanRequestAds() const override { return ConsentPanel::GetAnswer() != ConsentPanel::NONE; }
    bool MayUseData() const override { return ConsentPanel::GetAnswer() == ConsentPanel::WITH_DATA; }
};
