#pragma once
#include <functional>
#include <string>
#include <vector>

// One promise about speed: measured in this run, against a bound that holds on any machine.
struct SpeedPromise {
    std::string what;
    double atMost;
    std::function<double()> measure;
};

// All promises, from the files beside the rooms that they guard, each added there with PROMISE. The program prints them
// as a table and fails when one is broken.
class SpeedTable {
public:
    static bool Add(std::string what, double atMost, std::function<double()> measure);
    static bool Print(std::string_view part);  // those with it in their names; whether all were kept

private:
    static std::vector<SpeedPromise>& All();
};

#define PROMISE(what, atMost, measure) \
    [[maybe_unused]] static const bool isPromise##measure = SpeedTable::Add(what, atMost, measure)
