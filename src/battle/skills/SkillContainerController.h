#pragma once
#include "battle/skills/SkillItemController.h"

// The buttons of a singer's skills, one beside another.
class SkillContainerController : public Component {
public:
    Ref<SceneObject> container;
    Ref<SceneObject> itemPrefab; // a template with a SkillItemController

    void Describe(Fields& fields) override { fields(FIELD(container))(FIELD(itemPrefab)); }

    // In place of those that are there. Without `canActivate` they only tell of themselves, to `onClickSkill`.
    void Show(const std::vector<Asset<BaseSkill>>& skills, bool canActivate,
              const SkillItemController::Listener& onClickSkill = {});
    void Clear();
};
