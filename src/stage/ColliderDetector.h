#pragma once
#include "engine/Component.h"

class DoTrigger;

// Sets off its triggers whenever its rectangle begins to touch that of another detector which it watches for.
class ColliderDetector : public Component {
public:
    std::string myID;
    std::vector<std::string> otherIDs;
    std::vector<Ref<DoTrigger>> triggers;

    void Describe(Fields& fields) override;
    void OnEnabled() override { active.push_back(this); }
    void OnDisabled() override { std::erase(active, this); }
    void FixedStep() override;

private:
    Rect Bounds() const;                               // in the world
    std::vector<Ref<ColliderDetector>> otherColliders; // that it touches
    inline static std::vector<Ref<ColliderDetector>> active;
};
