/*
 * Turns the notes of a song into platforms and gives each a lane. Lay has the notes split into
 * platforms sorted by time, drops those that come too soon after the last one kept, then goes
 * through the rest in order. That order matters: each lane is chosen from the final lane of the
 * platform before, and the chance of a moving platform carries over from one to the next.
 */
#include "modes/tilehop/LevelGenerator.h"
#include "engine/Random.h"
#include "modes/tilehop/HopLevelConfig.h"
#include <algorithm>
#include <cmath>

using Config = HopLevelConfig;

float Platform::XAt(double at) const {
    if (!isMoving) return Config::LaneX(lane);
    return Config::movingRange * float(std::cos((at + phase) * Config::movingSpeed));
}

// Makes a platform for each note, and several for a long one.
static std::vector<Platform> Split(const std::vector<const BoxBaseData*>& notes) {
    constexpr float ROUNDING = 0.001f;
    std::vector<Platform> all;
    for (const BoxBaseData* note : notes) {
        // A length of three steps may divide to 2.9999, which would be cut to 2 without the
        // rounding. A short note gives 0 steps and still gets one platform, both first and last.
        int steps = int(note->length / Config::longNoteStep + ROUNDING);
        for (int i = 0; i < std::max(steps, 1); i++)
            all.push_back(
                {.note = note, .time = note->start_time + Config::longNoteStep * i, .isFirst = i == 0, .isLast = i >= steps - 1});
    }
    // Several notes at once stay in the chart's order.
    std::ranges::sort(all, {}, [](auto& platform) { return std::pair(platform.time, platform.note); });
    return all;
}

std::vector<Platform> LevelGenerator::Lay(const std::vector<const BoxBaseData*>& notes) {
    std::vector<Platform> road;
    for (Platform& next : Split(notes))
        if (road.empty() || next.time - road.back().time >= Config::minPlatformGap) road.push_back(next);
    for (std::size_t i = 0; i < road.size(); i++) {
        Platform& platform = road[i];
        platform.lane = i ? ChooseLane(road[i - 1], platform) : Config::LANES / 2;
        float before = i ? platform.time - road[i - 1].time : platform.time;
        // The last platform has nothing after it, so it counts as having just enough room to move.
        float after = i + 1 < road.size() ? road[i + 1].time - platform.time : Config::movingMinGap;
        platform.isMoving = platform.note->length < 2 * Config::longNoteStep && IsPlatformMoving(before, after);
        if (!platform.isMoving) continue;
        platform.phase = Random::Between(0, 6.3f);
        // The lane in which the ball will land, from where it has to reach the next platform.
        platform.lane = int(std::lround(platform.XAt(platform.time) / 2)) + Config::LANES / 2;
    }
    return road;
}

// The melody leads: to the right for higher notes, to the left for lower ones.
int LevelGenerator::ChooseLane(const Platform& before, const Platform& next) {
    int from = before.note->note_id, to = next.note->note_id;
    // Notes 1 and 2 count as equally high, so going between them keeps the lane.
    if (from == to || (std::min(from, to) == 1 && std::max(from, to) == 2)) return before.lane;
    float gap = next.time - before.time;
    int steps = gap >= Config::time_change_4_lane   ? 3 + Random::Below(2)
                : gap >= Config::time_change_3_lane ? 2 + Random::Below(2)
                : gap >= Config::time_change_2_lane ? 2
                                                    : 1;
    // At the edge the road cuts the jump short: three steps right from lane 3 end in lane 4.
    return std::clamp(before.lane + (to < from ? -steps : steps), 0, Config::LANES - 1);
}

bool LevelGenerator::IsPlatformMoving(float gapBefore, float gapAfter) {
    if (std::min(gapBefore, gapAfter) < Config::movingMinGap) return false;
    bool isMoving = Random::Below(100) <= movingChance;
    // Each refusal raises the chance for the next platform with enough room; a moving one sets it
    // back to a single step.
    movingChance = (isMoving ? 0 : movingChance) + Config::movingChanceStep;
    return isMoving;
}
