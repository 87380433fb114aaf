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
    void PlayIntroZoom(); // does nothing when called again on the same stage
    void Settle();        // ends zooms and shakes at once, after a jump in the song
    float MainCameraSize() const { return mainLens.HalfHeight(); }
    void WidenMainView(float by); // `by`: factor on what mainCamera sees, until the scene is left

    // ---- whom the camera looks at
    virtual void FocusCharacter(Ref<Character> character); // none: looks at the middle of the stage
    void CheckFocusCharacterChange(const BoxBase& note);   // called when the note reaches its line
    void OnNoteHit() { focusIdleTime = 0; }
    void LockFocusCharacter(); // keeps looking at the middle of the stage
    void UnlockFocusCharacter() { isFocusLocked = false; }
    void FocusObject(Ref<SceneObject> thing);                                  // looks at the object and follows it
    void SetTimeCameraFocusObject(float seconds) { followDuration = seconds; } // -1: follows until another object is followed

    // ---- zooms, with times in seconds. They do nothing if the player has turned camera effects off
    void AddCameraZoom(float amount, float duration, float timeBack);         // zooms in on the stage, then back within timeBack
    void SetCameraZoom(float zoom, float duration, Ease ease = Ease::LINEAR); // zoom: 2 shows the stage twice as large as usual
    void SetMapZoom(float amount, float duration); // resizes the stage itself; amount: 0 is the usual size, 0.5 half as much more
    void SetMainCamZoom46(float size, float duration); // zooms the notes; size: half the visible height on a screen of 9:16
    void SetMainCamZoom46(Ref<SceneObject> mark); // moves mainCamera to the mark's place and angle; its scale is [seconds, size]
    void SetCameraHudZoom54(float zoom, float duration, Ease ease = Ease::LINEAR); // resizes hudContainer
    // Resizes hudContainer, then back within timeBack.
    void AddCameraHudZoom54(float amount, float duration, float timeBack, Ease ease = Ease::LINEAR);
    void ZoomBack(float duration); // ends all zooms for the next stage, even if camera effects are off

    // Shakes the stage and the notes; empty: not at all. "0.5, 0.02" means half a second, and 0.02 units, quarter turns or parts
    // of the size.
    void ScreenShake(const std::string& ofStage, const std::string& ofMainCamera, bool shakePosition, bool shakeRotation,
                     bool shakeScale);

private:
    // A camera's view without zooms, as the scene defines it.
    struct Lens {
        float size = 5;           // half the height that is visible on a wide screen, in units
        float width = 0;          // the width that is visible on a narrow screen, in units
        float HalfHeight() const; // half the height that is visible on the present screen, in units
        Entity zoom;              // target of the tween that zooms
    };
    struct Shakes { // targets of the tweens that shake an object
        Entity position, rotation, scale;
    };
    Tween Zoom(Lens& lens, Ref<Camera> camera, float share, float seconds); // share: part of the lens's view that is visible
    void MoveBackground(Vec to);

    Ref<MapData> mapData;
    Lens mapLens, mainLens;
    Entity mapZooming, hudZooming;
    Shakes stageShakes, mainShakes;
    float mapCameraSize = 1; // part of mapLens's view that is visible, except during an added zoom
    float baseMapScale = 1;  // the stage's usual scale
    float hudZoom = 1;       // scale of hudContainer, except during an added zoom

    Ref<Character> focusedCharacter;    // the singer to whom the camera has turned last; none: the middle of the stage
    double lastFocusChangeTime = -1000; // game time
    float focusIdleTime = 0;            // seconds without a hit; after a few beats the camera turns to the other singer
    bool isFocusLocked = false;         // the camera keeps looking at the middle of the stage
    bool isIntroZoomDone = false;

    Ref<SceneObject> followedObject;
    bool isFollowAnchored = false;                  // the followed object has reached the middle of the screen
    float followDuration = -1;                      // seconds for which an object is followed; -1: until another one is followed
    float followElapsed = 0;                        // seconds for which the present object was followed
    Vec followBackgroundAnchor, followObjectAnchor; // places of background and followedObject when isFollowAnchored began
};
