#pragma once
#include "engine/Component.h"

// In a menu: tells players in some countries, where downloads often fail, whom they can ask.
class NoticeContactAdmin : public Component {
public:
    Ref<SceneObject> bg;

    void Describe(Fields& fields) override { fields(FIELD(bg)); }
    void Start() override { StartRoutine(Look()); }

private:
    Routine Look();
};

// In a menu: sends players who have finished certain weeks of the story to a new version of the game. They can't go on without
// it.
class NoticeForceUpdateController : public Component {
public:
    Ref<SceneObject> container;

    void Describe(Fields& fields) override;
    void Start() override;
    void OnUpdateNow();
};
