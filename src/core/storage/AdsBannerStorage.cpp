/*
 * Counts views and taps of banners in one JSON text until they are reported. A reporter reads
 * GetBannerCounters and, after delivery, passes the same counters to RemoveBannerCounters, which
 * subtracts them from what is stored by then. SaveBannerEventSubmissionTime starts the 24 hours in
 * which CanSubmitBannerEvents says no.
 */
#include "core/storage/AdsBannerStorage.h"
#include "core/storage/StoredTime.h"
#include <algorithm>

static const StoredValue<std::string> COUNTERS{"GetBannerCounters_key", ""}, SUBMITTED{"SaveBannerEventSubmittionDate_Key", ""};
static StoredValue<bool> IsClicked(const std::string& banner) { return {"BannerClickedKey_" + banner, false}; }
static constexpr std::size_t MOST_COUNTERS = 100;

bool AdsBannerStorage::IsBannerClicked(const std::string& banner) { return IsClicked(banner)(); }

void AdsBannerStorage::MarkBannerClicked(const std::string& banner) {
    IsClicked(banner).Set(true);
    Count({banner}, &BannerCounter::clicked);
}

void AdsBannerStorage::CountBannerViews(const std::vector<std::string>& banners) { Count(banners, &BannerCounter::viewed); }

void AdsBannerStorage::Count(const std::vector<std::string>& banners, int BannerCounter::*event) {
    BannerCounterCollection all = GetBannerCounters();
    auto& counters = all.bannerCounters;
    for (auto& banner : banners) {
        auto counter = std::ranges::find(counters, banner, &BannerCounter::bannerId);
        // New banners go to the end. The returned place is valid even if the vector had to move
        // its entries.
        if (counter == counters.end()) counter = counters.insert(counter, {.bannerId = banner});
        (*counter).*event += 1;
    }
    // Cuts off the newest entries: with 99 stored and 3 new banners, the last two are dropped.
    if (counters.size() > MOST_COUNTERS) counters.resize(MOST_COUNTERS);
    COUNTERS.Set(ToPrettyJson(all));
}

BannerCounterCollection AdsBannerStorage::GetBannerCounters() {
    BannerCounterCollection all;
    // Gives a fresh collection on failure, since a failed read may have filled the first one in
    // part.
    return FromJson(COUNTERS(), all) ? all : BannerCounterCollection();
}

void AdsBannerStorage::RemoveBannerCounters(const std::vector<BannerCounter>& delivered) {
    BannerCounterCollection all = GetBannerCounters();
    for (auto& counter : all.bannerCounters)
        for (auto& known : delivered)
            if (known.bannerId == counter.bannerId) {
                // With 5 views stored and 3 delivered, 2 wait for the next report.
                counter.clicked -= known.clicked;
                counter.viewed -= known.viewed;
            }
    // An entry stays while either count is above zero.
    std::erase_if(all.bannerCounters, [](auto& counter) { return counter.clicked < 1 && counter.viewed < 1; });
    COUNTERS.Set(ToPrettyJson(all));
}

bool AdsBannerStorage::CanSubmitBannerEvents() {
    std::string last = SUBMITTED();
    LogInfo("CanSumitBannerEvents: ", last);
    return StoredTime::IsOlder(last, DateTime::UtcNow(), 24);
}

void AdsBannerStorage::SaveBannerEventSubmissionTime() { SUBMITTED.Set(StoredTime::Text(DateTime::UtcNow())); }
