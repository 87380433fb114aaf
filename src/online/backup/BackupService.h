#pragma once
#include "engine/Routine.h"
#include <string>

// Moves the player's progress to the backend, under a code, and brings it back on any device. At every moment the whole progress
// is on the device, on the backend, or on both.
//
// The player's id moves along, so that they keep their places on the boards wherever they restore the backup. Players who go on
// without restoring it get a new id. Its places on the boards are given up when they restore the backup after all.
namespace BackupService {
std::string Code(); // the code of the player's own backup; a secret, since it is all that restoring needs

bool HasAnything(); // there is progress to move
bool IsMovedAway(); // the progress was moved and hasn't been brought back; until then, Backup() does nothing

// Moves the progress to the backend. True: it has arrived and is no longer on this device, or there was none. False: nothing has
// changed. Cancelling is safe. Load a scene afterwards, since the present one may show and store what it knew before.
RoutineOf<bool> Backup();

enum class Answer { RESTORED, NOT_FOUND, NO_CONNECTION };
// Brings progress back. The backup also stays on the backend, and scores that are better on this device stay. Load a scene
// afterwards, since the present one may show and store what it knew before.
RoutineOf<Answer> Restore(std::string code);

// ---- codes as people read and type them
std::string InGroups(const std::string& code);
std::string FromGroups(const std::string& typed); // in any case, with blanks or without; empty: the text is no code
} // namespace BackupService
