#include "battle/Battle.h"
#include "engine/Time.h"
#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"

// Darkens the stage while notes come, so that they stand out: the ground a lot, the singers a little.
class StageVeil : public Component {
public:
    Ref<SpriteRenderer> picture; // a dark area from the singers' feet down
    Ref<Camera> stage;

    void Describe(Fields& fields) override { fields(FIELD(picture))(FIELD(stage)); }

    void Wake() override { picture->colour.a = 0; }

    void Update() override {
        constexpr float SECONDS = 0.5f;     // from light to dark
        constexpr float ABOVE_FEET = 0.25f; // part of the light that singers lose
        auto battle = Battle::THIS;
        auto isComing = [](BoxBase* note) { return note->isShowNote && note->ahead + note->sizeY > 0; };
        bool isCountIn = battle->gameState == Battle::PREPARING && battle->isLevelLoaded && battle->isStageReady;
        bool areShown = battle->boxsContainer->IsActive() && battle->gameState != Battle::PRE_GAME_OVER;
        bool isAnySeen = areShown && std::ranges::any_of(battle->notes.live, isComing);
        secondsWithoutNotes = isCountIn || isAnySeen ? 0 : areShown ? secondsWithoutNotes + Time::dt : LONG_REST;
        float step = Time::dt / SECONDS;
        float& dark = picture->colour.a;
        dark = std::clamp(dark + (secondsWithoutNotes < LONG_REST ? step : -step), 0.f, 1.f);
        stage->light = 1 - ABOVE_FEET * dark;
    }

private:
    static constexpr float LONG_REST = 2;
    float secondsWithoutNotes = LONG_REST;
};

COMPONENT(StageVeil, Component);
