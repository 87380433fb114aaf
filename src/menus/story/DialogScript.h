#pragma once
#include "engine/data/Result.h"
#include <string>
#include <vector>

class Fields;

// What a speaker says at a time.
struct DialogLine {
    std::string portrait;   // the speaker; "bf" is the player
    std::string expression; // a state of the speaker's Animator
    std::string text;
    std::string boxState; // look of the box, by the name of its trigger
    std::string sound;    // name of the speaker's voice; empty: the speaker's usual one

    void Describe(Fields& fields);
};

// A conversation. Its text is either JSON, { "dialogue": [{ "portrait": "badger", "text": "Ready?" }] }, or has a line for each
// thing that is said, ":badger:Ready?" or ":badger:Angry:Ready?". Expressions are only read if every line has one.
struct DialogScript {
    std::vector<DialogLine> dialogue;
    bool isJson = false;        // the text was JSON
    bool hasExpression = false; // the text has an expression for every line

    void Describe(Fields& fields);
    static Result Parse(std::string_view text, DialogScript& script); // after a failure, `script` has what could be read
};
