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
    const char* takes;                                  // "int", "float" or "text"; empty: the command takes no value
    std::function<bool(const std::string& value)> call; // gives false if the value doesn't fit
};

// A line to type in, the commands, and the last log lines. Exists only while the console is open.
class ConsoleWindow {
public:
    ConsoleWindow();
    ~ConsoleWindow();
    bool TakeEvent(const SDL_Event& event);                        // true: the game must not get the event
    std::string Draw(const std::vector<ConsoleCommand>& commands); // gives the line that was entered; empty: none
    bool WantsToClose() const { return wantsToClose; }

private:
    std::string DrawLine();
    void DrawCommands(const std::vector<ConsoleCommand>& commands);
    void DrawLog();
    std::string Recall(int step); // step: 1 to the next line of the history, -1 to the one before; empty behind the last line

    SDL_Texture* font;
    std::string line, search; // texts in the two fields
    Vec finger;               // position of the finger or mouse, in the window's units
    bool isDown = false;      // the finger or mouse button is down
    bool wasPressed = false;  // since the last frame, the finger or mouse button has gone down
    bool wantsToClose = false;
    bool needsFocus = true; // the next frame puts the cursor into the line
    bool hadTextInput;      // the game was taking text when the console opened, and goes on with that afterwards
    int recalled;           // index of the recalled line in `history`; its size: none
    inline static std::vector<std::string> history = PerRun(history); // entered lines, kept while the window is closed
};
