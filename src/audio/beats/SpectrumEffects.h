#pragma once
#include "engine/Component.h"

// A row of bars that dance to the music that the scene's AudioProcessor listens to: one for each of its bands.
class SpectrumEffects : public Component {
public:
    std::vector<Ref<SceneObject>> cubeList;
    float height = 1, width = 1; // their scale: upwards at a magnitude of 1, and to the side

    void Describe(Fields& fields) override;
    void Start() override;

private:
    void UpdateBars(const std::vector<float>& magnitudes);
};
