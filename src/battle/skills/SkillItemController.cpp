/*
 * Moves one skill button through three states: ready, working and refilling. A click starts the
 * skill, and Update then compares Refilled with zero and with the refill time to move on.
 * ShowState draws the button from the same fields, so each change of state is followed by a call
 * of it.
 */
#include "battle/skills/SkillItemController.h"
#include "battle/GameController.h"
#include "core/GameLog.h"
#include "engine/Tween.h"
#include "engine/draw/Text.h"
#include "engine/platform/Haptics.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "stage/skills/IActiveSkill.h"

COMPONENT(SkillItemController, Component);

void SkillItemController::Describe(Fields& fields) {
    fields(FIELD(icon))(FIELD(imgRefill))(FIELD(countDown))(FIELD(extraInfo));
    fields.Command("OnClick", &SkillItemController::OnClick);
}

void SkillItemController::Show(Asset<BaseSkill> shown, bool canActivate, Listener listener) {
    skill = std::move(shown);
    // Stays null for a skill that isn't an IActiveSkill. Such a button still reports clicks, but
    // Update and SetOff leave it alone.
    active = canActivate ? std::dynamic_pointer_cast<const IActiveSkill>(skill) : nullptr;
    onClickSkill = std::move(listener);
    if (skill->icon) icon->sprite = skill->icon;
    extraInfo->text = skill->ExtraInfo();
    ShowState();
}

void SkillItemController::OnClick() {
    auto battle = GameController::THIS;
    if (active && !isSkillRunning && battle && battle->gameState.IsOn()) SetOff();
    if (onClickSkill) onClickSkill(*skill);
}

void SkillItemController::SetOff() {
    GameLog::Log("Trigger ", skill->skillName, " skill");
    active->Activate(*GameController::THIS);
    isSkillRunning = isWorking = true;
    setOffAt = latestSongTime;
    Ref<SceneObject> burst = icon->object->Clone(object); // draws the player's eyes to the button
    ScaleTo(burst, {2.4f, 2.4f}, 0.4f);
    Fade(burst->Get<Image>(), 0, 0.4f).OnEnd([burst] { burst->Destroy(); });
    ShowState();
}

void SkillItemController::Update() {
    if (!active) return;
    auto battle = GameController::THIS;
    // The maximum keeps the time from running back when a part of the song repeats.
    latestSongTime = std::max(latestSongTime, battle->clock.songTime);
    if (!isSkillRunning) return;
    // The exchange clears isWorking as it is read, so Deactivate is called once per use.
    if (Refilled() > 0 && std::exchange(isWorking, false)) active->Deactivate(*battle);
    if (Refilled() > float(active->refillTimeInSeconds)) {
        isSkillRunning = false;
        Punch(object, object->scale, {0.25f, 0.25f}, 0.4f, 2);
        Haptics::LightImpact();
    }
    ShowState();
}

// With an effect of 5 seconds set off at 30, this gives -2 at 33 and 4 at 39. A refill time of 10
// then leaves 0.6 of the picture covered.
float SkillItemController::Refilled() const { return float(latestSongTime - setOffAt) - float(active->EffectionDuration()); }

void SkillItemController::ShowState() const {
    bool isCounting = isWorking && Refilled() < 0;
    SetShown(countDown, isCounting);
    SetShown(icon, !isCounting);
    if (isCounting) countDown->text = Join(int(-Refilled()));
    imgRefill->fillAmount = isSkillRunning && !isWorking ? 1 - Refilled() / float(active->refillTimeInSeconds) : 0;
    if (auto* button = Get<Button>()) button->isInteractable = !isSkillRunning;
}
