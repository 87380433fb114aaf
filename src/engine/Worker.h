#pragma once
#include "engine/Routine.h"
#include "engine/Time.h"
#include <atomic>

// Runs slow work in the background, one piece after another. The work must not touch objects of a scene.
namespace Worker {
struct Work : Job {
    std::atomic<bool> isDone = false;
    const std::uint32_t startFrame = Time::frame;
    // True from the next frame on at the earliest, however fast the work was: so every simulated run goes the same way.
    bool IsDone() const override { return isDone && startFrame != Time::frame; }
};
std::shared_ptr<Work> Run(std::function<void()> work);
void Add(std::shared_ptr<Work> job, std::function<void()> work); // like Run, for a job that derives from Work
// Calls `work` for each number below `count`, on several threads at once. Only for use within a piece of work.
void RunInParallel(std::size_t count, const std::function<void(std::size_t)>& work);
void Finish(); // waits until nothing is left to do
void Stop();
} // namespace Worker
