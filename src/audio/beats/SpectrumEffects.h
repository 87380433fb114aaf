#pragma once
#include "engine/Component.h"

// A row of bars that move to the music: one for each band of the scene's AudioProcessor.
class SpectrumEffects : public Component {
public:
    std::vector<Ref<SceneObject>> cubeList;
    float height = 1, width = 1; // scale of the bars: height at a magnitude of 1, and width

    void Describe(Fields& fields) override;
    void Start() override;

private:
    void UpdateBars(const std::vector<float>& magnitudes);
};
