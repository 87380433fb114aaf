#include "import/Import.h"
#include "bake/Work.h"
#include "engine/data/Files.h"
#include "import/Sounds.h"
#include <algorithm>
#include <array>
#include <cmath>
#include <ctime>
#include <nlohmann/json.hpp>
#include <stdexcept>

namespace fs = std::filesystem;
using Json = nlohmann::ordered_json;

static constexpr char WEEK[] = "beatmaps"; // the week of all imported beatmaps

static std::string Dump(const Json& json) { return json.dump(-1, ' ', false, Json::error_handler_t::replace); }
static long BpmOf(const Beatmap& beatmap) { return std::lrint(60000 / beatmap.BeatLength()); }

// Writes a section for each note, as other tools for this format expect it. The first two sections are empty.
std::string import::ChartOf(const Beatmap& beatmap, bool hasVoices) {
    constexpr double USUAL_SPEED = 0.6; // at a difficulty of 3, and in proportion
    Json section{{"lengthInSteps", 16},    {"bpm", BpmOf(beatmap)}, {"changeBPM", true},
                 {"mustHitSection", true}, {"typeOfSection", 0},    {"sectionNotes", Json::array()}};
    Json sections{section, section};
    for (const Beatmap::Note& note : beatmap.notes) {
        sections.push_back(section);
        sections.back()["sectionNotes"].push_back({std::int64_t(note.time), note.lane, std::int64_t(note.length)});
    }
    Json song{{"song", beatmap.title},
              {"player1", "bf"},
              {"player2", "gf"},
              {"needsVoices", hasVoices},
              {"sectionLengths", Json::array()},
              {"sections", sections.size() - 1},
              {"notes", sections},
              {"bpm", section["bpm"]},
              {"speed", USUAL_SPEED * std::clamp(beatmap.difficulty / 3, 1., 3.)}};
    std::string text = Dump({{"song", song}, {"notes", sections}});
    std::erase_if(text, [](char c) { return c == ' '; });
    return text;
}

std::string import::IdOf(const Beatmap& beatmap, const fs::path& file) {
    constexpr std::size_t LONGEST = 100; // bytes, since file names contain the id
    for (const std::string& name : {beatmap.title, file.stem().string()}) {
        std::string id;
        for (unsigned char c : name)
            if (std::isalnum(c))
                id += char(std::tolower(c));
            else if (!id.empty() && id.back() != '-')
                id += '-';
        if (id.size() > LONGEST) id.resize(LONGEST);
        while (id.ends_with('-')) id.pop_back();
        if (!id.empty()) return id;
    }
    throw std::runtime_error("neither its title nor its file's name has a letter or a digit; rename the file");
}

// Shortens a name to fit into a row of a list: it ends before the first of these marks, and after `most` bytes.
static std::string Shortened(std::string name, std::initializer_list<const char*> marks, std::size_t most) {
    for (const char* mark : marks)
        if (std::size_t at = name.find(mark); at != name.npos && at > 0) name.resize(at);
    if (name.size() <= most) return name;
    std::size_t end = name.rfind(' ', most);
    if (end == name.npos || end < most / 2)
        for (end = most; (name[end] & 0xc0) == 0x80;) end--; // not in the middle of a character
    return name.substr(0, end) + "…";
}

// Replaces the song with the same id, or adds one behind the last beatmap or song. The rest of the text stays as people have
// written it.
static std::string WithSong(const std::string& catalogue, const Json& song) {
    std::size_t at = catalogue.find('[', catalogue.find("\"listSong\"")), start = at, end = at;
    if (at == catalogue.npos) throw std::runtime_error("the catalogue has no listSong");
    int depth = 0;
    bool isText = false, hasBeatmaps = false;
    for (; at < catalogue.size(); at++) {
        char c = catalogue[at];
        if (c == '\\')
            at++;
        else if (c == '"')
            isText = !isText;
        else if (!isText && (c == '[' || c == '{') && ++depth == 2)
            start = at;
        else if (!isText && (c == ']' || c == '}') && --depth == 0)
            break;
        else if (!isText && c == '}' && depth == 1) {
            Json other = Json::parse(catalogue.substr(start, at + 1 - start));
            if (other["id"] == song["id"]) return catalogue.substr(0, start) + Dump(song) + catalogue.substr(at + 1);
            bool isBeatmap = other.value("weekId", "") == WEEK;
            if (isBeatmap || !hasBeatmaps) end = at + 1;
            hasBeatmaps |= isBeatmap;
        }
    }
    if (at == catalogue.size()) throw std::runtime_error("the catalogue's listSong has no end");
    return catalogue.substr(0, end) + ",\n\n    " + Dump(song) + catalogue.substr(end);
}

static std::string Today() {
    std::time_t now = std::time(nullptr);
    char day[11];
    std::strftime(day, sizeof day, "%Y-%m-%d", std::localtime(&now));
    return day;
}

static void Write(const fs::path& file, const std::string& text) {
    if (Result written = Files::WriteWhole(file, text); !written) throw std::runtime_error(written.error);
}

// Whether an id is that of a chart made from the song's score, whose name ends with its difficulty.
static bool IsChartOf(const std::string& song, const std::string& id) {
    auto isNamed = [&](const char* chart) { return id == song + chart; };
    return std::ranges::any_of(std::array{"-easy", "-hard", "-hell", "-voices"}, isNamed);
}

// Songs may share a title: later ones get a number. A new import of the same song keeps its id.
static std::string FreeId(const Json& song, const Json& songs) {
    auto isAnother = [&song](const Json& other) {
        return std::ranges::any_of(std::array{"weekId", "songName", "singer"},
                                   [&](const char* member) { return other.value(member, Json()) != song[member]; });
    };
    std::string id = song["id"], free = id;
    auto isTaken = [&](const Json& other) {
        std::string taken = other.value("id", "");
        bool hasScore = other.value("weekId", "") != WEEK;
        return (hasScore && IsChartOf(taken, free)) || (taken == free && isAnother(other));
    };
    for (int count = 2; std::ranges::any_of(songs, isTaken); count++) free = id + "-" + std::to_string(count);
    return free;
}

std::string import::Import(const fs::path& file, const fs::path& assets) {
    Beatmap beatmap;
    if (Result read = ReadBeatmap(bake::ReadText(file), beatmap); !read) throw std::runtime_error(read.error);
    fs::path catalogue = assets / "songs/SongData.json", music = assets / "songs/MusicData";
    std::string songs = bake::ReadText(catalogue), id = IdOf(beatmap, file);
    std::string name = Shortened(beatmap.title, {" (", " [", " ~", " feat", " ft."}, 24);
    std::string singer = Shortened(beatmap.artist, {" (", " feat", " ft.", " vs", " & ", ", "}, 12);
    Json song{{"id", id},
              {"songName", name.empty() ? id : name},
              {"singer", singer.empty() ? "?" : singer},
              {"weekId", WEEK},
              {"bpm", BpmOf(beatmap)},
              {"maxPP", std::clamp(std::lrint(beatmap.difficulty * 10), 10l, 99l)},
              {"createdDate", Today()},
              {"myCharacterIcon", "icons/fox/Normal"},
              {"opCharacterIcon", "icons/badger/Normal"},
              {"isFreePlayOnly", true},
              {"unlock", true},
              {"hasOpponent", false}};
    song["id"] = id = FreeId(song, Json::parse(songs)["listSong"]);
    bool hasVoices = WriteMusic(beatmap, file.parent_path(), music / id);
    song["hasVocal"] = hasVoices;
    Write(assets / "songs/Level" / (id + ".json"), ChartOf(beatmap, hasVoices));
    Write(assets / "stage/maps" / (id + ".json"),
          "{ \"use\": \"maps/roofs/Guests\", \"MapData\": { \"noteDatas\": [\"Level/" + id + "\"] } }\n");
    Write(catalogue, WithSong(songs, song));
    return id;
}
