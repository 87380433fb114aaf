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
    std::function<std::string()> get;                 // empty: the switch is off
    std::function<void(const std::string& text)> set; // ignores texts that don't fit
    float step = 0;                                   // by which a touch changes a number
    std::string hint = {};                            // where to get the value, in the player's language
};

// Rows of values, which refer to the record being edited: it must outlive them.
using BuilderRows = std::vector<std::vector<BuilderValue>>;
BuilderRows RowsOf(GifAnimation& animation);
BuilderRows RowsOf(CharacterGifData& data, const Character* shown); // unset values are shown as this singer has them
