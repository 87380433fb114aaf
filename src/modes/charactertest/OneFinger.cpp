#include "modes/charactertest/OneFinger.h"
#include "modes/charactertest/NextNoteBattle.h"

OneFinger::OneFinger(NextNoteBattle& battle) : TouchReader(battle), game(battle) {}

void OneFinger::Handle(const BattleTouch& touch) {
    const BoxBase* next = touch.phase == BattleTouch::BEGAN ? game.NextNote() : nullptr;
    TouchReader::Handle(touch);
    if (next) game.Follow(*next);
}
bool OneFinger::IsPressLine(Vec at) const { return game.isTempoFree || TouchReader::IsPressLine(at); }

void OneFinger::FindNotes(Vec, Wanted wanted) {
    reached.clear();
    if (wanted != UNTOUCHED) {
        for (BoxBase* note : game.notes.live)
            if (!note->isOpponent && IsWanted(*note, wanted)) reached.push_back(note);
    } else if (BoxBase* next = game.NextNote()) {
        if (game.isTempoFree) next->ahead = 0; // it is in time, whenever that is
        reached.push_back(next);
    }
}
