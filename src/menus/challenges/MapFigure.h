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
    void ShowOpponentOf(const Song& song);
    void ShowCopyOf(Ref<SceneObject> singer);
    void Light(bool isOn); // false: the singer is dark and stands still
    void SetInSight(bool isSeen, BeatDancers& dancers);
    void Play(const std::string& animation);

private:
    void ShowLight();
    void Place(Character& character) const;

    std::string path;        // template of the singer; empty: `singer` or `face` is shown
    Ref<SceneObject> singer; // the singer of whom `puppet` is a copy; none: `path` tells
    Ref<SceneObject> puppet; // none until the figure comes into sight
    bool isLit = true;
};
