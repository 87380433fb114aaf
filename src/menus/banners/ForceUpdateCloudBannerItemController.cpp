/*
 * Lets a click open the download page only after the player's progress has been moved to the
 * backend. Fill shows the backup code, and OnClick starts MoveAndOpen, which asks for the backup,
 * reports the click, opens the address and reloads the scene.
 */
#include "menus/banners/ForceUpdateCloudBannerItemController.h"
#include "ads/promo/AdsBannerClient.h"
#include "core/text/TextTranslator.h"
#include "core/ui/ToastManager.h"
#include "engine/draw/Text.h"
#include "engine/platform/Browser.h"
#include "engine/platform/Device.h"
#include "engine/ui/Button.h"
#include "flow/SceneController.h"
#include "online/backup/BackupService.h"

COMPONENT(ForceUpdateCloudBannerItemController, CloudAdsBannerItemController);

void ForceUpdateCloudBannerItemController::Describe(Fields& fields) {
    CloudAdsBannerItemController::Describe(fields);
    fields(FIELD(backupDataId))(FIELD(button));
    fields.Command("OnCopyBackupDataButtonClicked", &ForceUpdateCloudBannerItemController::OnCopyBackupDataButtonClicked);
}

bool ForceUpdateCloudBannerItemController::Fill(const CloudAdsBanner& banner) {
    backupDataId->text = BackupService::InGroups(BackupService::Code());
    return CloudAdsBannerItemController::Fill(banner);
}

void ForceUpdateCloudBannerItemController::OnCopyBackupDataButtonClicked() {
    // Copies the plain code, without the grouping that Fill uses for display.
    Device::SetClipboard(BackupService::Code());
    ToastManager::Instance()->showToast(Translated("Copied to clipboard!"));
}

void ForceUpdateCloudBannerItemController::OnClick() {
    // Locked until the backup has ended, so that a second click can't start another one meanwhile.
    button->isInteractable = false;
    StartRoutine(MoveAndOpen(Current()));
}

// Takes the poster by value, since the routine goes on after OnClick has returned.
Routine ForceUpdateCloudBannerItemController::MoveAndOpen(CloudAdsBanner banner) {
    // Progress that has been moved already isn't backed up again.
    bool hasArrived = BackupService::IsMovedAway() || co_await BackupService::Backup();
    button->isInteractable = true;
    if (!hasArrived) {
        ToastManager::Instance()->showToast(Translated("That didn't work. Nothing has changed."));
        co_return;
    }
    AdsBannerClient::ReportClick(banner);
    OpenAddress(banner.url);
    Scenes::Find<SceneController>()->ReloadScene();
}
