#pragma once
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <sys/resource.h>

#include "engine/Engine.h"
#include "engine/assets/Files.h"
#include "engine/base/Log.h"

// A game over a small assets folder that the test writes, and everything that it logged as wrong.
class AssetFolder : public testing::Test {
protected:
    using Texts = std::map<std::string, std::string>;

    void Begin(const Texts& files) {
        _engine.reset();
        _lines = Log::Lines().Subscribe([this](const LogLine& line) {
            if (line.kind != LogKind::Info) problems.emplace_back(line.text);
        });
        for (const auto& [name, text] : files) Files::Replace(folder / "assets" / name, text);
        _engine = std::make_unique<Engine>(
            EngineOptions{.isHeadless = true, .data = folder / "data", .assets = folder / "assets", .seed = 1});
    }
    void End() { _engine.reset(); }
    void Frame() { _engine->Frame(1 / 60.0); }

    ~AssetFolder() override {
        _engine.reset();
        std::filesystem::remove_all(folder);
    }

    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / fmt::format("assets-test-{}", ::getpid());
    std::vector<std::string> problems;

private:
    Subscription _lines;
    std::unique_ptr<Engine> _engine;
};
