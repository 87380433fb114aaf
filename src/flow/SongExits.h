#pragma once
#include "engine/Routine.h"
#include <functional>

class SceneController;
struct SongRef;

// The ways on from a song, for the battle that is left and for the result after it. Where there is no song, they lead to the menu
// from which this one was chosen. Callers take one way only.
namespace SongExits {
// In the way in which the last one was opened. The battle is loaded meanwhile, and waits until `beforehand` has ended.
void OpenAgain(SceneController& from, const SongRef& song, std::function<Routine()> beforehand = {});
void GoOn(SceneController& from);                        // to the next one of the run
void GoOnTo(SceneController& from, const SongRef& song); // with what it takes to play it
void OpenMenu(SceneController& from);
} // namespace SongExits
