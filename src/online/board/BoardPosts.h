#pragma once
#include "engine/Routine.h"

// Posts the player's results that the present backend doesn't know yet, after each song and whenever the hub opens. So posts that
// failed are repeated, and a newly joined backend gets everything. Players without a name post nothing.
namespace BoardPosts {
RoutineHandle Post(); // in the background; a call during a round adds another round
}
