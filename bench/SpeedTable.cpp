#include "SpeedTable.h"

std::vector<SpeedPromise>& SpeedTable::All() {
    static std::vector<SpeedPromise> all;
    return all;
}

bool SpeedTable::Add(std::string what, double atMost, std::function<double()> measure) {
    All().push_back({std::move(what), atMost, std::move(measure)});
    return true;
}

bool SpeedTable::Print() {
    std::ranges::sort(All(), {}, &SpeedPromise::what);
    bool areKept = true;
    fmt::print("{:<72}{:>10}{:>10}\n", "", "measured", "at most");
    for (const SpeedPromise& promise : All()) {
        const double measured = promise.measure();
        const bool isKept = measured <= promise.atMost;
        areKept &= isKept;
        fmt::print("{:<72}{:>10.3g}{:>10.3g}{}\n", promise.what, measured, promise.atMost,
                   isKept ? "  ok" : "  BROKEN");
    }
    return areKept;
}
