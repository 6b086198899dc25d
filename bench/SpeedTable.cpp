#include "SpeedTable.h"

#include "engine/base/Log.h"

std::vector<SpeedPromise>& SpeedTable::All() {
    static std::vector<SpeedPromise> all;
    return all;
}

bool SpeedTable::Add(SpeedPromise::Kind kind, std::string what, double atMost, std::function<double()> measure) {
    All().push_back({kind, std::move(what), atMost, std::move(measure)});
    return true;
}

// One that can't be measured is broken; the others are measured all the same.
static double Measure(const SpeedPromise& promise) {
    try {
        return promise.measure();
    } catch (const std::exception& error) {
        fmt::print("{}\n", error.what());
        return std::numeric_limits<double>::infinity();
    }
}

static bool PrintAll(std::vector<SpeedPromise> promises) {
    std::ranges::sort(promises, {}, &SpeedPromise::what);
    Log::SetQuiet(true);  // what the games warn of isn't for the table
    bool areKept = true;
    fmt::print("{:<86}{:>9}{:>9}\n", "", "measured", "at most");
    for (const SpeedPromise& promise : promises) {
        const double measured = Measure(promise);
        const bool isKept = measured <= promise.atMost;
        areKept &= isKept;
        fmt::print("{:<86}{:>9.3g}{:>9.3g}{}\n", promise.what, measured, promise.atMost, isKept ? "  ok" : "  BROKEN");
    }
    return areKept;
}

bool SpeedTable::PrintCounts() {
    std::vector<SpeedPromise> counts = All();
    std::erase_if(counts, [](const SpeedPromise& promise) { return promise.kind != SpeedPromise::Kind::Count; });
    return PrintAll(std::move(counts));
}

bool SpeedTable::Print(std::string_view part) {
    std::vector<SpeedPromise> named = All();
    std::erase_if(named, [part](const SpeedPromise& promise) { return promise.what.find(part) == std::string::npos; });
    if (named.empty()) fmt::print("no promise has \"{}\" in its name\n", part);
    return !named.empty() && PrintAll(std::move(named));
}
