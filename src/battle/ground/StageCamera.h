#pragma once
#include "engine/Component.h"
#include "engine/Tween.h"

class BoxBase;
class Camera;
class Character;
class MapData;

// The battle's view of its stage: turns to whoever sings, follows things, zooms and shakes. Notes are seen by the main camera, so
// they stay where they are. To turn, the stage is moved; a singer stops short of the middle and leaves room for the other one.
class StageCamera : public Component {
public:
    Ref<Camera> mapCamera, mainCamera;
    Ref<SceneObject> background;   // the stage stands below it
    Ref<SceneObject> hudContainer; // what of the head-up display zooms
    bool hasIntroZoom = true;      // a song begins close up

    void Describe(Fields& fields) override;
    void Wake() override;
    void Update() override;
    void LateUpdate() override;

    void SetStage(MapData& map);
    void PlayIntroZoom(); // once for each stage
    void Settle();        // zooms and shakes are over at once: the song has leapt over them
    float MainCameraSize() const { return mainLens.HalfHeight(); }
    void WidenMainView(float by); // for good

    // ---- whom it looks at
    virtual void FocusCharacter(Ref<Character> character); // none: the middle of the stage
    void CheckFocusCharacterChange(const BoxBase& note);   // the note is sung now
    void OnNoteHit() { focusIdleTime = 0; }
    void LockFocusCharacter(); // on the middle
    void UnlockFocusCharacter() { isFocusLocked = false; }
    void FocusObject(Ref<SceneObject> thing); // and goes along with it
    void SetTimeCameraFocusObject(float seconds) { followDuration = seconds; }

    // ---- zooms, all in seconds. They rest while the player wants no camera effects.
    void AddCameraZoom(float amount, float duration, float timeBack); // by a share of what it sees, and back
    void SetCameraZoom(float zoom, float duration, Ease ease = Ease::LINEAR);
    void SetMapZoom(float amount, float duration);     // of the stage itself, on top of its size
    void SetMainCamZoom46(float size, float duration); // half the height that it sees on a screen of 9:16, notes included
    void SetMainCamZoom46(Ref<SceneObject> mark);      // it goes to the place and turn of a mark, whose scale is [seconds, size]
    void SetCameraHudZoom54(float zoom, float duration, Ease ease = Ease::LINEAR);
    void AddCameraHudZoom54(float amount, float duration, float timeBack, Ease ease = Ease::LINEAR);
    void ZoomBack(float duration); // all of them: another stage follows. Also without camera effects

    // "0.5, 0.02" shakes for half a second by 0.02: units, turns of 90 degrees, or a share of the size.
    void ScreenShake(const std::string& ofStage, const std::string& ofMainCamera, bool shakePosition, bool shakeRotation,
                     bool shakeScale);

private:
    // A camera as the scene made it. Its height counts on a wide screen and its width on a narrow one, so both go along.
    struct Lens {
        float size = 5, width = 0;
        float HalfHeight() const; // that it sees on this screen
        Entity zoom;              // its running tween
    };
    struct Shakes {
        Entity position, rotation, scale;
    };
    Tween Zoom(Lens& lens, Ref<Camera> camera, float share, float seconds);
    void MoveBackground(Vec to);

    Ref<MapData> mapData;
    Lens mapLens, mainLens;
    Entity mapZooming, hudZooming;
    Shakes stageShakes, mainShakes;
    float mapCameraSize = 1; // that it returns to, as a share of what it sees at first
    float baseMapScale = 1, hudZoom = 1;

    Ref<Character> focusedCharacter;
    double lastFocusChangeTime = -1000;
    float focusIdleTime = 0; // seconds without a hit; after some beats it looks at the other singer
    bool isFocusLocked = false, isIntroZoomDone = false;

    Ref<SceneObject> followedObject;
    bool isFollowAnchored = false;                // it has arrived there
    float followDuration = -1, followElapsed = 0; // -1: until something else is followed
    Vec followBackgroundAnchor, followObjectAnchor;
};
