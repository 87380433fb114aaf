#pragma once
#include "engine/PerRun.h"
#include "engine/Vec.h"
#include <functional>
#include <string>
#include <vector>

struct SDL_Texture;
union SDL_Event;

struct ConsoleCommand {
    std::string name, description;
    const char* takes;                                  // type of the value, in words
    std::function<bool(const std::string& value)> call; // false: the value doesn't fit
};

// A line to type in, the commands, and the last log lines. Exists only while the console is open.
class ConsoleWindow {
public:
    ConsoleWindow();
    ~ConsoleWindow();
    bool HandleEvent(const SDL_Event& event);                      // true: the game must not get this event
    std::string Draw(const std::vector<ConsoleCommand>& commands); // gives the line that was entered, if any
    bool WantsToClose() const { return wantsToClose; }

private:
    std::string DrawLine();
    void DrawCommands(const std::vector<ConsoleCommand>& commands);
    void DrawLog();
    std::string Recall(int step); // another line of the history; empty behind the last one

    SDL_Texture* font;
    std::string line, search;
    Vec finger; // position of the finger or mouse, in the window's units
    bool isDown = false, wasPressed = false, wantsToClose = false, needsFocus = true, hadTextInput;
    int recalled;                                                     // index into the history
    inline static std::vector<std::string> history = PerRun(history); // outlives the window
};
