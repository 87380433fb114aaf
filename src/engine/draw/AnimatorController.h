#pragma once
#include "engine/Argument.h"
#include "engine/Asset.h"
#include <map>
#include <string>
#include <vector>

struct Sprite;

// The clips of a puppet and the triggers that lead to them, as read from "<path>.anim":
//
//     { "start": "Idle",
//       "triggers": { "danceLeft": "Dance" },                 a trigger for each state of its own name is there anyway
//       "states": {
//         "Idle": { "length": 1, "loops": true, "speed": "IdleSpeed", "parts": { "Head": { "angle": [[0, -3], [0.5, 3]] } } },
//         "Sing0": { "length": 0.4, "then": "Idle", "fade": 0.05,
//           "parts": { "ArmLeft": { "angle": [[0, 0], [0.1, 80]] }, "Mouth": { "sprite": "chars/fox/MouthOpen" } },
//           "events": [[0.1, "PlayVoice", "la"], [0.2, "FocusSceneObject", { "object": "Head" }]] },
//         "SingLongStart0": { "as": "Sing0", "from": 0.1 } } }
//
// That last one is as another state above it, but for what stands behind; whenever it is entered, it begins 0.1 seconds in.
// A part is named, or given by a path where its name isn't the only one, and lies anywhere below the animated object. Its curves
// are lists of [seconds, value], or one value that holds all along. From key to key a value passes smoothly and never beyond the
// two; a loop closes by itself.
//   x, y, angle             are added to the pose in which the part was made; y upwards, degrees counter-clockwise
//   scaleX, scaleY, alpha   multiply it; scale is both
//   active, sprite          stand as they are, until the next key
// What a state doesn't mention is as it was made. A speed is a number, or the name of a float that code sets; 1 until then.
struct AnimatorController {
    enum Property : int { X, Y, ANGLE, SCALE_X, SCALE_Y, ALPHA, ACTIVE, SPRITE };
    struct Track { // something that any of the clips moves
        std::string part;
        Property property;
        bool operator==(const Track&) const = default;
    };
    struct Key {
        float time, value;
        float slope = 0; // of the curve there, a second
        Asset<Sprite> sprite;
    };
    struct Curve {
        std::vector<Key> keys; // none: as it was made
        float At(float time) const;
        const Key& Latest(float time) const; // for what changes at once
    };
    struct ClipEvent {
        float time;
        Action action;      // without its target, which is the animated object
        std::string object; // path of the one that the command takes; with @ that of a template
    };
    struct State {
        std::string name;
        int then = -1; // the state that follows; none: it stays at its end
        bool loops = false;
        bool goesOn = false; // set off anew while it plays, it doesn't begin again; only code makes such states
        float length = 1, speed = 1, from = 0;
        float fade = 0.06f; // seconds in which the pose before it passes into this one
        std::string speedFloat;
        std::vector<Curve> curves;     // one for each track
        std::vector<ClipEvent> events; // by time
    };
    std::string file; // for complaints
    std::vector<Track> tracks;
    std::vector<State> states;
    std::map<std::string, int> triggers; // to the state
    int start = 0;

    int Find(const std::string& state) const; // -1: none
};
