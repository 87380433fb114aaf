#pragma once
#include "engine/Routine.h"
#include <string>

// Asks players whether ads may use their data, where the law requires that. Update and ShowFormIfRequired give an error text;
// empty: all went well.
class ConsentSdk {
public:
    virtual ~ConsentSdk() = default;
    virtual RoutineOf<std::string> Update() = 0; // finds out whether the player has to be asked
    virtual RoutineOf<std::string> ShowFormIfRequired() = 0;
    virtual bool CanRequestAds() const = 0;
    virtual bool MayUseData() const = 0; // the player allows ads chosen by their data
};

// Stands in for the real service; its fields tell it what to answer.
class SimulatedConsentSdk : public ConsentSdk {
public:
    std::string updateError, formError;
    bool canRequestAds = true, mayUseData = true;

    RoutineOf<std::string> Update() override { co_return updateError; }
    RoutineOf<std::string> ShowFormIfRequired() override { co_return formError; }
    bool CanRequestAds() const override { return canRequestAds; }
    bool MayUseData() const override { return mayUseData; }
};
