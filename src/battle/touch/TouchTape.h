#pragma once
#include "battle/touch/BattleTouch.h"
#include "engine/data/Result.h"
#include <memory>

// Touches as text: for each a line with the time of the song in seconds, the finger, what it does (0 comes down, 1 moves, 2 is
// lifted, 3 has come down while the song stood still), and where on the stage.
class TouchTape : public TouchSource {
public:
    static std::unique_ptr<TouchTape> Open(const std::string& file, std::string& error);
    void Read(const GameController& battle, double until, std::vector<BattleTouch>& touches) override;

private:
    std::vector<BattleTouch> all;
    std::size_t next = 0;
};

// Hands on another source's touches, and keeps them.
class TouchRecorder : public TouchSource {
public:
    TouchRecorder(std::unique_ptr<TouchSource> source, std::string file) : source(std::move(source)), file(std::move(file)) {}
    ~TouchRecorder() override; // writes the file
    void Read(const GameController& battle, double until, std::vector<BattleTouch>& touches) override;

private:
    std::unique_ptr<TouchSource> source;
    std::string file, text;
};
