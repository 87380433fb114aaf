/*
 * Loads the posters for this run, hands them out by place, and reports views and clicks to the
 * backend. Load starts LoadAll, which takes the posters from GSHelper, the stored list or the
 * backend; Hang then puts them into PosterList and raises onLoaded. PostersFor reads that list, so
 * it finds nothing before then. Views are counted in storage and sent together by SubmitEvents,
 * while a click is sent at once.
 */
#include "ads/promo/AdsBannerClient.h"
#include "ads/promo/GSHelper.h"
#include "core/config/GameConfig.h"
#include "core/storage/AdsBannerStorage.h"
#include "core/storage/StoredTime.h"
#include "core/util/TextUtility.h"
#include "engine/Log.h"
#include "online/client/ApplicationClient.h"
#include "online/client/BackendService.h"
#include <algorithm>
#include <set>

static constexpr BackendService BANNERS{"/adsBanners", "BACKEND_TOKEN"};
static constexpr std::size_t MAX_POSTERS = 100;
static const std::string FORCED = "force-update";

namespace {
struct AdsBannerEventRequest : ExtendedRequest {
    std::vector<BannerCounter> bannerCounters;

    void Describe(Fields& fields) {
        ExtendedRequest::Describe(fields);
        fields(FIELD(bannerCounters));
    }
};

struct OnAdsBannerClickedRequest {
    std::string bannerId, gamePackageId = GameConfig::APPLICATION_ID, os = "android";
    std::vector<BannerCounter> bannerCounters = {}; // always empty, since SubmitEvents sends the counters

    void Describe(Fields& fields) { fields(FIELD(bannerId))(FIELD(gamePackageId))(FIELD(os))(FIELD(bannerCounters)); }
};
} // namespace

// The posters of this run, and the ids of those that the player has seen.
struct PosterList : Singleton<PosterList> {
    std::vector<CloudAdsBanner> banners;
    std::set<std::string> seen;
    RoutineHandle loading;
};

COMPONENT(PosterList, Component);

static RoutineOf<std::optional<CloudAdsBannerCollection>> FetchBanners() {
    ExtendedRequest sender;
    auto found = co_await BANNERS.Get<CloudAdsBannerCollection>("", {{"gamePackageId", sender.gamePackageId}, {"os", sender.os}});
    if (!found) co_return std::nullopt;
    if (found->banners.size() > MAX_POSTERS) found->banners.resize(MAX_POSTERS);
    // Expired() measures the list's age from this date; without it, the stored list would never
    // expire.
    found->savedDate = StoredTime::Text(DateTime::Now());
    co_return found;
}

// Sends the counters, at most once a day. What is counted during the request stays for the next report.
static Routine SubmitEvents() {
    AdsBannerEventRequest events;
    events.bannerCounters = AdsBannerStorage::GetBannerCounters().bannerCounters;
    if (events.bannerCounters.empty() || !AdsBannerStorage::CanSubmitBannerEvents()) co_return;
    LogInfo("SUBMIT BANNER EVENT ", events.bannerCounters.size());
    auto answer = co_await BANNERS.Post<GeneralResponse>("/events", events);
    // Without a confirmed success, the counters and the time of the last report stay as they are,
    // so a later call can send them again.
    if (!answer || !answer->success) co_return;
    AdsBannerStorage::RemoveBannerCounters(events.bannerCounters);
    AdsBannerStorage::SaveBannerEventSubmissionTime();
}

static void Hang(std::vector<CloudAdsBanner> banners) {
    PosterList::Instance()->banners = std::move(banners);
    AdsBannerClient::onLoaded.Raise();
}

static Routine LoadAll() {
    if (GameConfig::USE_VORN_ADS_BANNER > 0) co_return Hang(co_await GSHelper::RQGetAdsData());
    auto list = AdsBannerStorage::GetCachedBanners<CloudAdsBannerCollection>();
    if (!list || list->Expired()) {
        // A failed request leaves `list` empty, even if an expired one was stored. PosterList then
        // stays empty, so a later Load can try again.
        list = co_await FetchBanners();
        if (list) AdsBannerStorage::SaveCachedBanners(*list);
    }
    if (list) Hang(list->banners);
    co_await SubmitEvents();
}

void AdsBannerClient::Load() {
    if (GameConfig::IS_SHOW_MY_ADS_POPUP < 1 || !BackendService::IsSwitchedOn()) return;
    PosterList& list = *PosterList::Instance();
    if (list.banners.empty() && !list.loading.IsRunning()) list.loading = list.StartRoutine(LoadAll());
}

// Both groups keep the order of the loaded list: if A was touched and B and C were not, the result
// is B, C, A.
std::vector<CloudAdsBanner> AdsBannerClient::PostersFor(const std::string& place) {
    std::vector<CloudAdsBanner> found, touched;
    for (auto& banner : PosterList::Instance()->banners)
        if (TextUtility::IsSameIgnoringCase(banner.adsId, place) && banner.LeadsSomewhere() &&
            (place != FORCED || banner.NeedsUpdate()))
            (AdsBannerStorage::IsBannerClicked(banner.id) ? touched : found).push_back(banner);
    found.insert(found.end(), touched.begin(), touched.end());
    return found;
}

void AdsBannerClient::CountView(const CloudAdsBanner& banner) {
    // `second` is true only for an id that is new in this run. Posters without an id aren't
    // counted.
    if (!banner.id.empty() && PosterList::Instance()->seen.insert(banner.id).second)
        AdsBannerStorage::CountBannerViews({banner.id});
}

void AdsBannerClient::ReportClick(const CloudAdsBanner& banner) {
    // The request is passed by value because the routine can outlive this call: a coroutine keeps
    // its parameters, but not the captures of its lambda.
    auto report = [](OnAdsBannerClickedRequest request) -> Routine { co_await BANNERS.Post<GeneralResponse>("/click", request); };
    ApplicationClient::Instance()->StartRoutine(report({banner.id}));
}
