#pragma once
#include "engine/Component.h"

// Shows one of its objects, by chance: another passer-by each time.
class RandomEnable : public Component {
public:
    std::vector<Ref<SceneObject>> objects;
    std::vector<float> timeDelays; // seconds until each appears, when it is to come later

    void Describe(Fields& fields) override;
    void RandomEnableObject();
    void RandomEnableObjectDelay();

private:
    int Choose() const; // hides all others; -1: there is none
};
