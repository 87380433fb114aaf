/*
 * Plays ads as panels and reports what the player does with them through Tell(). Ads that fill the
 * screen share AdPanel, and both kinds of banner share one strip, created when first played.
 */
#include "ads/PanelAdsSdk.h"
#include "ads/AdPanel.h"
#include "ads/OutsidePanel.h"
#include "core/ui/ButtonController.h"
#include "engine/Resources.h"
#include "engine/Scenes.h"
#include "engine/ui/Canvas.h"

void PanelAdsSdk::Play(Kind kind) {
    if (kind < BANNER)
        return AdPanel::Instance()->Open(
            kind, [this, kind] { Tell(kind, EARNED); }, [this, kind] { Tell(kind, CLOSED); });
    if (!banner) {
        banner = Resources::Spawn("AdBanner", Scenes::KeptRoot());
        // Reads bannerKind at the time of the click, so the news names the kind played last. The
        // click is told before Leave() pauses the game.
        banner->GetBelow<ButtonController>()->onClickEvent.Add(banner, [this] {
            Tell(bannerKind, CLICKED);
            OutsidePanel::Instance()->Leave();
        });
    }
    bannerKind = kind;
    // BannerHeight() is in pixels, the strip's size in canvas units.
    banner->Find("Strip")->size.y = BannerHeight(kind) / Canvas::PixelsPerUnit();
    SetShown(banner, true);
}

void PanelAdsSdk::Drop(Kind kind) {
    AdPanel::Instance()->Close();
    SimulatedAdsSdk::Drop(kind);
}

// The kind doesn't matter, as there is one strip for both.
void PanelAdsSdk::HideBanner(Kind) { SetShown(banner, false); }
