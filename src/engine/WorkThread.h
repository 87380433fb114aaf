#pragma once
#include "engine/Worker.h"
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

// A thread that does one piece of work after another. The thread starts with the first piece, even after Stop.
class WorkThread {
public:
    ~WorkThread() { Stop(); } // a thread that is still running would abort the program at its end
    void Add(std::shared_ptr<Worker::Work> job, std::function<void()> work); // job->isDone becomes true once the work is done
    void Finish();                                                           // waits until nothing is left to do
    void Stop();                                                             // waits until all work is done, and ends the thread

    static void Begin(); // every thread of the game calls this first
    static void End();   // every thread of the game calls this last

private:
    struct Item {
        std::shared_ptr<Worker::Work> job;
        std::function<void()> work;
    };
    void Run();

    std::mutex guard;
    std::condition_variable added, emptied;
    std::deque<Item> items;
    bool isBusy = false, isStopping = false;
    std::thread thread;
};
