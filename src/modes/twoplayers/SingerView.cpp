#include "engine/Scenes.h"
#include "engine/Time.h"
#include "engine/draw/Camera.h"
#include "engine/platform/Input.h"
#include "stage/MapData.h"
#include "stage/cast/Character.h"

// Shows each of two players their own singer in their half of the screen, at the side, so that the other singer is out of the
// picture.
class SingerView : public Component {
public:
    bool isOpponent = false;
    Vec at;                                // the singer's place, measured from the middle of the picture; x counts to either side
    std::vector<Ref<SceneObject>> figures; // objects on the other side of this player's picture
    Ref<SceneObject> border;               // where this half of the screen ends
    Ref<Camera> main;                      // the camera that shows the border
    Ref<Camera> zoomed;                    // the camera whose zooms this one copies; may be missing

    void Describe(Fields& fields) override {
        fields(FIELD(isOpponent))(FIELD(at))(FIELD(figures))(FIELD(border))(FIELD(main))(FIELD(zoomed));
    }

    void Start() override {
        if (Input::IsAtKeyboard()) object->angle = 0; // both players look at the screen from the same side
    }

    void LateUpdate() override {
        Camera& camera = *Get<Camera>();
        if (zoomed) camera.size = zoomed->size, camera.width = zoomed->width;
        float height = (main->ToPixels() * border->WorldAt()).y / (main->ToPixels() * main->object->WorldAt()).y / 2;
        (isOpponent ? camera.window.low.y : camera.window.high.y) = 1 - height;
        if (!map) map = Scenes::Find<MapData>();
        if (!map) return;
        constexpr float GLIDES = 0.3f; // seconds for turning to another singer
        constexpr float STAGE = 9.5f;  // units from the middle of the stage to its edge
        Ref<Character> singer = map->CurrentMyPlayer(), other = map->CurrentOpPlayer();
        if (isOpponent) std::swap(singer, other);
        bool isLeftOne = singer && other && singer->GetCenterPosition().x < other->GetCenterPosition().x;
        float side = isLeftOne ? 1 : -1; // as the singer's player sees it
        for (auto& thing : figures) thing->at.x = -side * std::abs(thing->at.x);
        Vec stage = map->object->Parent()->WorldAt(); // the stage may shake
        Vec to = singer ? singer->GetCenterPosition() - stage : Vec();
        seen = isFound ? seen + (to - seen) * std::min(1.f, Time::dt / GLIDES) : to;
        isFound = bool(singer);
        object->at = seen - Vec{side * at.x, object->angle == 0 ? at.y : -at.y};
        float aside = std::max(0.f, STAGE - std::max(camera.size * Camera::Aspect(), camera.width / 2));
        object->at.x = std::clamp(object->at.x, -aside, aside);
    }

private:
    Ref<MapData> map;
    Vec seen;
    bool isFound = false;
};

COMPONENT(SingerView, Component);
