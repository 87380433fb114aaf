/*
 * Brings progress back by its code, and reminds players whose progress is away that they can do
 * so. Restore runs as a routine, reports the answer in a toast and reloads the scene if the data
 * is back. WayBack works apart from the popup's code and merely opens it.
 */
#include "menus/support/RestoreGameDataPopup.h"
#include "core/text/TextTranslator.h"
#include "core/ui/Sheet.h"
#include "core/ui/ToastManager.h"
#include "engine/draw/Text.h"
#include "engine/platform/Device.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "flow/SceneController.h"
#include "online/backup/BackupService.h"
#include "online/client/BackendService.h"

COMPONENT(RestoreGameDataPopup, Component);
COMPONENT(WayBack, Component);

void RestoreGameDataPopup::Describe(Fields& fields) {
    fields(FIELD(backupDataId))(FIELD(hint))(FIELD(restoreButton));
    fields.Command("Paste", &RestoreGameDataPopup::Paste);
    fields.Command("OnRestoreDataButtonClicked", &RestoreGameDataPopup::OnRestoreDataButtonClicked);
}

void RestoreGameDataPopup::Start() { backupDataId->onChanged.Add(this, &RestoreGameDataPopup::UpdateButton); }

void RestoreGameDataPopup::OnEnabled() {
    // A player whose progress is away gets the known code filled in. Others have to type one, so
    // the field takes the focus once the sheet has come to rest.
    bool isAway = BackupService::IsMovedAway();
    if (isAway)
        backupDataId->SetValue(BackupService::InGroups(BackupService::Code()));
    else
        StartRoutine(object->GetAbove<Sheet>()->FocusOnceAtRest(backupDataId));
    hint->text = isAway ? Translated("Your progress is put away, and this is a new game. This code brings it back.")
                        : Translated("Enter the code of your backup. What you have reached here stays where it is better.");
    UpdateButton();
}

void RestoreGameDataPopup::UpdateButton() { restoreButton->isInteractable = !backupDataId->value.empty(); }

void RestoreGameDataPopup::Paste() {
    backupDataId->Blur();
    backupDataId->SetValue(Device::Clipboard());
}

void RestoreGameDataPopup::OnRestoreDataButtonClicked() {
    // Prevents a second restore while the first one is running.
    restoreButton->isInteractable = false;
    StartRoutine(Restore());
}

// Gives the untranslated text; Restore translates it. Answers without a case of their own count as
// a failure.
static const char* InWords(BackupService::Answer answer) {
    switch (answer) {
    case BackupService::Answer::RESTORED: return "Your data is back!";
    case BackupService::Answer::NOT_FOUND: return "Failed to restore data! Your backup data id may be expired.";
    default: return "That didn't work. Nothing has changed.";
    }
}

Routine RestoreGameDataPopup::Restore() {
    BackupService::Answer answer = co_await BackupService::Restore(backupDataId->value);
    // The field may have been emptied during the wait, so the button follows its value instead of
    // simply being enabled.
    UpdateButton();
    ToastManager::Instance()->showToast(Translated(InWords(answer)));
    if (answer == BackupService::Answer::RESTORED) Scenes::Find<SceneController>()->ReloadScene();
}

Routine WayBack::Tell() {
    // The conditions are tested after the wait, since a sheet that was open may have changed them.
    // BackupGameDataPopup clears isTold after a move, which lets the reloaded scene tell the
    // player again in the same run.
    co_yield Until([] { return !Sheet::IsAnyOpen(); });
    if (isTold || !BackendService::IsSwitchedOn() || !BackupService::IsMovedAway()) co_return;
    isTold = true;
    popup->SetActive(true);
}
