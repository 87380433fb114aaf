#pragma once
#include "engine/Routine.h"
#include <atomic>

// Runs slow work beside the game, one piece after another. It must not touch objects of a scene.
namespace Worker {
struct Work : Job {
    std::atomic<bool> isDone = false;
    bool IsDone() const override { return isDone; }
};
std::shared_ptr<Work> Run(std::function<void()> work);
void Add(std::shared_ptr<Work> job, std::function<void()> work); // for a job of its own kind
void Finish();                                                   // waits until nothing is left to do
void Stop();
} // namespace Worker
