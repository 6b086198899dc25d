#include "engine/platform/FramePace.h"

#include <gtest/gtest.h>

namespace {
constexpr double kPeriod = 1 / 60.0;

TEST(FramePaceTest, EvensOutEarlyAndLateFramesAndLosesNoTime) {
    const double lateness[] = {0, 0.003, -0.002, 0.001, 0.0025, -0.001};
    for (const double real : {kPeriod, kPeriod * 1.001, kPeriod * 2, 1 / 45.0}) {
        FramePace pace;
        double passed = 0, counted = 0, before = 0;
        for (int i = 0; i < 6000; ++i) {
            const double late = real == 1 / 45.0 ? 0 : lateness[i % 6];
            const double frame = pace.Count(real + late - before, kPeriod);
            passed += real + late - before;
            before = late;
            counted += frame;
            if (i > 100) ASSERT_NEAR(frame, real, 0.0003);
        }
        EXPECT_NEAR(counted, passed, 0.005);
    }
}

TEST(FramePaceTest, GoesOnAfterAStallFromWhereItWas) {
    FramePace pace;
    pace.Count(kPeriod, kPeriod);
    EXPECT_EQ(pace.Count(3600, kPeriod), kPeriod);
    EXPECT_NEAR(pace.Count(kPeriod, kPeriod), kPeriod, 1e-9);
    EXPECT_EQ(pace.Count(0.12, kPeriod), kPeriod);
    EXPECT_EQ(pace.Count(0.12, kPeriod), 0.1);  // a slow device
}
}  // namespace
