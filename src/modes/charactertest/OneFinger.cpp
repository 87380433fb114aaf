#include "modes/charactertest/OneFinger.h"
#include "battle/touch/OnTapSprite.h"
#include "modes/charactertest/NextNoteBattle.h"
#include <algorithm>

OneFinger::OneFinger(NextNoteBattle& battle) : TouchReader(battle), owner(battle) {}

void OneFinger::Handle(const BattleTouch& touch) {
    bool isMeant = touch.phase == BattleTouch::BEGAN && !OnTapSprite::KeepsFromNotes(battle, touch.at, true);
    const BoxBase* next = isMeant ? owner.NextNote() : nullptr;
    TouchReader::Handle(touch);
    if (next) owner.GoOnTo(*next);
}

bool OneFinger::IsPressLine(Vec at) const { return owner.isTempoFree || TouchReader::IsPressLine(at); }

void OneFinger::FindNotes(Vec, Wanted wanted) {
    reached.clear();
    if (wanted != UNTOUCHED) {
        for (BoxBase* note : battle.notes.live)
            if (!note->isOpponent && IsWanted(*note, wanted)) reached.push_back(note);
    } else if (BoxBase* next = owner.NextNote()) {
        constexpr float STILL_COOL = 0.8f; // units: an early touch is judged as if the note were this close
        float latest = owner.isTempoFree ? 0 : STILL_COOL * battle.clock.TouchAreaScale();
        next->ahead = std::min(next->ahead, latest); // an early touch brings the note closer, and is never judged as bad
        reached.push_back(next);
    }
}
