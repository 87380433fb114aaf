/*
 * Defines the variables of GameConfig and the table that finds them by name. GameConfigFields.def
 * is included twice, each time with other macros: first to define each variable with its built-in
 * value, then to list its name, key and address. The header includes it as well, so one entry
 * there yields declaration, definition and table row. The table points at the live variables, so
 * writing through Field::value changes what the game reads.
 */
#include "core/config/GameConfig.h"
#include "core/config/Secrets.h"
#include "engine/Log.h"
#include "engine/PerRun.h"
#include <algorithm>

// The casts are needed because braces refuse to narrow a double to a float by themselves.
static constexpr Colour Parts(double r, double g, double b, double a) { return {float(r), float(g), float(b), float(a)}; }
static std::vector<float> List(auto... numbers) { return {float(numbers)...}; }

// Colours and lists stand in brackets in the .def file. The brackets keep their commas from
// splitting the macro's arguments, and turn "Parts value" into a call such as Parts(1, 0, 0, 1).
#define FLAG(name, value) bool GameConfig::name = PerRun(name, value);
#define INT(name, value, key) int GameConfig::name = PerRun(name, value);
#define FLOAT(name, value, key) float GameConfig::name = PerRun(name, value);
#define TEXT(name, value, key) std::string GameConfig::name = PerRun(name, value);
#define COLOUR(name, value, key) Colour GameConfig::name = PerRun(name, Parts value);
#define NUMBERS(name, value, key) std::vector<float> GameConfig::name = PerRun(name, List value);
#include "core/config/GameConfigFields.def"

GameConfig::Segments GameConfig::NUMBER_ADS_TO_UNLOCK_SONG_BY_SEGMENT =
    PerRun(NUMBER_ADS_TO_UNLOCK_SONG_BY_SEGMENT, {{1, 1}, {1, 2}, {99999, 3}});
GameConfig::Segments GameConfig::NUMBER_STAR_TO_UNLOCK_SONG_BY_SEGMENT =
    PerRun(NUMBER_STAR_TO_UNLOCK_SONG_BY_SEGMENT, {{1, 1}, {99999, 3}});
const std::array<float, 3> GameConfig::brighterOffset = {0.5490196f, 0.2745098f, 0.4313726f};
const std::array<std::string, 11> GameConfig::LANGUAGES_CODE = {"de", "en", "es", "fr", "it",   "ja",
                                                                "ko", "pt", "ru", "vi", "zh-CN"};
const std::array<std::string, 11> GameConfig::LANGUAGES_NAME = {"Deutsch",      "English",    "Español", "Français",
                                                                "Italiano",     "日本語",     "한국어",  "Português",
                                                                "русский язык", "Tiếng Việt", "繁體中文"};
std::vector<std::string> GameConfig::LIST_KEYS, GameConfig::LIST_SECRETS;

// Whoever publishes the game gives the store's address as the secret STORE_URL.
std::string GameConfig::GAME_URL() {
    // The path below begins with "/", so the secret should end without one. An unset secret gives
    // an empty result instead of a path without a store.
    std::string store = Secrets::Get("STORE_URL");
    return store.empty() ? "" : Join(store, "/store/apps/details?id=", APPLICATION_ID);
}

const std::vector<GameConfig::Field>& GameConfig::Fields() {
    // Built at the first call and never changed afterwards, so pointers into it, such as those
    // from Find, stay valid. Flags get an empty key and can only be found by name.
    static const std::vector<Field> fields = {
#define FLAG(name, value) {Field::FLAG, #name, "", &name},
#define INT(name, value, key) {Field::INT, #name, key, &name},
#define FLOAT(name, value, key) {Field::FLOAT, #name, key, &name},
#define TEXT(name, value, key) {Field::TEXT, #name, key, &name},
#define COLOUR(name, value, key) {Field::COLOUR, #name, key, &name},
#define NUMBERS(name, value, key) {Field::NUMBERS, #name, key, &name},
#include "core/config/GameConfigFields.def"
    };
    return fields;
}

const GameConfig::Field* GameConfig::Find(const std::string& name) {
    auto found = std::ranges::find(Fields(), name, &Field::name);
    return found == Fields().end() ? nullptr : &*found;
}

// Only INT and FLOAT count as numbers; a flag, text, colour or list gives none, just like an
// unknown name.
std::optional<int> GameConfig::FindNumber(const std::string& name) {
    const Field* field = Find(name);
    if (field && field->type == Field::INT) return *static_cast<int*>(field->value);
    // The cast drops the fraction: 2.9 becomes 2, and 0.5 becomes 0, which callers that test for
    // "> 0" take as off.
    if (field && field->type == Field::FLOAT) return int(*static_cast<float*>(field->value));
    return std::nullopt;
}
