#pragma once
#include "engine/Component.h"
#include "engine/Tween.h"

class BoxBase;
class Camera;
class Character;
class MapData;

// The battle's view of its stage: turns to singers, follows objects, zooms and shakes. Notes stay in place, since the main camera
// shows them.
class StageCamera : public Component {
public:
    Ref<Camera> mapCamera, mainCamera;
    Ref<SceneObject> background;   // parent of the stage
    Ref<SceneObject> hudContainer; // the part of the head-up display that zooms
    bool hasIntroZoom = true;      // each song starts close up and zooms out

    void Describe(Fields& fields) override;
    void Wake() override;
    void Update() override;
    void LateUpdate() override;

    void SetStage(MapData& map);
    void PlayIntroZoom(); // once for each stage
    void Settle();        // ends zooms and shakes at once, after a jump in the song
    float MainCameraSize() const { return mainLens.HalfHeight(); }
    void WidenMainView(float by); // the view stays wider until the scene is left

    // ---- whom the camera looks at
    virtual void FocusCharacter(Ref<Character> character); // none: looks at the middle of the stage
    void CheckFocusCharacterChange(const BoxBase& note);   // called when the note reaches its line
    void OnNoteHit() { focusIdleTime = 0; }
    void LockFocusCharacter(); // keeps looking at the middle of the stage
    void UnlockFocusCharacter() { isFocusLocked = false; }
    void FocusObject(Ref<SceneObject> thing); // looks at the object and follows it
    void SetTimeCameraFocusObject(float seconds) { followDuration = seconds; }

    // ---- zooms, with times in seconds. They do nothing if the player has turned camera effects off.
    void AddCameraZoom(float amount, float duration, float timeBack); // zooms in, then back within timeBack
    void SetCameraZoom(float zoom, float duration, Ease ease = Ease::LINEAR);
    void SetMapZoom(float amount, float duration);     // resizes the stage itself, relative to its usual size
    void SetMainCamZoom46(float size, float duration); // also zooms the notes; size: half the visible height on a screen of 9:16
    // The camera takes the mark's place and angle; the mark's scale is [seconds, size].
    void SetMainCamZoom46(Ref<SceneObject> mark);
    void SetCameraHudZoom54(float zoom, float duration, Ease ease = Ease::LINEAR);
    void AddCameraHudZoom54(float amount, float duration, float timeBack, Ease ease = Ease::LINEAR);
    void ZoomBack(float duration); // ends all zooms for the next stage, even if camera effects are off

    // "0.5, 0.02" shakes for half a second by 0.02: units, quarter turns, or a part of the size.
    void ScreenShake(const std::string& ofStage, const std::string& ofMainCamera, bool shakePosition, bool shakeRotation,
                     bool shakeScale);

private:
    // A camera's view as the scene defines it. The height counts on wide screens, the width on narrow ones; zooms change both.
    struct Lens {
        float size = 5, width = 0;
        float HalfHeight() const; // half the height that is visible on this screen
        Entity zoom;              // identifies the running tween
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
    float mapCameraSize = 1; // visible part of the first view, to which added zooms return
    float baseMapScale = 1, hudZoom = 1;

    Ref<Character> focusedCharacter;
    double lastFocusChangeTime = -1000;
    float focusIdleTime = 0; // seconds without a hit; after a few beats the camera turns to the other singer
    bool isFocusLocked = false, isIntroZoomDone = false;

    Ref<SceneObject> followedObject;
    bool isFollowAnchored = false;                // the followed object has reached the middle
    float followDuration = -1, followElapsed = 0; // in seconds; -1: until another object is followed
    Vec followBackgroundAnchor, followObjectAnchor;
};
