/*
 * Checks small stores that keep their state in Settings: singers in use, expiry times, banner
 * counters, songs without a miss and passed challenges. The tests write through a storage class
 * and then look through its other methods or at the raw key, where unreadable values are planted
 * as well. The clock is moved with SetClock, and the last test opens the folder again to see what
 * reached the disk.
 */
#include "core/PlayerTest.h"
#include "core/storage/AchievementStorage.h"
#include "core/storage/AdsBannerStorage.h"
#include "core/storage/CacheTimeStorage.h"
#include "core/storage/ChallengeStorage.h"
#include "core/storage/InUseSlot.h"
#include "core/storage/ProfileStorage.h"
#include "engine/Worker.h"

class Sections : public PlayerTest {};

TEST_F(Sections, TheDefaultSingerIsInUseUntilThePlayerChooses) {
    using Slot = InUseSlot;
    EXPECT_EQ(Slot::BOYFRIEND.InUse(), "default-bf");
    Slot::BOYFRIEND.Use("default-bf");
    EXPECT_FALSE(Slot::BOYFRIEND.IsCustom());
    for (const char* key : {"InUseCharacter", "OP-InUseCharacter", "GF-InUseCharacter", "NOTE-InUseCharacter"})
        Settings::SetText(key, "owl");
    EXPECT_TRUE(Slot::BOYFRIEND.IsCustom() && Slot::OPPONENT.IsCustom() && Slot::GIRLFRIEND.IsCustom());
    Slot::ClearInUseCharacters();
    EXPECT_FALSE(Slot::BOYFRIEND.IsCustom() || Slot::OPPONENT.IsCustom() || Slot::GIRLFRIEND.IsCustom());
    EXPECT_EQ(Slot::NOTE.InUse(), "owl");

    std::string id = ProfileStorage::GetBackupDataId();
    EXPECT_EQ(ProfileStorage::GetBackupDataId(), id);
    // The id stays the same once it has been asked for, and has the form 8-4-4-4-12 in lower-case
    // hex digits. For other characters find returns npos, which isn't below 16.
    for (std::size_t i = 0; i < 36; i++)
        EXPECT_TRUE(i == 8 || i == 13 || i == 18 || i == 23 ? id[i] == '-' : std::string("0123456789abcdef").find(id[i]) < 16)
            << id;
    EXPECT_EQ(id.size(), 36u);
}

// The times are stored at noon of the first of June.
TEST_F(Sections, TimesRunOutAndSurviveAClockThatIsSetBack) {
    // Names what has run out, in a fixed order, so that one string checks four limits at once.
    auto look = [&] {
        return Join(ProfileStorage::IsCachedSongDataExpired() ? "catalogue " : "",
                    CacheTimeStorage::IsExpired("https://a.b/c?d", 12) ? "file " : "",
                    AdsBannerStorage::CanSubmitBannerEvents() ? "report " : "",
                    ProfileStorage::IsSongAssetExpired("rain") ? "song " : "");
    };
    GameConfig::NUM_HOUR_EXPIRE_SONGDATA = 12;
    GameConfig::NUM_HOUR_EXPIRE_DOWNLOAD_DATA = 100;
    EXPECT_EQ(look(), "catalogue file report ");
    ProfileStorage::SaveCachedSongDataTime(DateTime::Now());
    // Saved for one address and asked for by another: without : / and ? both become "httpsa.bcd",
    // so they share an entry.
    CacheTimeStorage::SaveTime(DateTime::UtcNow(), "https://a.bc/d");
    AdsBannerStorage::SaveBannerEventSubmissionTime();
    ProfileStorage::SaveSongAssetTime("rain", DateTime::Now());
    EXPECT_EQ(Settings::GetText("SongAssetKey_rain"), "06/01/2026 12:00");

    // A limit has to be passed, not just reached: 12 hours after noon is 00:00, where nothing has
    // run out, and 00:01 counts. Reports wait 24 hours, songs 100, until 16:00 on the fifth. With
    // the clock behind the stored times, the first three count as run out.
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
        // An unreadable time counts as run out, except for the song, which is kept.
        Settings::SetText(key, "1 juin 2026");
    }
    EXPECT_EQ(look(), "catalogue file report ");
}

TEST_F(Sections, BannersAreCountedUntilTheyAreReported) {
    Settings::SetText("GetBannerCounters_key", "{\"bannerCounters\": [{");
    AdsBannerStorage::CountBannerViews({"a", "b", "a"});
    AdsBannerStorage::MarkBannerClicked("a");
    EXPECT_TRUE(AdsBannerStorage::IsBannerClicked("a") && !AdsBannerStorage::IsBannerClicked("b"));
    std::vector<std::string> many;
    for (int i = 0; i < 99; i++) many.push_back(Join("banner ", i));
    // Counters stop at 100: a and b are there, so "banner 0" to "banner 97" fit and "banner 98" is
    // dropped.
    AdsBannerStorage::CountBannerViews(many);

    std::vector<BannerCounter> counters = AdsBannerStorage::GetBannerCounters().bannerCounters;
    ASSERT_EQ(counters.size(), 100u);
    EXPECT_EQ(counters[0].viewed, 2);
    EXPECT_EQ(counters[0].clicked, 1);
    EXPECT_EQ(counters[1].clicked, 0);
    EXPECT_EQ(counters[99].bannerId, "banner 97");

    // Removing subtracts what was taken: a has 3 views and 1 click by now, and less 2 and 1 that
    // leaves 1 and 0. Counters that come to nothing disappear.
    AdsBannerStorage::CountBannerViews({"a"});
    AdsBannerStorage::RemoveBannerCounters(counters);
    counters = AdsBannerStorage::GetBannerCounters().bannerCounters;
    ASSERT_EQ(counters.size(), 1u) << "what was counted since the counters were taken is still there";
    EXPECT_EQ(Join(counters[0].bannerId, " ", counters[0].viewed, " ", counters[0].clicked), "a 1 0");
}

TEST_F(Sections, SongsWithoutAMissAndPassedChallengesAreRemembered) {
    using Songs = std::vector<std::string>;
    EXPECT_EQ(AchievementStorage::AddNoMissSong(2, "rain"), Songs{"rain"});
    AchievementStorage::AddNoMissSong(2, "neon");
    // A song that is there already, or an empty name, changes nothing.
    EXPECT_EQ(AchievementStorage::AddNoMissSong(2, "rain"), (Songs{"rain", "neon"}));
    EXPECT_EQ(AchievementStorage::AddNoMissSong(2, ""), (Songs{"rain", "neon"}));
    EXPECT_EQ(Settings::GetText("NoMissedSongsInWeekKey_2"), "rain,neon");
    AchievementStorage::RemoveNoMissSong(2, "rain");
    EXPECT_EQ(AchievementStorage::GetNoMissSongs(2), Songs{"neon"});
    EXPECT_EQ(AchievementStorage::GetNoMissSongs(1), Songs());

    Settings::SetInt("ChallengeStorage_GetOver_c_a", 2);
    EXPECT_FALSE(ChallengeStorage::IsPassed("c", "a")); // only 1 means passed
    ChallengeStorage::MarkPassedByAds("c", "a");
    EXPECT_TRUE(ChallengeStorage::IsPassedByAds("c", "a") && !ChallengeStorage::IsPassed("c", "a"));
    ChallengeStorage::ClearPassedByAds("c", "a");
    EXPECT_FALSE(ChallengeStorage::IsPassedByAds("c", "a"));
}

TEST_F(Sections, WhatThePlayerHasEarnedIsOnTheDiskWithTheFrame) {
    // The first step gives an ordinary value its chance to be written, so that the mark comes soon
    // after. Only a step of 0.01 follows before the file is opened again.
    Settings::SetInt("written", 1);
    Settings::Step(1);
    ChallengeStorage::MarkPassedByAds("first", "way");
    Settings::Step(0.01);
    Worker::Finish();
    Settings::Open(folder / "settings");
    EXPECT_TRUE(ChallengeStorage::IsPassedByAds("first", "way"));
}
