#include "engine/Worker.h"
#include "engine/WorkThread.h"

static WorkThread thread;

void Worker::Add(std::shared_ptr<Work> job, std::function<void()> work) { thread.Add(std::move(job), std::move(work)); }
std::shared_ptr<Worker::Work> Worker::Run(std::function<void()> work) {
    auto job = std::make_shared<Work>();
    Add(job, std::move(work));
    return job;
}
void Worker::Finish() { thread.Finish(); }
void Worker::Stop() { thread.Stop(); }
