#include "engine/Worker.h"
#include "engine/Log.h"
#include <SDL2/SDL_thread.h>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

namespace {
struct Item {
    std::shared_ptr<Worker::Work> job;
    std::function<void()> work;
};
std::mutex guard;
std::condition_variable added, emptied;
std::deque<Item> items;
bool isBusy = false, isStopping = false;
std::thread thread;

void WorkOn() {
    std::unique_lock lock(guard);
    while (true) {
        isBusy = false;
        if (items.empty()) emptied.notify_all();
        added.wait(lock, [] { return !items.empty() || isStopping; });
        if (items.empty()) return SDL_TLSCleanup(); // the last error that the library noted for this thread
        Item item = std::move(items.front());
        items.pop_front();
        isBusy = true;
        lock.unlock();
        try {
            item.work();
        } catch (const std::exception& error) {
            LogError("in the background: ", error.what());
        }
        item.job->isDone = true;
        item = {};
        lock.lock();
    }
}
} // namespace

void Worker::Add(std::shared_ptr<Work> job, std::function<void()> work) {
    std::lock_guard lock(guard);
    if (!thread.joinable()) thread = std::thread(WorkOn);
    items.push_back({std::move(job), std::move(work)});
    added.notify_one();
}
std::shared_ptr<Worker::Work> Worker::Run(std::function<void()> work) {
    auto job = std::make_shared<Work>();
    Add(job, std::move(work));
    return job;
}
void Worker::Finish() {
    std::unique_lock lock(guard);
    emptied.wait(lock, [] { return items.empty() && !isBusy; });
}
void Worker::Stop() {
    {
        std::lock_guard lock(guard);
        isStopping = true;
        added.notify_one();
    }
    if (thread.joinable()) thread.join();
    isStopping = false;
}

// However the program ends: a thread that still runs would break it off.
static struct AtExit {
    ~AtExit() { Worker::Stop(); }
} atExit;
