#pragma once

class SceneController;
struct SongRef;

// The ways on from a song, for the battle that is left and for the result after it. Where there is no song, they lead to the menu
// from which this one was chosen. Callers take one way only.
namespace SongExits {
void OpenAgain(SceneController& from, const SongRef& song); // in the way in which the last one was opened
void GoOn(SceneController& from);                           // to the next one of the run
void GoOnTo(SceneController& from, const SongRef& song);    // with what it takes to play it
void OpenMenu(SceneController& from);
} // namespace SongExits
