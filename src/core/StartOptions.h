#pragma once
#include <map>
#include <string>
#include <vector>

// The options on the command line. Help() explains them to players. An empty text stands for an option that isn't given.
struct StartOptions {
    // ---- the run
    std::string scene;                         // the first scene; empty: the one of `song`, or the start screen
    std::string dataFolder;                    // where the player's data lies
    int width = 0, height = 0;                 // the window's size in pixels; 0: chosen to suit the screen
    bool isHeadless = false;                   // no window and no sound card, as fast as the machine can
    bool isVerbose = false;                    // the log has more than warnings and errors
    bool wantsHelp = false;                    // prints Help() and ends
    std::map<std::string, std::string> values; // configuration values for this run, by name or key
    enum Ads : int { NO_ADS, BROKEN_ADS, REWARD_ADS, ALL_ADS } ads = REWARD_ADS; // BROKEN_ADS: no ad can be shown

    // ---- pictures and scripts
    std::string shotFile;   // a picture is saved here, and the run ends
    double after = -1;      // seconds of game time until the picture, or until a run without a window ends; -1: not given
    std::string scriptFile; // a text that touches the game and takes pictures

    // ---- a song to open at once
    std::string song; // the song's id
    std::string difficulty = "normal";
    bool isBot = false;      // the song plays itself
    std::string touchesFile; // recorded touches that play the song
    std::string recordFile;  // where the player's touches are recorded

    // Tells in `error` what is wrong with the words; stays empty if all is well.
    static StartOptions Read(const std::vector<std::string>& words, std::string& error);
    static const char* Help();
};
