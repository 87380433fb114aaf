#include "bake/Charts.h"
#include "bake/Work.h"
#include "bake/chart/Text.h"

using enum chart::Strength;
static constexpr chart::Difficulty DIFFICULTIES[] = {
    {"-easy", 0.34, HALF_BEAT, NONE}, {"", 0.15, BETWEEN, NONE}, {"-hard", 0.095, BETWEEN, BAR}, {"-hell", 0.095, BETWEEN, BEAT}};

bool BakeCharts(const std::string& scoreFile, const std::string& outputStem, std::string& error) {
    SungSong song;
    if (!ReadSungSong(scoreFile, song, error)) return false;
    for (auto& difficulty : DIFFICULTIES)
        if (!song.notes.empty())
            bake::WriteText(outputStem + difficulty.name + ".json", Write(song, MakeNotes(song, difficulty)));
    return true;
}
