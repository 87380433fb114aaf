/*
 * Hide notes the alphas of the object's graphics, LateUpdate scales them down over 0.3 seconds,
 * and deactivating the object then restores them through OnDisabled and End.
 */
#include "core/ui/FadeAway.h"
#include "engine/Time.h"
#include "engine/draw/Graphic.h"

COMPONENT(FadeAway, Component);

void FadeAway::Hide(SceneObject& thing) {
    auto* fading = thing.Get<FadeAway>();
    // Starting again in mid-fade would take the faded alphas for the graphics' own.
    if (fading && !fading->parts.empty()) return;
    auto graphics = thing.GetAllBelow<Graphic>();
    if (!thing.IsActiveInScene() || graphics.empty()) return thing.SetActive(false);
    if (!fading) fading = thing.Add<FadeAway>();
    fading->opacity = 1;
    for (Graphic* graphic : graphics) fading->parts.push_back({graphic, graphic->colour.a, graphic->colour.a});
}

void FadeAway::Show(SceneObject& thing) {
    if (auto* fading = thing.Get<FadeAway>()) fading->End();
    thing.SetActive(true);
}

void FadeAway::End() {
    for (auto& part : std::exchange(parts, {}))
        if (part.graphic) part.graphic->colour.a = part.alpha;
}

void FadeAway::LateUpdate() {
    constexpr float SECONDS = 0.3f;
    if (parts.empty()) return;
    opacity -= Time::dt / SECONDS;
    if (opacity <= 0) return object->SetActive(false);
    for (auto& [graphic, alpha, shown] : parts) {
        if (!graphic) continue;
        float& now = graphic->colour.a;
        // At opacity 0.5 an alpha of 0.8 is shown as 0.4. If a clip then writes 0.6, that becomes
        // the new alpha to scale.
        if (now != shown) alpha = now; // a clip has changed the graphic's own alpha
        now = shown = alpha * opacity;
    }
}
