#include "tests/ExpectedProblems.h"

#include <gtest/gtest.h>

static const Subscription watching = Log::Lines().Subscribe([](const LogLine& line) {
    if (line.kind == LogKind::Error && !ExpectedProblems::AreExpected())
        ADD_FAILURE() << "logged, but not within ExpectedProblems: " << line.text;
});
