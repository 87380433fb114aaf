#pragma once
#include "engine/Routine.h"
#include <string>

// Asks the player whether ads may use his data, where the law wants him asked. Both steps give what went wrong; empty: nothing.
class ConsentSdk {
public:
    virtual ~ConsentSdk() = default;
    virtual RoutineOf<std::string> Update() = 0; // finds out whether he has to be asked
    virtual RoutineOf<std::string> ShowFormIfRequired() = 0;
    virtual bool CanRequestAds() const = 0;
    virtual bool MayUseData() const = 0; // of the player, to choose ads for him
};

// Stands in for it, and does as it is told.
class SimulatedConsentSdk : public ConsentSdk {
public:
    std::string updateError, formError;
    bool canRequestAds = true, mayUseData = true;

    RoutineOf<std::string> Update() override { co_return updateError; }
    RoutineOf<std::string> ShowFormIfRequired() override { co_return formError; }
    bool CanRequestAds() const override { return canRequestAds; }
    bool MayUseData() const override { return mayUseData; }
};
