#pragma once
#include "battle/skills/SkillItemController.h"

// The buttons of a singer's skills, side by side.
class SkillContainerController : public Component {
public:
    Ref<SceneObject> container;
    Ref<SceneObject> itemPrefab; // a template with a SkillItemController

    void Describe(Fields& fields) override { fields(FIELD(container))(FIELD(itemPrefab)); }

    // Replaces the present buttons. canActivate: clicks set skills off. All clicks are reported to onClickSkill.
    void Show(const std::vector<Asset<BaseSkill>>& skills, bool canActivate,
              const SkillItemController::Listener& onClickSkill = {});
    void Clear();
};
