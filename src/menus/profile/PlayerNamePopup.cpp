/*
 * Asks for the player's name, checks it and stores it. ChangeName opens the shared popup and waits
 * for its sheet to close; SaveName closes the sheet after storing a valid name, which ends that
 * wait. A name that is turned down leaves the sheet open, with the field in focus for another try.
 */
#include "menus/profile/PlayerNamePopup.h"
#include "core/storage/ProfileStorage.h"
#include "core/text/TextTranslator.h"
#include "core/ui/Sheet.h"
#include "core/ui/ToastManager.h"
#include "core/util/KeptTemplate.h"
#include "core/util/TextUtility.h"
#include "engine/data/Trim.h"
#include "engine/draw/Text.h"
#include "engine/platform/Input.h"
#include "engine/ui/InputField.h"
#include "online/board/BoardPosts.h"

COMPONENT(PlayerNamePopup, Component);

void PlayerNamePopup::Describe(Fields& fields) {
    fields(FIELD(reason))(FIELD(nameField));
    fields.Command("SaveName", &PlayerNamePopup::SaveName);
}

void PlayerNamePopup::Start() {
    nameField->onRefused.Add(this, [] { ToastManager::Instance()->showToast(Translated("4 to 15 letters or digits")); });
    nameField->onEnded.Add(this, [this](const std::string&) {
        // Input that ends in another way than by Enter isn't saved.
        if (Input::IsPressed(Input::ENTER)) SaveName();
    });
}

RoutineOf<bool> PlayerNamePopup::AskName(std::string reason) {
    if (!ProfileStorage::HasPlayerName()) co_await ChangeName(reason);
    // The storage decides, not the way the sheet was closed: a player who closes it without a name
    // gives false.
    co_return ProfileStorage::HasPlayerName();
}

Routine PlayerNamePopup::ChangeName(std::string reason) {
    Ref<PlayerNamePopup> popup = KeptTemplate<PlayerNamePopup>("profile/PlayerNamePopup");
    if (!popup) co_return;
    popup->Open(reason);
    // The wait also ends if the popup itself is gone, which has to be tested before its sheet is
    // touched.
    co_yield Until([popup] { return !popup || !popup->Get<Sheet>()->IsOpen(); });
}

void PlayerNamePopup::Open(const std::string& why) {
    reason->text = why.empty() ? Translated("Others will see you by this name") : why;
    nameField->SetValue(ProfileStorage::HasPlayerName() ? ProfileStorage::GetPlayerName() : "");
    Get<Sheet>()->Open();
    StartRoutine(Get<Sheet>()->FocusOnceAtRest(nameField));
}

void PlayerNamePopup::SaveName() {
    constexpr std::size_t SHORTEST = 4;
    if (!Get<Sheet>()->IsOpen()) return;
    // Trimmed before the length is checked, so that spaces don't count: " Al  " has five
    // characters but is refused as two.
    nameField->SetValue(std::string(Trimmed(nameField->value)));
    if (nameField->value.size() < SHORTEST) {
        nameField->Focus();
        return ToastManager::Instance()->showToast(Translated("Player name must be from 4 to 15 characters long"));
    }
    if (TextUtility::IsSameIgnoringCase(nameField->value, ProfileStorage::ANONYMOUS)) {
        nameField->Focus();
        return ToastManager::Instance()->showToast(Translated("That is what everybody without a name is called"));
    }
    ProfileStorage::SetPlayerName(nameField->value);
    Get<Sheet>()->Close();
    BoardPosts::Post(); // sends the new name to the boards
}
