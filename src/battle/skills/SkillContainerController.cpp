/*
 * Fills the container with one clone of the template per skill, and clears the former buttons
 * first, so that repeated calls don't pile them up.
 */
#include "battle/skills/SkillContainerController.h"

COMPONENT(SkillContainerController, Component);

void SkillContainerController::Show(const std::vector<Asset<BaseSkill>>& skills, bool canActivate,
                                    const SkillItemController::Listener& onClickSkill) {
    Clear();
    for (auto& skill : skills)
        Ref<SkillItemController>(itemPrefab->Clone(container.Get())->Get<SkillItemController>())
            ->Show(skill, canActivate, onClickSkill);
}

void SkillContainerController::Clear() {
    // Objects below the container without a SkillItemController stay.
    for (auto* item : container->GetAllBelow<SkillItemController>(true)) item->object->DestroyNow();
}
