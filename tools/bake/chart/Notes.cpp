#include "bake/chart/Notes.h"
#include <algorithm>
#include <array>
#include <cmath>
#include <limits>
#include <map>
#include <ranges>
#include <tuple>

namespace chart {

namespace {
constexpr double HOLD = 0.7;     // seconds from which on a sung note is held
constexpr double RELEASE = 0.15; // seconds that a thumb has from the end of a hold to the next note
constexpr double BREATH = 0.6;   // seconds of silence between phrases
constexpr double OVERLAP = 0.27; // seconds in which two notes on a lane cover each other
constexpr double HOP = 0.2;      // seconds that a thumb needs from one note to the next
constexpr double ROOM = 0.23;    // seconds before and after both thumbs strike at once

// The notes of one singer, on their way into a chart.
class Line {
public:
    Line(std::vector<Note> notes, int beatsPerBar) : notes(std::move(notes)), beatsPerBar(beatsPerBar) {}

    std::vector<Note> Make(const Difficulty& difficulty) {
        for (std::size_t i = 1; i < notes.size(); i++) notes[i].phrase = notes[i - 1].phrase + (Pause(i) > BREATH);
        Thin(difficulty);
        ChooseLanes();
        Hold();
        AddAccents(difficulty.accents);
        return std::move(notes);
    }

private:
    std::vector<Note> notes;
    const int beatsPerBar;

    // Seconds of silence before a note, or after the last one.
    double Pause(std::size_t i) const {
        return i == 0 || i == notes.size() ? 99 : notes[i].time - notes[i - 1].time - notes[i - 1].length;
    }
    Strength StrengthOf(const Note& note) const {
        auto isWhole = [](double x) { return std::abs(x - std::round(x)) < 0.01; };
        double bar = note.beat / beatsPerBar;
        if (!isWhole(note.beat)) return isWhole(note.beat * 2) ? HALF_BEAT : BETWEEN;
        return isWhole(bar) ? BAR : isWhole(bar * 2) ? HALF_BAR : BEAT;
    }

    void Thin(const Difficulty& difficulty) {
        std::vector<std::pair<double, std::size_t>> byWeight; // the weightiest first
        for (std::size_t i = 0; i < notes.size(); i++) {
            double weight = StrengthOf(notes[i]);
            if (notes[i].length >= HOLD) weight += 4;
            if (Pause(i) > BREATH) weight += 1;
            if (Pause(i + 1) > BREATH) weight += 1.5;
            if (weight >= int(difficulty.weakest)) byWeight.push_back({-weight, i});
        }
        std::ranges::sort(byWeight);
        std::vector<bool> stays(notes.size());
        for (auto [weight, i] : byWeight) {
            bool hasRoom = true;
            auto isNear = [&, i = i](std::size_t k) { return std::abs(notes[k].time - notes[i].time) < difficulty.gap; };
            for (std::size_t k = i; k-- > 0 && isNear(k);) hasRoom &= !stays[k];
            for (std::size_t k = i + 1; k < notes.size() && isNear(k); k++) hasRoom &= !stays[k];
            stays[i] = hasRoom;
        }
        std::size_t i = 0;
        std::erase_if(notes, [&](const Note&) { return !stays[i++]; });
    }

    // What it costs to play a note on this lane when the one before was on that.
    static double CostOfMove(const Note& before, int from, const Note& note, int to) {
        if (note.phrase != before.phrase) return 0; // so that what is sung again is also played again
        int interval = note.pitch - before.pitch, size = std::abs(interval), move = to - from;
        int wanted = (size == 0 ? 0 : size <= 4 ? 1 : size <= 9 ? 2 : 3) * (interval < 0 ? -1 : 1);
        double cost = std::abs(move - wanted), time = note.time - before.time;
        if (interval != 0 && move * interval <= 0) cost += 2;
        if (move == 0 && time < OVERLAP) cost += 10;
        if (from / 2 == to / 2 && time < HOP) cost += 100;
        return cost;
    }

    // Where a note lies between the lowest and the highest of some notes, as a lane.
    template <class Notes> static double PlaceIn(Notes among, const Note& note) {
        auto [low, high] = std::ranges::minmax(among | std::views::transform(&Note::pitch));
        return low == high ? 1.5 : 3.0 * (note.pitch - low) / (high - low);
    }

    // Takes the cheapest way through all notes. Each phrase spreads over the lanes, and a higher one lies further to the right.
    void ChooseLanes() {
        struct Way {
            double cost;
            int before; // the lane of the note before
        };
        std::vector<std::array<Way, 4>> ways(notes.size());
        for (std::size_t i = 0; i < notes.size(); i++) {
            auto phrase = std::ranges::equal_range(notes, notes[i].phrase, {}, &Note::phrase);
            double place = (PlaceIn(phrase, notes[i]) + PlaceIn(std::views::all(notes), notes[i])) / 2;
            for (int lane = 0; lane < 4; lane++) {
                Way best{i == 0 ? 0 : std::numeric_limits<double>::max(), 0};
                for (int from = 0; i > 0 && from < 4; from++)
                    if (double cost = ways[i - 1][std::size_t(from)].cost + CostOfMove(notes[i - 1], from, notes[i], lane);
                        cost < best.cost)
                        best = {cost, from};
                ways[i][std::size_t(lane)] = {best.cost + 0.5 * std::abs(lane - place), best.before};
            }
        }
        if (notes.empty()) return;
        int lane = int(std::ranges::min_element(ways.back(), {}, &Way::cost) - ways.back().begin());
        for (std::size_t i = notes.size(); i-- > 0; lane = ways[i][std::size_t(lane)].before) notes[i].lane = lane;
    }

    void Hold() {
        for (std::size_t i = 0; i < notes.size(); i++) {
            double room = i + 1 < notes.size() ? notes[i + 1].time - notes[i].time - RELEASE : notes[i].length;
            notes[i].length = notes[i].length < HOLD ? 0 : std::min(notes[i].length, room);
        }
    }

    void AddAccents(Strength from) {
        std::vector<Note> all;
        for (std::size_t i = 0; i < notes.size(); i++) {
            const Note& note = notes[i];
            all.push_back(note);
            bool hasRoom = Pause(i) >= ROOM && (i + 1 == notes.size() || notes[i + 1].time - note.time >= ROOM);
            if (!hasRoom || StrengthOf(note) < from) continue;
            Note other = note;
            other.length = 0; // while one thumb holds, the other only strikes
            other.lane = 3 - note.lane;
            for (std::size_t k : {i - 1, i + 1})
                if (k < notes.size() && notes[k].lane == other.lane && std::abs(notes[k].time - note.time) < OVERLAP)
                    other.lane = (note.lane + 2) % 4; // the same thumb's other lane
            all.push_back(other);
        }
        notes = std::move(all);
    }
};
} // namespace

std::vector<Note> MakeNotes(const SungSong& song, const Difficulty& difficulty) {
    std::map<std::string, std::vector<Note>> singers;
    for (auto& n : song.notes) singers[n.singer].push_back({n.time, n.length, n.beat, n.pitch, n.singer == "fox"});
    std::vector<Note> all;
    for (auto& [name, notes] : singers) {
        std::vector<Note> made = Line(std::move(notes), song.beatsPerBar).Make(difficulty);
        all.insert(all.end(), made.begin(), made.end());
    }
    std::ranges::sort(all, {}, [](const Note& n) { return std::tuple(n.time, n.isPlayers, n.lane); });
    return all;
}

} // namespace chart
