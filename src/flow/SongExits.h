#pragma once
#include "engine/Routine.h"
#include <functional>

class SceneController;
struct SongRef;

// Ways to leave a song, for the battle and for the result after it. If there is no next song, they lead to the menu from which
// the last one was chosen. Callers take one way only.
namespace SongExits {
// Opens the song in the same way as the last one. The battle loads in the background, and waits until `beforehand` has ended.
void OpenAgain(SceneController& from, const SongRef& song, std::function<Routine()> beforehand = {});
void GoOn(SceneController& from); // to the next song of the series
// In the present mode, or in the song list's mode if the song isn't open in the present one.
void GoOnTo(SceneController& from, const SongRef& song);
void OpenMenu(SceneController& from);
} // namespace SongExits
