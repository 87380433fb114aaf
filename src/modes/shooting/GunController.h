#pragma once
#include "engine/Component.h"

class Animator;
class AudioSource;

// A toy of the street band, held at the lower edge of the screen. It turns towards its sight and shoots there.
class GunController : public Component {
public:
    std::string gunID; // the name of the toy's template
    Ref<SceneObject> gunSightTrans, gunTrans;
    Ref<Animator> sight, toy;
    Ref<SceneObject> gunShotEff; // the shot; 1 unit long, and stretched from the toy's mouth to the sight
    Ref<SceneObject> splash;     // template of what is shown at a perfect hit
    Ref<AudioSource> audioSource;

    static std::string Chosen(); // path of the chosen toy's template, or of the default one's if that no longer exists
    static GunController* Place(SceneObject* container); // makes the chosen toy

    void Describe(Fields& fields) override;
    void Wake() override;
    void Update() override;
    void Aim(float x, float size); // x: place on the line; size: factor on the toy's size for this screen
    void PlayShot();

    bool isHolding = false; // true during a long note: the toy keeps shooting

private:
    float sinceShot = 100; // seconds since the last shot
};
