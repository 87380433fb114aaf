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

static double Seconds(const std::string& text) {
    double seconds = ParseNumber<double>(text).value_or(-1);
    return seconds >= 0 && std::isfinite(seconds) ? seconds : -1;
}

static bool ReadSize(const std::string& text, StartOptions& options) {
    constexpr int MOST = 16384;
    std::size_t cross = std::min(text.size(), text.find('x'));
    options.width = ParseNumber<int>(text.substr(0, cross)).value_or(0);
    options.height = ParseNumber<int>(text.substr(std::min(text.size(), cross + 1))).value_or(0);
    return std::min(options.width, options.height) > 0 && std::max(options.width, options.height) <= MOST;
}

static bool ReadAds(const std::string& text, StartOptions& options) {
    static const std::map<std::string, StartOptions::Ads> KINDS{{"none", StartOptions::NO_ADS},
                                                                {"broken", StartOptions::BROKEN_ADS},
                                                                {"rewards", StartOptions::REWARD_ADS},
                                                                {"all", StartOptions::ALL_ADS}};
    auto found = KINDS.find(text);
    if (found != KINDS.end()) options.ads = found->second;
    return found != KINDS.end();
}

StartOptions StartOptions::Read(const std::vector<std::string>& words, std::string& error) {
    StartOptions options;
    for (std::size_t i = 0; i < words.size() && error.empty(); i++) {
        const std::string& word = words[i];
        if (word == "--help")
            options.wantsHelp = true;
        else if (word == "--headless")
            options.isHeadless = true;
        else if (word == "--verbose")
            options.isVerbose = true;
        else if (word == "--bot")
            options.isBot = true;
        else if (i + 1 == words.size())
            error = Join(word.starts_with("--") ? "no such option, or its value is missing: " : "not an option: ", word);
        else {
            const std::string& value = words[++i];
            if (value.empty()) // such as from a shell variable that isn't set
                error = Join(word, ": its value is empty");
            else if (word == "--scene")
                options.scene = value;
            else if (word == "--data")
                options.dataFolder = value;
            else if (word == "--shot")
                options.shotFile = value;
            else if (word == "--script")
                options.scriptFile = value;
            else if (word == "--song")
                options.song = value;
            else if (word == "--difficulty")
                options.difficulty = value;
            else if (word == "--touches")
                options.touchesFile = value;
            else if (word == "--record")
                options.recordFile = value;
            else if (word == "--after") {
                options.after = Seconds(value);
                if (options.after < 0) error = Join("--after: expected seconds, found \"", value, "\"");
            } else if (word == "--ads") {
                if (!ReadAds(value, options)) error = Join("--ads: expected none, rewards or all, found \"", value, "\"");
            } else if (word == "--size") {
                if (!ReadSize(value, options)) error = Join("--size: expected 540x960, found \"", value, "\"");
            } else if (std::size_t sign = value.find('='); word == "--set" && sign != std::string::npos && sign > 0)
                options.values[value.substr(0, sign)] = value.substr(sign + 1);
            else
                error =
                    word == "--set" ? Join("--set: expected KEY=VALUE, found \"", value, "\"") : Join("no such option: ", word);
        }
    }
    if (error.empty() && !options.scriptFile.empty() && (options.after >= 0 || !options.shotFile.empty()))
        error = "--script ends the run and takes pictures itself: leave out --after and --shot";
    bool endsByItself = options.after >= 0 || !(options.song + options.scriptFile + options.shotFile).empty();
    if (error.empty() && options.isHeadless && !endsByItself && !options.wantsHelp)
        error = "--headless would never end: it needs --after, a --song or a --script";
    return options;
}
