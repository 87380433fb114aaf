/*
 * Picks whole turns of the player, so that a part doesn't start or stop in the middle of one.
 */
#include "modes/charactertest/SongPart.h"
#include <algorithm>

SongPart SongPart::Choose(const std::vector<BoxBaseData>& chart, float seconds, float place) {
    std::vector<const BoxBaseData*> sung;
    for (const BoxBaseData& note : chart)
        if (note.mustHitSection) sung.push_back(&note);
    if (sung.empty()) return {};
    auto isNewTurn = [&](std::size_t i) { return i == sung.size() || i == 0 || sung[i]->turnIndex != sung[i - 1]->turnIndex; };
    // If the last note ends at 100, 30 seconds and a place of 0.5 give 35. The first turn that
    // starts there or later is taken, or else the last turn.
    float wanted = std::max(0.f, sung.back()->EndTime() - seconds) * place;
    std::size_t first = 0;
    for (std::size_t i = 0; i < sung.size() && sung[first]->start_time < wanted; i++)
        if (isNewTurn(i)) first = i;
    std::size_t end = first + 1;
    while (!isNewTurn(end) || (end < sung.size() && sung[end]->start_time < sung[first]->start_time + seconds)) end++;
    return {sung[first]->start_time, sung[end - 1]->start_time};
}
