#pragma once
#include <map>
#include <string>
#include <vector>

// What the game was started with.
struct StartOptions {
    std::string scene, dataFolder, shotFile; // no scene: the song's, or the first one
    std::string scriptFile;                  // of touches and pictures
    double after = -1;                       // seconds of game time until the shot, or the end of a run without a window
    int width = 0, height = 0;               // 0: as suits the screen
    bool isHeadless = false, isVerbose = false, wantsHelp = false;
    std::string song, difficulty = "normal";   // opens a song at once
    bool isBot = false;                        // it plays itself
    std::string touchesFile, recordFile;       // of recorded touches: to play, and to write
    std::map<std::string, std::string> values; // configuration for this run
    enum Ads : int { NO_ADS, BROKEN_ADS, REWARD_ADS, ALL_ADS } ads = REWARD_ADS;

    static StartOptions Read(const std::vector<std::string>& words, std::string& error);
    static const char* Help();
};
