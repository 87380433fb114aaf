#pragma once
#include "battle/touch/BattleTouch.h"
#include "engine/data/Result.h"
#include <memory>

// Plays touches from a text file. Each line has the song time in seconds, the finger, the phase (0 comes down, 1 moves, 2 is
// lifted, 3 came down while the song stood still), x and y.
class TouchTape : public TouchSource {
public:
    static std::unique_ptr<TouchTape> Open(const std::string& file, std::string& error);
    void Read(const Battle& battle, double until, std::vector<BattleTouch>& touches) override;

private:
    std::vector<BattleTouch> all;
    std::size_t next = 0;
};

// Passes on the touches of another source, and writes them to a file for TouchTape.
class TouchRecorder : public TouchSource {
public:
    TouchRecorder(std::unique_ptr<TouchSource> source, std::string file) : source(std::move(source)), file(std::move(file)) {}
    ~TouchRecorder() override; // writes the file
    void Read(const Battle& battle, double until, std::vector<BattleTouch>& touches) override;

private:
    std::unique_ptr<TouchSource> source;
    std::string file, text;
};
