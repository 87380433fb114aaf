/*
 * Copies the look of an object and its parts at intervals and lets each copy drift, change its
 * scale and fade. Update() keeps the time and calls Spawn(), which takes a free image from the
 * pool or makes a new one, and gives it back after timeExist.
 */
#include "stage/scenery/EchoFX.h"
#include "engine/Time.h"
#include "engine/Tween.h"
#include "engine/draw/SpriteRenderer.h"

COMPONENT(EchoFX, Component);

void EchoFX::Describe(Fields& fields) {
    fields(FIELD(timeBtwSpawns))(FIELD(timeExist))(FIELD(colorChange))(FIELD(subject))(FIELD(scaleTarget))(FIELD(timeScale))(
        FIELD(relativePositionTarget))(FIELD(timeMove));
}

void EchoFX::Update() {
    sinceSpawn += Time::dt;
    if (sinceSpawn <= timeBtwSpawns) return;
    // Starting again from 0 means at most one afterimage per frame, however short timeBtwSpawns
    // is.
    sinceSpawn = 0;
    if (subject) Spawn();
}

// Copies how an object and its parts look at this moment, without what moves them.
static void TakeLook(const SceneObject& from, SceneObject& to, Colour colour) {
    to.at = from.at;
    to.scale = from.scale;
    to.angle = from.angle;
    if (auto* renderer = from.Get<SpriteRenderer>()) {
        auto* copy = to.Get<SpriteRenderer>();
        if (!copy) copy = to.Add<SpriteRenderer>();
        copy->sprite = renderer->sprite;
        copy->flipX = renderer->flipX;
        copy->flipY = renderer->flipY;
        copy->order = renderer->order;
        copy->colour = colour.Faded(renderer->colour.a);
    }
    // Parts are matched by their position among the children. A missing one is created at the end,
    // so a reused image keeps its parts.
    for (std::size_t i = 0; i < from.Children().size(); i++) {
        const SceneObject& part = *from.Children()[i];
        if (i == to.Children().size()) new SceneObject(part.name, &to);
        TakeLook(part, *to.Children()[i], colour);
        to.Children()[i]->SetActive(part.IsActive());
    }
}

void EchoFX::Spawn() {
    Ref<SceneObject> image = afterimages.Get(false);
    if (!image) {
        image = new SceneObject(subject->name + "Echo", subject->Parent());
        image->SetSiblingIndex(subject->SiblingIndex()); // right behind the subject
        afterimages.AddInUse(image.Get());
    }
    // A reused image may still have tweens from its last use, which would disturb the new ones.
    // The look comes next, as the drift is measured from the position it sets.
    KillTweens(image.Get());
    TakeLook(*subject, *image, colorChange);
    // With timeMove at -1 and timeExist at 0.5, the drift takes 0.5 seconds.
    MoveTo(image, image->at + relativePositionTarget, timeMove < 0 ? timeExist : timeMove);
    if (scaleTarget != -1) ScaleTo(image, {scaleTarget, scaleTarget}, timeScale < 0 ? timeExist : timeScale);
    for (auto* part : image->GetAllBelow<SpriteRenderer>()) Fade(part, 0, timeExist);
    CallAfter(this, timeExist, [this, image] {
        // The image may have been destroyed during the wait, so the reference is tested first.
        if (image) afterimages.Release(image.Get(), false);
    });
}
