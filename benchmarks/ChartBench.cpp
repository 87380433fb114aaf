/*
 * Times the way from a chart's text to playable notes. MakeChart writes the text in one of two
 * JSON layouts, and LoadChart runs it through ReadChart and LevelData::Init and checks that no
 * note was lost.
 */
#include "engine/Log.h"
#include "songs/chart/LevelData.h"
#include <benchmark/benchmark.h>

// A chart of so many notes, four a second or all at one time.
static std::string MakeChart(int count, bool isV2, double gap) {
    std::string notes;
    // Version 2 counts in milliseconds and version 1 in seconds: with a gap of 0.25, note 5 is at
    // 1250 or 1.25. Lanes go round from 0 to 3, and every ninth note, from the first on, is a long
    // one.
    for (int i = 0; i < count; i++)
        notes += isV2 ? Join(i ? "," : "", "[", i * gap * 1000, ",", i % 4, ",", i % 9 ? 0 : 300, ",\"\",60]")
                      : Join(i ? "," : "", R"({"b1":)", i * gap, R"(,"h1":)", i % 4, R"(,"f1":true,"n1":)", i % 9 ? 0 : 0.3, "}");
    return isV2 ? R"({"song":{"bpm":120,"speed":1,"notes":[{"mustHitSection":true,"sectionNotes":[)" + notes + "]}]}}"
                : R"({"bpm":120,"g1":[{"o1":[[)" + notes + "]]}]}";
}

// The time for each note stays the same, however long the chart is.
static void LoadChart(benchmark::State& state, bool isV2, double gap) {
    std::string text = MakeChart(int(state.range(0)), isV2, gap);
    for (auto _ : state) {
        Chart chart;
        Result result = ReadChart(text, chart);
        LevelData level;
        level.Init(chart, {DifficultMode::easy});
        // Notes at the same time must all survive as well, or the time for each would be too low.
        if (!result || std::ssize(level.boxes) != state.range(0)) return state.SkipWithError("notes are missing");
    }
    // The library multiplies by the iterations, divides by the time and inverts: 20,000 notes in
    // 10 ms give 0.5 µs for each.
    state.counters["each note"] =
        benchmark::Counter(double(state.range(0)), benchmark::Counter::kIsIterationInvariantRate | benchmark::Counter::kInvert);
}

BENCHMARK_CAPTURE(LoadChart, , false, 0.25)->Name("chart, version 1")->Arg(2000)->Arg(20000)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(LoadChart, , true, 0.25)->Name("chart, version 2")->Arg(2000)->Arg(20000)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(LoadChart, , true, 0)->Name("chart, all at once")->Arg(2000)->Arg(20000)->Unit(benchmark::kMillisecond);
