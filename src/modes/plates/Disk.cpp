/*
 * Switches a plate between bare, covered and served; Show changes state and clip together, so the
 * picture can't drift from what canOpen and hasFood report.
 */
#include "modes/plates/Disk.h"
#include "core/util/SoundEffects.h"
#include "engine/draw/Animator.h"
#include "engine/draw/SpriteRenderer.h"

COMPONENT(Disk, Component);

void Disk::Describe(Fields& fields) {
    fields(FIELD(animator))(FIELD(sprFood))(FIELD(touch));
    fields.Command("OnClick", &Disk::OnClick);
}

void Disk::Show(State next, const char* clip) {
    state = next;
    animator->Play(clip);
}

void Disk::OpenAnim() {
    Show(BARE, "Lift");
    SoundEffects::Play("confirmMenu");
}

// Without a dish, the sprite of the last one stays.
void Disk::ShowFood() {
    if (food) sprFood->sprite = food->foodImage;
    Show(SERVED, "Serve");
}

void Disk::Close() { Show(CLOSED, "Close"); }
