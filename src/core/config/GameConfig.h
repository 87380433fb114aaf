#pragma once
#include "engine/Colour.h"
#include <array>
#include <optional>
#include <string>
#include <vector>

// The game's adjustable values, read by name wherever they are needed. They begin with what GameConfigFields.def says; the remote
// configuration changes them.
struct GameConfig {
#define FLAG(name, value) static bool name;
#define INT(name, value, key) static int name;
#define FLOAT(name, value, key) static float name;
#define TEXT(name, value, key) static std::string name;
#define COLOUR(name, value, key) static Colour name;
#define NUMBERS(name, value, key) static std::vector<float> name;
#include "core/config/GameConfigFields.def"

    using Segments = std::vector<std::array<int, 2>>; // up to this place in the song list: so many
    static Segments NUMBER_ADS_TO_UNLOCK_SONG_BY_SEGMENT, NUMBER_STAR_TO_UNLOCK_SONG_BY_SEGMENT;
    static const std::array<float, 3> brighterOffset; // from mainColor to the brighter and the darker colour
    static const std::array<std::string, 11> LANGUAGES_CODE, LANGUAGES_NAME;
    static std::vector<std::string> LIST_KEYS, LIST_SECRETS; // of the backend; see Secrets

    static constexpr char APPLICATION_ID[] = "zuvo"; // by which the backend and stores know this game
    static std::string GAME_URL();                   // this application's page in the store; empty while there is none

    // The table as data: for the remote load, and for content that names a value.
    struct Field {
        enum Type : int { FLAG, INT, FLOAT, TEXT, COLOUR, NUMBERS } type;
        std::string name, key;
        void* value;
    };
    static const std::vector<Field>& Fields();
    static const Field* Find(const std::string& name);
    static std::optional<int> FindNumber(const std::string& name); // whole; none where there is no number of this name
};
