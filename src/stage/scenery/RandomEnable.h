#pragma once
#include "engine/Component.h"

// Shows one of its objects, chosen by chance, such as another passer-by each time.
class RandomEnable : public Component {
public:
    std::vector<Ref<SceneObject>> objects;
    std::vector<float> timeDelays; // seconds until each object appears, for RandomEnableObjectDelay

    void Describe(Fields& fields) override;
    void RandomEnableObject();
    void RandomEnableObjectDelay();

private:
    int Choose() const; // hides all other objects; -1: there is none
};
