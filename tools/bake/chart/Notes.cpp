#include "bake/chart/Notes.h"
#include <algorithm>
#include <array>
#include <cmath>
#include <limits>
#include <map>
#include <ranges>
#include <tuple>
#include <utility>

namespace chart {

using namespace score;

namespace {
constexpr double HOLD = 0.7;     // seconds; longer notes are held in the chart, too
constexpr double RELEASE = 0.15; // seconds that a thumb needs between the end of a held note and the next note
constexpr double BREATH = 0.6;   // seconds of silence that separate two phrases
constexpr double OVERLAP = 0.27; // seconds; closer notes on a lane would overlap on the screen
constexpr double HOP = 0.2;      // seconds that a thumb needs between two notes
constexpr double QUICK = 0.3;    // seconds between notes that count as a fast run
constexpr double ROOM = 0.25;    // seconds that have to be free around a note that both thumbs strike

// The sung notes of one singer, which become a part of a chart.
class Line {
public:
    Line(std::vector<Note> notes, int beatsPerBar) : notes(std::move(notes)), beatsPerBar(beatsPerBar) {}

    std::vector<Note> Make(const Difficulty& difficulty, double ease) {
        for (std::size_t i = 1; i < notes.size(); i++) notes[i].phrase = notes[i - 1].phrase + (Pause(i) > BREATH);
        Thin(difficulty.weakest, difficulty.gap * ease);
        ChooseLanes();
        Hold();
        AddAccents(difficulty.accents);
        return std::move(notes);
    }

private:
    std::vector<Note> notes;
    const int beatsPerBar;

    // Seconds of silence before this note; i = notes.size(): after the last one.
    double Pause(std::size_t i) const {
        return i == 0 || i == notes.size() ? 99 : notes[i].time - notes[i - 1].time - notes[i - 1].length;
    }

    // Seconds from the last note's beginning to this one's.
    double Distance(std::size_t i) const { return i == 0 || i == notes.size() ? 99 : notes[i].time - notes[i - 1].time; }

    void Thin(Strength weakest, double gap) {
        std::vector<std::pair<double, std::size_t>> byWeight; // the most important notes first
        for (std::size_t i = 0; i < notes.size(); i++) {
            double weight = StrengthAt(notes[i].beat, beatsPerBar);
            if (notes[i].length >= HOLD) weight += 4;
            if (Pause(i) > BREATH) weight += 1;
            if (Pause(i + 1) > BREATH) weight += 1.5;
            if (weight >= int(weakest)) byWeight.push_back({-weight, i});
        }
        std::ranges::sort(byWeight);
        std::vector<bool> stays(notes.size());
        for (auto [weight, i] : byWeight) {
            bool hasRoom = true;
            auto isNear = [&, i = i](std::size_t k) { return std::abs(notes[k].time - notes[i].time) < gap; };
            for (std::size_t k = i; k-- > 0 && isNear(k);) hasRoom &= !stays[k];
            for (std::size_t k = i + 1; k < notes.size() && isNear(k); k++) hasRoom &= !stays[k];
            stays[i] = hasRoom;
        }
        std::size_t i = 0;
        std::erase_if(notes, [&](const Note&) { return !stays[i++]; });
    }

    // How awkward three notes in a row are on these lanes. At the start of a song, the earlier ones are the same.
    static double CostOfMove(const Note& first, int start, const Note& before, int from, const Note& note, int to) {
        if (note.phrase != before.phrase) return 0; // a repeated phrase should get the same lanes again
        int interval = note.pitch - before.pitch, size = std::abs(interval), move = to - from;
        int wanted = (size == 0 ? 0 : size <= 4 ? 1 : size <= 9 ? 2 : 3) * (interval < 0 ? -1 : 1);
        double cost = std::abs(move - wanted), time = note.time - before.time;
        if (interval != 0 && move * interval <= 0) cost += 2;
        if (time < QUICK) { // in a fast run, comfort counts more than the melody
            cost *= 0.4;
            if (from + to == 3 && std::abs(move) == 1) cost += 1; // from thumb to thumb on the inner lanes
            if (start == to && from != to && note.time - first.time < 2 * QUICK) cost += 2;
        }
        if (start == to && note.time - first.time < OVERLAP) cost += 10;
        if (move == 0 && time < OVERLAP) cost += 10;
        if (from / 2 == to / 2 && time < HOP) cost += 100;
        return cost;
    }

    // The lane that fits a note's pitch between the lowest and highest of these notes.
    template <class Notes> static double PlaceIn(Notes among, const Note& note) {
        auto [low, high] = std::ranges::minmax(among | std::views::transform(&Note::pitch));
        return low == high ? 1.5 : 3.0 * (note.pitch - low) / (high - low);
    }

    // Finds the lanes with the lowest cost. Each phrase is spread over all of them, higher notes to the right.
    void ChooseLanes() {
        if (notes.empty()) return;

        struct Way {
            double cost;
            int before; // lane of the note two places before
        };

        using Ways = std::array<std::array<Way, 4>, 4>; // indexed by the lanes of the last note and this one
        std::vector<Ways> ways(notes.size());
        for (std::size_t i = 0; i < notes.size(); i++) {
            auto phrase = std::ranges::equal_range(notes, notes[i].phrase, {}, &Note::phrase);
            double place = (PlaceIn(phrase, notes[i]) + PlaceIn(std::views::all(notes), notes[i])) / 2;
            const Note &before = notes[i - std::min<std::size_t>(i, 1)], &first = notes[i - std::min<std::size_t>(i, 2)];
            for (int from = 0; from < 4; from++)
                for (int lane = 0; lane < 4; lane++) {
                    Way best{i == 0 ? 0 : std::numeric_limits<double>::max(), 0};
                    for (int start = 0; i > 0 && start < 4; start++)
                        if (double cost = ways[i - 1][start][from].cost + CostOfMove(first, start, before, from, notes[i], lane);
                            cost < best.cost)
                            best = {cost, start};
                    ways[i][from][lane] = {best.cost + 0.5 * std::abs(lane - place), best.before};
                }
        }
        int from = 0, lane = 0;
        auto costOf = [&](int a, int b) { return ways.back()[a][b].cost; };
        for (int a = 0; a < 4; a++)
            for (int b = 0; b < 4; b++)
                if (costOf(a, b) < costOf(from, lane)) from = a, lane = b;
        for (std::size_t i = notes.size(); i-- > 0;) {
            notes[i].lane = lane;
            lane = std::exchange(from, ways[i][from][lane].before);
        }
    }

    void Hold() {
        for (std::size_t i = 0; i < notes.size(); i++) {
            double room = i + 1 < notes.size() ? notes[i + 1].time - notes[i].time - RELEASE : notes[i].length;
            notes[i].length = notes[i].length < HOLD ? 0 : std::min(notes[i].length, room);
        }
    }

    // Pairs of lanes that both thumbs can strike at once, sorted from left to right.
    static constexpr std::pair<int, int> BOTH[] = {{0, 2}, {1, 2}, {0, 3}, {1, 3}};

    // Index of the pair nearest to `wanted` whose lanes are free around this note; -1: there is none.
    int FindBoth(const Note& note, int wanted) const {
        int best = -1;
        for (int i = 0; i < int(std::size(BOTH)); i++) {
            auto covers = [&](const Note& other) {
                return &other != &note && std::abs(other.time - note.time) < OVERLAP &&
                       (other.lane == BOTH[i].first || other.lane == BOTH[i].second);
            };
            bool isNearer = best < 0 || std::abs(i - wanted) < std::abs(best - wanted);
            if (isNearer && std::ranges::none_of(notes, covers)) best = i;
        }
        return best;
    }

    // Lets both thumbs strike where there is room. These pairs of lanes follow the melody, too: to the right when it rises, the
    // same when a note is repeated.
    void AddAccents(Strength from) {
        std::vector<Note> all;
        const Note* before = nullptr; // the last note that both thumbs strike; at: its index in BOTH
        int at = 0;
        for (std::size_t i = 0; i < notes.size(); i++) {
            Note& note = notes[i];
            all.push_back(note);
            bool hasRoom = std::min(Distance(i), Distance(i + 1)) >= ROOM && Pause(i) >= HOP;
            if (!hasRoom || StrengthAt(note.beat, beatsPerBar) < from) continue;
            int wanted = int(std::lround(PlaceIn(std::ranges::equal_range(notes, note.phrase, {}, &Note::phrase), note)));
            if (before && before->phrase == note.phrase) {
                if (note.pitch > before->pitch) wanted = std::max(wanted, at + 1);
                if (note.pitch == before->pitch) wanted = at;
                if (note.pitch < before->pitch) wanted = std::min(wanted, at - 1);
            }
            int found = FindBoth(note, wanted);
            if (found < 0) continue;
            before = &note;
            at = found;
            auto [lane, others] = note.lane < 2 ? BOTH[at] : std::pair(BOTH[at].second, BOTH[at].first);
            all.back().lane = note.lane = lane;
            all.push_back(note);
            all.back().lane = others;
            all.back().length = 0; // only one thumb holds the note
        }
        notes = std::move(all);
    }
};
} // namespace

static Note Sung(const SungNote& n) { return {n.time, n.length, n.beat, n.pitch, n.singer == "fox"}; }

std::vector<Note> ListNotes(const SungSong& song) {
    std::vector<Note> all;
    for (auto& n : song.notes) all.push_back(Sung(n));
    return all;
}

std::vector<Note> MakeMelody(const SungSong& song) {
    constexpr double TOGETHER = 0.1; // seconds; notes closer together are meant to begin at the same time
    std::vector<Note> all = ListNotes(song), melody;
    for (const Note& note : all) {
        auto leads = [&](const Note& other) {
            return other.isPlayers && note.time > other.time - TOGETHER && note.time < other.time + other.length - TOGETHER / 2;
        };
        if (!note.isPlayers && std::ranges::any_of(all, leads)) continue;
        if (!melody.empty()) melody.back().length = std::min(melody.back().length, note.time - melody.back().time);
        melody.push_back(note);
        melody.back().isPlayers = true;
    }
    return melody;
}

std::vector<Note> MakeNotes(const SungSong& song, const Difficulty& difficulty) {
    std::map<std::string, std::vector<Note>> singers;
    for (auto& n : song.notes) singers[n.singer].push_back(Sung(n));
    std::vector<Note> all;
    for (auto& [name, notes] : singers) {
        std::vector<Note> made = Line(std::move(notes), song.beatsPerBar).Make(difficulty, song.ease);
        all.insert(all.end(), made.begin(), made.end());
    }
    std::ranges::sort(all, {}, [](const Note& n) { return std::tuple(n.time, n.isPlayers, n.lane); });
    return all;
}

} // namespace chart
