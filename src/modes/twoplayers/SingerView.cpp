#include "engine/Scenes.h"
#include "engine/Time.h"
#include "engine/draw/Camera.h"
#include "engine/platform/Input.h"
#include "stage/MapData.h"
#include "stage/cast/Character.h"

// Has a camera look at the singer of one of two players, who sees him in his own half of the screen.
class SingerView : public Component {
public:
    bool isOpponent = false;
    Vec at;                  // where he is seen, from the middle of the screen
    Ref<SceneObject> border; // ends the half
    Ref<Camera> main;        // that sees the border
    Ref<Camera> zoomed;      // whose zooms count here as well; may be missing

    void Describe(Fields& fields) override { fields(FIELD(isOpponent))(FIELD(at))(FIELD(border))(FIELD(main))(FIELD(zoomed)); }
    void Start() override {
        if (Input::IsAtKeyboard()) object->angle = 0; // both look from the same side
    }
    void LateUpdate() override {
        Camera& camera = *Get<Camera>();
        if (zoomed) camera.size = zoomed->size, camera.width = zoomed->width;
        float height = (main->ToPixels() * border->WorldAt()).y / (main->ToPixels() * main->object->WorldAt()).y / 2;
        (isOpponent ? camera.window.low.y : camera.window.high.y) = 1 - height;
        if (!map) map = Scenes::Find<MapData>();
        if (!map) return;
        constexpr float GLIDES = 0.3f; // seconds, to another singer
        constexpr float STAGE = 9.5f;  // units from its middle to where it may end
        Ref<Character> singer = isOpponent ? map->CurrentOpPlayer() : map->CurrentMyPlayer();
        Vec stage = map->object->Parent()->WorldAt(); // it may shake
        Vec to = singer ? singer->GetCenterPosition() - stage : Vec();
        seen = isFound ? seen + (to - seen) * std::min(1.f, Time::dt / GLIDES) : to;
        isFound = bool(singer);
        object->at = seen - Placed({}, object->angle, {1, 1}) * at;
        float aside = std::max(0.f, STAGE - std::max(camera.size * Camera::Aspect(), camera.width / 2));
        object->at.x = std::clamp(object->at.x, -aside, aside);
    }

private:
    Ref<MapData> map;
    Vec seen;
    bool isFound = false;
};
COMPONENT(SingerView, Component);
