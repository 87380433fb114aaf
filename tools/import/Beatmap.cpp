/*
 * Turns a beatmap's text into timing points and notes in four lanes. ReadBeatmap cuts the text
 * into lines and hands them to a Reader, which stores settings, timing points and objects as they
 * come. Lengths and lanes wait for Finish, since they depend on values from the whole text, such
 * as the mode, the tempos and the largest x. Finish sorts the objects by time, finds a key for
 * each, and lets Lanes turn keys into lanes. The tempo is checked before that, as sliders without
 * an earlier tempo use BeatLength.
 */
#include "import/Beatmap.h"
#include "engine/data/Number.h"
#include "engine/data/Trim.h"
#include <algorithm>
#include <array>
#include <cmath>
#include <optional>
#include <random>
#include <set>
#include <tuple>

namespace {
using Text = std::string_view;

constexpr Text FIRST_LINE = "osu file format v";
constexpr double LONGEST = 24 * 3600e3; // ms; later times can't be meant seriously
constexpr int DRUMS = 1, KEYS = 3;      // game modes; in other modes notes can be anywhere on the field
constexpr double WIDTH = 512;           // width of the field on which notes lie
constexpr int MOST_KEYS = 18;

std::vector<Text> Split(Text text, char at) {
    std::vector<Text> parts;
    // The part behind the last `at` counts even if it is empty, so there is at least one part:
    // "a," gives "a" and "".
    for (std::size_t end = 0; end != text.npos; text.remove_prefix(end == text.npos ? 0 : end + 1)) {
        end = text.find(at);
        parts.push_back(Trimmed(text.substr(0, end)));
    }
    return parts;
}
std::string Lower(Text text) {
    std::string low(text);
    std::ranges::transform(low, low.begin(), [](unsigned char c) { return char(std::tolower(c)); });
    return low;
}
double Number(Text text) { // 0 if the text is no number, or an absurd one
    double number = ParseNumber<double>(text).value_or(0);
    return std::isfinite(number) && std::abs(number) <= LONGEST ? number : 0;
}
// Number's limit of 86,400,000 fits into an int, so the cast can't overflow; it cuts off
// fractions.
int Whole(Text text) { return int(Number(text)); }

// Gives notes their lanes, in order of time. No lane gets a note while another is held there.
class Lanes {
public:
    // Takes a lane from `first` to `last`, rather not the last one taken; if all are held, the nearest beside them. None: all
    // lanes are held.
    std::optional<int> Take(int first, int last, double time, double length) {
        std::optional<int> taken;
        std::tuple<int, bool, unsigned long> best;
        for (int lane = 0; lane < int(heldUntil.size()); lane++) {
            // The lowest rank wins: the distance from the range comes first, then whether the lane
            // was the latest, then chance. For lanes 0 to 1 after a note in lane 0, lane 1 starts
            // with (0, false), lane 0 with (0, true) and lane 2 with (1, false), so lane 1 is
            // taken if it is free.
            std::tuple rank(std::max({first - lane, lane - last, 0}), lane == latest, random());
            // Needs notes in order of time. A lane is free only after its last note's end, so two
            // notes at the same time can't share one.
            if (heldUntil[lane] < time && (!taken || rank < best)) best = rank, taken = lane;
        }
        if (taken) heldUntil[*taken] = time + length, latest = *taken;
        return taken;
    }

private:
    std::array<double, 4> heldUntil{-1, -1, -1, -1};
    int latest = -1;
    std::minstd_rand random; // seeded the same way each time
};

class Reader {
public:
    explicit Reader(Beatmap& beatmap) : map(beatmap) {}

    void Read(Text line) {
        if (line.starts_with("["))
            section = Lower(line);
        else if (section == "[general]" || section == "[metadata]" || section == "[difficulty]")
            ReadValue(line);
        else if (section == "[timingpoints]")
            ReadTimingPoint(Split(line, ','));
        else if (section == "[hitobjects]")
            ReadObject(Split(line, ','));
    }
    void Finish() {
        std::ranges::sort(objects, {}, [](auto& object) { return std::pair(object.time, object.x); });
        // With four keys, each stands for its own lane even if others are unused. Otherwise only
        // the keys that occur count, and they are spread over all lanes.
        bool isMeantForFour = mode != DRUMS && (mode != KEYS || keys == 4);
        std::set<int> used;
        if (isMeantForFour) used = {0, 1, 2, 3};
        for (Object& object : objects) used.insert(KeyOf(object));
        int count = int(used.size());
        Lanes lanes;
        for (Object& object : objects) {
            int key = int(std::distance(used.begin(), used.find(KeyOf(object))));
            double length = LengthOf(object);
            // Of 7 used keys, key 3 gets lanes 12 / 7 = 1 to 15 / 7 = 2; of 4, each gets a single
            // lane. The note is left out if all lanes are held.
            if (auto lane = lanes.Take(key * 4 / count, (key * 4 + 3) / count, object.time, length))
                map.notes.push_back({object.time, length, *lane, object.sound});
        }
        std::ranges::sort(map.notes, {}, [](auto& note) { return std::pair(note.time, note.lane); });
    }

private:
    enum Kind : int { CIRCLE = 1, SLIDER = 2, SPINNER = 8, HOLD = 128 }; // bits
    enum Sound : int { WHISTLE = 2, CLAP = 8 };                          // bits
    struct Object {
        double x = 0, y = 0, time = 0, end = 0, way = 0;
        int kind = 0, sound = 0;
    };

    void ReadValue(Text line) {
        std::size_t colon = line.find(':');
        if (colon == line.npos) return;
        std::string key = Lower(Trimmed(line.substr(0, colon)));
        Text value = Trimmed(line.substr(colon + 1));
        if (key == "audiofilename") map.audioFile = value;
        if (key == "title") map.title = value;
        if (key == "artist") map.artist = value;
        if (key == "mode") mode = Whole(value);
        if (key == "circlesize") keys = std::clamp(Whole(value), 1, MOST_KEYS);
        if (key == "overalldifficulty") map.difficulty = Number(value);
        if (key == "slidermultiplier" && Number(value) > 0) sliderMultiplier = Number(value);
    }
    void ReadTimingPoint(const std::vector<Text>& fields) {
        if (fields.size() < 2) return;
        double beat = Number(fields[1]);
        bool setsTempo = fields.size() > 6 ? fields[6] == "1" || Lower(fields[6]) == "true" : beat > 0;
        if (map.timing.empty() && fields.size() > 4) {
            map.soundSet = Whole(fields[3]);
            map.soundIndex = Whole(fields[4]);
        }
        // A point without a positive beat length is kept as a change of speed, whatever its field
        // says, so LengthOf finds only tempos above 0.
        map.timing.push_back({Number(fields[0]), beat, setsTempo && beat > 0});
    }
    void ReadObject(const std::vector<Text>& fields) {
        if (fields.size() < 5) return;
        Object object{.x = Number(fields[0]), .y = Number(fields[1]), .time = Number(fields[2])};
        int type = Whole(fields[3]);
        // Other bits are ignored: a type of 5 is 1 + 4 and makes a CIRCLE. If several kinds are
        // set, the first in this list counts.
        for (int kind : {CIRCLE, SLIDER, SPINNER, HOLD})
            if (!object.kind && (type & kind)) object.kind = kind;
        if (!object.kind || object.time < 0) return;
        object.sound = Whole(fields[4]);
        if (fields.size() > 5) object.end = Number(fields[5].substr(0, fields[5].find(':')));
        if (object.kind == SLIDER && fields.size() > 7) object.way = Number(fields[7]) * Whole(fields[6]);
        maxX = std::max(maxX, object.x);
        objects.push_back(object);
    }

    // Null: no timing point of this kind has come yet.
    const Beatmap::TimingPoint* LastPoint(double time, bool setsTempo) const {
        const Beatmap::TimingPoint* last = nullptr;
        for (auto& point : map.timing)
            if (point.time <= time && point.setsTempo == setsTempo) last = &point;
        return last;
    }
    double LengthOf(const Object& object) const {
        if (object.kind == CIRCLE) return 0;
        if (object.kind != SLIDER) return std::max(object.end - object.time, 0.);
        auto *tempo = LastPoint(object.time, true), *speed = LastPoint(object.time, false);
        double beat = tempo ? tempo->beatLength : map.BeatLength();
        bool isOver = tempo && speed && tempo->time > speed->time; // each tempo starts with the normal speed
        double velocity = speed && speed->beatLength < 0 && !isOver ? std::clamp(-100 / speed->beatLength, 0.1, 10.) : 1;
        // With a way of 300, a multiplier of 1, a beat of 500 ms and a speed of -50, the velocity
        // is 2 and the slider takes 300 / 200 * 500 = 750 ms.
        return std::min(std::trunc(std::abs(object.way / (sliderMultiplier * 100 * velocity) * beat)), LONGEST);
    }
    int KeyOf(const Object& object) const {
        if (mode == KEYS) return std::clamp(int(object.x * keys / WIDTH), 0, keys - 1);
        if (mode == DRUMS) return object.sound & (WHISTLE | CLAP) ? 1 : 0; // the rim or the skin of the drum
        // Squares with sides of a sixteenth of the largest x share a key along diagonals. If that
        // x is 512, a note at (100, 200) is in column 3 and row 6, and 9 & 3 gives key 1.
        double unit = std::max(maxX, 1.) / 16;
        return int(std::abs(std::floor(object.x / unit) + std::floor(object.y / unit))) & 3;
    }

    Beatmap& map;
    std::string section;
    std::vector<Object> objects;
    int mode = 0, keys = 1;
    double sliderMultiplier = 1, maxX = 0;
};
} // namespace

double Beatmap::BeatLength() const {
    constexpr double SHORTEST = 60, LONGEST_BEAT = 10'000; // ms; other tempos only serve effects on the screen
    auto first = std::ranges::find_if(timing, [](const TimingPoint& point) {
        return point.setsTempo && point.beatLength >= SHORTEST && point.beatLength <= LONGEST_BEAT;
    });
    // 0 makes ReadBeatmap fail, so a beatmap that passes has a first tempo of 6 to 1000 beats per
    // minute.
    return first == timing.end() ? 0 : first->beatLength;
}

Result ReadBeatmap(Text text, Beatmap& beatmap) {
    beatmap = {};
    if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3); // the byte order mark of Unicode texts
    std::vector<Text> lines = Split(Trimmed(text), '\n');
    if (!Lower(lines[0]).starts_with(FIRST_LINE))
        return Result::Failed("it is no beatmap; expected a first line like \"" + std::string(FIRST_LINE) + "14\"");
    Reader reader(beatmap);
    for (Text line : lines) reader.Read(line);
    if (beatmap.BeatLength() <= 0) return Result::Failed("it has no tempo; expected one in [TimingPoints]");
    reader.Finish();
    return beatmap.notes.empty() ? Result::Failed("it has no notes; expected some in [HitObjects]") : Result();
}
