#pragma once
#include "engine/data/Result.h"
#include <string>
#include <vector>

class Fields;

struct DialogLine {
    std::string portrait;   // who speaks; "bf" is the player
    std::string expression; // on his face
    std::string text, boxState;
    std::string sound; // his voice

    void Describe(Fields& fields);
};

// A conversation as a text, which is either JSON, { "dialogue": [{ "portrait": "badger", "text": "Ready?" }] }, or has a line for
// each thing that is said, ":badger:Ready?" or ":badger:Angry:Ready?". Expressions are only read where every line has room for
// one.
struct DialogScript {
    std::vector<DialogLine> dialogue;
    bool isJson = false;
    bool hasExpression = false;

    void Describe(Fields& fields);
    static Result Parse(std::string_view text, DialogScript& script); // after a failure it has what could be read
};
