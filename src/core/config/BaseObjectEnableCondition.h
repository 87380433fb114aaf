#pragma once
#include "engine/Ref.h"
#include <vector>

// A condition for showing an object.
class BaseObjectEnableCondition {
public:
    virtual ~BaseObjectEnableCondition() = default;
    virtual bool IsEnabled() = 0;
};

// Whether all conditions hold. Those after the first that doesn't hold aren't asked.
inline bool AreAllEnabled(const std::vector<Ref<BaseObjectEnableCondition>>& conditions) {
    for (auto& condition : conditions)
        if (!condition->IsEnabled()) return false;
    return true;
}
