/*
 * Fills the popup from the state of the backup service and runs the move. The hint and the button
 * are set each time the popup is enabled. After a successful move the scene is loaded anew, while
 * a failed one leaves the popup open for another try.
 */
#include "menus/support/BackupGameDataPopup.h"
#include "core/config/BackendSettings.h"
#include "core/text/TextTranslator.h"
#include "core/ui/ToastManager.h"
#include "engine/draw/Text.h"
#include "engine/platform/Device.h"
#include "engine/ui/Button.h"
#include "flow/SceneController.h"
#include "menus/support/RestoreGameDataPopup.h"
#include "online/backup/BackupService.h"

COMPONENT(BackupGameDataPopup, Component);

void BackupGameDataPopup::Describe(Fields& fields) {
    fields(FIELD(backupDataId))(FIELD(hint))(FIELD(button));
    fields.Command("OnCopyIdButtonClicked", &BackupGameDataPopup::OnCopyIdButtonClicked);
    fields.Command("OnBackupDataButtonClicked", &BackupGameDataPopup::OnBackupDataButtonClicked);
}

// The first case that applies wins. In the first two there is nothing to move, and OnEnabled
// disables the button under the same conditions.
static std::string Hint() {
    if (BackupService::IsMovedAway())
        return Translated("Your progress is put away already. Bring it back before you move it again.");
    if (!BackupService::HasAnything()) return Translated("There is nothing to move yet. Play a song first!");
    if (BackendSettings::IsBuiltIn())
        return Translated("There is no shared server yet: your progress is put aside on this device, and others can't reach it.");
    return Translated("The code works on any device, for whoever knows it: keep it to yourself.");
}

void BackupGameDataPopup::OnEnabled() {
    backupDataId->text = BackupService::InGroups(BackupService::Code());
    hint->text = Hint();
    button->isInteractable = !BackupService::IsMovedAway() && BackupService::HasAnything();
}

void BackupGameDataPopup::OnCopyIdButtonClicked() {
    // Copies the plain code, without the grouping that the label shows.
    Device::SetClipboard(BackupService::Code());
    ToastManager::Instance()->showToast(Translated("Copied to clipboard!"));
}

void BackupGameDataPopup::OnBackupDataButtonClicked() {
    // Stays disabled until the backup has answered, so a second click can't start another move
    // meanwhile.
    button->isInteractable = false;
    StartRoutine(MoveAway());
}

Routine BackupGameDataPopup::MoveAway() {
    bool hasArrived = co_await BackupService::Backup();
    button->isInteractable = true;
    ToastManager::Instance()->showToast(hasArrived ? Translated("Successfully")
                                                   : Translated("That didn't work. Nothing has changed."));
    if (!hasArrived) co_return;
    // Has to be cleared before the scene reloads, so that WayBack in the new scene tells the
    // player how to get the progress back.
    WayBack::isTold = false;
    Scenes::Find<SceneController>()->ReloadScene();
}
