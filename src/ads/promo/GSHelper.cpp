/*
 * Gets posters from one of three configured places and counts touches by day. RQGetAdsData chooses
 * the place, waits for the answer, unpacks it into BannerData and lets Posters turn that into
 * CloudAdsBanner entries, of which one record can yield several. CountClick is independent of
 * this: it asks a clock for the day, then calls the counter with a key made of place and day.
 */
#include "ads/promo/GSHelper.h"
#include "core/config/GameConfig.h"
#include "core/config/Secrets.h"
#include "core/util/TextUtility.h"
#include "engine/Log.h"
#include "engine/data/DateTime.h"
#include "engine/data/Json.h"
#include "engine/net/HttpRequest.h"
#include <algorithm>

namespace {
struct BannerData {
    std::string gameId, adsId, url, imageUrl, bgUrl, text, week;

    void Describe(Fields& fields) {
        fields(FIELD(gameId))(FIELD(adsId))(FIELD(url))(FIELD(imageUrl))(FIELD(bgUrl))(FIELD(text))(FIELD(week));
    }
};

struct BannerDataList {
    std::vector<BannerData> list;

    void Describe(Fields& fields) { fields(FIELD(list)); }
};

struct BannerRequest {
    bool get_banner_ads = true;
    std::string gameId, adsId;

    void Describe(Fields& fields) { fields(FIELD(get_banner_ads))(FIELD(gameId))(FIELD(adsId)); }
};

struct HostedConfig {
    // The value is itself JSON, kept in a string, so it is parsed a second time as a
    // BannerDataList. The default is what RQGetAdsData takes for "no posters".
    std::string banner = "{}";

    void Describe(Fields& fields) { fields(FIELD(banner)); }
};

struct TimeData {
    int year = 0, month = 0, day = 0;

    void Describe(Fields& fields) { fields(FIELD(year))(FIELD(month))(FIELD(day)); }
};
} // namespace

static std::string GameId() { return Join(GameConfig::APPLICATION_ID, ".Android"); }

// The address contains a secret, so it must not be logged.
static HttpRequest AskService() {
    HttpOptions options{.headers = {{"Content-Type", "application/json;charset=utf-8"}}};
    std::string store = Secrets::Get("BANNER_STORE"), domain = Secrets::Get("BANNER_DOMAIN"), key = Secrets::Get("BANNER_KEY");
    // The file in the store takes precedence over the service. If the address of the chosen place
    // is missing, an empty request is returned, not one to the other place.
    if (GameConfig::IS_USE_BACKUP_SERVER > 0)
        return store.empty() ? HttpRequest() : HttpRequest::Get(store + "/ads_master.json", options);
    if (domain.empty()) return {};
    // Any value other than "PREVIEW", even a missing one, selects the live stage.
    std::string stage = Secrets::Get("BANNER_STAGE") == "PREVIEW" ? "PREVIEW" : "LIVE";
    std::string address = Join("https://", key, ".", stage, ".", domain, "/callback/", key, "/",
                               Secrets::Get("BANNER_CREDENTIAL"), "/", Secrets::Get("BANNER_SECRET"));
    return HttpRequest::Post(address, ToJson(BannerRequest{.gameId = GameId(), .adsId = "home-fullscreen"}), options);
}

// Posters for this game come before those for all games. One that names a week is also shown on the results of its songs or,
// if the catalogue lacks that week, on a page after the last week.
static std::vector<CloudAdsBanner> Posters(const std::vector<BannerData>& list) {
    std::vector<CloudAdsBanner> posters;
    // Adds one poster per call, so a record can appear under several places. One with gameId
    // "Android", adsId "support" and week "w7" gives "result-w7", then "support", then "week",
    // unless "w7" already has a poster at that last place.
    auto add = [&posters](const BannerData& data, std::string place) {
        CloudAdsBanner& poster = posters.emplace_back();
        poster.id = data.adsId;
        poster.adsId = std::move(place);
        poster.text = data.text;
        poster.url = data.url;
        poster.imageUrl = data.imageUrl;
        poster.bgUrl = data.bgUrl;
        poster.screenId = data.week;
    };
    for (auto& data : list)
        if (data.gameId == GameId()) add(data, data.adsId);
    for (auto& data : list)
        if (!data.week.empty()) add(data, "result-" + data.week);
    for (auto& data : list)
        if (data.gameId == "Android") add(data, data.adsId);
    // Looks at the posters added so far, so that each week gets at most one from the loop below:
    // the first suitable record wins.
    auto hasPosterOf = [&posters](const std::string& week) {
        return std::ranges::any_of(posters,
                                   [&](auto& poster) { return poster.adsId == GSHelper::WEEK && poster.screenId == week; });
    };
    for (auto& data : list) {
        // Unlike the exact comparisons above, this accepts any gameId that contains "android" in
        // upper or lower case, and so also records for other Android games.
        bool isForAndroid = TextUtility::UpperCase(data.gameId).find("ANDROID") != std::string::npos;
        if (isForAndroid && !data.week.empty() && !hasPosterOf(data.week)) add(data, GSHelper::WEEK);
    }
    return posters;
}

RoutineOf<std::vector<CloudAdsBanner>> GSHelper::RQGetAdsData() {
    // Without an address for the hosted configuration, the choice falls back to AskService.
    bool isHosted = GameConfig::IS_GET_BANNER_FROM_HOSTED_CONFIG > 0 && !Secrets::Get("BANNER_CONFIG").empty();
    HttpRequest request = isHosted ? HttpRequest::Get(Join(Secrets::Get("BANNER_CONFIG"), "?gameId=", GameId())) : AskService();
    co_yield request;
    if (request.Status() == 0) LogWarning("the service of the posters doesn't answer"); // the address is secret
    std::string text = request.Body();
    if (isHosted) {
        HostedConfig config;
        // A configuration that can't be parsed becomes an empty text, which counts as no answer
        // below.
        text = FromJson(text, config) ? config.banner : "";
    }
    BannerDataList found;
    // These answers mean that there are no posters, so they give an empty list without the warning
    // about unreadable data.
    bool isAnswer = !text.empty() && text != "{}" && text.find("No have function") == text.npos;
    if (isAnswer && !FromJson(text, found)) LogWarning("the list of posters can't be read");
    co_return Posters(found.list);
}

Routine GSHelper::CountClick(std::string place) {
    std::string clock = Secrets::Get("BANNER_CLOCK"), counter = Secrets::Get("BANNER_COUNTER");
    if (counter.empty()) co_return;
    // The device's own day is taken before the request and serves as a fallback if the clock has
    // no address or gives no readable answer.
    DateTime::Parts here = DateTime::Now().Split();
    TimeData day;
    // A fixed time zone puts the touches of all players under the same day, wherever they are.
    HttpRequest asked =
        clock.empty() ? HttpRequest() : HttpRequest::Get(clock + "/api/Time/current/zone?timeZone=Europe/Amsterdam");
    co_yield asked;
    if (!asked || !FromJson(asked.Body(), day)) day = {here.year, here.month, here.day};
    // Month and day are plain numbers without leading zeros: month 3 and day 5 end the key with
    // "-3-5". Another format would start separate counts.
    HttpRequest counted = HttpRequest::Get(Join(counter, "/", place, "-", day.year, "-", day.month, "-", day.day));
    co_yield counted;
}
