#pragma once
#include "engine/Routine.h"
#include <string>

// Moves the player's progress to the backend, under a code, and brings it back on any device. At every moment all of it is on the
// device, on the backend, or on both. The player's id goes along, so that they keep their places on the boards wherever they
// restore the backup. Anyone who plays on without restoring it gets a new id, which is dropped from the boards once they do.
namespace BackupService {
// The player's own code, which is a secret: whoever knows it has the backup.
std::string Code();

bool HasAnything(); // there is progress to move
// The progress was moved, and hasn't been brought back. Until then there is no second backup, since it would replace the first
// one.
bool IsAway();

// True: the progress has arrived and is no longer on this device, or there was none. False: nothing has changed. Cancelling is
// safe. Load a scene afterwards, since the present one may show and store what it knew before.
RoutineOf<bool> Backup();

enum class Answer { RESTORED, NOT_FOUND, NO_CONNECTION };
// The backup stays on the backend. Whatever is better on this device stays. Load a scene afterwards, as after Backup().
RoutineOf<Answer> Restore(std::string code);

// Codes as people read and type them: in groups, in any case, with blanks or without.
std::string InGroups(const std::string& code);
std::string FromGroups(const std::string& typed); // empty: the text is no code
} // namespace BackupService
