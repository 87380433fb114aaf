/*
 * Bakes assets into a zip file for download. BakeBundle fills a fresh temporary folder, looks in
 * it for songs that lack notes or music and for catalogue entries that the game can't read, and
 * calls Pack only if there are no errors. The checks add to the Report that Bake returned. Pack
 * can also be called alone for a folder that is baked already, and then none of these checks are
 * made.
 */
#include "bake/Bundle.h"
#include "bake/Baker.h"
#include "songs/Song.h"
#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <limits>
#include <map>
#include <nlohmann/json.hpp>
#include <stdexcept>
#include <zip.h>

namespace fs = std::filesystem;
using Json = nlohmann::json;

namespace bake {

// The game already has the fonts, and only the baker needs the lists of single atlases.
static bool BelongsToBundle(const std::string& file) {
    // The path is relative to the content folder, so the dot keeps out the baker's saved state.
    return !file.starts_with('.') && !file.starts_with("fonts/") && !(file.starts_with("pages/") && file.ends_with(".json"));
}

void Pack(const std::string& content, const std::string& file) {
    auto check = [&file](bool isGood, const char* why) {
        if (!isGood) throw std::runtime_error(file + " can't be written: " + why);
    };
    int error = 0;
    // ZIP_TRUNCATE ignores what an existing file holds, so no old entries remain in the bundle.
    zip_t* zip = zip_open(file.c_str(), ZIP_CREATE | ZIP_TRUNCATE, &error);
    check(zip, "its folder is missing, or can't be written to");
    for (auto& entry : fs::recursive_directory_iterator(content)) {
        std::string name = entry.path().lexically_relative(content);
        if (!entry.is_regular_file() || !BelongsToBundle(name)) continue;
        // libzip reads the file only in zip_close, so the content has to stay in place until then.
        // Start 0 and length 0 stand for the whole file.
        zip_source_t* source = zip_source_file(zip, entry.path().c_str(), 0, 0);
        check(source && zip_file_add(zip, name.c_str(), source, ZIP_FL_ENC_UTF_8) >= 0, zip_strerror(zip));
    }
    check(zip_close(zip) == 0, zip_strerror(zip));
}

// A song in a bundle needs notes and music besides its stage, which is the template with a MapData.
static std::vector<std::string> FindMissing(const fs::path& content) {
    std::vector<std::string> missing;
    if (!fs::exists(content / "maps")) return missing;
    for (auto& entry : fs::directory_iterator(content / "maps")) {
        std::ifstream file(entry.path());
        std::string map{std::istreambuf_iterator(file), {}}, song = entry.path().stem();
        // Searches the plain text without parsing it, and skips templates that aren't stages.
        if (entry.path().extension() != ".json" || map.find("\"MapData\"") == map.npos) continue;
        // One of the endings is enough: maps/abc.json is content with Level/abc-easy.json alone.
        // If there is none, the name with the first ending is reported, here Level/abc.json.
        auto expect = [&](const char* field, const std::string& name, std::vector<const char*> ends) {
            bool isThere = map.find(field) != map.npos || // the stage itself names the file
                           std::ranges::any_of(ends, [&](auto end) { return fs::exists(content / (name + end)); });
            if (!isThere) missing.push_back(name + ends[0]);
        };
        expect("\"noteDatas\"", "Level/" + song, {".json", "-easy.json", "-hard.json", "-hell.json"});
        expect("\"musicInst\"", "MusicData/" + song, {"_Inst.mp3", ".mp3"});
    }
    return missing;
}

// ---- the catalogue
template <class T> static bool Fits(const Json& value) {
    using Limits = std::numeric_limits<T>;
    // bool has to be tested before the other numbers, as it is an arithmetic type too. A number
    // only has to lie within the limits of T: 3000000000 is too much for a 32-bit int, but 1.5
    // passes. An enum takes one of its names or any integer. null fits no type.
    if constexpr (std::is_enum_v<T>)
        return value.is_string() ? std::ranges::count(NAMES_OF<T>, std::string(value)) > 0 : value.is_number_integer();
    else if constexpr (std::is_same_v<T, bool>)
        return value.is_boolean();
    else if constexpr (std::is_arithmetic_v<T>)
        return value.is_number() && value >= double(Limits::lowest()) && value <= double(Limits::max());
    else
        return std::is_same_v<T, SongUrlCollection> ? value.is_object() : value.is_string();
}

// The included list makes one entry for each SONG_FIELD, with a check for the type that the member
// has in Song. A field added to that list is thus known here too.
static const std::map<std::string, bool (*)(const Json&)> SONG = {
#define SONG_FIELD(name) {#name, Fits<decltype(Song::name)>},
#include "songs/SongFields.def"
#undef SONG_FIELD
};

// Reports what the game can't read: it would ignore unknown members, and songs with wrong values.
static void FindWrongWords(const fs::path& catalogue, std::vector<std::string>& errors) {
    // A catalogue that is missing or can't be parsed gives no object, and so no complaints.
    std::ifstream file(catalogue);
    Json content = Json::parse(file, nullptr, false);
    if (!content.is_object()) return;
    for (auto& song : content.value("listSong", Json::array())) {
        if (!song.is_object()) continue;
        auto complain = [&](const std::string& word) {
            errors.push_back("SongData.json: no song can say " + word + ", as " + song.value("id", Json()).dump() + " does");
        };
        for (auto& [name, value] : song.items())
            if (auto known = SONG.find(name); known == SONG.end())
                complain("\"" + name + "\"");
            else if (!known->second(value))
                complain("\"" + name + "\": " + value.dump());
    }
}

Report BakeBundle(const std::string& assets, const std::string& file) {
    // mkdtemp writes the real name over the six X, which must be the end of the string. The new
    // folder is empty, as Bake demands of a folder without a saved state.
    std::string content = fs::temp_directory_path() / "zuvo-bundle-XXXXXX";
    if (!mkdtemp(content.data())) throw std::runtime_error(content + " can't be made");
    Report report = Bake(assets, content);
    // Missing files are only reported. An error, even one about a font that wouldn't go into the
    // bundle, keeps it from being written.
    report.missing = FindMissing(content);
    FindWrongWords(fs::path(content) / "SongData.json", report.errors);
    if (report.errors.empty()) Pack(content, file);
    fs::remove_all(content);
    return report;
}

} // namespace bake
