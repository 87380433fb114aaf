#pragma once
#include "menus/banners/CloudAdsBannerItemController.h"

class Button;

// Asks the player to get a newer version. Moves their progress to the backend first, under a code that is shown here, and only
// then opens the download page.
class ForceUpdateCloudBannerItemController : public CloudAdsBannerItemController {
public:
    Ref<Text> backupDataId;
    Ref<Button> button;

    void OnClick() override;
    void OnCopyBackupDataButtonClicked();

    void Describe(Fields& fields) override;

protected:
    bool Fill(const CloudAdsBanner& banner) override;

private:
    Routine MoveAndOpen(CloudAdsBanner banner);
};
