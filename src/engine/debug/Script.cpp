/*
 * Plays a script: it simulates touches and takes pictures while it drives the engine frame by
 * frame. The constructor reads the text into lines, and each Step moves the clock on, begins the
 * lines that are due, moves the fingers, runs one engine frame and then takes the pictures due.
 * Touches are put in before the engine's frame so that it sees them, and pictures come after it so
 * that they show it. Any failure lands in `result`, which ends the script.
 */
#include "engine/debug/Script.h"
#include "engine/Engine.h"
#include "engine/Log.h"
#include "engine/data/Files.h"
#include "engine/platform/Input.h"
#include "engine/ui/Canvas.h"
#include <algorithm>
#include <sstream>

static constexpr double PICTURE_GAP = 0.05;   // seconds between the pictures of a row
static constexpr double TINY = 1e-6;          // seconds of tolerance, since times are sums of frames
static constexpr int FIRST_OWN_FINGER = 1000; // number of the first finger for taps and drags; texts name fingers from 0 to 9

Script::Script(const std::string& text, std::string name) : name(std::move(name)) {
    std::istringstream all(text);
    std::string line, error;
    // Empty lines are counted too, so that errors name the line as an editor shows it. Reading
    // stops at the first bad line, since Fail turns `result` false.
    for (int number = 1; result && std::getline(all, line); number++) {
        ScriptLine read = ScriptLine::Read(line, error);
        read.number = number;
        if (!error.empty()) Fail(number, error);
        if (read.action != ScriptLine::NOTHING) lines.push_back(read);
    }
}

Script Script::Open(const std::string& file) {
    std::string text;
    Result read = Files::ReadWhole(file, text);
    Script script(text, file);
    // Without this, a file that can't be read would pass for a script with nothing to do.
    if (!read) script.result = read;
    return script;
}

void Script::Fail(int line, const std::string& what) { result = Result::Failed(Join(name, ":", line, ": ", what)); }
// Lines that have all begun are not enough: a drag must still be let go, and a row be filled and
// saved.
bool Script::IsOver() const { return !result || (next == lines.size() && gestures.empty() && pictures.empty()); }

bool Script::TakesPictures() const {
    // Relies on SHOT and ROW being the last actions.
    return std::ranges::any_of(lines, [](auto& line) { return line.action >= ScriptLine::SHOT; });
}

Result Script::Run() {
    while (!IsOver() && !Engine::IsQuitting()) Step(1. / 60);
    // Quitting is an error only if lines are left. A gesture or row cut short by it is not.
    if (!IsOver() && next < lines.size()) Fail(lines[next].number, "the game has ended before this");
    return result;
}

void Script::Step(double dt, bool isDrawn) {
    now += dt;
    BeginLines(dt);
    MoveFingers();
    // A picture needs a drawn frame, even if the caller asked for none. Pictures that BeginLines
    // has just added count already.
    bool isPictured = std::ranges::any_of(pictures, [this](auto& p) { return p.next <= now + TINY; });
    Engine::Step(dt, isDrawn || isPictured);
    if (isPictured) TakePictures();
}

// ---- what comes next
std::optional<double> Script::WhenDue(const ScriptLine& line, double dt) {
    double due = line.time;
    if (line.clock == ScriptLine::LINE_BEFORE) due += lastEnd;
    if (line.clock == ScriptLine::SONG) {
        std::optional<double> song = songTime ? songTime() : std::nullopt;
        why = song ? Join("the song stands at ", *song, " seconds") : "no song is being played";
        if (!song) return std::nullopt;
        // With the song at 30.19, dt 0.02 and a line for 30.2, this gives now - 0.01, so the line
        // begins in this frame.
        due = now - (*song + dt - line.time); // the coming frame moves the song on by dt
    }
    return due <= now + TINY ? std::optional(due) : std::nullopt;
}

void Script::BeginLines(double dt) {
    constexpr double PATIENCE = 180; // seconds after which a waiting line fails
    constexpr double LATE = 0.05;    // seconds; a line that is later begins now, others begin when they were due
    // Several lines may begin in one frame; the first that has to wait holds back all behind it.
    while (result && next < lines.size()) {
        const ScriptLine& line = lines[next];
        std::optional<double> due = WhenDue(line, dt);
        // Patience starts when a line is due, so "+300" may wait that long. A song line uses it up
        // from the start, since its song may never come.
        if (!due && line.clock != ScriptLine::SONG) waitingSince = now;
        // A line due at 2.00 and met at 2.01 begins at 2.00, so frame lengths don't add up to a
        // delay. One that had to wait for its target until 2.30 begins at 2.30.
        if (due && Begin(line, now - *due < LATE ? *due : now)) {
            next++;
            waitingSince = now;
            // The next line may aim at another thing, whose place must not be compared with this
            // one's.
            seenAt.reset();
            continue;
        }
        if (now - waitingSince > PATIENCE) Fail(line.number, Join(why, ", after ", PATIENCE, " seconds"));
        return;
    }
}

std::optional<Vec> Script::FindAtRest(const ScriptPlace& place) {
    std::optional<Vec> at = place.Find(why);
    if (!place.IsThing()) return at;
    // At rest means less than half a pixel from the frame before, so a thing needs at least two
    // frames. One that vanishes has to start over, as `seenAt` is then empty.
    bool isAtRest = at && seenAt && (*at - *seenAt).Length() < 0.5f;
    if (at && !isAtRest) why = Join("\"", place.name, "\" doesn't come to rest");
    seenAt = at;
    return isAtRest ? at : std::nullopt;
}

bool Script::Begin(const ScriptLine& line, double start) {
    std::optional<Vec> at;
    // Relies on TAP, DRAG, DOWN and MOVE following one another.
    if (line.action >= ScriptLine::TAP && line.action <= ScriptLine::MOVE) {
        at = FindAtRest(line.place);
        if (!at) return false;
    }
    std::optional<Vec> to = at;
    // Only a drag has a distance, so `at` is set here. The y changes sign since canvas and pixels
    // count it in opposite directions: at 2 pixels per unit, "by 0 300" adds -600.
    if (line.isToDistance)
        to = *at + Vec{line.to.at.x, -line.to.at.y} * Canvas::PixelsPerUnit();
    else if (line.action == ScriptLine::DRAG)
        to = line.to.Find(why);
    if (line.action == ScriptLine::DRAG && !to) return false;
    switch (line.action) {
    case ScriptLine::NOTHING: break;
    case ScriptLine::TAP:
    case ScriptLine::DRAG:
        gestures.push_back({FIRST_OWN_FINGER + line.number, *at, *to, start, start + line.length});
        Put(gestures.back().finger, Touch::BEGAN, *at, start);
        break;
    case ScriptLine::DOWN: Put(line.finger, Touch::BEGAN, *at, start); break;
    case ScriptLine::MOVE: Put(line.finger, Touch::MOVED, *at, start); break;
    // The text gives no place for this, so the finger lifts where it was last put.
    case ScriptLine::UP: Put(line.finger, Touch::ENDED, fingerPlaces[line.finger], start); break;
    case ScriptLine::BACK:
        Input::PutKey(Input::BACK, true);
        Input::PutKey(Input::BACK, false);
        break;
    case ScriptLine::WAIT:
        // Set before the check, so that BeginLines can tell what was missing if patience runs out.
        why = Join("nothing on the screen is called \"", line.place.name, "\"");
        if (!line.place.IsThere()) return false;
        break;
    case ScriptLine::SHOT:
    case ScriptLine::ROW: pictures.push_back({line.number, line.file, PictureRow(line.count), start}); break;
    }
    // A row of 8 ends 7 gaps after its start, 0.35 seconds.
    lastEnd = start + line.length + PICTURE_GAP * (line.count - 1);
    return true;
}

// ---- what is under way
void Script::Put(int finger, int phase, Vec at, double time) {
    fingerPlaces[finger] = at;
    // The last value is how long ago the touch happened, which is more than 0 if it fell between
    // two frames.
    Input::Put({finger, Touch::Phase(phase), at, float(now - time)});
}

void Script::MoveFingers() {
    // A drag ends exactly at its target, whatever the frame times. Before that it is placed by its
    // share of the time: 0.1 of 0.3 seconds is a third of the way. The divisor can't be 0, as a
    // gesture without length takes the first branch.
    for (Gesture& g : gestures)
        if (g.end <= now + TINY)
            Put(g.finger, Touch::ENDED, g.to, g.end);
        else if (g.from != g.to)
            Put(g.finger, Touch::MOVED, g.from + (g.to - g.from) * float((now - g.start) / (g.end - g.start)), now);
    // Must be the same test as above, or a finger would stay down or be lifted twice.
    std::erase_if(gestures, [this](Gesture& g) { return g.end <= now + TINY; });
}

void Script::TakePictures() {
    for (Pictures& p : pictures) {
        std::string error;
        if (p.next > now + TINY) continue;
        // Counted from the due time and not from `now`, so that late frames don't stretch the row.
        p.next += PICTURE_GAP;
        if (!p.row.Take(error) || (p.row.IsFull() && !p.row.Save(p.file, error))) Fail(p.line, Join(p.file, ": ", error));
    }
    std::erase_if(pictures, [](Pictures& p) { return p.row.IsFull(); });
}
