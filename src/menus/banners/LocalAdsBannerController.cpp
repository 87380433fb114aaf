/*
 * Builds a row of posters from the catalogue's own ones and the active events, and leads clicks
 * into the game. Start gathers the list and gives each poster its own item. Such an item extends
 * the common Fill with the event's reward mark and singer, and its OnClick chooses between event,
 * mode and the common handling.
 */
#include "menus/banners/LocalAdsBannerController.h"
#include "core/config/GameConfig.h"
#include "menus/hub/ModeSelectController.h"
#include "progression/events/EventProgress.h"
#include "songs/Catalogue.h"

COMPONENT(LocalAdsBannerItemController, CloudAdsBannerItemController);
COMPONENT(LocalAdsBannerController, Component);

// ---- one poster
void LocalAdsBannerItemController::Describe(Fields& fields) {
    CloudAdsBannerItemController::Describe(fields);
    fields(FIELD(rewardMark));
}

bool LocalAdsBannerItemController::Fill(const CloudAdsBanner& banner) {
    // Runs first, because it sets the face from `screenId`; the singer of the event's first week
    // then replaces that one.
    CloudAdsBannerItemController::Fill(banner);
    auto event = Catalogue::ins->eventService.GetActiveEventById(banner.screenId);
    SetShown(rewardMark, event && EventProgress(*event).HasRewardToClaim());
    if (event && !event->eventWeeksData.empty()) ShowFace(Catalogue::ins->FindSongOf(event->eventWeeksData[0].weekId));
    return true;
}

void LocalAdsBannerItemController::OnClick() {
    const CloudAdsBanner& banner = Current();
    // Without a screen the poster is handled like any other, by its address.
    if (banner.screenId.empty()) return CloudAdsBannerItemController::OnClick();
    if (banner.ScreenType() == RegularEventManager::GetEventTypeKey(RegularEventType::REGULAR)) {
        // The event is selected before the hub is told to open the regular event.
        Catalogue::ins->eventService.SelectCurrentEvent(banner.screenId);
        return ModeSelectController::ins->OnClickRegularEvent();
    }
    ModeSelectController::GoTo(banner.ScreenType(), banner.screenId);
}

// ---- the row of posters
void LocalAdsBannerController::Describe(Fields& fields) { fields(FIELD(adsBanner)); }

static std::vector<CloudAdsBanner> Posters() {
    if (GameConfig::LOCAL_ADS_BANNER_ENABLE < 1) return {};
    std::vector<CloudAdsBanner> posters;
    if (Catalogue::ins->songData) posters = Catalogue::ins->songData->localAdsBanners;
    // Done before the events are added, so only the catalogue's posters are filtered.
    std::erase_if(posters, [](auto& poster) { return !poster.LeadsSomewhere(); });
    for (auto& event : Catalogue::ins->eventService.GetActiveEvents()) {
        // The reference holds only until the next emplace_back, which may move the posters.
        CloudAdsBanner& poster = posters.emplace_back();
        poster.adsId = "local";
        poster.screenId = event.eventId;
        poster.screenName = RegularEventManager::GetEventTypeKey(event.eventType);
        poster.text = event.eventName;
        poster.description = event.eventDescription;
    }
    return posters;
}

void LocalAdsBannerController::Start() {
    std::vector<CloudAdsBanner> posters = Posters();
    adsBanner->object->SetActive(!posters.empty());
    for (std::size_t i = 0; i < posters.size(); i++) {
        // The first poster uses the existing item, so three posters need two copies.
        SceneObject* made = i == 0 ? adsBanner->object : adsBanner->object->Clone(adsBanner->object->Parent());
        // With a list of one, Show hides the buttons for turning.
        made->Get<LocalAdsBannerItemController>()->Show({posters[i]});
    }
}
