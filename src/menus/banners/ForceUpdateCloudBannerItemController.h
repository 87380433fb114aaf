#pragma once
#include "menus/banners/CloudAdsBannerItemController.h"

class Button;

// Tells the player that he needs a newer version. His progress goes to the backend first, under a code that he sees, and the page
// opens only once all of it is there.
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
