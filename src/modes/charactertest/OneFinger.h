#pragma once
#include "battle/touch/TouchReader.h"

class NextNoteBattle;

// A touch anywhere means the next note, and holds all notes that are held.
class OneFinger : public TouchReader {
public:
    explicit OneFinger(NextNoteBattle& battle);

    void Handle(const BattleTouch& touch) override;

protected:
    bool IsPressLine(Vec at) const override;
    bool AllowLaneSlide() const override { return false; }
    void FindNotes(Vec at, Wanted wanted) override;

private:
    NextNoteBattle& owner;
};
