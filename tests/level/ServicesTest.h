#pragma once
#include <gtest/gtest.h>

#include "tests/level/Board.h"

// A test with the systems that a board needs, in which time passes as it says.
struct ServicesTest : testing::Test {
    void Run(double seconds) {
        for (int i = 0; i < int(seconds / 0.02 + 0.5); ++i) services.engine.Frame(0.02);
    }

    Services services;
};
