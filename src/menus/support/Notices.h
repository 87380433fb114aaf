#pragma once
#include "engine/Component.h"

// A message in a menu that tells players in some countries, where downloads often fail, whom they can ask.
class NoticeContactAdmin : public Component {
public:
    Ref<SceneObject> bg; // the message

    void Describe(Fields& fields) override { fields(FIELD(bg)); }
    void Start() override { StartRoutine(ShowInSomeCountries()); }

private:
    Routine ShowInSomeCountries();
};

// A message in a menu that sends players who have finished certain weeks of the story to a new version of the game. The message
// can't be closed.
class NoticeForceUpdateController : public Component {
public:
    Ref<SceneObject> container; // the message

    void Describe(Fields& fields) override;
    void Start() override;
    void OnUpdateNow();
};
