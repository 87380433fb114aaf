#pragma once

// Posts whatever the player has reached and the present backend doesn't know as yet: after each song, and whenever the hub opens.
// So nothing is lost that failed to arrive, and who joins another backend takes all along. Players without a name stay at home.
namespace BoardPosts {
void Post(); // in the background; does nothing while it is at it
}
