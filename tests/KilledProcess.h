#pragma once
#include <atomic>
#include <csignal>
#include <functional>
#include <gtest/gtest.h>
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

// A number that this process shares with those that it forks off.
struct SharedNumber {
    std::atomic<int>& value =
        *new (mmap(nullptr, sizeof(int), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0)) std::atomic<int>(0);

    SharedNumber() = default;
    ~SharedNumber() { munmap(&value, sizeof(int)); }
    SharedNumber(const SharedNumber&) = delete;
};

// Does something over and over in a process of its own, which is killed this time after the first round: nearly always while it
// is at it.
inline void DoUntilKilled(int microseconds, const std::function<void()>& work) {
    SharedNumber rounds;
    pid_t child = fork();
    while (child == 0) work(), rounds.value++;
    while (rounds.value == 0) {
        usleep(100);
        ASSERT_EQ(waitpid(child, nullptr, WNOHANG), 0) << "the process runs until it is killed";
    }
    usleep(useconds_t(microseconds));
    kill(child, SIGKILL);
    waitpid(child, nullptr, 0);
}
