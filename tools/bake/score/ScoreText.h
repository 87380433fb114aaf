#pragma once
#include "bake/score/Music.h"
#include "bake/score/Steps.h"
#include <map>

namespace score {

// A line of a pattern or section: either bars of notes, or names of patterns that are played one after another.
struct Row {
    struct Use {
        std::string pattern;
        int times = 1;
    };
    int line = 0;
    std::vector<Step> steps;
    int bars = 0;
    std::vector<Use> uses;
    std::vector<Syllable> words; // syllables, sung one after another
};

// A pattern or a section. The rows of a pattern are drums or, without names, notes; those of a section are players, chords, tempo
// and loud.
struct Block {
    int line = 0, bars = 0;               // bars: length of a section; 0: not given
    int up = 0;                           // semitones added to the section
    std::map<std::string, double> levels; // decibels that this section adds to players
    std::map<std::string, Row> rows;
};

// A score as written, with line numbers for error texts.
struct ScoreText {
    Music music; // all but the notes of the players
    std::map<std::string, Block> patterns, sections;
    Row order;
};

// A mistake in a score, with its line.
struct ScoreError : std::exception {
    int line;
    std::string text;
    ScoreError(int line, std::string text) : line(line), text(std::move(text)) {}
    const char* what() const noexcept override { return text.c_str(); }
};

ScoreText ReadScoreText(std::istream& file); // throws ScoreError

} // namespace score
