#pragma once
#include "engine/Component.h"

class Button;
class InputField;
class TabController;

// A form for a message to the makers of the game. The form stays open until the message has arrived.
class SupportForm : public Component {
public:
    Ref<InputField> emailInput;
    Ref<Button> sendButton;

    void Describe(Fields& fields) override;
    void Submit();
    void SetKnownEmail(const std::string& email); // fills in the address that the backend has of the player

protected:
    struct Sent {
        bool hasArrived = false;
        std::string problem; // what to tell the player if the message hasn't arrived, in their language
    };
    std::string knownEmail;                            // the address that the backend has; empty: none
    virtual std::string Problem() const { return {}; } // why the form can't be sent, in the player's language; empty: it can
    virtual RoutineOf<Sent> Send() const = 0;

private:
    static Routine Deliver(Ref<SupportForm> form); // sends the message, even if the form is closed meanwhile
};

// Sends the player's address, for news about the game.
class SubmitEmailUI : public SupportForm {
protected:
    std::string Problem() const override;
    RoutineOf<Sent> Send() const override;
};

// Sends the player's opinion of the game.
class SubmitFeedbackUI : public SupportForm {
public:
    Ref<InputField> feedbackInput;
    Ref<TabController> feedbackType; // its tabs are in the order of FeedbackType

    void Describe(Fields& fields) override;

protected:
    std::string Problem() const override;
    RoutineOf<Sent> Send() const override;
};
