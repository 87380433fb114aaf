/*
 * Checks a message that the player typed, sends it and tells them how it went. Submit runs the
 * checks, locks the button and starts Deliver on the ApplicationClient rather than on the form, so
 * that closing the form doesn't stop the sending. Subclasses fill in two steps: Problem says why
 * the form can't go out yet, and Send hands the input to SupporterClient and returns whether it
 * has arrived. After a failure the form stays open, with its button unlocked for another try.
 */
#include "menus/support/SupportForm.h"
#include "core/text/TextTranslator.h"
#include "core/ui/Sheet.h"
#include "core/ui/TabController.h"
#include "core/ui/ToastManager.h"
#include "core/util/TextUtility.h"
#include "engine/data/Trim.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "online/client/ApplicationClient.h"
#include "online/support/SupporterClient.h"
#include <algorithm>

COMPONENT(SupportForm, Component);
COMPONENT(SubmitEmailUI, SupportForm);
COMPONENT(SubmitFeedbackUI, SupportForm);

void SupportForm::Describe(Fields& fields) {
    fields(FIELD(emailInput))(FIELD(sendButton));
    fields.Command("Submit", &SupportForm::Submit);
}

void SupportForm::SetKnownEmail(const std::string& email) {
    knownEmail = email;
    // An address that the player has typed, or is typing, isn't overwritten; knownEmail is kept in
    // either case.
    if (emailInput->value.empty() && !emailInput->HasFocus()) emailInput->SetValue(email);
}

static void Toast(const std::string& text) { ToastManager::Instance()->showToast(text); }

void SupportForm::Submit() {
    emailInput->SetValue(std::string(Trimmed(emailInput->value)));
    // Problem is asked only once the address is valid, so a subclass needn't check that itself.
    std::string problem =
        TextUtility::IsValidEmail(emailInput->value) ? Problem() : Translated("Please submit your correct email!");
    if (!problem.empty()) return Toast(problem);
    sendButton->isInteractable = false;
    ApplicationClient::Instance()->StartRoutine(Deliver(this));
}

Routine SupportForm::Deliver(Ref<SupportForm> form) {
    Sent sent = co_await form->Send();
    if (!sent.hasArrived)
        Toast(sent.problem);
    else if (SupporterClient::IsAnybodyReading())
        Toast(Translated("Success!"));
    else
        Toast(Translated("Your message waits here until somebody can read it."));
    // The form can be gone after the wait. The toasts above need only `sent`, so the player gets
    // the result anyway.
    if (!form) co_return;
    form->sendButton->isInteractable = true;
    if (sent.hasArrived) form->object->GetAbove<Sheet>()->Close();
}

// ---- the address
std::string SubmitEmailUI::Problem() const {
    return emailInput->value == knownEmail ? Translated("Your email is already submitted") : "";
}

RoutineOf<SupportForm::Sent> SubmitEmailUI::Send() const {
    bool hasArrived = co_await SupporterClient::FollowUs(emailInput->value);
    co_return {hasArrived, Translated("Submit failed, please try again!")};
}

// ---- the opinion
void SubmitFeedbackUI::Describe(Fields& fields) {
    SupportForm::Describe(fields);
    fields(FIELD(feedbackInput))(FIELD(feedbackType));
}

std::string SubmitFeedbackUI::Problem() const {
    return Trimmed(feedbackInput->value).empty() ? Translated("Please input your feedback!") : "";
}

RoutineOf<SupportForm::Sent> SubmitFeedbackUI::Send() const {
    Feedback feedback;
    feedback.email = emailInput->value;
    feedback.content = feedbackInput->value;
    auto chosen = std::ranges::find_if(feedbackType->tabs, [](auto& tab) { return tab->active; });
    feedback.type = FeedbackType(chosen - feedbackType->tabs.begin());
    // Copied before the wait, because the form may be destroyed during it: after co_await this
    // routine uses nothing but its locals.
    Ref<InputField> typed = feedbackInput;
    auto answer = co_await SupporterClient::SendFeedback(feedback);
    if (!answer || (!answer->success && answer->message.empty()))
        co_return {false, Translated("Submit feedback failed, please try again!")};
    // Text that the player has changed during the wait stays in the field.
    if (answer->success && typed && typed->value == feedback.content) typed->SetValue("");
    co_return {answer->success, TranslatedIfKnown(answer->message)};
}
