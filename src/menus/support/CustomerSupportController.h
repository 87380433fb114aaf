#pragma once
#include "engine/Component.h"

class Layout;
class SubmitEmailUI;
class SubmitFeedbackUI;

// The ways to contact the makers of the game: forms, and the web pages that the configuration names.
class CustomerSupportController : public Component {
public:
    Ref<SubmitEmailUI> submitEmailUI;
    Ref<SubmitFeedbackUI> submitFeedbackUI;
    Ref<SceneObject> waitingNote; // shown while nobody reads messages yet
    Ref<Layout> rows;             // all forms and links, which decide the height of the panel

    void Describe(Fields& fields) override;
    void OnEnabled() override;

private:
    Routine GetUserInformation(); // asks until the backend answers
    bool hasUserInformation = false;
};
