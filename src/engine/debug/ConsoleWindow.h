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
    const char* takes;                                  // which value, in words
    std::function<bool(const std::string& value)> call; // false: the value doesn't fit
};

// The console as it is seen: a line to type in, the commands, and what was logged last. Exists only while it is open.
class ConsoleWindow {
public:
    ConsoleWindow();
    ~ConsoleWindow();
    bool HandleEvent(const SDL_Event& event);                      // true: the game shall not hear of it
    std::string Draw(const std::vector<ConsoleCommand>& commands); // gives the line that was entered
    bool WantsToClose() const { return wantsToClose; }

private:
    std::string DrawLine();
    void DrawCommands(const std::vector<ConsoleCommand>& commands);
    void DrawLog();
    std::string Recall(int step); // an earlier line; past the last one it's empty

    SDL_Texture* font;
    std::string line, search;
    Vec finger; // or mouse, in the window's own units
    bool isDown = false, wasPressed = false, wantsToClose = false, needsFocus = true, hadTextInput;
    int recalled;                                                     // place in the history
    inline static std::vector<std::string> history = PerRun(history); // stays when the console is closed
};
