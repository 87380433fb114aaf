#include "ads/PanelAdsSdk.h"
#include "ads/AdPanel.h"
#include "engine/Resources.h"
#include "engine/Scenes.h"

void PanelAdsSdk::Play(Kind kind) {
    if (kind < BANNER)
        return AdPanel::Instance()->Open(
            kind != INTERSTITIAL, [this, kind] { Tell(kind, EARNED); }, [this, kind] { Tell(kind, CLOSED); });
    if (!banner) banner = Resources::Spawn("AdBanner", Scenes::KeptRoot());
    SetShown(banner, true);
}
void PanelAdsSdk::HideBanner(Kind) { SetShown(banner, false); }
