#include "core/config/GameConfig.h"
#include "engine/Resources.h"
#include "songs/chart/LevelData.h"
#include <algorithm>
#include <filesystem>
#include <gtest/gtest.h>

// What keeps a thumb from striking this note. The left one has lanes 0 and 1, the right one 2 and 3.
static std::string Obstacle(const std::vector<BoxBaseData>& notes, const BoxBaseData& note) {
    for (const BoxBaseData& other : notes) {
        if (&other >= &note) break;
        if (other.mustHitSection != note.mustHitSection || other.Lane() / 2 != note.Lane() / 2) continue;
        float time = note.start_time - other.start_time;
        if (other.IsLongNote() && time < other.length + 0.1f) return "it still holds another";
        if (time < 0.19f) return "it strikes another";
    }
    return "";
}

TEST(OurCharts, ArePlayableAndGrowHarder) {
    Resources::Open(CONTENT_FOLDER);
    GameConfig::Reset();
    const std::pair<DifficultMode, std::string> DIFFICULTIES[] = {{DifficultMode::easy, "-easy"},
                                                                  {DifficultMode::normal, ""},
                                                                  {DifficultMode::hard, "-hard"},
                                                                  {DifficultMode::hell, "-hell"}};
    int songs = 0;
    for (auto& entry : std::filesystem::directory_iterator(CONTENT_FOLDER "/MusicData")) {
        std::string song = entry.path().filename();
        if (!song.ends_with("_Inst.mp3")) continue;
        song.resize(song.size() - 9);
        songs++;
        long playersBefore = 0;
        for (auto& [difficulty, suffix] : DIFFICULTIES) {
            SCOPED_TRACE(song + suffix);
            Asset<Chart> chart = Resources::Load<Chart>("Level/" + song + suffix);
            ASSERT_TRUE(chart);
            LevelData level;
            level.Init(*chart, {difficulty});
            EXPECT_EQ(std::ranges::count(level.boxes, true, &BoxBaseData::isSkip), 0)
                << "a crowd of notes is thinned in the play";

            long players = std::ranges::count(level.boxes, true, &BoxBaseData::mustHitSection);
            EXPECT_GT(players, playersBefore);
            playersBefore = players;
            for (const BoxBaseData& note : level.boxes) EXPECT_EQ(Obstacle(level.boxes, note), "") << "at " << note.start_time;
        }
    }
    EXPECT_GT(songs, 0);
}
