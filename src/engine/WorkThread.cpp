/*
 * Runs queued work on one thread, in the order of Add. `guard` protects the queue and both flags;
 * Run holds it except while an item is worked on, so Add doesn't wait for slow work.
 */
#include "engine/WorkThread.h"
#include "engine/Log.h"
#include <SDL2/SDL_thread.h>
#include <locale.h>

void WorkThread::Begin() {
    static const locale_t plain = newlocale(LC_ALL_MASK, "C", nullptr);
    uselocale(plain); // opening a window briefly changes the program's locale, and with it how numbers are read
}

void WorkThread::End() { SDL_TLSCleanup(); } // frees the last error that the library keeps for this thread

void WorkThread::Run() {
    Begin();
    std::unique_lock lock(guard);
    while (true) {
        isBusy = false;
        if (items.empty()) emptied.notify_all();
        added.wait(lock, [this] { return !items.empty() || isStopping; });
        // Awake with an empty queue means Stop was called; work still queued is done first.
        if (items.empty()) return End();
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
        // Frees what the work has captured while the lock is open: a destructor that calls Add
        // would otherwise block for ever.
        item = {};
        lock.lock();
    }
}

void WorkThread::Add(std::shared_ptr<Worker::Work> job, std::function<void()> work) {
    std::lock_guard lock(guard);
    if (!thread.joinable()) thread = std::thread(&WorkThread::Run, this);
    items.push_back({std::move(job), std::move(work)});
    added.notify_one();
}

void WorkThread::Finish() {
    std::unique_lock lock(guard);
    emptied.wait(lock, [this] { return items.empty() && !isBusy; });
}

void WorkThread::Stop() {
    {
        std::lock_guard lock(guard);
        isStopping = true;
        added.notify_one();
    }
    // Joins without the lock, which Run needs to finish.
    if (thread.joinable()) thread.join();
    // Lets a thread started by a later Add wait for work instead of ending at once.
    isStopping = false;
}
