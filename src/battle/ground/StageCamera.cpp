/*
 * Directs the view of a battle: it turns to singers, follows an object, zooms and shakes. Turning
 * shifts the background while the camera stays, and zooms change the camera's size as a share of
 * the resting size noted in Wake. CheckFocusCharacterChange chooses a singer from a note, Update
 * changes sides after a long pause, and LateUpdate keeps a followed object in view. SetStage has
 * to come before these, as they use the stage. Most movements carry the address of a member as
 * their id, so that a new one stops only its own kind.
 */
#include "battle/ground/StageCamera.h"
#include "battle/Battle.h"
#include "battle/MusicController.h"
#include "core/SettingController.h"
#include "core/config/ConfigText.h"
#include "core/util/DelayedAction.h"
#include "engine/Log.h"
#include "engine/Time.h"
#include "engine/draw/Camera.h"
#include "stage/MapData.h"
#include "stage/cast/Character.h"
#include "stage/scenery/SceneryPlace.h"

COMPONENT(StageCamera, Component);

static constexpr float TURN_TIME = 0.5f;     // seconds in which the camera turns to a singer or an object
static constexpr float SWINGS_A_SECOND = 20; // during a shake

void StageCamera::Describe(Fields& fields) {
    fields(FIELD(mapCamera))(FIELD(mainCamera))(FIELD(background))(FIELD(hudContainer))(FIELD(hasIntroZoom));
}

// Has to run before the first zoom, because the sizes found here are taken as the resting view for
// all later ones.
void StageCamera::Wake() {
    for (auto [lens, camera] : {std::pair(&mapLens, mapCamera), std::pair(&mainLens, mainCamera)}) {
        lens->size = camera->size;
        lens->width = camera->width;
    }
}

void StageCamera::WidenMainView(float by) {
    mainCamera->size = mainLens.size *= by;
    mainCamera->width = mainLens.width *= by;
}

// Half the height needed to show both size and width. With size 5 and width 16, an aspect of 2
// needs 16 / 2 / 2 = 4, so 5 holds; an aspect of 1 needs 8, which wins.
float StageCamera::Lens::HalfHeight() const { return std::max(size, width / 2 / Camera::Aspect()); }

void StageCamera::SetStage(MapData& map) {
    mapData = &map;
    isIntroZoomDone = false;
    // Map zooms multiply this scale, so the stage must still have its own scale when it is set.
    baseMapScale = map.object->scale.x;
}

// ---- whom the camera looks at
void StageCamera::MoveBackground(Vec to) {
    // The running turn is stopped where it is, and the new one goes on from there.
    KillTweens(background.Get());
    MoveTo(background, to, TURN_TIME);
}

// Where to look for a singer, measured from the middle of the stage: at the edge that faces the other singer. On wide screens
// singers stand further apart, but the camera turns no further.
static Vec FocusPoint(const Character& singer, Vec middle) {
    if (singer.focusCameraTranform) return singer.focusCameraTranform->WorldAt() - middle;
    auto* place = singer.object->Get<StandsApart>();
    float apart = place ? place->way : 0;
    // With the middle at 0, a left edge at 3 and a shift of 1 for wide screens, the focus is at 2.
    // The limit of 0 keeps a singer who reaches across the middle from turning the view to the
    // wrong side.
    if (singer.GetCenterPosition().x > middle.x) return {std::max(0.f, singer.GetLeftPosition().x - apart - middle.x), 0};
    return {std::min(0.f, singer.GetRightPosition().x + apart - middle.x), 0};
}

static bool IsFollowing() { return !Battle::THIS || Battle::THIS->rules.isCameraFollowing; }

void StageCamera::FocusCharacter(Ref<Character> character) {
    // A followed object takes precedence over singers until LateUpdate lets go of it.
    if (followedObject || !IsFollowing()) return;
    focusIdleTime = 0;
    // Looks at the middle but keeps the height. focusedCharacter isn't changed here, so callers
    // that want the singer forgotten clear it themselves.
    if (!character || isFocusLocked) return MoveBackground({0, background->at.y});
    focusedCharacter = character;
    // The background moves against the focus: for a singer 2 to the right it goes to -2.
    MoveBackground(Vec{} - FocusPoint(*character, background->WorldAt()));
}

// Both sides sing at once, or take turns so quickly that notes of both are on screen before and after this one.
static bool IsOfDuet(const BoxBase& note) {
    // For a note at 10 s, notes of the other side at 9 and 11 make a duet. A single long one from
    // 9.5 to 10.5 is enough too, as it starts before and ends after.
    bool isBefore = false, isAfter = false;
    float time = note.boxBaseData->start_time;
    for (const BoxBase* other : Battle::THIS->notes.live) {
        if (other->isOpponent == note.isOpponent) continue;
        isBefore |= other->boxBaseData->start_time <= time;
        isAfter |= other->boxBaseData->EndTime() >= time;
    }
    return isBefore && isAfter;
}

void StageCamera::CheckFocusCharacterChange(const BoxBase& note) {
    if (!note.boxBaseData->isMainNote) return; // one of several notes that are struck together
    auto& singers = mapData->GetPlayers(*note.boxBaseData);
    if (singers.empty()) return;
    // The companion sings too seldom to wait for a change of view.
    bool isOfCompanion = mapData->isUseGfSection && note.boxBaseData->gfSection;
    Ref<Character> singer = singers[0];
    if (!isOfCompanion && IsOfDuet(note)) {
        singer = nullptr; // looks at the middle, so that both singers are in view
        // Restarted with each such note, so that Update doesn't turn to one singer in the middle
        // of a duet.
        focusIdleTime = 0;
    }
    if (singer == focusedCharacter) return;
    // A change that comes too soon isn't stored; a later note has to ask for it again.
    if (!isOfCompanion && Time::game - lastFocusChangeTime <= GameConfig::MIN_TIME_CHANGE_FOCUS) return;
    lastFocusChangeTime = Time::game;
    FocusCharacter(singer);
    // Without this the last singer would still count as focused, and the next note of the same
    // singer would return above and leave the view in the middle.
    if (!singer) focusedCharacter = nullptr;
}

void StageCamera::LockFocusCharacter() {
    isFocusLocked = true;
    FocusCharacter({});
}

void StageCamera::Update() {
    auto battle = Battle::THIS;
    if (!mapData || !battle) return;
    // Clearing the singer makes this happen once. Otherwise the turn to the middle would start
    // anew in each frame.
    if (battle->gameState.IsOver() && focusedCharacter) {
        FocusCharacter({});
        focusedCharacter = {};
    }
    if (battle->gameState != Battle::PLAYING) return;
    focusIdleTime += Time::dt;
    float beats = float(GameConfig::NUM_BPM_CHANGE_FOCUS_CHARACTER);
    // Four steps make a beat: with 8 beats and steps of 0.125 s the view changes sides after 8 * 4
    // * 0.125 = 4 s without a new focus. If nobody is focused, the player's singer comes first.
    if (focusIdleTime > beats * 4 * battle->musicController->stepCrochet())
        FocusCharacter(focusedCharacter == mapData->myPlayer ? mapData->opPlayer : mapData->myPlayer);
}

// ---- following an object
void StageCamera::FocusObject(Ref<SceneObject> thing) {
    if (!thing || !IsFollowing()) return;
    followedObject = thing;
    isFollowAnchored = false;
    followElapsed = 0;
    KillTweens(background.Get());
    // Following has two parts: a turn to the object, then tracking. The anchors are taken when the
    // turn ends, so tracking starts with an offset of 0 and the view doesn't jump. The time of
    // following also counts from there.
    MoveTo(background, background->at - thing->WorldAt(), TURN_TIME).OnEnd([this] {
        isFollowAnchored = true;
        followBackgroundAnchor = background->at;
        if (followedObject) followObjectAnchor = followedObject->LocalAt();
    });
}

void StageCamera::LateUpdate() {
    auto battle = Battle::THIS;
    if (!isFollowAnchored || !battle || (battle->gameState != Battle::PLAYING && battle->gameState != Battle::PAUSE_TUTORIAL))
        return;
    // A negative duration follows until the object is gone. In states other than the two above,
    // the view and the time both stand still.
    if (followedObject && (followDuration < 0 || followElapsed < followDuration)) {
        followElapsed += Time::dt;
        // The object's local movement is scaled like the background: 2 to the right at scale 1.5
        // moves the background 3 to the left.
        background->at = followBackgroundAnchor - (followedObject->LocalAt() - followObjectAnchor) * background->scale.x;
        return;
    }
    followedObject = {};
    isFollowAnchored = false;
    // Back to no limit, so that a duration holds for one object only.
    followDuration = -1;
    MoveBackground({});
}

// ---- zooms
Tween StageCamera::Zoom(Lens& lens, Ref<Camera> camera, float share, float seconds) {
    // The resting size is copied into the tween, which starts from the present share. With a
    // resting size of 5 and a camera at 4, a share of 0.5 runs from 0.8 to 0.5, so the size goes
    // from 4 to 2.5. A smaller share is a closer view.
    auto set = [camera, size = lens.size, width = lens.width](float now) {
        camera->size = size * now;
        camera->width = width * now;
    };
    return Tween(camera, set, camera->size / lens.size, share, seconds).Id(&lens.zoom);
}

void StageCamera::AddCameraZoom(float amount, float duration, float timeBack) {
    if (!SettingController::IsCameraEffectEnable()) return;
    KillTweens(&mapLens.zoom);
    // A passing zoom on top of the lasting one: at mapCameraSize 1, an amount of 0.2 goes to 0.8
    // and then back to 1. Amounts of 1 or more would leave no view and are refused.
    float share = mapCameraSize * (1 - amount);
    if (share <= 0) return;
    Zoom(mapLens, mapCamera, share, duration).OnEnd([this, timeBack] { Zoom(mapLens, mapCamera, mapCameraSize, timeBack); });
}

void StageCamera::SetCameraZoom(float zoom, float duration, Ease ease) {
    if (!SettingController::IsCameraEffectEnable() || zoom <= 0) return;
    KillTweens(&mapLens.zoom);
    // Zoom and share are inverse: a zoom of 2 shows half the height. The share is stored because
    // passing zooms return to it.
    mapCameraSize = 1 / zoom;
    Zoom(mapLens, mapCamera, mapCameraSize, duration).With(ease);
}

void StageCamera::SetMainCamZoom46(float size, float duration) {
    if (!SettingController::IsCameraEffectEnable() || size <= 0) return;
    KillTweens(&mainLens.zoom);
    // A size of 5 gives the resting view, 2.5 a view twice as close. Nothing is stored, unlike for
    // the map camera.
    Zoom(mainLens, mainCamera, size / 5, duration);
}

void StageCamera::SetMainCamZoom46(Ref<SceneObject> mark) {
    if (!SettingController::IsCameraEffectEnable()) return;
    // The mark is an object whose transform holds the values: scale x is the seconds, scale y the
    // size, and its place and angle are those the camera takes.
    float seconds = mark->scale.x;
    SetMainCamZoom46(mark->scale.y, seconds);
    KillTweens(mainCamera->object);
    MoveTo(mainCamera->object, mark->LocalAt(), seconds);
    Turn(mainCamera->object, mark->angle, seconds);
}

void StageCamera::SetMapZoom(float amount, float duration) {
    // At -1 the scale would be 0 by one formula and a division by 0 by the other.
    if (!SettingController::IsCameraEffectEnable() || amount == -1) return;
    KillTweens(&mapZooming);
    // 0.5 gives 1.5, -0.5 gives 0.5, and -3 gives -1 / -2 = 0.5.
    float scale = amount > -1 ? 1 + amount : -1 / (1 + amount); // amounts below -1 still give a scale above 0
    // Starts from the scale noted in SetStage and not from the present one, so repeated zooms
    // don't multiply.
    scale *= baseMapScale * SettingController::GetMapZoomSetting(Battle::THIS->song->id);
    ScaleTo(mapData->object, {scale, scale}, duration).Id(&mapZooming);
}

void StageCamera::SetCameraHudZoom54(float zoom, float duration, Ease ease) {
    if (!SettingController::IsCameraEffectEnable() || zoom <= 0 || !hudContainer) return;
    KillTweens(&hudZooming);
    hudZoom = zoom;
    ScaleTo(hudContainer, {zoom, zoom}, duration).With(ease).Id(&hudZooming);
}

void StageCamera::AddCameraHudZoom54(float amount, float duration, float timeBack, Ease ease) {
    if (!SettingController::IsCameraEffectEnable() || !hudContainer) return;
    KillTweens(&hudZooming);
    // Amounts are added here, not multiplied as for the map camera: 1 and 0.1 give 1.1. hudZoom
    // itself stays, and the way back leads to it.
    float zoom = hudZoom + amount;
    ScaleTo(hudContainer, {zoom, zoom}, duration).With(ease).Id(&hudZooming).OnEnd([this, timeBack] {
        ScaleTo(hudContainer, {hudZoom, hudZoom}, timeBack).Id(&hudZooming);
    });
}

void StageCamera::ZoomBack(float duration) {
    for (Entity* zooming : {&mapLens.zoom, &mainLens.zoom, &hudZooming}) KillTweens(zooming);
    // Resets the lasting zooms too, or the next passing zoom would return to the old ones. The
    // scale set by SetMapZoom isn't touched.
    mapCameraSize = hudZoom = 1;
    Zoom(mapLens, mapCamera, 1, duration);
    Zoom(mainLens, mainCamera, 1, duration);
    if (hudContainer) ScaleTo(hudContainer, {1, 1}, duration).Id(&hudZooming);
    KillTweens(mainCamera->object, true); // ends shakes at their resting place
    MoveTo(mainCamera->object, {}, duration);
    Turn(mainCamera->object, 0, duration);
}

// At the start of a song the view begins close up, and returns to the zoom that the song's events may have set.
void StageCamera::PlayIntroZoom() {
    // Marked as done even on a stage without this zoom; SetStage allows it again.
    if (std::exchange(isIntroZoomDone, true) || !hasIntroZoom) return;
    float seconds = 10 * Battle::THIS->musicController->stepCrochet();
    isFocusLocked = true;
    float zoom = 1 / mapCameraSize;
    // With a zoom of 2 set by events, the view begins at 2.8 and returns to 2. This first step of
    // length 0 has to take effect at once, since the next call stops what runs under the same id
    // and starts from the camera's present size.
    SetCameraZoom(1.4f * zoom, 0);
    SetCameraZoom(zoom, seconds);
    StartRoutine(DelayedAction::WaitThenInvoke(seconds, [this] { isFocusLocked = false; }));
}

// ---- shakes
void StageCamera::ScreenShake(const std::string& ofStage, const std::string& ofMainCamera, bool shakePosition, bool shakeRotation,
                              bool shakeScale) {
    auto shake = [&](Ref<SceneObject> thing, const std::string& value, Shakes& running) {
        std::vector<float> numbers;
        // An empty text means that this object isn't shaken, which is no error.
        if (value.empty()) return;
        if (!ConfigText::Read(value, numbers) || numbers.size() < 2)
            return LogWarning("a shake expected \"seconds, units\", found \"", value, "\"");
        float seconds = numbers[0], strength = numbers[1];
        if (seconds <= 0 || strength == 0) return;
        // Half a second gives 10 swings, and 0.05 s is raised from 1 to 2. The upper limit keeps
        // the number within the range of int.
        int swings = int(std::clamp(seconds * SWINGS_A_SECOND, 2.f, 1e6f));
        if (shakePosition) {
            KillTweens(&running.position, true); // ends the last shake at its resting place
            // The resting place is read only after the last shake has been ended; read earlier, it
            // would include that shake's offset.
            Shake(thing, thing->at, {strength, strength}, seconds, swings).Id(&running.position);
        }
        if (shakeRotation) {
            KillTweens(&running.rotation, true);
            ShakeAngle(thing, strength * 90, seconds, swings).Id(&running.rotation);
        }
        if (shakeScale) {
            KillTweens(&running.scale, true);
            Shake(thing, thing->scale, {strength, strength}, seconds, swings).Id(&running.scale);
        }
    };
    // Stage and camera keep separate ids, so a shake of one doesn't end that of the other.
    shake(mapData->object, ofStage, stageShakes);
    shake(mainCamera->object, ofMainCamera, mainShakes);
}

// Brings zooms and shakes to their final values at once. Turns of the background aren't among them
// and go on.
void StageCamera::Settle() {
    for (int round = 0; round < 2; round++) // twice, since the end of a zoom may start the way back
        for (Entity* movement :
             {&mapLens.zoom, &mainLens.zoom, &mapZooming, &hudZooming, &stageShakes.position, &stageShakes.rotation,
              &stageShakes.scale, &mainShakes.position, &mainShakes.rotation, &mainShakes.scale})
            KillTweens(movement, true);
}
