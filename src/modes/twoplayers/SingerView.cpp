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
    Vec at; // place of the singer in the picture, from the middle; x is the distance to either side
    std::vector<Ref<SceneObject>> figures; // objects that stand opposite the singer in the picture
    Ref<SceneObject> border;               // where this half of the screen ends
    Ref<Camera> main;                      // the camera that shows the border
    Ref<Camera> zoomed;                    // a camera whose zoom is copied; may be missing

    void Describe(Fields& fields) override {
        fields(FIELD(isOpponent))(FIELD(at))(FIELD(figures))(FIELD(border))(FIELD(main))(FIELD(zoomed));
    }

    void Start() override {
        if (Input::IsAtKeyboard()) object->angle = 0; // both players look at the screen from the same side
    }

    void LateUpdate() override {
        Camera& camera = *Get<Camera>();
        if (zoomed) {
            camera.size = zoomed->size;
            camera.width = zoomed->width;
        }
        EndAtBorder(camera);
        if (!map) map = Scenes::Find<MapData>();
        if (map) LookAtSinger(camera);
    }

private:
    void EndAtBorder(Camera& camera) const {
        float above = (main->ToPixels() * border->WorldAt()).y / (main->ToPixels() * main->object->WorldAt()).y / 2;
        (isOpponent ? camera.window.low.y : camera.window.high.y) = 1 - above;
    }

    void LookAtSinger(const Camera& camera) {
        constexpr float TURN_TIME = 0.3f; // seconds for turning to another singer
        constexpr float STAGE = 9.5f;     // units from the middle of the stage to its edge
        Ref<Character> singer = map->CurrentMyPlayer(), other = map->CurrentOpPlayer();
        if (isOpponent) std::swap(singer, other);
        bool isLeftOne = singer && other && singer->GetCenterPosition().x < other->GetCenterPosition().x;
        float side = isLeftOne ? 1 : -1; // as the singer's player sees it
        for (auto& thing : figures) thing->at.x = -side * std::abs(thing->at.x);
        Vec stage = map->object->Parent()->WorldAt(); // the camera doesn't follow a shaking stage
        Vec to = singer ? singer->GetCenterPosition() - stage : Vec();
        seen = isFound ? seen + (to - seen) * std::min(1.f, Time::dt / TURN_TIME) : to;
        isFound = bool(singer);
        object->at = seen - Vec{side * at.x, object->angle == 0 ? at.y : -at.y};
        float aside = std::max(0.f, STAGE - std::max(camera.size * Camera::Aspect(), camera.width / 2));
        object->at.x = std::clamp(object->at.x, -aside, aside);
    }

    Ref<MapData> map;
    Vec seen;             // place on the stage at which the camera looks
    bool isFound = false; // the stage had this singer in the last frame
};

COMPONENT(SingerView, Component);
