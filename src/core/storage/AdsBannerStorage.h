#pragma once
#include "core/config/BackendSettings.h"
#include "core/storage/StoredValue.h"
#include "engine/data/Json.h"

// How often the player has seen and tapped a banner since this was last reported to the backend.
struct BannerCounter {
    std::string bannerId;
    int clicked = 0, viewed = 0;
    void Describe(Fields& fields) { fields(FIELD(bannerId))(FIELD(clicked))(FIELD(viewed)); }
};
// All counters that wait for the next report.
struct BannerCounterCollection {
    std::vector<BannerCounter> bannerCounters; // at most 100 entries
    void Describe(Fields& fields) { fields(FIELD(bannerCounters)); }
};

// What the game remembers of its cross-promotion banners.
class AdsBannerStorage {
public:
    static bool IsBannerClicked(const std::string& banner);
    static void MarkBannerClicked(const std::string& banner); // also counts the tap
    static void CountBannerViews(const std::vector<std::string>& banners);

    static BannerCounterCollection GetBannerCounters();
    static void RemoveBannerCounters(const std::vector<BannerCounter>& delivered); // keeps what was counted since the report
    static bool CanSubmitBannerEvents(); // false: the last report is less than a day old
    static void SaveBannerEventSubmissionTime();

    // The list of banners that was downloaded last. None: there is no list, or it can't be read.
    template <class Banners> static std::optional<Banners> GetCachedBanners() {
        Banners banners;
        return FromJson(CachedBanners()(), banners) ? std::optional(std::move(banners)) : std::nullopt;
    }
    template <class Banners> static void SaveCachedBanners(const Banners& banners) { CachedBanners().Set(ToPrettyJson(banners)); }

private:
    static StoredValue<std::string> CachedBanners() { return {BackendSettings::KeyForBackend("AdsBannersCacheKey"), ""}; }
    static void Count(const std::vector<std::string>& banners, int BannerCounter::*event);
};
