#pragma once
#include <string>
#include <vector>

#include "engine/base/Log.h"

// What a test makes go wrong on purpose: as long as this lives, warnings and errors are kept here in place of standard
// error. An error that nobody expects fails the test in which it comes.
class ExpectedProblems {
public:
    ExpectedProblems() {
        ++_count;
        Log::SetQuiet(true);
    }
    ~ExpectedProblems() { Log::SetQuiet(--_count > 0); }
    ExpectedProblems(const ExpectedProblems&) = delete;
    ExpectedProblems& operator=(const ExpectedProblems&) = delete;

    static bool AreExpected() { return _count > 0; }

    std::vector<std::string> lines;

    // For whole games: they say by design that the pets are away, and at a level's end what its events had no room for.
    std::string Unexpected() const {
        std::string unexpected;
        for (const std::string& line : lines)
            if (!line.starts_with("Skipped param") && !line.starts_with("Feature PetsFeature is not in"))
                unexpected += line + "\n";
        return unexpected;
    }

private:
    static inline int _count = 0;
    Subscription _listening = Log::Lines().Subscribe([this](const LogLine& line) {
        if (line.kind != LogKind::Info) lines.emplace_back(line.text);
    });
};
