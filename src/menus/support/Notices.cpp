#include "menus/support/Notices.h"
#include "core/config/GameConfig.h"
#include "core/storage/PlayerDataKeys.h"
#include "engine/platform/Browser.h"
#include "online/GeoCountry.h"
#include "songs/LevelController.h"
#include <algorithm>

COMPONENT(NoticeContactAdmin, Component);
COMPONENT(NoticeForceUpdateController, Component);

Routine NoticeContactAdmin::Look() {
    std::string country = co_await GeoCountry::GetCurrentGeoCountry();
    std::string wanted = Join(",", GameConfig::COUNTRY_NEED_CONTACT_ADMIN, ",");
    if (!country.empty() && wanted.find(Join(",", country, ",")) != wanted.npos) bg->SetActive(true);
}

void NoticeForceUpdateController::Describe(Fields& fields) {
    fields(FIELD(container));
    fields.Command("OnUpdateNow", &NoticeForceUpdateController::OnUpdateNow);
}

static bool HasFinished(int count) { // all weeks up to this number; -1: all weeks of the story
    auto& weeks = LevelController::ins->weeksInfo;
    std::size_t needed = count == -1 ? weeks.size() : std::min(weeks.size(), std::size_t(std::max(0, count + 1)));
    return std::all_of(weeks.begin(), weeks.begin() + std::ptrdiff_t(needed),
                       [](auto& week) { return PlayerDataKeys::IsWeekCompleted(GameMode::StoryMode, week.weekId); });
}

void NoticeForceUpdateController::Start() {
    bool isOn = GameConfig::IS_SHOW_FORCE_UPDATE_WHEN_CLEAR_WEEK > 0 && !GameConfig::NEW_VERSION_GAME_URL_FORCE_UPDATE.empty();
    if (isOn && HasFinished(GameConfig::NUM_WEEK_CLEARED_WILL_SHOW_FORCE_UPDATE)) container->SetActive(true);
}

void NoticeForceUpdateController::OnUpdateNow() { OpenAddress(GameConfig::NEW_VERSION_GAME_URL_FORCE_UPDATE); }
