/*
 * Turns lane numbers into triggers on the receptors' animators, and colours the receptors. Paint
 * and UpdateTransparent share the pictures in sNotesLayer1 but change different parts of their
 * colour: Paint keeps alpha, UpdateTransparent sets nothing else. The animation calls do nothing
 * in a row without lanes.
 */
#include "battle/notes/TapAreaController.h"
#include "core/config/GameConfig.h"
#include "engine/Log.h"
#include "engine/draw/Animator.h"
#include "engine/draw/SpriteRenderer.h"

COMPONENT(TapAreaController, Component);

void TapAreaController::Describe(Fields& fields) { fields(FIELD(lanes))(FIELD(sNotesLayer1)); }

void TapAreaController::Wake() {
    if (lanes.empty()) LogError(object->Path(), ", lanes: expected the four receptors");
    // Multiplies the scale that the receptor already has, so running this twice would scale it
    // twice.
    for (auto& lane : lanes) lane->object->scale = lane->object->scale * GameConfig::NOTE_SCALE_RATIO;
}

void TapAreaController::UpdateTransparent(float alpha) {
    for (auto& receptor : sNotesLayer1) receptor->colour.a = alpha;
}

// Alpha is left out of the comparison, so a half transparent white part still counts as white.
static bool IsWhite(const SpriteRenderer& part) { return part.colour.Faded(0) == Colour().Faded(0); }

void TapAreaController::Paint(const std::vector<Colour>& byLane) {
    auto paint = [](SpriteRenderer& part, const Colour& own) { part.colour = {own.r, own.g, own.b, part.colour.a}; };
    for (std::size_t i = 0; i < sNotesLayer1.size() && !byLane.empty(); i++) {
        // Shorter lists repeat: two colours serve lanes 0 to 3 as 0, 1, 0, 1.
        const Colour& own = byLane[i % byLane.size()];
        if (own == Colour()) continue;
        if (i < lanes.size())
            for (auto* part : lanes[i]->object->GetAllBelow<SpriteRenderer>(true))
                if (!IsWhite(*part)) paint(*part, own);
        paint(*sNotesLayer1[i], own);
    }
}

Colour TapAreaController::ColourOf(std::size_t lane) const {
    if (lane < lanes.size())
        for (auto* part : lanes[lane]->object->GetAllBelow<SpriteRenderer>(true))
            if (!IsWhite(*part)) return part->colour;
    return {};
}

SceneObject* TapAreaController::Receptor(int lane) const {
    // The two lowest bits give the place, so lane 6 means receptor 2.
    std::size_t place = std::size_t(lane & 3);
    return place < sNotesLayer1.size() ? sNotesLayer1[place]->object : nullptr;
}

void TapAreaController::SetTrigger(const char* name, int lane, bool noteUp) {
    // For rising notes in lane 6, "Touch" is joined from NoteUp, Touch and 2; falling notes leave
    // out the first part.
    if (!lanes.empty()) lanes.at(std::size_t(lane & 3))->SetTrigger(Join(noteUp ? "NoteUp" : "", name, lane & 3));
}

void TapAreaController::PlayTouchAnim(int lane, bool noteUp) { SetTrigger("Touch", lane, noteUp); }
void TapAreaController::PlayMissAnim(int lane, bool noteUp) { SetTrigger("Miss", lane, noteUp); }

void TapAreaController::PlayPassedAnim(int lane, bool noteUp) {
    Ref<Animator> receptor = lanes.empty() ? nullptr : lanes.at(std::size_t(lane & 3));
    // The Passed trigger carries neither lane nor direction. Without lanes or without that
    // parameter, the call goes to the virtual PlayMissAnim, so a derived row's own miss is shown.
    receptor && receptor->HasParameter("Passed") ? receptor->SetTrigger("Passed") : PlayMissAnim(lane, noteUp);
}

void TapAreaController::StartLongTouchAnim(int lane, bool noteUp) { SetTrigger("LongTouch", lane, noteUp); }
void TapAreaController::EndLongTouchAnim(int lane, bool noteUp) { SetTrigger("EndLongTouch", lane, noteUp); }
