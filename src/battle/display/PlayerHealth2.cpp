/*
 * Keeps a count of health points and sets off the triggers whose range holds the count, at the
 * start and after changes. Reaching 0 through SetHP starts the battle's defeat.
 */
#include "battle/display/PlayerHealth2.h"
#include "battle/GameController.h"
#include "battle/PreGameOverController.h"
#include "stage/triggers/DoTrigger.h"

COMPONENT(PlayerHealth2, Component);

void PlayerHealth2::Describe(Fields& fields) {
    fields(FIELD(maxHealth))(FIELD(currentHealth))(FIELD(listHealthChangeTrigger));
    fields.Command("SetHP", &PlayerHealth2::SetHP).Command("Change", &PlayerHealth2::Change);
}

void PlayerHealth2::Start() {
    ins = this;
    FireHealthTriggers();
}

void PlayerHealth2::SetHP(int health) {
    auto battle = GameController::THIS;
    if (!battle || battle->gameState != GameController::PLAYING) return;
    // With a maximum of 20, 25 becomes 20 and -3 becomes 0.
    currentHealth = std::clamp(health, 0, std::max(0, maxHealth));
    FireHealthTriggers();
    if (currentHealth >= 1) return;
    PreGameOverController::Blame(PreGameOverController::NONE);
    battle->PreGameOver();
}

void PlayerHealth2::RecoverFull() {
    currentHealth = maxHealth;
    FireHealthTriggers();
}

void PlayerHealth2::FireHealthTriggers() {
    // Ranges may overlap: each entry that matches is set off, in list order, even if the count
    // stayed the same.
    for (auto& change : listHealthChangeTrigger)
        if (change.minHealth <= currentHealth && currentHealth <= change.maxHealth && change.animationTrigger)
            change.animationTrigger->Trigger();
}
