#pragma once
#include "engine/Routine.h"

// Posts whatever the player has reached and the present backend doesn't know as yet: after each song, and whenever the hub opens.
// So nothing is lost that failed to arrive, and who joins another backend takes all along. Players without a name stay at home.
namespace BoardPosts {
RoutineHandle Post(); // in the background; while it is at it, that goes on
}
