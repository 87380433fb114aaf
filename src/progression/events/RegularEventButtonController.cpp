/*
 * Fills a menu button from the active regular event and selects that event on a click. Start first
 * grants what is left from past rounds, then fills the button. The event is looked up anew for
 * each update and each click, not stored.
 */
#include "progression/events/RegularEventButtonController.h"
#include "core/config/GameConfig.h"
#include "core/config/RemoteConfig.h"
#include "core/text/TextTranslator.h"
#include "engine/draw/Text.h"
#include "progression/events/EventProgress.h"
#include "songs/Catalogue.h"

COMPONENT(RegularEventButtonController, Component);

static std::optional<EventDataMaster> ActiveEvent() {
    return Catalogue::ins->eventService.GetActiveEventByType(RegularEventType::REGULAR);
}

void RegularEventButtonController::Describe(Fields& fields) {
    fields(FIELD(eventNameText))(FIELD(eventDescriptionText))(FIELD(rewardMark));
    fields.Command("OnClick", &RegularEventButtonController::OnClick);
}

void RegularEventButtonController::Start() {
    EventProgress::CollectFromPastRounds(Catalogue::ins->eventService);
    UpdateInfo();
    // The button is filled at once and again after a load of the remote config, so it needn't wait
    // for one.
    if (RemoteConfig::ins) RemoteConfig::ins->onRemoteConfigLoad.Add(this, &RegularEventButtonController::UpdateInfo);
}

void RegularEventButtonController::UpdateInfo() {
    auto event = ActiveEvent();
    // This must come before the return, as it also hides the button when there is no event.
    object->SetActive(event && GameConfig::LOCAL_ADS_BANNER_ENABLE < 1);
    if (!event) return;
    if (eventNameText) eventNameText->text = Translated(event->eventName);
    if (eventDescriptionText) eventDescriptionText->text = Translated(event->eventDescription);
    SetShown(rewardMark, EventProgress(*event).HasRewardToClaim());
}

void RegularEventButtonController::OnClick() {
    auto event = ActiveEvent();
    Catalogue::ins->eventService.SelectCurrentEvent(event ? event->eventId : "");
}
