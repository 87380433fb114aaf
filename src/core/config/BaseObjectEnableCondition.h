#pragma once
#include "engine/Ref.h"
#include <vector>

// A condition for showing an object.
class BaseObjectEnableCondition {
public:
    virtual ~BaseObjectEnableCondition() = default;
    virtual bool IsEnabled() = 0;
};

// Asks the conditions in order, up to the first that doesn't hold.
inline bool AreAllEnabled(const std::vector<Ref<BaseObjectEnableCondition>>& conditions) {
    for (auto& condition : conditions)
        if (!condition->IsEnabled()) return false;
    return true;
}
