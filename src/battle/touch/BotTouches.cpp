#include "battle/touch/BotTouches.h"
#include "battle/Battle.h"
#include "battle/MusicController.h"
#include <algorithm>

void BotTouches::Read(const Battle& battle, double until, std::vector<BattleTouch>& touches) {
    constexpr double TAP = 0.04;         // seconds for which a finger stays down after a note
    double from = battle.clock.songTime; // touches up to this time were read
    const BoxBaseData* chart = battle.musicController->levelData.boxes.data();
    for (const BoxBase* note : battle.notes.live) {
        if (note->isOpponent || !note->isMustTouch) continue;
        double start = note->boxBaseData->start_time + battle.clock.delay + secondsLate,
               end = start + note->boxBaseData->length + TAP;
        int finger = int(note->boxBaseData - chart) % FINGERS; // the next note gets another finger
        Vec at = battle.touchReader->PlaceOn(note->side, note->lane);
        if (start > from && start <= until && !note->isTouched) touches.push_back({start, finger, BattleTouch::BEGAN, at});
        if (end > from && end <= until) touches.push_back({end, finger, BattleTouch::ENDED, at});
    }
    std::ranges::sort(touches, {}, &BattleTouch::time);
}
