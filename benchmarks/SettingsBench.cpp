#include "engine/Log.h"
#include "engine/data/Settings.h"
#include <benchmark/benchmark.h>
#include <filesystem>

// What a second costs the frame in which 3,000 settings have changed; the disk is left to the background.
static void WriteSettings(benchmark::State& state) {
    Settings::Open(std::filesystem::temp_directory_path() / "zuvo-bench-settings");
    std::vector<std::string> keys;
    for (int i = 0; i < 3000; i++) keys.push_back(Join("some setting of a song, number ", i));
    int round = 0;
    for (auto _ : state) {
        round++;
        for (auto& key : keys) Settings::SetFloat(key, float(round) * 1.1f);
        Settings::Step(1);
    }
}

BENCHMARK(WriteSettings)->Name("3000 settings: set and handed over")->Unit(benchmark::kMicrosecond)->Iterations(100);
