#include "core/PlayerTest.h"
#include "core/storage/AchievementStorage.h"
#include "core/storage/AdsBannerStorage.h"
#include "core/storage/CacheTimeStorage.h"
#include "core/storage/ChallengeStorage.h"
#include "core/storage/ProfileStorage.h"
#include "core/storage/StorageCenter.h"
#include "engine/Worker.h"

class Sections : public PlayerTest {};

TEST_F(Sections, WhatIsInUseIsTheDefaultUntilThePlayerChooses) {
    ProfileStorage& profile = StorageCenter::GetProfileStorage();
    EXPECT_EQ(profile.GetInUseBoyfriendId(), "default-bf");
    Settings::SetText("InUseCharacter", "default-bf");
    EXPECT_FALSE(profile.HasCustomBoyfriend());
    for (const char* key : {"InUseCharacter", "OP-InUseCharacter", "GF-InUseCharacter", "NOTE-InUseCharacter"})
        Settings::SetText(key, "owl");
    EXPECT_TRUE(profile.HasCustomBoyfriend() && profile.HasCustomOpponent() && profile.HasCustomGirlfriend());
    profile.ClearInUseCharacters();
    EXPECT_FALSE(profile.HasCustomBoyfriend() || profile.HasCustomOpponent() || profile.HasCustomGirlfriend());
    EXPECT_EQ(profile.GetInUseNoteId(), "owl");

    std::string id = profile.GetBackupDataId();
    EXPECT_EQ(profile.GetBackupDataId(), id);
    for (std::size_t i = 0; i < 36; i++)
        EXPECT_TRUE(i == 8 || i == 13 || i == 18 || i == 23 ? id[i] == '-' : std::string("0123456789abcdef").find(id[i]) < 16)
            << id;
    EXPECT_EQ(id.size(), 36u);
}

// Stored at noon of the first of June.
TEST_F(Sections, TimesRunOutAndSurviveAClockThatIsSetBack) {
    ProfileStorage& profile = StorageCenter::GetProfileStorage();
    CacheTimeStorage& files = StorageCenter::GetCacheTimeStorage();
    AdsBannerStorage& banners = StorageCenter::GetAdsBannerStorage();
    auto look = [&] {
        return Join(profile.IsCachedSongDataExpired() ? "catalogue " : "", files.IsExpired("https://a.b/c?d", 12) ? "file " : "",
                    banners.CanSubmitBannerEvents() ? "report " : "", profile.IsSongAssetExpired("rain") ? "song " : "");
    };
    GameConfig::NUM_HOUR_EXPIRE_SONGDATA = 12;
    GameConfig::NUM_HOUR_EXPIRE_DOWNLOAD_DATA = 100;
    EXPECT_EQ(look(), "catalogue file report ");
    profile.SaveCachedSongDataTime(DateTime::Now());
    files.SaveTime(DateTime::UtcNow(), "https://a.bc/d");
    banners.SaveBannerEventSubmissionTime();
    profile.SaveSongAssetTime("rain", DateTime::Now());
    EXPECT_EQ(Settings::GetText("SongAssetKey_rain"), "06/01/2026 12:00");
    struct {
        const char *now, *expired;
    } const cases[] = {
        {"2026-06-01 12:00", ""},
        {"2026-06-02 00:00", ""},
        {"2026-06-02 00:01", "catalogue file "},
        {"2026-06-02 12:00", "catalogue file "},
        {"2026-06-02 12:01", "catalogue file report "},
        {"2026-06-05 16:01", "catalogue file report song "},
        {"2026-05-31 12:00", "catalogue file report "}, // what has been downloaded for good stays
    };
    for (auto& [now, expired] : cases) {
        SetClock(now);
        EXPECT_EQ(look(), expired) << now;
    }
    SetClock("2026-06-01 12:00");
    for (const char* key :
         {"CachedSongDataKey", "CachedAssetDataKey/httpsa.bcd", "SaveBannerEventSubmittionDate_Key", "SongAssetKey_rain"}) {
        EXPECT_TRUE(Settings::Has(key)) << key;
        Settings::SetText(key, "1 juin 2026");
    }
    EXPECT_EQ(look(), "catalogue file report ");
}

TEST_F(Sections, BannersAreCountedUntilTheyAreReported) {
    AdsBannerStorage& banners = StorageCenter::GetAdsBannerStorage();
    Settings::SetText("GetBannerCounters_key", "{\"bannerCounters\": [{");
    banners.CountBannerViews({"a", "b", "a"});
    banners.MarkBannerClicked("a");
    EXPECT_TRUE(banners.IsBannerClicked("a") && !banners.IsBannerClicked("b"));
    std::vector<std::string> many;
    for (int i = 0; i < 99; i++) many.push_back(Join("banner ", i));
    banners.CountBannerViews(many);

    std::vector<BannerCounter> counters = banners.GetBannerCounters().bannerCounters;
    ASSERT_EQ(counters.size(), 100u);
    EXPECT_EQ(counters[0].viewed, 2);
    EXPECT_EQ(counters[0].clicked, 1);
    EXPECT_EQ(counters[1].clicked, 0);
    EXPECT_EQ(counters[99].bannerId, "banner 97");

    banners.CountBannerViews({"a"});
    banners.RemoveBannerCounters(counters);
    counters = banners.GetBannerCounters().bannerCounters;
    ASSERT_EQ(counters.size(), 1u) << "what was counted since then";
    EXPECT_EQ(Join(counters[0].bannerId, " ", counters[0].viewed, " ", counters[0].clicked), "a 1 0");
}

TEST_F(Sections, AchievementsAndChallenges) {
    AchievementStorage& achievements = StorageCenter::GetAchievementStorage();
    using Songs = std::vector<std::string>;
    EXPECT_EQ(achievements.AddNoMissSong(2, "rain"), Songs{"rain"});
    achievements.AddNoMissSong(2, "neon");
    EXPECT_EQ(achievements.AddNoMissSong(2, "rain"), (Songs{"rain", "neon"}));
    EXPECT_EQ(achievements.AddNoMissSong(2, ""), (Songs{"rain", "neon"}));
    EXPECT_EQ(Settings::GetText("NoMissedSongsInWeekKey_2"), "rain,neon");
    achievements.RemoveNoMissSong(2, "rain");
    EXPECT_EQ(achievements.GetNoMissSongs(2), Songs{"neon"});
    EXPECT_EQ(achievements.GetNoMissSongs(1), Songs());

    ChallengeStorage& challenges = StorageCenter::GetChallengeStorage();
    Settings::SetInt("ChallengeStorage_GetOver_c_a", 2);
    EXPECT_FALSE(challenges.IsPassed("c", "a")); // only a 1 counts
    challenges.MarkPassedByAds("c", "a");
    EXPECT_TRUE(challenges.IsPassedByAds("c", "a") && !challenges.IsPassed("c", "a"));
    challenges.ClearPassedByAds("c", "a");
    EXPECT_FALSE(challenges.IsPassedByAds("c", "a"));
}

TEST_F(Sections, WhatThePlayerHasEarnedIsOnTheDiskWithTheFrame) {
    Settings::SetInt("written", 1);
    Settings::Step(1);
    ChallengeStorage& challenges = StorageCenter::GetChallengeStorage();
    challenges.MarkPassedByAds("first", "way");
    Settings::Step(0.01);
    Worker::Finish();
    Settings::Open(folder / "settings");
    EXPECT_TRUE(challenges.IsPassedByAds("first", "way"));
}
