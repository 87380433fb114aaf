/*
 * Times how long GetSatisfiedAchievements takes for one finished song, on a local copy of the
 * loaded collection that is first filled up with renamed copies of its entries.
 */
#include "GameRun.h"
#include "core/StartOptions.h"
#include "engine/Resources.h"
#include "match/GameActivity.h"
#include "match/MatchRecord.h"
#include "progression/achievements/AchievementCollection.h"
#include <benchmark/benchmark.h>
#include <filesystem>

// What the end of a song costs the frame in which it is judged, with this many times the game's achievements.
static void JudgeSong(benchmark::State& state) {
    Resources::Open(std::filesystem::canonical("/proc/self/exe").parent_path() / "../content");
    GameRun::Start({}, std::filesystem::temp_directory_path() / "zuvo-bench", true);
    AchievementCollection collection = *Resources::Load<AchievementCollection>(AchievementCollection::PATH);
    // A separate list, because push_back below may move the elements of the vector that it grows.
    std::vector<AchievementRef> own = collection.allAchievements;
    // Starts at 1, as the originals count as the first time: 1 adds nothing, and 10 adds nine
    // copies of each, with "1" to "9" appended to the id.
    for (int time = 1; time < state.range(0); time++)
        for (auto& achievement : own) {
            auto copy = std::make_shared<Achievement>(*achievement);
            copy->id += std::to_string(time);
            collection.allAchievements.push_back(copy);
        }
    auto record = std::make_shared<MatchRecord>();
    record->SongId = "rooftop-relay";
    record->MissCount = 5;
    FinishedSongActivity won(record);
    for (auto _ : state) benchmark::DoNotOptimize(collection.GetSatisfiedAchievements(won));
    GameRun::End();
}

BENCHMARK(JudgeSong)->Name("a song judged by all achievements, times")->Arg(1)->Arg(10)->Unit(benchmark::kMicrosecond);
