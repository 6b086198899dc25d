#pragma once
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/assets/Files.h"
#include "tests/ExpectedProblems.h"
#include "tests/TemporaryFolder.h"

// A game over a small assets folder that the test writes, and everything that it logged as wrong.
class AssetFolder : public testing::Test {
protected:
    using Texts = std::map<std::string, std::string>;

    void Begin(const Texts& files) {
        _engine.reset();
        for (const auto& [name, text] : files) Files::Replace(folder / "assets" / name, text);
        _engine = std::make_unique<Engine>(
            EngineOptions{.isHeadless = true, .data = folder / "data", .assets = folder / "assets", .seed = 1});
    }
    void End() { _engine.reset(); }
    void Frame() { _engine->Frame(1 / 60.0); }

    const TemporaryFolder folder;
    const ExpectedProblems expected;
    const std::vector<std::string>& problems = expected.lines;

private:
    std::unique_ptr<Engine> _engine;
};
