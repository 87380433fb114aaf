#pragma once
#include "core/config/BackendSettings.h"
#include "core/storage/PrefsStorage.h"
#include "engine/data/Json.h"

// How often the player has seen and tapped a banner since the last report.
struct BannerCounter {
    std::string bannerId;
    int clicked = 0, viewed = 0;
    void Describe(Fields& fields) { fields(FIELD(bannerId))(FIELD(clicked))(FIELD(viewed)); }
};
struct BannerCounterCollection {
    std::vector<BannerCounter> bannerCounters; // 100 at most
    void Describe(Fields& fields) { fields(FIELD(bannerCounters)); }
};

// What the game remembers of its cross-promotion banners.
class AdsBannerStorage : public PrefsStorage {
public:
    static bool IsBannerClicked(const std::string& banner);
    static void MarkBannerClicked(const std::string& banner); // and counts it
    static void CountBannerViews(const std::vector<std::string>& banners);

    static BannerCounterCollection GetBannerCounters();
    static void RemoveBannerCounters(const std::vector<BannerCounter>& delivered); // what was counted since then stays
    static bool CanSubmitBannerEvents();                                           // once a day
    static void SaveBannerEventSubmissionTime();

    // The last list of banners that was downloaded; none when there isn't any that can be read.
    template <class Banners> static std::optional<Banners> GetCachedBanners() {
        Banners banners;
        return FromJson(GetValue(BackendSettings::KeyHere(CACHED_BANNERS), ""), banners) ? std::optional(std::move(banners))
                                                                                         : std::nullopt;
    }
    template <class Banners> static void SaveCachedBanners(const Banners& banners) {
        SetValue(BackendSettings::KeyHere(CACHED_BANNERS), ToPrettyJson(banners));
    }

private:
    static constexpr char CACHED_BANNERS[] = "AdsBannersCacheKey";
    static void Count(const std::vector<std::string>& banners, int BannerCounter::*event);
};
