#pragma once
#include "engine/Component.h"

class BeatDancers;
class Character;
class Image;
struct Song;

// A singer on the road map: a small puppet that dances to the music. It is created when it first comes into sight.
class MapFigure : public Component {
public:
    Ref<Image> face; // a picture, for singers without a puppet

    void Describe(Fields& fields) override { fields(FIELD(face)); }
    void BeOpponentOf(const Song& song);
    void Be(Ref<SceneObject> singer); // shows a copy of this singer
    void Light(bool isOn);            // false: the puppet is dark and stands still
    void SetInSight(bool isSeen, BeatDancers& dancers);
    void Play(const std::string& animation);

private:
    void Show();
    void Place(Character& character) const;

    std::string id; // path of the puppet's template
    Ref<SceneObject> singer, puppet;
    bool isLit = true;
};
