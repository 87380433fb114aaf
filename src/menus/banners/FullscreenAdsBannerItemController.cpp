/*
 * Limits when a full-screen poster may open, and hides the ad banner until it is closed.
 */
#include "menus/banners/FullscreenAdsBannerItemController.h"
#include "ads/Banner.h"
#include "core/config/GameConfig.h"
#include "core/ui/Sheet.h"
#include "engine/PerRun.h"

COMPONENT(FullscreenAdsBannerItemController, CloudAdsBannerItemController);

bool FullscreenAdsBannerItemController::Fill(const CloudAdsBanner& banner) {
    static bool wasShown = PerRun(wasShown, false);
    // Turn calls Fill while the poster is active, so turning skips these checks.
    if (!poster->IsActive()) { // the poster opens; else the player turns to another one
        bool isWanted = GameConfig::CLOUD_ADS_BANNER_FULL_ENABLE > 0 || GameConfig::USE_VORN_ADS_BANNER > 0;
        if (!isWanted || wasShown) return false;
        wasShown = true;
        // Comes after the refusal above, so a poster that stays hidden leaves the ad banner alone.
        Banner::Hide(true);
    }
    return CloudAdsBannerItemController::Fill(banner);
}

void FullscreenAdsBannerItemController::Close() {
    poster->Get<Sheet>()->Close();
    Banner::Show();
}
