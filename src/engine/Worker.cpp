/*
 * Passes background work to one shared thread, and lets a piece of work split itself over several
 * short-lived ones.
 */
#include "engine/Worker.h"
#include "engine/Log.h"
#include "engine/WorkThread.h"
#include <algorithm>

static WorkThread thread;

void Worker::Add(std::shared_ptr<Work> job, std::function<void()> work) { thread.Add(std::move(job), std::move(work)); }

std::shared_ptr<Worker::Work> Worker::Run(std::function<void()> work) {
    auto job = std::make_shared<Work>();
    Add(job, std::move(work));
    return job;
}

void Worker::RunInParallel(std::size_t count, const std::function<void(std::size_t)>& work) {
    constexpr std::size_t MOST = 4; // threads; the game itself needs some processors, too
    std::atomic<std::size_t> next = 0;
    auto take = [&] {
        // The shared counter gives each number to one thread, and a thread that is done early
        // takes more. An exception costs just its own number.
        for (std::size_t i = next++; i < count; i = next++) {
            try {
                work(i);
            } catch (const std::exception& error) {
                LogError("in the background: ", error.what());
            }
        }
    };
    // jthreads are awaited when they are destroyed, even if the system refuses another one.
    std::vector<std::jthread> others;
    // Counts from 1 because the calling thread works too: 10 numbers on 8 processors start three
    // more. If the number of processors is unknown, it is 0 and none are started.
    for (std::size_t i = 1; i < std::min({count, MOST, std::size_t(std::thread::hardware_concurrency())}); i++)
        others.emplace_back([&] { WorkThread::Begin(), take(), WorkThread::End(); });
    take();
}

void Worker::Finish() { thread.Finish(); }
void Worker::Stop() { thread.Stop(); }
