/*
 * Checks that a target rate of 30 slows down a pacer that was made for 60.
 */
#include "engine/platform/FramePacer.h"
#include <chrono>
#include <gtest/gtest.h>

TEST(FramePacer, DrawsNoMoreFramesThanThePlayerWants) {
    FramePacer pacer(60);
    FramePacer::targetRate = 30;
    pacer.AwaitFrame([] {});
    auto start = std::chrono::steady_clock::now();
    for (int i = 0; i < 3; i++) pacer.AwaitFrame([] {});
    // Three frames at 30 a second take 0.1 seconds; at 60 they would take 0.05.
    EXPECT_GT(std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count(), 0.09);
    FramePacer::targetRate = 0;
}
