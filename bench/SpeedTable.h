#pragma once
#include <functional>
#include <string>
#include <vector>

// One promise about speed: measured in this run, against a bound that holds on any machine.
struct SpeedPromise {
    enum class Kind { Count, Measurement };
    Kind kind;
    std::string what;
    double atMost;
    std::function<double()> measure;
};

// All promises, from the files beside the rooms that they guard. The program prints them as a table and fails when one
// is broken.
class SpeedTable {
public:
    static bool Add(SpeedPromise::Kind kind, std::string what, double atMost, std::function<double()> measure);
    static bool PrintCounts();
    static bool Print(std::string_view part);  // those with it in their names; whether all were kept

private:
    static std::vector<SpeedPromise>& All();
};

// What is counted is the same on every machine, and ./check keeps it: allocations, draw calls, draws a pixel.
#define PROMISE(what, atMost, count) ADD_PROMISE(Count, what, atMost, count)
// Time and memory depend on the machine and on what else it does.
#define MEASURED_PROMISE(what, atMost, measure) ADD_PROMISE(Measurement, what, atMost, measure)

#define ADD_PROMISE(kind, what, atMost, measure)            \
    [[maybe_unused]] static const bool isPromise##measure = \
        SpeedTable::Add(SpeedPromise::Kind::kind, what, atMost, measure)
