#pragma once

namespace Engine {
// How time passes: with the clock on the wall, or in steps of its own, as fast as the machine can. In a simulated run each frame
// waits for what goes on in the background, so that it comes out the same each time.
enum Pace : int { REAL, SIMULATED };

void Start(Pace pace);
void Step(double dt, bool isDrawn = true); // one frame of everything
void Stop();                               // destroys all objects

void SetPaused(bool paused); // the application has gone to the background, or come back
void Quit();                 // after this frame
bool IsQuitting();
void StartAllOver(); // quits, too; what is stored goes, and a new run begins without it
bool IsStartingAllOver();
void QuitOnSignals(); // Ctrl-C and `kill` end the run in good order, and a second one at once
int Signal();         // that ended the run; 0: none did
} // namespace Engine
