#pragma once

class GameController;
struct BoxBaseData;

bool IsToBeHit(const GameController& battle, const BoxBaseData& note); // the player has to hit this note

// A song, or the chosen part of it, may have no notes for the player's singer. The player is told so, and returns to the menu.
void LeaveWithoutNotes(GameController& battle);
