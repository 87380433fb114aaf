/*
 * Prepares the support panel each time it opens: it hides links without an address, fits the
 * height to the rows and sends messages that are still waiting. The player's email address is
 * fetched in the background and handed to both forms.
 */
#include "menus/support/CustomerSupportController.h"
#include "core/config/GameConfig.h"
#include "core/ui/ButtonController.h"
#include "engine/ui/Layout.h"
#include "menus/support/SupportForm.h"
#include "online/support/SupporterClient.h"

COMPONENT(CustomerSupportController, Component);

static constexpr float EDGES = 156; // units above and below the rows
static constexpr double PAUSE = 5;  // seconds between two attempts to reach the backend

void CustomerSupportController::Describe(Fields& fields) {
    fields(FIELD(submitEmailUI))(FIELD(submitFeedbackUI))(FIELD(waitingNote))(FIELD(rows));
}

static void ShowPageButtons(SceneObject& below) {
    // Buttons whose setting isn't found stay as they are. A setting named here must hold a
    // std::string, as the cast doesn't check it.
    for (auto* button : below.GetAllBelow<ButtonController>(true))
        if (auto* page = GameConfig::Find(button->gameConfigNameUrl))
            button->object->SetActive(!static_cast<const std::string*>(page->value)->empty());
}

void CustomerSupportController::OnEnabled() {
    ShowPageButtons(*object);
    SetShown(waitingNote, !SupporterClient::IsAnybodyReading());
    // Comes after the buttons and the note are shown or hidden, and before the height is read:
    // rows of 600 units give a panel of 756.
    rows->Arrange();
    object->size.y = rows->object->size.y + EDGES;
    SupporterClient::SendWaiting();
    if (!hasUserInformation) StartRoutine(GetUserInformation());
}

Routine CustomerSupportController::GetUserInformation() {
    auto user = co_await SupporterClient::GetUserInformation();
    while (!user) {
        co_yield RealSeconds(PAUSE);
        user = co_await SupporterClient::GetUserInformation();
    }
    hasUserInformation = true;
    submitEmailUI->SetKnownEmail(user->email);
    submitFeedbackUI->SetKnownEmail(user->email);
}
