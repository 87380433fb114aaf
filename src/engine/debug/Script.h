#pragma once
#include "engine/data/Result.h"
#include "engine/debug/ScriptLine.h"
#include "engine/platform/PictureRow.h"
#include <functional>
#include <map>
#include <vector>

// Simulates fingers and takes pictures as a text says, for tests and to see the game in motion. Each line says when something
// happens, and what. Lines begin one after another; what they start goes on during the next.

//     tap "Free play"              half a second after the last line's end, and once the text is there and at rest
//     +0 row list.png 8            at once; eight pictures, 50 ms apart, side by side
//     tap FreePlay/Close           an object by its name; here Close, somewhere below FreePlay
//     12.5 drag 0 -300 by 0 500    at this time of the run
//     song 30.2 down 1 135px 800px at this time of the song
class Script {
public:
    explicit Script(const std::string& text, std::string name = "script"); // name: for error texts
    static Script Open(const std::string& file);

    void Step(double dt, bool isDrawn = false); // runs one frame of the engine, and what happens in it
    bool IsOver() const;                        // everything has happened, or something failed
    Result Run();                               // runs the script to its end, as fast as the machine can
    bool TakesPictures() const;

    Result result;

    // Seconds of the song that is being played; none: there isn't one.
    inline static std::function<std::optional<double>()> songTime;

private:
    struct Gesture { // a moving finger
        int finger;
        Vec from, to;
        double start, end;
    };
    struct Pictures {
        int line;
        std::string file;
        PictureRow row;
        double next;
    };
    std::optional<double> WhenDue(const ScriptLine& line, double dt);
    std::optional<Vec> FindAtRest(const ScriptPlace& place);
    bool Begin(const ScriptLine& line, double start);
    void BeginLines(double dt);
    void MoveFingers();
    void TakePictures();
    void Put(int finger, int phase, Vec at, double time);
    void Fail(int line, const std::string& why);

    std::string name, why; // why: what the next line is waiting for
    std::vector<ScriptLine> lines;
    std::size_t next = 0;
    double now = 0, waitingSince = 0, lastEnd = 0; // seconds since the script began; lastEnd: when the last line ended
    std::optional<Vec> seenAt;                     // where the next line's target was in the last frame
    std::vector<Gesture> gestures;
    std::vector<Pictures> pictures;
    std::map<int, Vec> fingerPlaces;
};
