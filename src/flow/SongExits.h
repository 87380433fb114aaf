#pragma once
#include "engine/Routine.h"
#include <functional>

class SceneController;
struct SongRef;

// Ways to leave a song, for the battle and for the result after it. If there is no next song, they lead to the menu from which
// the last one was chosen. Callers take one way only.
namespace SongExits {
// Opens a song in the same way as the last one. The battle loads in the background, and waits until `beforehand` has ended.
void OpenAgain(SceneController& from, const SongRef& song, std::function<Routine()> beforehand = {});
void OpenNext(SceneController& from); // opens the next song of the series
// Opens a song in the mode of the last one or, if the song isn't open in that mode, in the mode of the song list.
void OpenSong(SceneController& from, const SongRef& song);
void OpenMenu(SceneController& from); // opens the menu from which the last song was chosen
} // namespace SongExits
