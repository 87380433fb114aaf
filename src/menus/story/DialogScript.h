#pragma once
#include "engine/data/Result.h"
#include <string>
#include <vector>

class Fields;

struct DialogLine {
    std::string portrait;   // the speaker; "bf" is the player
    std::string expression; // a state of the speaker's Animator
    std::string text, boxState;
    std::string sound; // name of the speaker's voice

    void Describe(Fields& fields);
};

// A conversation. Its text is either JSON, { "dialogue": [{ "portrait": "badger", "text": "Ready?" }] }, or has a line for each
// thing that is said, ":badger:Ready?" or ":badger:Angry:Ready?". Expressions are only read if every line has one.
struct DialogScript {
    std::vector<DialogLine> dialogue;
    bool isJson = false;
    bool hasExpression = false;

    void Describe(Fields& fields);
    static Result Parse(std::string_view text, DialogScript& script); // after a failure, `script` has what could be read
};
