/*
 * Decides at the start of a menu whether one of two messages appears, one by the player's country
 * and one by the finished weeks. Both only switch their message on; nothing here hides it again.
 */
#include "menus/support/Notices.h"
#include "core/config/GameConfig.h"
#include "core/storage/PlayerDataKeys.h"
#include "engine/platform/Browser.h"
#include "online/GeoCountry.h"
#include "songs/LevelController.h"
#include <algorithm>

COMPONENT(NoticeContactAdmin, Component);
COMPONENT(NoticeForceUpdateController, Component);

Routine NoticeContactAdmin::ShowInSomeCountries() {
    std::string country = co_await GeoCountry::GetCurrentGeoCountry();
    // The commas on both sides make sure that only whole entries match: ",US," is found in
    // ",VN,US,", but ",U," isn't. An empty country is ruled out, as it would match an empty list.
    std::string countries = Join(",", GameConfig::COUNTRY_NEED_CONTACT_ADMIN, ",");
    if (!country.empty() && countries.find(Join(",", country, ",")) != countries.npos) bg->SetActive(true);
}

void NoticeForceUpdateController::Describe(Fields& fields) {
    fields(FIELD(container));
    fields.Command("OnUpdateNow", &NoticeForceUpdateController::OnUpdateNow);
}

// Whether the player has finished all weeks up to this number; -1: all weeks of the story.
static bool HasFinishedUpTo(int lastWeek) {
    auto& weeks = LevelController::ins->weeksInfo;
    // The number is an index, so 2 needs the first three weeks. Numbers past the end need all
    // weeks, and those below -1 need none.
    int all = int(weeks.size()), needed = lastWeek == -1 ? all : std::clamp(lastWeek + 1, 0, all);
    return std::all_of(weeks.begin(), weeks.begin() + needed,
                       [](auto& week) { return PlayerDataKeys::IsWeekCompleted(GameMode::StoryMode, week.weekId); });
}

void NoticeForceUpdateController::Start() {
    bool isOn = GameConfig::IS_SHOW_FORCE_UPDATE_WHEN_CLEAR_WEEK > 0 && !GameConfig::NEW_VERSION_GAME_URL_FORCE_UPDATE.empty();
    if (isOn && HasFinishedUpTo(GameConfig::NUM_WEEK_CLEARED_WILL_SHOW_FORCE_UPDATE)) container->SetActive(true);
}

void NoticeForceUpdateController::OnUpdateNow() { OpenAddress(GameConfig::NEW_VERSION_GAME_URL_FORCE_UPDATE); }
