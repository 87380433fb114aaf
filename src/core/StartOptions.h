#pragma once
#include <map>
#include <string>
#include <vector>

// What the game was started with.
struct StartOptions {
    std::string scene = "Home", dataFolder, shotFile;
    double after = -1; // seconds of game time until the shot, or the end of a run without a window
    int width = 540, height = 960;
    bool isHeadless = false, wantsHelp = false;
    std::map<std::string, std::string> values; // configuration for this run

    static StartOptions Read(const std::vector<std::string>& words, std::string& error);
    static const char* Help();
};
