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
//       "triggers": { "danceLeft": "Dance" },                 each state also has a trigger of its own name
//       "states": {
//         "Idle": { "length": 1, "loops": true, "speed": "IdleSpeed", "parts": { "Head": { "angle": [[0, -3], [0.5, 3]] } } },
//         "Sing0": { "length": 0.4, "then": "Idle", "fade": 0.05,
//           "parts": { "ArmLeft": { "angle": [[0, 0], [0.1, 80]] }, "Mouth": { "sprite": "chars/fox/MouthOpen" } },
//           "events": [[0.1, "PlayVoice", "la"], [0.2, "FocusSceneObject", { "object": "Head" }]] },
//         "SingLongStart0": { "as": "Sing0", "from": 0.1 } } }
//
// "SingLongStart0" is like "Sing0", except for what is written behind "as"; it begins 0.1 seconds into the clip. A state can only
// copy one that stands above it.
// A part is an object below the animated one, given by its name, or by a path if the name occurs twice. Its curves are lists of
// [seconds, value], or one value for the whole clip. Between two keys a value changes smoothly and stays between theirs; loops
// close by themselves.
//   x, y, angle             are added to the pose in which the part was made; y upwards, degrees counter-clockwise
//   scaleX, scaleY, alpha   multiply the values of that pose; "scale" sets both scales
//   active, sprite          replace the values of that pose until the next key
// What a state doesn't mention stays as it was made. "speed" is a number, or the name of a float that code sets (1 by default).
struct AnimatorController {
    enum Property : int { X, Y, ANGLE, SCALE_X, SCALE_Y, ALPHA, ACTIVE, SPRITE };
    struct Track { // a part's property that some clip moves
        std::string part;
        Property property;
        bool operator==(const Track&) const = default;
    };
    struct Key {
        float time, value;
        float slope = 0; // of the curve at this key, per second
        Asset<Sprite> sprite;
    };
    struct Curve {
        std::vector<Key> keys; // empty: the part stays as it was made
        float At(float time) const;
        const Key& Latest(float time) const; // the last key until then, for abrupt changes
    };
    struct ClipEvent {
        float time;
        Action action;      // without a target: that is the animated object
        std::string object; // path of the object that the command takes; with @ that of a template
    };
    struct State {
        std::string name;
        int then = -1; // the next state; -1: this one's last pose stays
        bool loops = false;
        bool goesOn = false; // its own trigger doesn't restart it; only code makes such states
        float length = 1, speed = 1, from = 0;
        float fade = 0.06f; // seconds in which the last state's pose changes to this one
        std::string speedFloat;
        std::vector<Curve> curves;     // one for each track
        std::vector<ClipEvent> events; // sorted by time
    };
    std::string file; // for error lines
    std::vector<Track> tracks;
    std::vector<State> states;
    std::map<std::string, int> triggers; // index of each trigger's state
    int start = 0;

    int Find(const std::string& state) const; // -1: there is no such state
};
