#pragma once
#include "core/Singleton.h"

class DoTrigger;
class UIColliderDetectorManager;

// Sets off its triggers whenever its rectangle begins to touch that of a detector in otherIDs. An object without a size has the
// rectangle of its picture. For canvases; on the stage use ColliderDetector.
class UIColliderDetector : public Component {
public:
    std::string myID;
    std::vector<std::string> otherIDs;
    std::vector<Ref<DoTrigger>> triggers;

    void Describe(Fields& fields) override;
    void OnEnabled() override;
    void OnDisabled() override;
    void CheckCollision(UIColliderDetector& other);

private:
    Ref<UIColliderDetectorManager> manager;
    Rect Bounds() const;                                 // in the world
    std::vector<Ref<UIColliderDetector>> otherColliders; // detectors that this one touches now
};

// A UIColliderDetector for objects of the stage. Detectors of the two kinds don't notice each other.
class ColliderDetector : public UIColliderDetector {};

// Compares all detectors of a kind with one another.
class UIColliderDetectorManager : public Singleton<UIColliderDetectorManager> {
public:
    std::vector<Ref<UIColliderDetector>> detectors; // active ones, in the order in which they became active

    void RegistorDetector(UIColliderDetector* detector) { detectors.push_back(detector); }
    void UnRegistorDetector(UIColliderDetector* detector) { std::erase(detectors, detector); }
    void FixedStep() override;
};
