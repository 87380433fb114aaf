#pragma once
#include "engine/Routine.h"

// Posts those of the player's results that the present backend doesn't know yet, after each song and whenever the hub opens. This
// repeats posts that failed, and gives a newly joined backend everything. Players without a name post nothing.
namespace BoardPosts {
RoutineHandle Post(); // works in the background; if that is going on already, everything is looked through once more
}
