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
    struct Track { // a property of a part that at least one state moves
        std::string part;
        Property property;
        bool operator==(const Track&) const = default;
    };
    struct Key {
        float time, value;
        float slope = 0; // how fast the value changes at this key, per second
        Asset<Sprite> sprite;
    };
    struct Curve {
        std::vector<Key> keys; // empty: the part stays as it was made
        float At(float time) const;
        const Key& Latest(float time) const; // the last key up to this time, for values that change abruptly
    };
    struct ClipEvent {
        float time;
        Action action; // sent to the animated object, so it has no target of its own
        // Path of a part that the command gets as its argument, or "@" and the path of a template; empty: none.
        std::string object;
    };
    struct State {
        std::string name;
        int then = -1; // index of the state that follows; -1: none, the last pose stays
        bool loops = false;
        bool goesOn = false; // the state's own trigger doesn't restart it; only code makes such states
        float length = 1;    // seconds
        float from = 0;      // seconds into the clip at which the state begins
        float speed = 1;
        std::string speedFloat;        // name of a float that `speed` is multiplied by; empty: none
        float fade = 0.06f;            // seconds in which the last state's pose changes to this one
        std::vector<Curve> curves;     // one for each track, in the order of `tracks`
        std::vector<ClipEvent> events; // sorted by time
    };
    std::string file; // path in the content, for error lines
    std::vector<Track> tracks;
    std::vector<State> states;
    std::map<std::string, int> triggers; // index of the state to which a trigger leads, by the trigger's name
    int start = 0;

    int Find(const std::string& state) const; // -1: there is no such state
};
