#pragma once

class GameController;
struct BoxBaseData;

bool IsToBeHit(const GameController& battle, const BoxBaseData& note); // by the player

// A song, or the part that is chosen, can be without notes for one of its singers. Whoever plays him would watch, and win: he is
// told so, and gets back to the menu.
void LeaveWithoutNotes(GameController& battle);
