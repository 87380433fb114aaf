/*
 * Shows the posters of one place page by page and opens what a clicked one leads to. The list
 * comes either from a direct call of Show or from AdsBannerClient through TakeLoaded, which runs
 * when the component is enabled and when posters have loaded. Show and Turn both pass the current
 * poster to the virtual Fill, where derived posters add their own content. Pictures arrive later,
 * and each one that has loaded places the text anew.
 */
#include "menus/banners/CloudAdsBannerItemController.h"
#include "ads/promo/AdsBannerClient.h"
#include "ads/promo/GSHelper.h"
#include "core/config/GameConfig.h"
#include "core/net/CacheFile.h"
#include "core/net/ImageLoader.h"
#include "core/storage/AdsBannerStorage.h"
#include "core/text/TextTranslator.h"
#include "engine/Scenes.h"
#include "engine/draw/Text.h"
#include "engine/platform/Browser.h"
#include "engine/ui/Image.h"
#include "menus/home/HomeController.h"
#include "menus/hub/ModeSelectController.h"
#include "online/analytics/AnalyticsEventHub.h"
#include "online/client/ApplicationClient.h"
#include "songs/Catalogue.h"

COMPONENT(CloudAdsBannerItemController, Component);

void CloudAdsBannerItemController::Describe(Fields& fields) {
    fields(FIELD(place))(FIELD(poster))(FIELD(content))(FIELD(contentAlone))(FIELD(descriptionTxt))(FIELD(face))(
        FIELD(iconLoader));
    fields(FIELD(backgroundLoader))(FIELD(btnNext))(FIELD(btnPrev));
    fields.Command("OnClick", &CloudAdsBannerItemController::OnClick).Command("Close", &CloudAdsBannerItemController::Close);
    fields.Command("ShowNext", &CloudAdsBannerItemController::ShowNext);
    fields.Command("ShowPrevious", &CloudAdsBannerItemController::ShowPrevious);
}

void CloudAdsBannerItemController::Wake() {
    AdsBannerClient::onLoaded.Add(this, &CloudAdsBannerItemController::TakeLoaded);
    for (auto& picture : {iconLoader, backgroundLoader})
        if (picture) picture->onLoaded.Add(this, &CloudAdsBannerItemController::PlaceContent);
}

void CloudAdsBannerItemController::TakeLoaded() {
    // The first list stays: later loads are ignored while there are posters, after Close, or if no
    // place is set.
    if (banners.empty() && !isClosed && !place.empty()) Show(AdsBannerClient::PostersFor(place));
}

void CloudAdsBannerItemController::Show(std::vector<CloudAdsBanner> list) {
    banners = std::move(list);
    page = 0;
    if (banners.empty()) return;
    SetShown(btnNext, banners.size() > 1);
    SetShown(btnPrev, banners.size() > 1);
    // Fill runs while a poster that opens is still hidden, so an override can recognise the
    // opening and refuse it by returning false.
    SetShown(poster, Fill(Current()));
}

// Posters may have pictures from any server, so these are cached by address.
static void Load(const Ref<ImageLoader>& loader, const std::string& address) {
    constexpr char FOLDER[] = "CloudBannerImage";
    SetShown(loader, false); // hidden until the picture is loaded
    if (!loader || address.empty()) return;
    loader->LoadFromUrl(address, GetLocalCachePathForUrl(address, FOLDER), GameConfig::BANNER_IMAGE_CACHE_IN_HOURS);
}

void CloudAdsBannerItemController::ShowFace(const SongRef& song) {
    SetShown(face, song && song->opCharacterIcon.sprite);
    if (face && song) face->sprite = song->opCharacterIcon;
}

void CloudAdsBannerItemController::PlaceContent() {
    if (!contentAlone) return;
    // A picture counts only once its sprite is there, not when loading has begun.
    auto isSeen = [](const Ref<ImageLoader>& loader) { return loader && loader->object->IsActive() && loader->image->sprite; };
    bool hasPicture = (face && face->object->IsActive()) || isSeen(iconLoader) || isSeen(backgroundLoader);
    SetShown(content, hasPicture);
    SetShown(contentAlone, !hasPicture);
}

bool CloudAdsBannerItemController::Fill(const CloudAdsBanner& banner) {
    // Both texts get the same words, since PlaceContent shows just one of them.
    for (auto& text : {content, contentAlone})
        if (text) text->text = TranslatedIfKnown(banner.Content());
    if (descriptionTxt) descriptionTxt->text = TranslatedIfKnown(banner.description);
    // The singer's face stands in for a missing picture; an empty SongRef hides it.
    ShowFace(banner.imageUrl.empty() ? Catalogue::ins->FindSongOf(banner.screenId) : SongRef());
    Load(iconLoader, banner.imageUrl);
    Load(backgroundLoader, banner.bgUrl);
    // Also needed without pictures to load, since the text must then stand alone.
    PlaceContent();
    AdsBannerClient::CountView(banner);
    return true;
}

void CloudAdsBannerItemController::Turn(int by) {
    // Adding the size keeps a step back from becoming negative: with 3 posters, page 0 goes to (0
    // - 1 + 3) % 3 = 2. The list must not be empty.
    page = (page + by + int(banners.size())) % int(banners.size());
    Fill(Current());
    AdsBannerStorage::MarkBannerClicked(Current().id);
}

void CloudAdsBannerItemController::Close() {
    // Stops TakeLoaded from opening the poster again when the component is enabled anew.
    isClosed = true;
    SetShown(poster, false);
}

static void OpenFreePlay(const std::string& songs) {
    if (auto* home = Scenes::Find<HomeController>()) return home->OnLoadFreePlayScene("FreePlay", songs);
    ModeSelectController::GoTo("FreePlay", songs);
}

void CloudAdsBannerItemController::OnClick() {
    const CloudAdsBanner& banner = Current();
    if (!banner.id.empty()) AdsBannerStorage::MarkBannerClicked(banner.id);
    AnalyticsEventHub::BannerAdsEvents::OnClick(banner.adsId);
    // Started on ApplicationClient rather than on this poster, whose scene the click may leave.
    if (GameConfig::USE_VORN_ADS_BANNER > 0) ApplicationClient::Instance()->StartRoutine(GSHelper::CountClick(banner.adsId));
    if (banner.IsThisApp())
        OpenFreePlay(banner.screenId);
    else
        OpenAddress(banner.url);
}
