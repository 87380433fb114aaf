#pragma once
#include "engine/Component.h"

class Button;
class InputField;
class TabController;

// Something to write to the makers of the game. What has been typed stays until it has arrived. Texts are in the player's
// language.
class SupportForm : public Component {
public:
    Ref<InputField> emailInput;
    Ref<Button> sendButton;

    void Describe(Fields& fields) override;
    void Submit();
    void Know(const std::string& email); // the backend has this address of the player

protected:
    struct Sent {
        bool hasArrived = false;
        std::string problem;
    };
    std::string knownEmail;
    virtual std::string Problem() const { return {}; } // why it can't be sent
    virtual RoutineOf<Sent> Send() const = 0;

private:
    static Routine Deliver(Ref<SupportForm> form); // also when it is closed meanwhile
};

// The player's address, for news of the game.
class SubmitEmailUI : public SupportForm {
protected:
    std::string Problem() const override;
    RoutineOf<Sent> Send() const override;
};

// What he thinks of it.
class SubmitFeedbackUI : public SupportForm {
public:
    Ref<InputField> feedbackInput;
    Ref<TabController> feedbackType; // its tabs are in the order of FeedbackType

    void Describe(Fields& fields) override;

protected:
    std::string Problem() const override;
    RoutineOf<Sent> Send() const override;
};
