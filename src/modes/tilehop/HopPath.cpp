/*
 * Merges platform times and beats into one list of contacts in order of time, and computes the
 * ball's height as an arc between two neighbours. Lookups use binary search, so platforms must
 * come sorted by time.
 */
#include "modes/tilehop/HopPath.h"
#include "modes/tilehop/LevelGenerator.h"
#include "songs/chart/TempoMap.h"
#include <algorithm>

HopPath::HopPath(const std::vector<Platform>& platforms, const TempoMap& tempo, double end, float speed) : speed(speed) {
    constexpr double LONGEST_HOP = 1, SHORTEST_HOP = 0.25;
    for (double beat = 0; beat < end; beat += 60. / tempo.BpmByTime(beat)) beats.push_back(beat);
    contacts.push_back({0, false});
    auto bounceUntil = [this](double next) {
        if (next - contacts.back().time <= LONGEST_HOP) return;
        // Each added bounce becomes the new last contact. Between platforms at 2 and 4 with a beat
        // every 0.5 seconds, bounces come at 2.5, 3 and 3.5.
        for (double beat : beats)
            if (beat >= contacts.back().time + SHORTEST_HOP && beat <= next - SHORTEST_HOP) contacts.push_back({beat, false});
    };
    for (const Platform& platform : platforms) {
        bounceUntil(platform.time);
        contacts.push_back({platform.time, true});
    }
    bounceUntil(end);
}

std::size_t HopPath::NextContact(double time) const {
    return std::size_t(std::ranges::upper_bound(contacts, time, {}, &Contact::time) - contacts.begin());
}

double HopPath::LastContact(double time) const {
    std::size_t next = NextContact(time);
    return next ? contacts[next - 1].time : time;
}

float HopPath::HeightAt(double time, double since) const {
    constexpr float HIGHEST = 4, BOUNCE = 1.2f, PLATFORM = 0.35f;
    std::size_t next = NextContact(time);
    if (next == 0 || next == contacts.size()) return 0;
    Contact from = contacts[next - 1], to = contacts[next];
    // A ball that starts in the middle of a hop rises from the ground there.
    if (from.time < since) from = {since, false};
    float length = float(to.time - from.time), part = float(time - from.time) / length;
    float ground = PLATFORM * ((from.isPlatform ? 1 - part : 0) + (to.isPlatform ? part : 0));
    // At speed 15, a hop of 0.4 seconds peaks at 3, and one of 0.8 is capped at 4.
    float highest = from.isPlatform || to.isPlatform ? std::min(HIGHEST, length * speed / 2) : BOUNCE;
    return ground + highest * 4 * part * (1 - part);
}
