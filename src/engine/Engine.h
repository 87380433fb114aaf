#pragma once

// The scene engine's life: its start, its frames and its end.
namespace Engine {
// REAL: time passes as on the clock. SIMULATED: as fast as the machine can; each frame waits for work in the background, so that
// every run is the same.
enum Pace : int { REAL, SIMULATED };

void Start(Pace pace);
void Step(double dt, bool isDrawn = true); // runs one frame of dt seconds
void Stop();                               // destroys all objects

void SetPaused(bool paused); // true: the application has gone to the background; false: the application is back
void Quit();                 // ends the run after this frame
bool IsQuitting();
void RestartWithoutData(); // quits; the program deletes its stored data and starts again
bool IsRestartingWithoutData();
void QuitOnSignals(); // from now on, Ctrl-C or `kill` ends the run after the present frame, a second one at once
int Signal();         // the signal that ended the run; 0: none
} // namespace Engine
