#include "menus/banners/FullscreenAdsBannerItemController.h"
#include "ads/Banner.h"
#include "core/config/GameConfig.h"
#include "core/ui/Sheet.h"
#include "engine/PerRun.h"

COMPONENT(FullscreenAdsBannerItemController, CloudAdsBannerItemController);

bool FullscreenAdsBannerItemController::Fill(const CloudAdsBanner& banner) {
    static bool wasShown = PerRun(wasShown, false);
    bool isWanted = GameConfig::CLOUD_ADS_BANNER_FULL_ENABLE > 0 || GameConfig::USE_VORN_ADS_BANNER > 0;
    bool isOpen = poster->IsActive(); // the player turns to another poster
    if (!isOpen && (!isWanted || std::exchange(wasShown, true))) return false;
    if (!isOpen) Banner::Hide(true);
    return CloudAdsBannerItemController::Fill(banner);
}

void FullscreenAdsBannerItemController::Close() {
    poster->Get<Sheet>()->Close();
    Banner::Show();
}
