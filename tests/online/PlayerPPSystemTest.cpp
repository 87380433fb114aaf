/*
 * Checks how points are computed for a play and how the best ones are kept, per song and as a
 * weighted total. The stored lists are shared state, so the order of the updates matters in each
 * test.
 */
#include "online/PlayerPPSystem.h"
#include "core/PlayerTest.h"
#include "core/config/GameConfig.h"
#include "core/storage/PlayerDataKeys.h"

using namespace PlayerPPSystem;

TEST(PlayerPPRulesTest, PointsFollowFromComboAccuracyAndSong) {
    EXPECT_EQ(ComputePlayPP(400, 500, 95.5f, 90), 69);
    EXPECT_EQ(ComputePlayPP(0, 0, 100, 90), 0);
    EXPECT_EQ(EstimateMaxPP(150, 3, 0.4f, 0), 110);
    EXPECT_EQ(EstimateMaxPP(60, 1.5f, 0, 2), 75); // a chart without notes
}

class PlayerPPSystemTest : public PlayerTest {};

TEST_F(PlayerPPSystemTest, TheBestSongsMakeTheTotal) {
    EXPECT_EQ(GetTotalPP(), 0);
    EXPECT_FALSE(UpdateTopPP({"none", 0}));
    for (auto& play : {PlayerPPData{"b", 150}, {"c", 101}, {"a", 120}, {"a", 200, 220, DifficultMode::hell, 1.5}})
        EXPECT_TRUE(UpdateTopPP(play));
    EXPECT_FALSE(UpdateTopPP({"a", 200}));
    // The numbers fit a weight that falls by 0.95 with each rank: 200, 150 * 0.95 = 142.5 and 101
    // * 0.9025 = 91.15, rounded.
    EXPECT_EQ(GetTotalPP(), 200 + 143 + 91);
    EXPECT_EQ(LoadTopPPList()[0].speed, 1.5);

    PlayerDataKeys::SetCachedPlayerPPList(
        R"({"listPlayerPP":[{"songId":"a","pp":200},{"songId":"b","pp":150}, {"songId":"c","pp":101}]})");
    EXPECT_EQ(GetTotalPP(), 200 + 143 + 91) << "the list is as earlier versions have written it";

    GameConfig::TOP_PP_EACH_PLAYER = 3;
    // The last of the three places holds 101, so an equal play stays out and 102 pushes "c" off
    // the list.
    EXPECT_FALSE(UpdateTopPP({"d", 101}));
    EXPECT_TRUE(UpdateTopPP({"d", 102}));
    EXPECT_EQ(LoadTopPPList().size(), 3u);
    EXPECT_EQ(LoadTopPPList().back().songId, "d");
}

TEST_F(PlayerPPSystemTest, EverySongKeepsItsBest) {
    EXPECT_FALSE(GetBestSongPP());
    for (auto& play : {PlayerPPData{"a", 0}, {"b", 70}, {"c", 70}, {"b", 60}, {"a", 20}}) SaveSongBestPP(play.songId, play.pp);
    // The bests are 20, 70 and 70, as the later 60 doesn't lower "b". Of equals, the first one is
    // the best song.
    EXPECT_EQ(GetAllSongPPSum(), 160);
    EXPECT_EQ(GetBestSongPP()->songId, "b");
    EXPECT_EQ(LoadAllSongPPList().listPlayerPP.size(), 3u);
}
