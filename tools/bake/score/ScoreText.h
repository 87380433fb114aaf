#pragma once
#include "bake/score/Music.h"
#include "bake/score/Steps.h"
#include <map>

namespace score {

// A line of a pattern or a section: either bars, or the names of patterns in turn.
struct Row {
    struct Use {
        std::string pattern;
        int times = 1;
    };
    int line = 0;
    std::vector<Step> steps;
    int bars = 0;
    std::vector<Use> uses;
    std::vector<Syllable> words; // sung in turn
};

// A pattern, whose rows are drums or, without a name, notes; or a section, whose rows are players, chords, tempo and loud.
struct Block {
    int line = 0, bars = 0;               // a section's length, where it is given
    int up = 0;                           // semitones
    std::map<std::string, double> levels; // decibels that players have more here than elsewhere
    std::map<std::string, Row> rows;
};

// A score as it is written, with the line of everything.
struct ScoreText {
    Music music; // without notes
    std::map<std::string, Block> patterns, sections;
    Row order;
};

// Tells the line at fault.
struct ScoreError : std::exception {
    int line;
    std::string text;
    ScoreError(int line, std::string text) : line(line), text(std::move(text)) {}
    const char* what() const noexcept override { return text.c_str(); }
};

ScoreText ReadScoreText(std::istream& file); // throws ScoreError

} // namespace score
