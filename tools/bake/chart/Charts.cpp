/*
 * Reads a score and writes its charts as JSON under one output stem. Both functions return false
 * with the reader's error text if the score can't be read, and count a song without sung notes as
 * a success that writes no file.
 */
#include "bake/Charts.h"
#include "bake/Work.h"
#include "bake/chart/Text.h"
#include <algorithm>
#include <cstdio>

using enum score::Strength;
static constexpr chart::Difficulty DIFFICULTIES[] = {
    {"-easy", 0.5, BEAT, NONE}, {"", 0.16, PICKUP, NONE}, {"-hard", 0.1, UPBEAT, BAR}, {"-hell", 0.095, BETWEEN, BEAT}};

bool BakeCharts(const std::string& scoreFile, const std::string& outputStem, std::string& error) {
    SungSong song;
    if (!ReadSungSong(scoreFile, song, error)) return false;
    if (song.notes.empty()) return true;
    for (auto& difficulty : DIFFICULTIES)
        bake::WriteText(outputStem + difficulty.name + ".json", Write(song, MakeNotes(song, difficulty)));
    // Every sung note goes in here unthinned, which is why the check below looks at this list and
    // not at a difficulty's.
    std::vector<chart::Note> sung = chart::ListNotes(song);
    bake::WriteText(outputStem + "-voices.json", Write(song, sung));
    if (std::ranges::none_of(sung, &chart::Note::isPlayers))
        std::fprintf(stderr, "warning: %s: nobody called \"fox\" sings, so that the player has no notes\n", scoreFile.c_str());
    return true;
}

bool BakeMelody(const std::string& scoreFile, const std::string& outputStem, std::string& error) {
    SungSong song;
    if (!ReadSungSong(scoreFile, song, error)) return false;
    if (!song.notes.empty()) bake::WriteText(outputStem + ".json", Write(song, chart::MakeMelody(song)));
    return true;
}
