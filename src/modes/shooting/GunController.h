#pragma once
#include "engine/Component.h"

class Animator;
class AudioSource;

// A toy of the street band's, held at the lower edge of the screen. It turns after its sight, and what flies out of it gets
// there.
class GunController : public Component {
public:
    std::string gunID; // the name of its template
    Ref<SceneObject> gunSightTrans, gunTrans;
    Ref<Animator> sight, toy;
    Ref<SceneObject> gunShotEff; // flies from the toy's mouth; 1 unit long, and stretched
    Ref<SceneObject> splash;     // a template: what a perfect hit leaves
    Ref<AudioSource> audioSource;

    // The one that the player has chosen; where that is gone, the first one.
    static GunController* Place(SceneObject* container);

    void Describe(Fields& fields) override;
    void Wake() override;
    void Update() override;
    void Aim(float x, float size); // where on the line; how large the toy is on this screen
    void PlayShot();

    bool isHolding = false; // a long note: one shot follows the other

private:
    float sinceShot = 100; // seconds
};
