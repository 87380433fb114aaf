#pragma once
#include "engine/Component.h"

// In a menu: tells players in some countries, where downloads often fail, whom they can ask.
class NoticeContactAdmin : public Component {
public:
    Ref<SceneObject> bg;

    void Describe(Fields& fields) override { fields(FIELD(bg)); }
    void Start() override { Run(Look()); }

private:
    Routine Look();
};

// In a menu: sends who has finished these weeks of the story on to a new version of the game. There is no way past it.
class NoticeForceUpdateController : public Component {
public:
    Ref<SceneObject> container;

    void Describe(Fields& fields) override;
    void Start() override;
    void OnUpdateNow();
};
