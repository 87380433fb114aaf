#pragma once
#include "engine/data/Result.h"
#include "engine/debug/ScriptLine.h"
#include "engine/platform/PictureRow.h"
#include <functional>
#include <map>
#include <vector>

// Simulates fingers and takes pictures as a text says, for tests and to see the game in motion. Each line says when something
// happens, and what. Lines begin one after another, but a drag or a row of pictures may go on during the next lines.
//
//     tap "Free play"              half a second after the last line's end, and once the text is there and at rest
//     +0 row list.png 8            at once; eight pictures, 50 ms apart, side by side
//     tap FreePlay/Close           an object by its name; here Close, somewhere below FreePlay
//     12.5 drag 0 -300 by 0 500    at this time of the run
//     song 30.2 down 1 135px 800px at this time of the song
class Script {
public:
    explicit Script(const std::string& text, std::string name = "script"); // name: for error texts
    static Script Open(const std::string& file);

    void Step(double dt, bool isDrawn = false); // runs one frame of the engine, and what the script does in that frame
    bool IsOver() const;                        // all lines are done, or one has failed
    Result Run();                               // runs the script to its end, as fast as the machine can
    bool TakesPictures() const;

    Result result; // false: a line has failed, or can't be read

    // Gives the seconds into the song that is being played; none: no song is.
    inline static std::function<std::optional<double>()> songTime;

private:
    struct Gesture { // a tap or drag that is going on
        int finger;
        Vec from, to;
        double start, end;
    };
    struct Pictures { // a row of pictures that is being taken
        int line;
        std::string file;
        PictureRow row;
        double next; // when the next picture is due
    };
    std::optional<double> WhenDue(const ScriptLine& line, double dt); // none: not in this frame
    std::optional<Vec> FindAtRest(const ScriptPlace& place);          // the place in pixels; none: not there yet, or still moving
    bool Begin(const ScriptLine& line, double start);                 // false: the line has to wait, and `why` says for what
    void BeginLines(double dt);
    void MoveFingers();
    void TakePictures();
    void Put(int finger, int phase, Vec at, double time);
    void Fail(int line, const std::string& why);

    std::string name;
    std::string why; // what the next line is waiting for
    std::vector<ScriptLine> lines;
    std::size_t next = 0;      // index of the next line to begin
    double now = 0;            // seconds since the script began, as all times here
    double waitingSince = 0;   // when the next line was due
    double lastEnd = 0;        // when the last line that has begun ends
    std::optional<Vec> seenAt; // where the next line's target was in the last frame
    std::vector<Gesture> gestures;
    std::vector<Pictures> pictures;
    std::map<int, Vec> fingerPlaces;
};
