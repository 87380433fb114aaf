#pragma once
#include "engine/Component.h"

class BeatDancers;
class Character;
class Image;
struct Song;

// A singer on the road map, as a little puppet that dances to the music. It is made when it first comes in sight.
class MapFigure : public Component {
public:
    Ref<Image> face; // in place of the puppet of who has none

    void Describe(Fields& fields) override { fields(FIELD(face)); }
    void BeOpponentOf(const Song& song);
    void Be(Ref<SceneObject> singer); // that of a template
    void Light(bool isOn);            // off: he stands still in the dark
    void SetInSight(bool isSeen, BeatDancers& dancers);
    void Play(const std::string& animation);

private:
    void Show();
    void Place(Character& character) const;

    std::string id; // of the template
    Ref<SceneObject> singer, puppet;
    bool isLit = true;
};
