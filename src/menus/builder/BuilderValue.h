#pragma once
#include <functional>
#include <string>
#include <vector>

class Character;
struct CharacterGifData;
struct GifAnimation;

// A value of the singer that is being built, as a text that can be changed.
struct BuilderValue {
    enum Kind : int { HEADING, ID, ADDRESS, NUMBER, SWITCH };
    Kind kind;
    const char* label;                                // in English
    std::function<std::string()> get;                 // of a switch: empty while it is off
    std::function<void(const std::string& text)> set; // what it can't be changes nothing
    float step = 0;                                   // of a number, by a touch
    std::string hint = {};                            // where to get it, in the player's language
};

// Rows of values. They are those of the record, which must outlive them.
using BuilderRows = std::vector<std::vector<BuilderValue>>;
BuilderRows RowsOf(GifAnimation& animation);
BuilderRows RowsOf(CharacterGifData& data, const Character* shown); // what it leaves open is as the shown singer has it
