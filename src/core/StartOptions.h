#pragma once
#include <map>
#include <string>
#include <vector>

// The options on the command line.
struct StartOptions {
    std::string scene, dataFolder, shotFile; // without a scene the song's opens, or the first one
    std::string scriptFile;                  // touches the game and takes pictures
    double after = -1;                       // seconds of game time until the shot, or until a run without a window ends
    int width = 0, height = 0;               // of the window in pixels; 0: chosen to suit the screen
    bool isHeadless = false, isVerbose = false, wantsHelp = false;
    std::string song, difficulty = "normal";   // the song opens at once
    bool isBot = false;                        // the song plays itself
    std::string touchesFile, recordFile;       // recorded touches to play; where to record touches
    std::map<std::string, std::string> values; // configuration values for this run
    enum Ads : int { NO_ADS, BROKEN_ADS, REWARD_ADS, ALL_ADS } ads = REWARD_ADS;

    static StartOptions Read(const std::vector<std::string>& words, std::string& error);
    static const char* Help();
};
