#include "battle/GameController.h"
#include "engine/Time.h"
#include "engine/draw/SpriteRenderer.h"

// Darkens the stage as long as notes pass over it, so that they are what is seen first. Before and after them it stands in full
// light.
class StageVeil : public Component {
public:
    Ref<SpriteRenderer> picture;

    void Describe(Fields& fields) override { fields(FIELD(picture)); }
    void Wake() override { picture->colour.a = 0; }
    void Update() override {
        constexpr float SECONDS = 0.5f; // from light to dark
        auto battle = GameController::THIS;
        bool areNotesShown = battle->isLevelLoaded && battle->isStageReady && battle->boxsContainer->IsActive();
        float step = Time::dt / SECONDS;
        picture->colour.a = std::clamp(picture->colour.a + (areNotesShown ? step : -step), 0.f, 1.f);
    }
};
COMPONENT(StageVeil, Component);
