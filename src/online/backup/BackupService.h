#pragma once
#include "engine/Routine.h"
#include <string>

// Moves what the player has reached to the backend, under a code, and brings it back from there, on any device. At each moment
// all of it is here or there, or in both places. His id goes along: wherever he brings it back he has his places on the boards,
// and whoever plays on without it is somebody else, until he brings his own back.
namespace BackupService {
// The player's own code, which is a secret: whoever knows it has the backup.
std::string Code();

bool HasAnything(); // to move
// It has been moved and not been brought back. Until then there is no second backup: what a new game has so far would replace
// what lies there.
bool IsAway();

// True: it has arrived and is no longer here, or there was nothing. False: nothing has changed. Breaking it off is safe.
// Afterwards a scene has to be loaded, since the present one may show and store what it knew before.
RoutineOf<bool> Backup();

enum class Answer { RESTORED, NOT_FOUND, NO_CONNECTION };
// The backup stays where it is, and of what has been reached here meanwhile the better remains. Then, too, a scene has to be
// loaded.
RoutineOf<Answer> Restore(std::string code);

// Codes as people read and type them: in groups, in any case, with blanks or without.
std::string InGroups(const std::string& code);
std::string FromGroups(const std::string& typed); // empty: it is no code
} // namespace BackupService
