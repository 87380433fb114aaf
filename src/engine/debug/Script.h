#pragma once
#include "engine/data/Result.h"
#include "engine/debug/ScriptLine.h"
#include "engine/platform/PictureRow.h"
#include <functional>
#include <map>
#include <vector>

// Fingers and eyes that follow a text, for tests and for whoever wants to see the game in motion. Each line says when something
// happens, and what; they come one after another, and what they set off goes on beside the next ones.
//
//     tap "Free play"              half a second after the line before; first the text must be there and at rest
//     +0 row list.png 8            at once; eight pictures, 50 ms apart, side by side
//     tap FreePlay/Close           an object by its name; this one is somewhere below another
//     12.5 drag 0 -300 by 0 500    at this time of the run
//     song 30.2 down 1 135px 800px at this time of the song
class Script {
public:
    explicit Script(const std::string& text, std::string name = "script"); // the name is for errors
    static Script Open(const std::string& file);

    void Step(double dt, bool isDrawn = false); // one frame of the engine, with what happens in it
    bool IsOver() const;                        // all has happened, or something couldn't
    Result Run();                               // to its end, as fast as the machine can
    bool TakesPictures() const;

    Result result;

    // Seconds of the song that is being played; none: there isn't one.
    inline static std::function<std::optional<double>()> songTime;

private:
    struct Gesture { // a finger on its way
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

    std::string name, why; // why the next line can't happen yet
    std::vector<ScriptLine> lines;
    std::size_t next = 0;
    double now = 0, waitingSince = 0, lastEnd = 0; // seconds since it began; lastEnd: of the line before
    std::optional<Vec> seenAt;                     // what is to be touched next, in the last frame
    std::vector<Gesture> gestures;
    std::vector<Pictures> pictures;
    std::map<int, Vec> places; // where each finger was last
};
