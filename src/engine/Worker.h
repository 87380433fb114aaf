#pragma once
#include "engine/Routine.h"
#include "engine/Time.h"
#include <atomic>

// Runs slow work in the background, one piece after another. The work must not touch objects of a scene.
namespace Worker {
struct Work : Job {
    std::atomic<bool> isDone = false;
    const std::uint32_t begun = Time::frame;
    // From the next frame on, however fast it was: a simulated run then goes the same way each time.
    bool IsDone() const override { return isDone && begun != Time::frame; }
};
std::shared_ptr<Work> Run(std::function<void()> work);
void Add(std::shared_ptr<Work> job, std::function<void()> work); // for jobs that derive from Work
// Within a piece of work: does `work` for each number below `count`, on several threads at once.
void Share(std::size_t count, const std::function<void(std::size_t)>& work);
void Finish(); // waits until nothing is left to do
void Stop();
} // namespace Worker
