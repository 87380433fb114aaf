#pragma once
#include "engine/Colour.h"
#include <array>
#include <optional>
#include <string>
#include <vector>

// The game's adjustable values, read by name wherever they are needed. GameConfigFields.def has the built-in values; the remote
// configuration changes them.
struct GameConfig {
#define FLAG(name, value) static bool name;
#define INT(name, value, key) static int name;
#define FLOAT(name, value, key) static float name;
#define TEXT(name, value, key) static std::string name;
#define COLOUR(name, value, key) static Colour name;
#define NUMBERS(name, value, key) static std::vector<float> name;
#include "core/config/GameConfigFields.def"

    static const std::array<std::string, 11> LANGUAGES_CODE, LANGUAGES_NAME;
    static constexpr char APPLICATION_ID[] = "zuvo"; // identifies this game to the backend and to stores
    static std::string GAME_URL();                   // the game's store page; empty while there is none

    // ---- values that nothing reads, like the last ones of GameConfigFields.def
    using Segments = std::vector<std::array<int, 2>>; // {place, number}: songs up to this place need so many ads or stars
    static Segments NUMBER_ADS_TO_UNLOCK_SONG_BY_SEGMENT, NUMBER_STAR_TO_UNLOCK_SONG_BY_SEGMENT;
    static const std::array<float, 3> brighterOffset;        // red, green and blue by which brighterColor is above mainColor
    static std::vector<std::string> LIST_KEYS, LIST_SECRETS; // what the secrets with these names hold

    // One of the values above, for the remote configuration and for content that refers to a value by name.
    struct Field {
        enum Type : int { FLAG, INT, FLOAT, TEXT, COLOUR, NUMBERS } type;
        std::string name;
        std::string key; // the remote configuration's name for this value; empty: only `name` can be used
        void* value;
    };
    static const std::vector<Field>& Fields();
    static const Field* Find(const std::string& name);             // null: no value has this name
    static std::optional<int> FindNumber(const std::string& name); // rounded down; none if no number has this name
};
