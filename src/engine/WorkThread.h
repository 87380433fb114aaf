#pragma once
#include "engine/Worker.h"
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

// A thread that does one piece of work after another. It begins with the first, and again after it was stopped.
class WorkThread {
public:
    ~WorkThread() { Stop(); } // however the program ends: a thread that still runs would break it off
    void Add(std::shared_ptr<Worker::Work> job, std::function<void()> work);
    void Finish(); // waits until nothing is left to do
    void Stop();   // after all that was asked for

    static void Begin(); // what each thread of ours needs
    static void End();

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
