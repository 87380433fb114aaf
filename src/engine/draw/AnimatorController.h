#pragma once
#include "engine/Argument.h"
#include "engine/Vec.h"
#include <map>
#include <memory>
#include <string>
#include <vector>

struct Sprite;

// The clips of a puppet and the triggers that lead to them, as read from content:
//
//     { "start": "Idle", "floats": { "IdleSpeed": 1 },
//       "triggers": { "danceLeft": "Dance" },                 a trigger for each state of its own name is there anyway
//       "states": {
//         "Idle": { "length": 1, "loops": true, "speed": "IdleSpeed", "parts": { "Body/Head": { "angle": [[0, -3], [0.5, 3], [1, -3]] } } },
//         "Sing0": { "length": 0.4, "then": "Idle", "fade": 0.05, "parts": { ... }, "events": [[0.1, "PlayVoice", "la"]] } } }
//
// A part is a path below the animated object. Its curves are x, y, angle, scaleX, scaleY, alpha, active and sprite, each a list of
// [seconds, value]; between two keys the value eases from one to the other.
struct AnimatorController {
    enum Property : int { X, Y, ANGLE, SCALE_X, SCALE_Y, ALPHA, ACTIVE, SPRITE };
    struct Key {
        float time, value;
        std::shared_ptr<const Sprite> sprite;
    };
    struct Curve {
        int part; // in `parts`
        Property property;
        std::vector<Key> keys;
    };
    struct ClipEvent {
        float time;
        std::string command; // of a component on the animated object
        Argument argument;
    };
    struct State {
        std::string name, then; // the state that follows; none: it stays at its end
        float length = 1, speed = 1, fade = 0.06f; // seconds in which the pose before it passes into this one
        std::string speedFloat;
        bool loops = false;
        std::vector<Curve> curves;
        std::vector<ClipEvent> events; // by time
    };
    std::vector<std::string> parts;
    std::vector<State> states;
    std::map<std::string, int> triggers; // to the state
    std::map<std::string, float> floats;
    int start = 0;

    int Find(const std::string& state) const; // -1: none
};
