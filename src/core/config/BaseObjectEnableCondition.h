#pragma once
#include "engine/Ref.h"
#include <vector>

// Something on which it depends whether an object is shown.
class BaseObjectEnableCondition {
public:
    virtual ~BaseObjectEnableCondition() = default;
    virtual bool IsEnabled() = 0;
};

// Asks them in their order, up to the first that doesn't hold.
inline bool AreAllEnabled(const std::vector<Ref<BaseObjectEnableCondition>>& conditions) {
    for (auto& condition : conditions)
        if (!condition->IsEnabled()) return false;
    return true;
}
