/*
 * Fills one banner from a game's data and reports a touch on it, with that same data, to the list
 * screen. SetData has to come first, since OnClickBanner passes on the copy that is stored there.
 */
#include "modes/web/LoopGameBanner.h"
#include "core/config/GameConfig.h"
#include "core/net/ImageLoader.h"
#include "core/util/TextUtility.h"
#include "engine/Resources.h"
#include "engine/draw/Text.h"
#include "engine/ui/Image.h"
#include "modes/web/LoopBannerListScreen.h"
#include "songs/delivery/FileDownloaderClient.h"

COMPONENT(LoopGameBanner, Component);

void LoopGameBanner::Describe(Fields& fields) {
    fields(FIELD(imageLoader))(FIELD(picture))(FIELD(text))(FIELD(best));
    fields.Command("OnClickBanner", &LoopGameBanner::OnClickBanner);
}

void LoopGameBanner::SetData(const Html5GameData& game) {
    html5GameData = game;
    text->text = game.bannerText;
    best->text = TextUtility::FormatThousands(game.Best()());
    // A best score of 0 is hidden, so a game without a score shows no number.
    SetShown(best, game.Best()() > 0);
    const std::string& banner = game.bannerUrl;
    // This also holds for "https". Other addresses that aren't empty are loaded as built-in
    // resources.
    bool isOnWeb = banner.starts_with("http");
    if (picture && !isOnWeb && !banner.empty()) picture->sprite = Resources::Load<Sprite>(banner);
    SetShown(picture, picture && picture->sprite);
    if (imageLoader && isOnWeb)
        imageLoader->LoadFromUrl(banner, FileDownloaderClient::GetLocalPath(banner), GameConfig::NUM_HOUR_EXPIRE_SONGDATA);
}

void LoopGameBanner::OnClickBanner() { loopBannerListScreen->OnClickBanner(html5GameData); }
