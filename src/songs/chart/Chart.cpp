/*
 * Turns chart text into a sorted Chart and registers the reader for chart assets. Text that
 * contains "sectionNotes" goes to LoadV2, all other text to LoadV1.
 */
#include "songs/chart/Chart.h"
#include "core/GameLog.h"
#include "engine/Resources.h"
#include <algorithm>
#include <stdexcept>

Result ReadChart(std::string_view text, Chart& chart) {
    chart = Chart();
    bool isV2 = text.find("sectionNotes") != text.npos;
    if (isV2) GameLog::Log("Loading data v2...");
    try {
        (isV2 ? LoadV2 : LoadV1)(text, chart);
        // Simultaneous notes are ordered by note_id.
        std::ranges::sort(chart.notes, {}, [](const BoxBaseData& note) { return std::pair(note.start_time, note.note_id); });
        return {};
    } catch (const std::runtime_error& wrong) {
        // Drops the notes that were added before the loader threw.
        chart = Chart();
        return Result::Failed(wrong.what());
    }
}

static std::shared_ptr<const void> ReadFile(const std::string& path, std::string& error) {
    auto chart = std::make_shared<Chart>();
    std::string text = Resources::ReadText(path + ".json", &error);
    if (error.empty()) error = ReadChart(text, *chart).error;
    return error.empty() ? chart : nullptr;
}

ASSET(Chart, ReadFile);
