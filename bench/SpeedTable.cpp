#include "SpeedTable.h"

std::vector<SpeedPromise>& SpeedTable::All() {
    static std::vector<SpeedPromise> all;
    return all;
}

bool SpeedTable::Add(std::string what, double atMost, std::function<double()> measure) {
    All().push_back({std::move(what), atMost, std::move(measure)});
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

bool SpeedTable::Print(std::string_view part) {
    std::ranges::sort(All(), {}, &SpeedPromise::what);
    bool areKept = true;
    fmt::print("{:<86}{:>9}{:>9}\n", "", "measured", "at most");
    for (const SpeedPromise& promise : All()) {
        if (promise.what.find(part) == std::string::npos) continue;
        const double measured = Measure(promise);
        const bool isKept = measured <= promise.atMost;
        areKept &= isKept;
        fmt::print("{:<86}{:>9.3g}{:>9.3g}{}\n", promise.what, measured, promise.atMost, isKept ? "  ok" : "  BROKEN");
    }
    return areKept;
}
