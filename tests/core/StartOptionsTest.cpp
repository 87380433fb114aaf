/*
 * Lines as typed at a start are split into words and read as options. A wrong line must give
 * exactly its complaint, a right one an empty error and the values.
 */
#include "core/StartOptions.h"
#include "engine/Log.h"
#include <gtest/gtest.h>
#include <sstream>

// The words of a line, of which '' is an empty one.
static StartOptions Read(const std::string& line, std::string& error) {
    std::istringstream all(line);
    std::vector<std::string> words;
    // Reading from a stream skips blanks and so can't give an empty word, hence the sign for it.
    for (std::string word; all >> word;) words.push_back(word == "''" ? "" : word);
    error.clear();
    return StartOptions::Read(words, error);
}

TEST(StartOptionsTest, AWrongOptionIsNamed) {
    // The complaints cover values of a wrong form or too large, empty or missing values, unknown
    // words, and options that don't go together. "inf" would pass as a number but isn't a time to
    // wait, and "3x" is refused for the letter after the number.
    struct {
        const char *line, *complaint;
    } const cases[] = {
        {"--size 540x960x3", "--size: expected 540x960, found \"540x960x3\""},
        {"--size 99999999999x9", "--size: expected 540x960, found \"99999999999x9\""},
        {"--size 540x", "--size: expected 540x960, found \"540x\""},
        {"--ads some", "--ads: expected none, rewards or all, found \"some\""},
        {"--after inf", "--after: expected seconds, found \"inf\""},
        {"--after 3x", "--after: expected seconds, found \"3x\""},
        {"--data '' --bot", "--data: its value is empty"},
        {"--shot ''", "--shot: its value is empty"},
        {"--set =3", "--set: expected KEY=VALUE, found \"=3\""},
        {"--song", "no such option, or its value is missing: --song"},
        {"--bot word", "not an option: word"},
        {"--sing la", "no such option: --sing"},
        {"--headless --scene Home", "--headless would never end: it needs --after, a --song or a --script"},
        {"--script a --after 3", "--script ends the run and takes pictures itself: leave out --after and --shot"},
    };

    std::string error;
    for (auto& c : cases) {
        Read(c.line, error);
        EXPECT_EQ(error, c.complaint);
    }
    // The width stands before the height, and KEY=VALUE is split at its first equals sign, so
    // A=b=c gives A the value "b=c".
    StartOptions options = Read("--size 405x720 --after 2.5 --set A=b=c --verbose --song tutorial", error);
    EXPECT_EQ(error, "");
    EXPECT_EQ(Join(options.width, " ", options.height, " ", options.after, " ", options.values["A"]), "405 720 2.5 b=c");
}
