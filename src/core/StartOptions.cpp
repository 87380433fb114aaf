/*
 * Turns the words of the command line into a StartOptions. Read goes through them from left to
 * right: switches stand alone, and other options take the next word, which ReadValue checks and
 * stores. The first error stops the reading. Only when all words are read does FindContradiction
 * compare the options with each other. Fields may already be changed when an error is reported, so
 * callers have to look at `error` before they use the result.
 */
#include "core/StartOptions.h"
#include "engine/Log.h"
#include "engine/data/Number.h"
#include <algorithm>
#include <cmath>

const char* StartOptions::Help() {
    return "Starts the game.\n\n"
           "  --scene NAME       begins in this scene\n"
           "  --size WxH         of the window, in pixels\n"
           "  --data FOLDER      where player data lies\n"
           "  --set KEY=VALUE    a configuration value for this run\n"
           "  --ads WHICH        none, rewards (those that the player asks for; as without this option), or all, with the "
           "question\n"
           "                     for the player's data. A panel stands for each. With broken, none of them can be shown\n"
           "  --shot FILE.png    saves a picture, without a window, and ends\n"
           "  --after SECONDS    of the game, until the picture is taken or a run without a window ends\n"
           "  --headless         no window, no sound card, as fast as the machine can\n"
           "  --script FILE      touches the game and takes pictures by a text; README.md shows one. Without a window it ends\n"
           "                     the run\n"
           "  --verbose          prints what the game does, not only warnings and errors\n\n"
           "  --song ID          opens this song at once, in free play; without a window its result is the last line.\n"
           "                     With --scene StagePreview only its stage\n"
           "  --difficulty NAME  easy, normal, hard or hell\n"
           "  --bot              the song plays itself\n"
           "  --touches FILE     plays recorded touches\n"
           "  --record FILE      records the touches\n";
}

// Zero is a valid time. Negative numbers, infinity and NaN all become -1, which is also the
// field's mark for "not given"; ReadValue therefore reports an error at once.
static double Seconds(const std::string& text) { // -1: the text isn't a number of seconds
    double seconds = ParseNumber<double>(text).value_or(-1);
    return seconds >= 0 && std::isfinite(seconds) ? seconds : -1;
}

static bool ReadSize(const std::string& text, StartOptions& options) {
    constexpr int MOST = 16384; // pixels
    // Without an "x", find gives npos, which the minimum turns into the text's length. The height
    // is then read from an empty text, as substr must not start behind the end. "540x960" splits
    // at 3 into 540 and 960.
    std::size_t cross = std::min(text.size(), text.find('x'));
    options.width = ParseNumber<int>(text.substr(0, cross)).value_or(0);
    options.height = ParseNumber<int>(text.substr(std::min(text.size(), cross + 1))).value_or(0);
    // The smaller side must be at least 1 and the larger at most MOST, which covers both sides
    // with two comparisons.
    return std::min(options.width, options.height) > 0 && std::max(options.width, options.height) <= MOST;
}

static bool ReadAds(const std::string& text, StartOptions& options) {
    static const std::map<std::string, StartOptions::Ads> KINDS{{"none", StartOptions::NO_ADS},
                                                                {"broken", StartOptions::BROKEN_ADS},
                                                                {"rewards", StartOptions::REWARD_ADS},
                                                                {"all", StartOptions::ALL_ADS}};
    auto found = KINDS.find(text);
    // An unknown word leaves the earlier choice as it is.
    if (found != KINDS.end()) options.ads = found->second;
    return found != KINDS.end();
}

// Options without a value. Each row names the field to set, so a new switch needs a field and a
// row here, and its line in Help().
static const std::map<std::string_view, bool StartOptions::*> SWITCHES{{"--help", &StartOptions::wantsHelp},
                                                                       {"--headless", &StartOptions::isHeadless},
                                                                       {"--verbose", &StartOptions::isVerbose},
                                                                       {"--bot", &StartOptions::isBot}};
// Options whose value is stored as it stands, without a check of whether such a scene, song or
// file exists.
static const std::map<std::string_view, std::string StartOptions::*> TEXTS{
    {"--scene", &StartOptions::scene},         {"--data", &StartOptions::dataFolder},
    {"--shot", &StartOptions::shotFile},       {"--script", &StartOptions::scriptFile},
    {"--song", &StartOptions::song},           {"--difficulty", &StartOptions::difficulty},
    {"--touches", &StartOptions::touchesFile}, {"--record", &StartOptions::recordFile}};

// Returns what is wrong with the value; empty: nothing.
static std::string ReadValue(const std::string& option, const std::string& value, StartOptions& options) {
    auto expected = [&](const char* what) { return Join(option, ": expected ", what, ", found \"", value, "\""); };
    // Tested before the option's name is looked at, so this message also comes for unknown
    // options.
    if (value.empty()) return option + ": its value is empty"; // such as from a shell variable that isn't set
    if (auto text = TEXTS.find(option); text != TEXTS.end()) {
        options.*text->second = value;
        return "";
    }
    if (option == "--after") {
        options.after = Seconds(value);
        return options.after < 0 ? expected("seconds") : "";
    }
    if (option == "--ads") return ReadAds(value, options) ? "" : expected("none, rewards or all");
    if (option == "--size") return ReadSize(value, options) ? "" : expected("540x960");
    // The other options have returned by now, so whatever isn't --set is unknown.
    if (option != "--set") return "no such option: " + option;
    std::size_t sign = value.find('=');
    // A key is required, but its value may be empty: "A=" is accepted and "=5" isn't. Only the
    // first sign divides, so "A=b=c" sets A to "b=c". A repeated key keeps the last value.
    if (sign == value.npos || sign == 0) return expected("KEY=VALUE");
    options.values[value.substr(0, sign)] = value.substr(sign + 1);
    return "";
}

// Returns what is wrong with the options together; empty: nothing.
static std::string FindContradiction(const StartOptions& options) {
    if (!options.scriptFile.empty() && (options.after >= 0 || !options.shotFile.empty()))
        return "--script ends the run and takes pictures itself: leave out --after and --shot";
    // The texts are joined only to ask whether any of them is given.
    bool endsByItself = options.after >= 0 || !(options.song + options.scriptFile + options.shotFile).empty();
    if (options.isHeadless && !endsByItself && !options.wantsHelp)
        return "--headless would never end: it needs --after, a --song or a --script";
    return "";
}

// `error` must be empty on entry, or no word is read. `words` must not begin with the program's
// name, which would be taken for an option.
StartOptions StartOptions::Read(const std::vector<std::string>& words, std::string& error) {
    StartOptions options;
    for (std::size_t i = 0; i < words.size() && error.empty(); i++) {
        const std::string& word = words[i];
        // Switches come first, since they may be the last word. The test for the last word then
        // guarantees that a next word exists for ReadValue. That word is taken as the value even
        // if it begins with "--".
        if (auto found = SWITCHES.find(word); found != SWITCHES.end())
            options.*found->second = true;
        else if (i + 1 == words.size())
            error = Join(word.starts_with("--") ? "no such option, or its value is missing: " : "not an option: ", word);
        else
            error = ReadValue(word, words[++i], options);
    }
    // Keeps the first error from being overwritten.
    if (error.empty()) error = FindContradiction(options);
    return options;
}
