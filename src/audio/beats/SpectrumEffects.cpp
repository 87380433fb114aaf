/*
 * Stretches a row of bars with each spectrum that the scene's AudioProcessor reports, once Start
 * has subscribed to it.
 */
#include "audio/beats/SpectrumEffects.h"
#include "audio/beats/AudioProcessor.h"
#include "engine/Scenes.h"
#include <algorithm>

COMPONENT(SpectrumEffects, Component);

void SpectrumEffects::Describe(Fields& fields) { fields(FIELD(cubeList))(FIELD(height))(FIELD(width)); }

void SpectrumEffects::Start() {
    if (auto* processor = Scenes::Find<AudioProcessor>()) processor->onSpectrum.Add(this, &SpectrumEffects::UpdateBars);
}

void SpectrumEffects::UpdateBars(const std::vector<float>& magnitudes) {
    for (std::size_t i = 0; i < std::min(cubeList.size(), magnitudes.size()); i++) {
        Vec& scale = cubeList[i]->scale;
        // Goes a fifth of the way to the target: with a target of 1, a bar at 0 gets 0.2, then
        // 0.36.
        scale = {width, scale.y + (magnitudes[i] * height - scale.y) * 0.2f};
    }
}
