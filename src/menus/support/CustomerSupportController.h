#pragma once
#include "engine/Component.h"

class Layout;
class SubmitEmailUI;
class SubmitFeedbackUI;

// The ways to the people behind the game: forms, and pages of the web as far as the configuration names them.
class CustomerSupportController : public Component {
public:
    Ref<SubmitEmailUI> submitEmailUI;
    Ref<SubmitFeedbackUI> submitFeedbackUI;
    Ref<SceneObject> waitingNote; // nobody reads messages as yet
    Ref<Layout> rows;             // all that there is; the panel fits it

    void Describe(Fields& fields) override;
    void OnEnabled() override;

private:
    Routine GetUserInformation();
    bool isKnown = false;
};
