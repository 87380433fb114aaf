#include "engine/sound/SoundClock.h"
#include <cmath>
#include <gtest/gtest.h>
#include <random>

// A card that counts in steps of 20 ms, a thousandth faster than the frames' clock.
static constexpr double STEP = 0.02, FASTER = 1.001;

static double Coarse(double time) { return std::floor(time / STEP) * STEP; }

TEST(SoundClockTest, RunsSmoothlyBesideACoarseCard) {
    std::mt19937 random(3);
    SoundClock clock;
    double real = 0;
    for (int frame = 0; frame < 10000; frame++) {
        double dt = (random() % 3 ? 1 : 2) / 60.0, before = clock.time;
        real += dt;
        clock.Follow(Coarse(real * FASTER), dt);
        if (frame < 60) continue;
        ASSERT_NEAR(clock.time - before, dt, 0.0015) << "frame " << frame;
        ASSERT_NEAR(clock.time, real * FASTER - STEP / 2, 0.004) << "frame " << frame;
    }
}

TEST(SoundClockTest, CatchesUpAtOnceButNeverGoesBack) {
    SoundClock clock;
    clock.time = 5;
    clock.Follow(5.5, 0.016); // the card went on during a hitch that the frames know nothing of
    EXPECT_DOUBLE_EQ(clock.time, 5.5);
    for (double position : {5.0, 0.0}) { // 5: the card has stalled; 0: the sound has ended
        clock.Follow(position, 0.016);
        EXPECT_DOUBLE_EQ(clock.time, 5.5);
    }
    clock.time = 2; // a seek
    clock.Follow(2, 0.016);
    EXPECT_NEAR(clock.time, 2.016, 0.002);
}

TEST(SoundClockTest, GoesRoundWithALoop) {
    constexpr double LOOP = 0.7;
    SoundClock clock;
    for (double real = 0.01; real < 20; real += 0.01) {
        clock.Follow(std::fmod(Coarse(real), LOOP), 0.01, LOOP);
        ASSERT_GE(clock.time, 0);
        ASSERT_LT(clock.time, LOOP);
        ASSERT_NEAR(std::remainder(clock.time - real, LOOP), 0, STEP) << real;
    }
}
