/*
 * Interprets the fields of a poster: what it says, which application or screen it leads to, and
 * whether it can be shown or asks for an update. It also decides when a stored list of posters is
 * too old.
 */
#include "ads/promo/CloudAdsBanner.h"
#include "core/config/GameConfig.h"
#include "core/storage/StoredTime.h"
#include "engine/Log.h"
#include "engine/data/Json.h"
#include "engine/data/Number.h"
#include <array>
#include <sstream>

void CloudAdsBanner::Describe(Fields& fields) {
    fields(FIELD(id))(FIELD(adsId))(FIELD(text))(FIELD(description))(FIELD(url))(FIELD(imageUrl))(FIELD(bgUrl))(FIELD(screenId));
    fields(FIELD(screenName))(FIELD(screenType))(FIELD(gamePackageIds))(FIELD(gameVersion));
}

// Reads escapes as JSON does. Other backslashes stay as they are.
std::string CloudAdsBanner::Content() const {
    std::string written = ToJson(std::vector{text}); // has two backslashes for each of the text's own
    // Takes the backslash pairs from the left, each once. A \n in the text is \\n in the JSON; one
    // backslash goes, which leaves a real escape. A doubled backslash has become four, of which
    // two go, so it ends as a single one. The closing quote and bracket keep at + 2 inside the
    // string.
    for (std::size_t at = 0; (at = written.find("\\\\", at)) != written.npos; at += 2)
        if (written[at + 2] == 'n' || written[at + 2] == 'u')
            written.erase(at, 1);
        else if (written.compare(at + 2, 2, "\\\\") == 0)
            written.erase(at, 2);
    std::vector<std::string> read;
    return FromJson(written, read) ? read[0] : text;
}

std::string CloudAdsBanner::GetTargetPackageId() const {
    std::size_t at = url.find('?');
    // Moves from separator to separator, so that only a whole parameter name matches:
    // "?uid=1&id=com.game#top" gives "com.game".
    while (at != url.npos) {
        std::size_t end = url.find_first_of("&#", at + 1);
        if (url.compare(at + 1, 3, "id=") == 0) return url.substr(at + 4, end == url.npos ? end : end - at - 4);
        at = end != url.npos && url[end] == '&' ? end : url.npos;
    }
    return {};
}

bool CloudAdsBanner::IsThisApp() const { return GetTargetPackageId() == GameConfig::APPLICATION_ID; }

std::string CloudAdsBanner::ScreenType() const {
    static constexpr std::array SCREENS{"StoryMode",     "FreePlay",        "FreePlayLandscape", "FreePlayShotting", "TwoBopster",
                                        "CharacterTest", "StoryModeNoteUp", "Challenge",         "PracticeFreePlay", "character"};
    if (!screenName.empty()) return screenName;
    // 0 gives "StoryMode" and 9 gives "character"; a number outside the table is returned as text,
    // so 10 gives "10".
    return screenType >= 0 && screenType < int(SCREENS.size()) ? SCREENS[screenType] : Join(screenType);
}

bool CloudAdsBanner::LeadsSomewhere() const {
    bool isPage = url.starts_with("https://") || url.starts_with("http://") || url.starts_with("market://");
    return adsId == "local" ? isPage || !screenId.empty() : isPage;
}

static std::vector<int> NumbersOf(const std::string& version) { // 5.10 comes after 5.9.1, and 5.9.0 is 5.9
    std::vector<int> numbers;
    std::istringstream parts(version);
    // A part that can't be read as a number counts as 0.
    for (std::string part; std::getline(parts, part, '.');) numbers.push_back(ParseNumber<int>(part).value_or(0));
    while (!numbers.empty() && numbers.back() == 0) numbers.pop_back();
    return numbers;
}

bool CloudAdsBanner::NeedsUpdate() const {
    // The lists are compared number by number from the left. An empty gameVersion gives an empty
    // list, which is never the greater one.
    return !gamePackageIds.empty() && gamePackageIds[0] == GameConfig::APPLICATION_ID &&
           NumbersOf(gameVersion) > NumbersOf(GameConfig::GAME_VERSION_STR);
}

bool CloudAdsBannerCollection::Expired() const {
    auto hours = StoredTime::HoursSince(savedDate, DateTime::Now());
    // A date that can't be read counts as expired, so that the list is fetched anew.
    return !savedDate.empty() && (!hours || *hours >= GameConfig::CLOUD_ADS_BANNER_EXPIRED_HOURS);
}
