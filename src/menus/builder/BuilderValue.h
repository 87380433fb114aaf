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
    const char* label;                                // in English; translated where the player sees it
    std::function<std::string()> get;                 // for a switch, an empty text means off
    std::function<void(const std::string& text)> set; // a number ignores texts that aren't numbers
    float step = 0;                                   // by how much one touch changes a number
    std::string hint = {};                            // where to get the value, in the player's language
};

// Rows of values. They change the record of which they were made, which must outlive them.
using BuilderRows = std::vector<std::vector<BuilderValue>>;
BuilderRows RowsOf(GifAnimation& animation);
BuilderRows RowsOf(CharacterGifData& data, const Character* shown); // unset values are shown as this singer has them
